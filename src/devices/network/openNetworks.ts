import { DEBUG_MOCK_OPEN_SETTING_SWITCH_WIFI, DEBUG_MOCK_WIFI } from '@/core/developer/switches';
import { openAndroidWiFiConnectivityPanel, openWifiSettings } from '@/core/systemLinks/systemLinks';
import { platform } from '@/platform';
import { connectToProtectedSSID } from './wifiManager';

/** Where the user picks another Wi-Fi. */
export const openNetworks = () => {
  const { device, links } = platform();
  if (device.os === 'ios') {
    links.open('App-Prefs:root=WIFI').catch(openWifiSettings);
  } else {
    openAndroidWiFiConnectivityPanel();
  }
  if (DEBUG_MOCK_WIFI && DEBUG_MOCK_OPEN_SETTING_SWITCH_WIFI)
    connectToProtectedSSID('MockWifiFromSetting', '');
};

import { DEBUG_MOCK_OPEN_SETTING_SWITCH_WIFI, DEBUG_MOCK_WIFI } from '@/core/developer/switches';
import { openAndroidWiFiConnectivityPanel, openIPhoneSettings } from '@/core/systemLinks/systemLinks';
import { platform } from '@/platform';
import { connectToProtectedSSID } from './wifiManager';

/** Where the user picks another Wi-Fi. */
export const openNetworks = () => {
  if (platform().device.os === 'ios') {
    openIPhoneSettings('App-Prefs:root=WIFI');
  } else {
    openAndroidWiFiConnectivityPanel();
  }
  if (DEBUG_MOCK_WIFI && DEBUG_MOCK_OPEN_SETTING_SWITCH_WIFI)
    connectToProtectedSSID('MockWifiFromSetting', '');
};

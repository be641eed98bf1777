import { openAndroidWiFiConnectivityPanel, openWifiSettings } from '@/core/systemLinks/systemLinks';
import { platform } from '@/platform';

/** Where the user picks another Wi-Fi. */
export const openNetworks = () => {
  const { device, links } = platform();
  if (device.os === 'ios') {
    links.open('App-Prefs:root=WIFI').catch(openWifiSettings);
  } else {
    openAndroidWiFiConnectivityPanel();
  }
};

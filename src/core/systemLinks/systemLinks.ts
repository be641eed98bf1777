import { platform } from '@/platform';
import { URLS } from '../config';
import { devWarn } from '../liveLog/developmentLog';
import { analyticsException } from '../telemetry/reports';

/** Runs to its end or ends in a report: whoever leads a user out of the application has nothing to catch. */
const reporting = (work: Promise<unknown>) => work.then(() => {}, analyticsException);
const warning = (name: string, work: Promise<unknown>) =>
  work.then(
    () => {},
    (error) => devWarn(`Error trying to ${name}:`, error),
  );

const openIfPossible = async (address: string) => {
  const { links } = platform();
  if (!(await links.canOpen(address))) {
    throw new Error('Linking: URL not supported');
  }
  await links.open(address);
};

export const openUrl = (address: string) => reporting(openIfPossible(address));

/** The system asks before it calls. */
export const callNumber = (number: string) => reporting(platform().links.dial(number));

export const openAndroidWiFiConnectivityPanel = () =>
  warning(
    'openAndroidConnectivityPanel',
    platform().links.openAndroidPanel('android.settings.panel.action.WIFI'),
  );
export const openAndroidBluetoothSettings = () =>
  warning(
    'openBluetoothSettingsAndroid',
    platform().links.openAndroidPanel('android.settings.BLUETOOTH_SETTINGS'),
  );

export const openAndroidLocationSettings = () =>
  warning(
    'openAndroidLocationSettings',
    platform().links.openAndroidPanel('android.settings.LOCATION_SOURCE_SETTINGS'),
  );

/** An iPhone lets an application open only its own page of the settings. */
export const openWifiSettings = () =>
  platform().device.os === 'ios' ? openUrl('app-settings:') : openAndroidWiFiConnectivityPanel();

/**
 * A page of an iPhone's settings, or else the application's own. Asked before whether it can open the page, the system
 * says no whatever is true.
 */
export const openIPhoneSettings = (address: string) =>
  platform()
    .links.open(address)
    .catch(() => openUrl('app-settings:'));

export const openAppSettings = () => warning('openAppSettings', platform().links.openSettings());
export const openSystemSettings = () => warning('openSystemSettings', platform().links.openSettings());

export const getPrivacyUrl = () => URLS.HOLLENT_PRIVACY_URL;

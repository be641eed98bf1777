import { navigationUtils } from '@/core/navigation/navigationUtils';

/** A network to join. With `skipDeviceSelect` the way leads back to a report that has been begun. */
export interface WantedNetwork {
  ssid?: string;
  passphrase?: string;
  skipDeviceSelect?: boolean;
}

const HOME = ['MapWrapperScreen', 'NewTarqHomeScreen'];
const overHome = (...screens: string[]) => {
  const stack = [...HOME, ...screens];
  navigationUtils.reset(stack, stack.length - 1);
};

export const goBackToTopScreen = () => overHome();
export const resetToReportDetailsScreen = () => overHome('NewTarqReportDownloadScreen');
export const resetToSendingReport = () => overHome('NewTarqSendingReportScreen');

export const gotoAddOtherNetwork = () => navigationUtils.navigate('NewTarqAddNetworkConnectScreen');
export const gotoAddOtherNetworkManual = () => navigationUtils.navigate('NewTarqAddNetworkManualScreen');
export const gotoDeviceScanning = () => navigationUtils.navigate('NewTarqScanningDevicesScreen');

/** Without its password the user joins the network by hand. */
export const gotoNetSelection = (network?: WantedNetwork) =>
  navigationUtils.navigate(
    network && !network.passphrase ? 'NewTarqAddNetworkManualScreen' : 'NewTarqNetworkSelectionScreen',
    network,
  );

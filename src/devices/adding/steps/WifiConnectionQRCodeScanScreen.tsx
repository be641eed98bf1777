import { extractNetworkDetailsFromWifiUrl, isStandardWifiConnectionUrl } from '@/core/links/addresses';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { getConnectableDeviceNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { ScanStep } from '../../parts/ScanStep';
import { CANCEL_REASON_MFD_WIFI_CONNECT_QR_CODE_FAILED } from '../../registry/addingState';
import { navigateToWithoutQRCodeConnectingNetwork } from '../chartplotterFlow';
import { cancelAddMfdFlow } from '../endAdding';

const connect = (text: string) => {
  if (!isStandardWifiConnectionUrl(text)) {
    throw new Error('This is no network');
  }
  navigateToWithoutQRCodeConnectingNetwork(extractNetworkDetailsFromWifiUrl(text));
};

/** Reads the code of the Wi-Fi that a chartplotter is on, or has opened. */
const WifiConnectionQRCodeScanScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <ScanStep
      title={t('chart_plotter_registration_qr_code_scan_title')}
      detailInfo={t('chart_plotter_registration_qr_code_scan_body')}
      onRead={connect}
      refusal={t('not_a_wifi_qr_code')}
      onCancel={() => dispatch(cancelAddMfdFlow(CANCEL_REASON_MFD_WIFI_CONNECT_QR_CODE_FAILED))}
    />
  );
};
export default WifiConnectionQRCodeScanScreen;

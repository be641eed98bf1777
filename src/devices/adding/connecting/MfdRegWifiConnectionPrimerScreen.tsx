import { t } from '@/i18n/texts';
import { getConnectableDeviceNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { ConnectingStep } from './ConnectingStep';

const MfdRegWifiConnectionPrimerScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptions);
  return <ConnectingStep detailInfo={t('chart_plotter_registration_wifi_connection_body')} />;
};
export default MfdRegWifiConnectionPrimerScreen;

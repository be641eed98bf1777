import { t } from '@/i18n/texts';
import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { ConnectingStep } from './ConnectingStep';

const LorvexRegWifiConnectionPrimerScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  return <ConnectingStep detailInfo={t('sailing_processor_registration_wifi_connection_body')} />;
};
export default LorvexRegWifiConnectionPrimerScreen;

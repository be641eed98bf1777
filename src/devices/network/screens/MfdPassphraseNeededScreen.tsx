import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { showManagedMfdNetworkDetailsScreen } from '../managed/managedChartplotter';
import { NetworkForm } from './NetworkForm';

/** The application has to join the Wi-Fi of the managed unit, and has no password for it. */
const MfdPassphraseNeededScreen = () => (
  <TrollingMotorGuideScreen
    title={t('wifi_passphrase_needed')}
    detailInfo={t('wifi_passphrase_needed_body')}
    secondaryButton={{
      text: t('connect_to_different_network'),
      onPress: showManagedMfdNetworkDetailsScreen,
    }}
  >
    <NetworkForm />
  </TrollingMotorGuideScreen>
);
export default MfdPassphraseNeededScreen;

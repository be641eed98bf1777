import powerButton from '@assets/pictures/devices/dravel_power_button.png';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { PairingGuideStep } from './PairingGuideStep';

const PairingQuessaFirstScreen = () => (
  <PairingGuideStep
    title={t('pairing_guide.step1_title')}
    description={t('pairing_guide.step1_description')}
    picture={powerButton}
    tip={t('pairing_guide.step1_tip_description')}
    done={t('pairing_guide.step1_primary_btn')}
    onDone={() => navigationUtils.navigate('PairingQuessaSecondScreen')}
    help={t('pairing_guide.step1_secondary_btn')}
  />
);
export default PairingQuessaFirstScreen;

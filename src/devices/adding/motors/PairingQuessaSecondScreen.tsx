import pairingButton from '@assets/pictures/devices/dravel_pairing_button.png';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { PairingGuideStep } from './PairingGuideStep';

const PairingQuessaSecondScreen = () => (
  <PairingGuideStep
    title={t('pairing_guide.step2_title')}
    description={t('pairing_guide.step2_description')}
    picture={pairingButton}
    tip={t('pairing_guide.step2_tip_description')}
    hasClock
    done={t('pairing_guide.step2_primary_btn')}
    onDone={() => navigationUtils.navigate('PairingQuessaThirdScreen')}
    help={t('pairing_guide.step2_secondary_btn')}
  />
);
export default PairingQuessaSecondScreen;

import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import {
  LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_NETWORK_SCAN,
  LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN,
} from '../../device/vocabulary';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import {
  lorvexNavigateToRegistrationQrScan,
  lorvexOnCanNotSeeQrCode,
  lorvexStartRegistration,
} from '../lorvexFlow';

const LorvexRegistrationPairingPrimerScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      step={stepLine(3, 5)}
      title={t('sailing_processor_registration_pairing_primer_title')}
      primaryButton={{
        text: t('sailing_processor_registration_pairing_primary_button_title'),
        onPress: () => {
          dispatch(lorvexStartRegistration(LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN));
          lorvexNavigateToRegistrationQrScan();
        },
      }}
      secondaryButton={{
        text: t('don_not_see_qr_code'),
        onPress: () => {
          dispatch(lorvexStartRegistration(LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_NETWORK_SCAN));
          dispatch(lorvexOnCanNotSeeQrCode());
        },
      }}
    />
  );
};
export default LorvexRegistrationPairingPrimerScreen;

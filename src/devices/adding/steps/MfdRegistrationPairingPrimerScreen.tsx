import codeOnScreen from '@assets/pictures/devices/find_qr_code_instructions.png';
import { useEffect } from 'react';
import { Image, StyleSheet } from 'react-native';
import { useAppDispatch } from '@/core/store/hooks';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import {
  navigateToRegistrationQRScan,
  onCanNotSeeQRCode,
  startAddMFDViaInAppQRCodeScan,
} from '../chartplotterFlow';

/** Shows where a chartplotter has its code. */
const MfdRegistrationPairingPrimerScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(startAddMFDViaInAppQRCodeScan());
  }, [dispatch]);
  return (
    <TrollingMotorGuideScreen
      step={stepLine(3, 5)}
      title={t('chart_plotter_registration_pairing_primer_title')}
      detailInfo={t('chart_plotter_registration_pairing_primer_body')}
      primaryButton={{
        text: t('chart_plotter_registration_pairing_primary_button_title'),
        onPress: navigateToRegistrationQRScan,
      }}
      secondaryButton={{ text: t('don_not_see_qr_code'), onPress: () => dispatch(onCanNotSeeQRCode()) }}
    >
      <Image source={codeOnScreen} resizeMode="contain" style={[styles.picture, usePictureStyle()]} />
    </TrollingMotorGuideScreen>
  );
};
export default MfdRegistrationPairingPrimerScreen;

const styles = StyleSheet.create({ picture: { flex: 1, width: '100%', minHeight: 100, maxHeight: 250 } });

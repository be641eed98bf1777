import { useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import {
  ButtonMode,
  GorlinButton,
  GorlinCircularProgress,
  GorlinCircularProgressSize,
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import { CalibrationPage } from './CalibrationPage';
import type { CompassStart } from './useCompass';
import { useDeviceCalibration } from './useDeviceCalibration';

/** The motor turns through a full circle, or has given up. */
const CalibrationInProgressScreen = () => {
  const { theme } = useGorlinTheme();
  const start = useRoute().params as CompassStart | undefined;
  const { calibrationProgress, calibrationError, handleClearError } = useDeviceCalibration(start);
  return (
    <CalibrationPage title="calibration_wizard.compass_calibration_title" hasBack={false}>
      <View style={styles.middle}>
        {calibrationError ? (
          <>
            <GorlinIcon name={GorlinIcons.Alert} size={40} color={markColor(theme, 'NegativeDefault')} />
            <GorlinText variant={TextVariant.Subtitle1Semibold} style={styles.text}>
              {calibrationError}
            </GorlinText>
            <GorlinText style={styles.text}>{t('calibration_wizard.something_went_wrong')}</GorlinText>
            <GorlinButton
              text={t('calibration_wizard.try_again')}
              mode={ButtonMode.Text}
              onPress={handleClearError}
            />
          </>
        ) : (
          <>
            <GorlinCircularProgress
              size={GorlinCircularProgressSize.Medium}
              progress={calibrationProgress}
              loop={calibrationProgress === 0 || calibrationProgress > 100}
            />
            <GorlinText variant={TextVariant.Subtitle1Semibold} style={styles.text}>
              {t('calibration_wizard.calibrating_title')}
            </GorlinText>
            <GorlinText style={styles.text}>{t('calibration_wizard.calibrating_description')}</GorlinText>
          </>
        )}
      </View>
    </CalibrationPage>
  );
};
export default CalibrationInProgressScreen;

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  text: { textAlign: 'center' },
});

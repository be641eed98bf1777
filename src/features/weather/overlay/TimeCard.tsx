import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsWide } from '@/core/deviceState/screen';
import { t } from '@/i18n/texts';
import { getReadableTime } from '@/measures/readable';
import { getDefaultBoxShadow, PaperIconButton, PaperText, weatherCardColors } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { WeatherAlongTheRoute } from '@/ui/testIds/weather';
import { HORIZONTAL_GRADIENT_HEIGHT } from './WeatherOverlayColorsFrame';

interface Props {
  /** In capitals. */
  text: string;
  /** Milliseconds since 1970. */
  time?: number;
  onClose: () => void;
}

/** The moment of the weather that is shown, and the way out of it. */
export const TimeCard = ({ text, time, onClose }: Props) => {
  const isWide = useSelector(getIsWide);
  return (
    <View style={[styles.card, getDefaultBoxShadow(useComposedTheme()), isWide && styles.aboveLegend]}>
      <View style={styles.caption}>
        <PaperText style={styles.text}>{text}</PaperText>
        <PaperText style={styles.time}>{getReadableTime(time)}</PaperText>
      </View>
      <PaperIconButton
        iconName="close"
        size={24}
        color="white"
        style={styles.close}
        accessibilityLabel={t('close')}
        testID={WeatherAlongTheRoute.CLOSE_BUTTON}
        onPress={onClose}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignSelf: 'flex-end' },
  aboveLegend: { marginBottom: HORIZONTAL_GRADIENT_HEIGHT },
  caption: {
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderTopLeftRadius: 10,
    backgroundColor: weatherCardColors.dimGray,
  },
  text: { fontSize: 11, lineHeight: 15, fontWeight: '500', color: '#E0E0E0' },
  time: { fontSize: 18, lineHeight: 24, fontWeight: '500', color: 'white' },
  close: { height: 45, borderRadius: 0, backgroundColor: weatherCardColors.nobel },
});

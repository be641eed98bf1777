import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsWide } from '@/core/deviceState/screen';
import { t } from '@/i18n/texts';
import { getReadableTime } from '@/measures/readable';
import { PaperIconButton, PaperText } from '@/ui/paper';
import { WeatherAlongTheRoute } from '../weatherTestIds';
import { HORIZONTAL_GRADIENT_HEIGHT } from './WeatherOverlayColorsFrame';
import { useWeatherCardLook } from './weatherCardLook';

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
  const look = useWeatherCardLook();
  return (
    <View style={[styles.card, look.edge, isWide && styles.aboveLegend]}>
      <View style={[styles.caption, look.caption]}>
        <PaperText style={[styles.text, look.label]}>{text}</PaperText>
        <PaperText style={[styles.time, look.text]}>{getReadableTime(time)}</PaperText>
      </View>
      <PaperIconButton
        iconName="close"
        size={24}
        color={look.text.color}
        style={[styles.close, look.button]}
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
  },
  text: { fontSize: 11, lineHeight: 15, fontWeight: '500' },
  time: { fontSize: 18, lineHeight: 24, fontWeight: '500' },
  close: { height: 45, borderRadius: 0 },
});

/*
 * Turns ready-made texts about the weather into a narrow box and settles on one of three forms: a
 * spinner while loading, a notice when there is neither wind nor temperature, and otherwise rows
 * of label and value. Its colors come from the theme for a plain card and from the weather look
 * for the others. It holds no state: the owner computes and formats the texts, and the card
 * decides which rows and labels appear.
 */
import { memo } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useGorlinTheme } from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { useWeatherCardLook } from '@/features/weather/overlay/weatherCardLook';
import { WeatherAlongTheRoute } from '@/features/weather/weatherTestIds';
import { type TextKey, t } from '@/i18n/texts';
import { PaperText, weatherCardColors } from '@/ui/paper';
import { alpha } from '@/ui/paper/theme/colorTools';

/** How an owner may restyle the card. */
export interface WeatherCardStyles {
  /** Part of a form, with its colors, instead of a dark card on the chart. */
  isPlain?: boolean;
  /** Of the box with the time. */
  headerStyle?: StyleProp<ViewStyle>;
  /** Of each value with its label. */
  dataStyle?: StyleProp<ViewStyle>;
  /** Of the labels. */
  titleStyle?: StyleProp<TextStyle>;
  /** Of the values. */
  subtitleStyle?: StyleProp<TextStyle>;
}

interface Props extends WeatherCardStyles {
  /**
   * Shown for a route only; a point has no box for the time.
   */
  timeInfo: string;
  /** Left out where nobody forecasts waves. */
  waveInfo: string;
  windInfo: string;
  temperatureInfo: string;
  /** That something is missing, where it is. */
  gapInfo?: string;
  /**
   * Counts as true when left out, so an owner without a loading state has to pass false to get the
   * texts on the screen.
   */
  loading?: boolean;
  cardType: 'route' | 'point';
  disabled?: boolean;
  onCardPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const showNoData = (texts: readonly string[]) => texts.every((text) => text === '');

/** The weather along a route, or at a point, in a few words. */
export const WeatherCard = memo(function WeatherCard({
  timeInfo,
  waveInfo,
  windInfo,
  temperatureInfo,
  gapInfo,
  loading = true,
  cardType,
  disabled = false,
  onCardPress,
  containerStyle,
  isPlain = false,
  headerStyle,
  dataStyle,
  titleStyle,
  subtitleStyle,
}: Props) {
  // Both hooks run whatever isPlain says, because React needs the same hooks in the same order at
  // every render.
  const { on, subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const dark = useWeatherCardLook();
  const look = isPlain ? { edge: styles.plain, text: { color: on }, label: { color: subOn } } : dark;
  // Later styles win, so containerStyle can override the width, padding or background of the card
  // and of its look.
  const frame = [styles.card, look.edge, containerStyle];
  // Loading goes first, as texts that are still empty would otherwise read as a lack of data.
  if (loading) {
    return (
      <View style={[frame, styles.centered]}>
        <ActivityIndicator size="small" color={look.text.color} />
      </View>
    );
  }
  // Wind or temperature alone is enough for the rows, and the other one then stays blank below its
  // label. Waves alone are not enough.
  if (showNoData([windInfo, temperatureInfo])) {
    return (
      <View style={[frame, styles.centered]}>
        <PaperText style={[styles.value, look.text, styles.noData]}>
          {t('no_weather_data').toUpperCase()}
        </PaperText>
      </View>
    );
  }

  const row = (label: TextKey, value: string) => (
    <View style={[styles.row, dataStyle]}>
      <PaperText style={[styles.label, look.label, titleStyle]}>{t(label).toUpperCase()}</PaperText>
      <PaperText style={[styles.value, look.text, subtitleStyle]}>{value}</PaperText>
    </View>
  );
  // A route sums up several places, hence its labels for the highest wave and wind.
  const isRoute = cardType === 'route';
  const content = (
    <>
      {isRoute ? (
        <View style={[styles.time, headerStyle]}>
          <PaperText style={[styles.timeText, look.text]}>{timeInfo}</PaperText>
        </View>
      ) : null}
      {waveInfo ? row(isRoute ? 'weather_card_wave_max' : 'weather_card_wave', waveInfo) : null}
      {row(isRoute ? 'weather_card_wind_max' : 'weather_card_wind', windInfo)}
      {row('weather_card_temp', temperatureInfo)}
      {gapInfo ? <PaperText style={[styles.gaps, look.text]}>{gapInfo}</PaperText> : null}
      {onCardPress ? (
        <PaperText style={[styles.more, look.text]}>{`${t('more').toUpperCase()} >`}</PaperText>
      ) : null}
    </>
  );
  const testID = WeatherAlongTheRoute.WEATHER_CARD;
  return onCardPress ? (
    <TouchSurface style={frame} disabled={disabled} onPress={onCardPress} testID={testID}>
      {content}
    </TouchSurface>
  ) : (
    <View style={frame} testID={testID}>
      {content}
    </View>
  );
});

/**
 * Of the 112 points of width, 8 of padding on either side leave 96 for the texts. In the frame
 * plain comes after card and takes the padding and background away again.
 */
const styles = StyleSheet.create({
  card: {
    width: 112,
    minHeight: 100,
    padding: 8,
    borderRadius: 8,
    backgroundColor: alpha(weatherCardColors.nero, 0.8),
  },
  plain: { backgroundColor: 'transparent', padding: 0 },
  centered: { alignItems: 'center', justifyContent: 'center' },
  time: {
    width: 53,
    marginBottom: 6,
    paddingHorizontal: 4,
    borderRadius: 4,
    backgroundColor: weatherCardColors.nero,
  },
  timeText: { fontSize: 12 },
  row: { marginBottom: 4 },
  label: { fontSize: 12 },
  value: { fontSize: 16 },
  noData: { textAlign: 'center' },
  // Below the others, also where they stand side by side.
  gaps: { width: '100%', marginBottom: 4, fontSize: 12 },
  more: { fontSize: 11, textAlign: 'right' },
});

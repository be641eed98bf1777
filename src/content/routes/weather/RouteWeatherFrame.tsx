import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { ShownCamera } from '@/chart/camera/camera';
import { getIsWide } from '@/core/deviceState/screen';
import { TimeCard } from '@/features/weather/overlay/TimeCard';
import { WeatherDataWarning } from '@/features/weather/overlay/WeatherDataWarning';
import { WeatherOverlayColorsFrame } from '@/features/weather/overlay/WeatherOverlayColorsFrame';
import { WeatherAlongTheRoute } from '@/features/weather/weatherTestIds';
import { t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { WeatherCardWidgetWrapper } from './WeatherCardWidgetWrapper';
import { WeatherSaveButton } from './WeatherSaveButton';

interface Props {
  /** Keep it as long as the route is the same. */
  route: readonly Coordinates[];
  /** Knots. */
  speed: number;
  /** Milliseconds since 1970. */
  departureTime?: number;
  camera: ShownCamera;
  /** The weather is drawn on the chart, for this time. */
  isWindShown: boolean;
  windOverlayTime?: number;
  onClose: () => void;
  onSave: () => void;
}

/** Above a strip of departures: the weather along the route, or what its colours on the chart mean. */
export const RouteWeatherFrame = ({ isWindShown, windOverlayTime, onClose, onSave, ...passage }: Props) => (
  <>
    {isWindShown ? <WeatherDataWarning style={styles.warning} /> : null}
    <View style={[styles.row, useSelector(getIsWide) && styles.together]}>
      <View style={styles.column} testID={WeatherAlongTheRoute.WEATHER_CARD_ALONG_THE_ROUTE}>
        {isWindShown ? (
          <WeatherOverlayColorsFrame containerStyle={styles.colors} />
        ) : (
          <WeatherCardWidgetWrapper {...passage} />
        )}
        <TimeCard
          text={t(isWindShown ? 'wind_at' : 'weather_time_card_text').toUpperCase()}
          time={isWindShown ? windOverlayTime : passage.departureTime}
          onClose={onClose}
        />
      </View>
      <WeatherSaveButton onPress={onSave} />
    </View>
  </>
);

const styles = StyleSheet.create({
  warning: { bottom: 160 },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  // At the right edge, with the rest of the chart free.
  together: { justifyContent: 'flex-end', gap: 10 },
  column: { pointerEvents: 'box-none' },
  colors: { marginBottom: 37 },
});

import { memo, type ReactNode, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIconButton,
  GorlinIcons,
  GorlinModal,
  GorlinText,
  TextVariant,
} from '@/design';
import { WeatherAlongTheRoute } from '@/features/weather/weatherTestIds';
import { i18n, t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { distanceString } from '@/measures/readable';
import type { DistanceUnit } from '@/measures/units';
import { getRouteDurationString } from '../routeTravel';
import { getWeatherLocationPoints } from '../weather/routePoints';
import { WeatherCardWidget } from '../weather/WeatherCardWidget';
import { getDepartureTimeString } from './departureText';

interface Props {
  waypoints: readonly Coordinates[];
  verticalUnit: DistanceUnit;
  /** Knots. */
  speed?: number | string;
  /** Milliseconds since 1970. */
  departureTime?: number;
  style?: StyleProp<ViewStyle>;
}

const Row = ({ label, value, children }: { label: string; value?: string; children?: ReactNode }) => (
  <View style={styles.row}>
    <GorlinText style={styles.label}>{label}</GorlinText>
    {children}
    {value ? <GorlinText variant={TextVariant.Display6}>{value}</GorlinText> : null}
  </View>
);

interface DepartureProps extends Pick<Props, 'waypoints' | 'speed'> {
  time: number;
}

/** When the boat leaves, and the weather that it meets then. */
const Departure = ({ time, waypoints, speed }: DepartureProps) => {
  const points = useMemo(
    () => getWeatherLocationPoints({ geometry: { coordinates: waypoints } }),
    [waypoints],
  );
  return (
    <View testID={WeatherAlongTheRoute.DEPARTURE_CARD}>
      <Row label={t('departure_card_title')} />
      <View style={styles.departure}>
        <GorlinText style={styles.departureText}>{getDepartureTimeString(time, i18n)}</GorlinText>
        <WeatherCardWidget
          locationPoints={points}
          speed={speed}
          departureTime={time}
          isPlain
          headerStyle={styles.hidden}
          style={styles.weather}
        />
      </View>
    </View>
  );
};

/** How far a route goes, how long that takes, and when it begins. */
export const TravelSummary = memo(function TravelSummary({
  waypoints,
  verticalUnit,
  speed,
  departureTime,
  style,
}: Props) {
  const [isExplained, setIsExplained] = useState(false);
  const isLine = waypoints.length > 1;
  return (
    <View style={style}>
      {isLine ? (
        <Row label={t('travel_distance')} value={distanceString(waypoints, verticalUnit, i18n)} />
      ) : null}
      {isLine && Number(speed) ? (
        <Row label={t('travel_duration')} value={getRouteDurationString(waypoints, speed, i18n)}>
          <GorlinIconButton
            iconName={GorlinIcons.Info}
            color={ButtonColor.UI1SubOn}
            mode={ButtonMode.Text}
            size={ButtonSize.Small}
            accessibilityLabel={t('travel_duration')}
            containerStyle={styles.info}
            onPress={() => setIsExplained(true)}
          />
        </Row>
      ) : null}
      {departureTime === undefined ? null : (
        <Departure time={departureTime} waypoints={waypoints} speed={speed} />
      )}
      {isExplained ? (
        <GorlinModal
          description={t('travel_duration_details')}
          primaryActionLabel={t('ok')}
          containerStyle={styles.dialog}
          textContainerStyle={styles.dialogText}
          onClose={() => setIsExplained(false)}
        />
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', margin: 8 },
  label: { flex: 1 },
  // The row is as high as the others.
  info: { marginVertical: -12 },
  departure: { marginLeft: 54, marginRight: 8, gap: 8 },
  departureText: { textAlign: 'right' },
  // It stands above.
  hidden: { display: 'none' },
  weather: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    width: '100%',
    minHeight: 0,
  },
  dialog: { paddingHorizontal: 44 },
  dialogText: { padding: 8 },
});

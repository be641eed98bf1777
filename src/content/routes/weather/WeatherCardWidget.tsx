import { memo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import {
  getTemperatureUnitSetting,
  getVerticalUnitsSetting,
  getWindUnitSetting,
} from '@/core/settings/selectors';
import { i18n } from '@/i18n/texts';
import { getWeatherCardInfo } from './cardTexts';
import type { WeatherRoutePoint } from './routePoints';
import { useWeatherStateWithMapMetadata } from './useWeatherStateWithMapMetadata';
import { WeatherCard, type WeatherCardStyles } from './WeatherCard';

interface Props extends WeatherCardStyles {
  /** Keep the list as long as the points are the same: another one is asked for anew. */
  locationPoints?: readonly WeatherRoutePoint[];
  /** Knots, as a number or as it was typed. */
  speed?: number | string;
  /** Milliseconds since 1970; now without it. */
  departureTime?: number;
  disabled?: boolean;
  hide?: boolean;
  /** In place of the time under way. */
  timeInfo?: string;
  style?: StyleProp<ViewStyle>;
  onCardPress?: () => void;
}

const NO_POINTS: WeatherRoutePoint[] = [];
const BELOW: ViewStyle = { marginBottom: 5 };

/** Gathers the weather along a route, or at a point, and sums it up. Offline it isn't there. */
export const WeatherCardWidget = memo(function WeatherCardWidget({
  locationPoints = NO_POINTS,
  speed = 0,
  departureTime,
  hide = false,
  timeInfo,
  style,
  ...card
}: Props) {
  const isOnline = useSelector(getIsInternetReachable);
  const windUnit = useSelector(getWindUnitSetting);
  const temperatureUnit = useSelector(getTemperatureUnitSetting);
  const verticalUnit = useSelector(getVerticalUnitsSetting);
  const isShown = !hide && isOnline;
  const [state, isLoading] = useWeatherStateWithMapMetadata(locationPoints, !hide, departureTime);

  const units = { windUnit, temperatureUnit, verticalUnit };
  const passage = { speed: Number(speed) || 0, departureTime };
  const info = isShown && getWeatherCardInfo(locationPoints, state, units, i18n, passage);
  return info ? (
    <WeatherCard
      {...card}
      timeInfo={timeInfo ?? info.timeInfo}
      waveInfo={info.waveInfo}
      windInfo={info.windInfo}
      temperatureInfo={info.tempInfo}
      gapInfo={info.gapInfo}
      loading={isLoading}
      cardType={locationPoints.length === 1 ? 'point' : 'route'}
      containerStyle={[BELOW, style]}
    />
  ) : null;
});

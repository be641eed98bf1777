import { type ComponentProps, useMemo } from 'react';
import type { ShownCamera } from '@/chart/camera/camera';
import type { Coordinates } from '@/measures/geodesy';
import { getWeatherLocationPoints, isShowWeatherCardDueToRouteDistance } from './routePoints';
import { WeatherCardWidget } from './WeatherCardWidget';

interface Props extends Pick<ComponentProps<typeof WeatherCardWidget>, 'speed' | 'departureTime'> {
  /** Keep it as long as the route is the same. */
  route: readonly Coordinates[];
  camera: ShownCamera;
}

/** The weather along a route in one card, as long as the chart has no room for boxes along it. */
export const WeatherCardWidgetWrapper = ({ route, camera, ...passage }: Props) => {
  const points = useMemo(() => getWeatherLocationPoints({ geometry: { coordinates: route } }), [route]);
  return (
    <WeatherCardWidget
      {...passage}
      locationPoints={points}
      hide={!isShowWeatherCardDueToRouteDistance(route, camera)}
      style={MARGIN}
    />
  );
};

const MARGIN = { margin: 8 };

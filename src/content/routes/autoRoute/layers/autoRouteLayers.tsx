import { Suspense } from 'react';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { lazyPart } from '@/core/lazyCode';
import { getIsAutoRouteModeEnabled } from '../autoRouteActions';
import type { LayerProps } from './AutoRouteLayer';

const AutoRouteLayer = lazyPart<LayerProps>(() => import('./AutoRouteLayer'));

/** Routes that the router has found, while the user chooses one. */
export const autoRouteLayer: ChartLayer = {
  key: 'autoRoute',
  isDrawn: getIsAutoRouteModeEnabled,
  Layer: ({ color }) => (
    <Suspense>
      <AutoRouteLayer color={color} />
    </Suspense>
  ),
};

/** The weather along a saved route. */
export const routeWeatherLayer: ChartLayer = {
  key: 'routeWeather',
  isDrawn: (state) => isInMode(state, [ROOT_MODE.ROUTE_WEATHER]),
  Layer: ({ color }) => (
    <Suspense>
      <AutoRouteLayer color={color} isSavedRoute />
    </Suspense>
  ),
};

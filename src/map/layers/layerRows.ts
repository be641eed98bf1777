import { type ChartLayer, isInMode, isTypeSelected } from '@/chart/layers/chartLayer';
import { ROOT_MODE, ROUTES_EDIT_MODES } from '@/chart/modes/rootModes';
import { isItemTrack } from '@/chart/selection/selectedItem';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { boatLayer, movingAimLineLayer } from '@/content/location/boat/boatLayers';
import { editPlaceLayer, placesLayer, trackPlacesLayer } from '@/content/places/layers/placeLayers';
import { getIsAutoRouteEnabled } from '@/content/routes/autoRoute/autoRouteActions';
import { getIsMeasureDistanceActive } from '@/content/routes/measureDistance/measureDistanceMode';
import { ROUTE_TYPES } from '@/content/routes/route';
import { coordinatesSearchLayer } from '@/content/search/CoordinatesSearchSource';
import { tracksLayer } from '@/content/tracks/MapTrackSource';
import { TRACK_TYPES } from '@/content/tracks/track';
import type { RootState } from '@/core/store/types';
import { highlightLayer, miniInspectorLayer, selectionLayer } from './selection/selectionLayers';

/** Stands where a layer isn't built yet, and draws nothing. Its feature brings it, with the condition that stands here. */
const awaited = (key: string, _sources: string[], isDrawn?: ChartLayer['isDrawn']): ChartLayer => ({
  key,
  isDrawn,
  Layer: () => null,
});

/** Older tracks have bare numbers instead of samples; others have nothing. */
const hasSamples = (state: RootState) => {
  const item = getSelectedItem(state);
  const samples = item && 'speed_distribution' in item ? item.speed_distribution : [];
  return Array.isArray(samples) && samples.length > 0 && typeof samples[0] !== 'number';
};

/** Everything of ours on the chart. Each layer lies over those before it. */
export const LAYER_ROWS: ChartLayer[] = [
  placesLayer,
  awaited('partnerPlaces', ['MapNavilyPlaceSource']),
  editPlaceLayer,
  awaited(
    'routes',
    ['MapRouteSource'],
    (state) =>
      !getIsAutoRouteEnabled(state) &&
      !isInMode(state, [...ROUTES_EDIT_MODES, ROOT_MODE.ROUTE_WEATHER, ROOT_MODE.ROUTE_WIND_OVERLAY]),
  ),
  awaited('routeWeather', ['OrvaneMapWaypoints', 'MapRouteWeatherCalloutsSource'], (state) =>
    isInMode(state, [ROOT_MODE.ROUTE_WEATHER]),
  ),
  awaited(
    'autoRoute',
    [
      // While an end of the route is being chosen, its waypoints alone.
      'MapAutoRouteSource',
      'MapAutoRouteWaypointsSource',
      'MapAutoRouteCalloutsSource',
      'MapAutoRouteWarningCalloutsSource',
      'MapAutoRouteWeatherCalloutsSource',
    ],
    getIsAutoRouteEnabled,
  ),
  tracksLayer,
  awaited('liveRoute', ['MapLiveRouteSegmentsSource'], (state) => !getIsAutoRouteEnabled(state)),
  awaited('measuredDistance', ['MeasureDistanceRouteSource'], getIsMeasureDistanceActive),
  selectionLayer,
  awaited(
    'routeEdges',
    ['MapRouteEdgesSource'],
    (state) =>
      isTypeSelected(state, [ROUTE_TYPES.ROUTE, TRACK_TYPES.TRACK, TRACK_TYPES.SAVED_TRACK]) &&
      !isInMode(state, [ROOT_MODE.ROUTE_EDITOR]),
  ),
  awaited('trackPhotos', ['TrackImagesSource'], (state) => isItemTrack(getSelectedItem(state))),
  trackPlacesLayer,
  awaited(
    'trackMarker',
    ['TrackMarker'],
    (state) => isItemTrack(getSelectedItem(state)) && hasSamples(state),
  ),
  awaited('routeMarker', ['RouteMarkerSource']),
  awaited('vessels', ['MapVesselSource']),
  awaited('recording', ['MapTrackRecordingSource']),
  coordinatesSearchLayer,
  awaited('publicPlaceSearch', ['MapPublicPlaceSearchSource'], (state) =>
    isInMode(state, [ROOT_MODE.CATEGORY_SEARCH]),
  ),
  boatLayer,
  awaited('tides', ['TidesAndCurrentsSource']),
  movingAimLineLayer,
  awaited('anchoringAlarm', ['AnchoringAlarmSource']),
  miniInspectorLayer,
  highlightLayer,
];

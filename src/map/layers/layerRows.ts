/*
 * Fixes the stacking order of the map's layers in a single list. An entry is either a layer
 * object, known by its key, or a bare string that keeps a place in the order. Two lists are
 * derived from it when the module loads, the names of all rows and the layer objects alone, and
 * both keep its order. Moving an entry in ROWS therefore moves it in both.
 */
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { boatLayer, movingAimLineLayer } from '@/content/location/boat/boatLayers';
import { editPlaceLayer, placesLayer, trackPlacesLayer } from '@/content/places/layers/placeLayers';
import { partnerPlacesLayer } from '@/content/publicPlaces/partner/MapNavilyPlaceSource';
import { autoRouteLayer, routeWeatherLayer } from '@/content/routes/autoRoute/layers/autoRouteLayers';
import { routeMarkerLayer } from '@/content/routes/lineEditor/EditableLineSource';
import { liveRouteLayer } from '@/content/routes/liveRoute/MapLiveRouteSegmentsSource';
import { routesLayer } from '@/content/routes/MapRouteSource';
import { measuredDistanceLayer } from '@/content/routes/measureDistance/MeasureDistanceRouteSource';
import { coordinatesSearchLayer } from '@/content/search/CoordinatesSearchSource';
import { publicPlaceSearchLayer } from '@/content/search/category/MapPublicPlaceSearchSource';
import { tracksLayer } from '@/content/tracks/MapTrackSource';
import { recordingLayer } from '@/content/tracks/recording/MapTrackRecordingSource';
import { trackMarkerLayer, trackPhotosLayer } from '@/content/tracks/trackMarks';
import { anchoringLayer } from '@/features/anchoring/AnchoringAlarmSource';
import { vesselsLayer } from '@/features/traffic/MapVesselSource';
import { tidesLayer } from '@/features/weather/TidesAndCurrentsSource';
import { routeEdgesLayer } from './selection/MapRouteEdgesSource';
import { highlightLayer, miniInspectorLayer, selectionLayer } from './selection/selectionLayers';

/**
 * What lies over what, the lowest first. The weather's colours lie under all of it. A name alone is the row of a part of
 * some layer, or of something that only other maps have.
 */
const ROWS: readonly (ChartLayer | string)[] = [
  'selectedRoute',
  liveRouteLayer,
  measuredDistanceLayer,
  miniInspectorLayer,
  autoRouteLayer,
  'waypoints',
  'routeWarnings',
  'routeCallouts',
  'drawnRoute',
  'windArrows',
  'uncharted',
  'offlineAreas',
  partnerPlacesLayer,
  'homeHarbor',
  placesLayer,
  editPlaceLayer,
  routesLayer,
  'highlightedLine',
  'routePoints',
  tracksLayer,
  'selectedTrack',
  selectionLayer,
  routeEdgesLayer,
  trackPhotosLayer,
  trackPlacesLayer,
  trackMarkerLayer,
  routeMarkerLayer,
  vesselsLayer,
  coordinatesSearchLayer,
  publicPlaceSearchLayer,
  'aimLine',
  'accuracy',
  recordingLayer,
  anchoringLayer,
  movingAimLineLayer,
  boatLayer,
  tidesLayer,
  routeWeatherLayer,
  'weatherCallouts',
  highlightLayer,
  'draggedLegs',
  'editedRoute',
  'editedRouteWarnings',
];

/**
 * An index in this list is a row's height, counted from the bottom. It doesn't carry over to
 * CHART_LAYERS, where the bare names are dropped and the rest move down: the key of liveRouteLayer
 * stands at 1 here, after 'selectedRoute', while the layer itself stands at 0 there.
 */
export const ROW_NAMES = ROWS.map((row) => (typeof row === 'string' ? row : row.key));

/** Everything of ours on the main chart. */
export const CHART_LAYERS = ROWS.filter((row) => typeof row !== 'string');

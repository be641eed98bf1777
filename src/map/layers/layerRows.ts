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

/** Everything of ours on the chart. Each layer lies over those before it. */
export const LAYER_ROWS: ChartLayer[] = [
  placesLayer,
  partnerPlacesLayer,
  editPlaceLayer,
  routesLayer,
  routeWeatherLayer,
  autoRouteLayer,
  tracksLayer,
  liveRouteLayer,
  measuredDistanceLayer,
  selectionLayer,
  routeEdgesLayer,
  trackPhotosLayer,
  trackPlacesLayer,
  trackMarkerLayer,
  routeMarkerLayer,
  vesselsLayer,
  recordingLayer,
  coordinatesSearchLayer,
  publicPlaceSearchLayer,
  boatLayer,
  tidesLayer,
  movingAimLineLayer,
  anchoringLayer,
  miniInspectorLayer,
  highlightLayer,
];

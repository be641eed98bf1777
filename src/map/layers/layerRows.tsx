/*
 * Decides from the layer state which rows of the chart are drawn, and builds their React elements.
 * drawLayers goes through LAYER_ROWS in order, keeps the rows whose isDrawn accepts the state and
 * calls draw on those alone. A row's place in the array thus matters as much as its condition. A
 * row made with awaited can pass its condition and still yield null.
 */
import { Fragment, type ReactNode } from 'react';
import { ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD } from '@/chart/mapConstants';
import { isDataManagementMode, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { isItemTrack, isPointSelected } from '@/chart/selection/selectedItem';
import { ROUTE_TYPES } from '@/content/routes/route';
import { TRACK_TYPES } from '@/content/tracks/track';
import { type LayersState, PLACES_EDIT_MODES, ROUTES_EDIT_MODES } from './layerContainerState';
import { CoordinatesSearchSource } from './places/CoordinatesSearchSource';
import { MapPlaceSource } from './places/MapPlaceSource';
import { OrvaneEditPlaceSource } from './places/OrvaneEditPlaceSource';
import { PlaceHomeHarborSource } from './places/PlaceHomeHarborSource';
import { MapPlaceSource as TrackPlaceSource } from './places/TrackPlaceSource';
import { SelectionHighlightSource } from './selection/SelectionHighlightSource';
import { SelectionSource } from './selection/SelectionSource';
import { TelvarMiniInspectorSelectionSource } from './selection/TelvarMiniInspectorSelectionSource';
import { MapTrackSource } from './tracks/MapTrackSource';
import { AimLineMovingSource } from './vessel/AimLineMovingSource';
import { MapLocationSource } from './vessel/MapLocationSource';

export type LayerInput = LayersState & { color: string };

/**
 * The condition sees the state without the colour, so a change of colour can't make a row come or
 * go. The key also becomes the React key and must be unique: thanks to it, a row that appears or
 * vanishes doesn't remount its neighbours.
 */
interface Row {
  key: string;
  isDrawn: (state: LayersState) => boolean;
  draw: (input: LayerInput) => ReactNode;
}

/** Stands where a source isn't built yet, and draws nothing. */
const awaited =
  (..._sources: string[]) =>
  () =>
    null;

const always = () => true;
const INSPECTORS: RootMode[] = [ROOT_MODE.FULL_INSPECTOR, ROOT_MODE.MINI_INSPECTOR];
const isInspector = ({ overlayRootMode }: LayersState) => INSPECTORS.includes(overlayRootMode);
const isEditingPlace = ({ overlayRootMode }: LayersState) => PLACES_EDIT_MODES.includes(overlayRootMode);
const isEditingRoute = ({ overlayRootMode }: LayersState) => ROUTES_EDIT_MODES.includes(overlayRootMode);
/**
 * The fallback keeps the argument a string when nothing is selected, so callers needn't check for
 * an item first.
 */
const isOneOf = (types: string[], { selectedItem }: LayersState) =>
  types.includes(selectedItem?.item_type ?? '');

/**
 * Inside an inspector only a selected point loses this row, as miniInspector and highlight are
 * drawn there; a selected route keeps its line. Pointing at a neighbour drops the line whatever
 * the mode.
 */
const hasSelectionLine = (state: LayersState) =>
  Boolean(state.selectedItem) &&
  !state.highlightedNearbyItem &&
  !state.isAutoRouteEnabled &&
  !state.isMeasureDistanceActive &&
  !(isInspector(state) && isPointSelected(state.selectedItem)) &&
  !isEditingPlace(state) &&
  !isEditingRoute(state);

/** Older tracks have bare numbers instead of samples; others have nothing. */
const hasSamples = ({ selectedItem }: LayersState) => {
  // Only the first entry is looked at, so a list is taken to be of one kind throughout: [1, 5, 3]
  // gives false, [{ time: 0, speed: 1 }] gives true, and an empty or null list gives false.
  const samples = selectedItem && 'speed_distribution' in selectedItem ? selectedItem.speed_distribution : [];
  return Array.isArray(samples) && samples.length > 0 && typeof samples[0] !== 'number';
};

/** Everything of ours on the chart. Each row lies over those before it. */
export const LAYER_ROWS: Row[] = [
  {
    key: 'places',
    // Gives way to editPlace while a place is edited, and to trackPlaces while a TRACK is
    // selected. Other kinds of track leave these places on the chart.
    isDrawn: (state) => !isEditingPlace(state) && !isOneOf([TRACK_TYPES.TRACK], state),
    draw: ({ color }) => (
      <>
        <PlaceHomeHarborSource color={color} />
        <MapPlaceSource color={color} />
      </>
    ),
  },
  { key: 'partnerPlaces', isDrawn: always, draw: awaited('MapNavilyPlaceSource') },
  { key: 'editPlace', isDrawn: isEditingPlace, draw: ({ color }) => <OrvaneEditPlaceSource color={color} /> },
  {
    key: 'routes',
    isDrawn: (state) =>
      !state.isAutoRouteEnabled &&
      !isEditingRoute(state) &&
      state.overlayRootMode !== ROOT_MODE.ROUTE_WEATHER &&
      state.overlayRootMode !== ROOT_MODE.ROUTE_WIND_OVERLAY,
    draw: awaited('MapRouteSource'),
  },
  {
    key: 'routeWeather',
    isDrawn: ({ overlayRootMode }) => overlayRootMode === ROOT_MODE.ROUTE_WEATHER,
    draw: awaited('OrvaneMapWaypoints', 'MapRouteWeatherCalloutsSource'),
  },
  {
    key: 'autoRoute',
    isDrawn: ({ isAutoRouteEnabled }) => isAutoRouteEnabled,
    // While an end of the route is being chosen, its waypoints alone.
    draw: awaited(
      'MapAutoRouteSource',
      'MapAutoRouteWaypointsSource',
      'MapAutoRouteCalloutsSource',
      'MapAutoRouteWarningCalloutsSource',
      'MapAutoRouteWeatherCalloutsSource',
    ),
  },
  {
    key: 'tracks',
    // ROUTE_WIND_OVERLAY isn't among the conditions, so the tracks stay in that mode although the
    // routes go. ROUTE_WEATHER takes both away.
    isDrawn: ({ isAutoRouteEnabled, overlayRootMode }) =>
      !isAutoRouteEnabled && overlayRootMode !== ROOT_MODE.ROUTE_WEATHER,
    draw: ({ color }) => <MapTrackSource color={color} />,
  },
  {
    key: 'liveRoute',
    isDrawn: ({ isAutoRouteEnabled }) => !isAutoRouteEnabled,
    draw: awaited('MapLiveRouteSegmentsSource'),
  },
  {
    key: 'measuredDistance',
    isDrawn: ({ isMeasureDistanceActive }) => isMeasureDistanceActive,
    draw: awaited('MeasureDistanceRouteSource'),
  },
  {
    key: 'selection',
    isDrawn: hasSelectionLine,
    // isDrawn has already made sure of the item, but that doesn't narrow its type in here, so draw
    // checks again. miniInspector and movingAimLine do the same.
    draw: ({ selectedItem, color, selectedTrackProperty, overlayRootMode }) =>
      selectedItem && (
        <SelectionSource {...{ selectedItem, color, selectedTrackProperty, overlayRootMode }} />
      ),
  },
  {
    key: 'routeEdges',
    // Only ROUTE_EDITOR takes the edges away, not all of ROUTES_EDIT_MODES: with a route selected
    // in ROUTE_SET_TO_FROM, the selection line is gone and this row still passes.
    isDrawn: (state) =>
      isOneOf([ROUTE_TYPES.ROUTE, TRACK_TYPES.TRACK, TRACK_TYPES.SAVED_TRACK], state) &&
      state.overlayRootMode !== ROOT_MODE.ROUTE_EDITOR,
    draw: awaited('MapRouteEdgesSource'),
  },
  {
    key: 'trackPhotos',
    isDrawn: ({ selectedItem }) => isItemTrack(selectedItem),
    draw: awaited('TrackImagesSource'),
  },
  {
    key: 'trackPlaces',
    // Goes by the edited place itself and not by the mode: the row stays until that place has
    // coordinates.
    isDrawn: (state) => isOneOf([TRACK_TYPES.TRACK], state) && !state.editPlace?.coordinates,
    draw: () => <TrackPlaceSource />,
  },
  {
    key: 'trackMarker',
    isDrawn: (state) => isItemTrack(state.selectedItem) && hasSamples(state),
    draw: awaited('TrackMarker'),
  },
  { key: 'routeMarker', isDrawn: always, draw: awaited('RouteMarkerSource') },
  { key: 'vessels', isDrawn: always, draw: awaited('MapVesselSource') },
  { key: 'recording', isDrawn: always, draw: awaited('MapTrackRecordingSource') },
  {
    key: 'coordinatesSearch',
    isDrawn: ({ overlayRootMode }) => overlayRootMode !== ROOT_MODE.ROUTE_EDIT_LOCATION_SBC,
    draw: ({ color }) => <CoordinatesSearchSource color={color} />,
  },
  {
    key: 'publicPlaceSearch',
    isDrawn: ({ overlayRootMode }) => overlayRootMode === ROOT_MODE.CATEGORY_SEARCH,
    draw: awaited('MapPublicPlaceSearchSource'),
  },
  {
    key: 'location',
    // Any status but 'granted' hides the boat, including one that hasn't been settled yet.
    isDrawn: ({ locationPermissionStatus }) => locationPermissionStatus === 'granted',
    draw: ({ location, aimLineEnabled, transportMode }) => (
      <MapLocationSource {...{ location, aimLineEnabled, transportMode }} animateCursor />
    ),
  },
  { key: 'tides', isDrawn: always, draw: awaited('TidesAndCurrentsSource') },
  {
    key: 'movingAimLine',
    // A missing location or speed is compared as 0, and a speed equal to the threshold doesn't
    // pass. The setting and the transport mode must agree as well, and any root mode but ACTIVITY
    // rules the line out.
    isDrawn: ({ overlayRootMode, transportMode, aimLineEnabled, location }) =>
      overlayRootMode === ROOT_MODE.ACTIVITY &&
      transportMode &&
      aimLineEnabled &&
      (location?.speed ?? 0) > ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD,
    draw: ({ location }) => location && <AimLineMovingSource location={location} />,
  },
  { key: 'anchoringAlarm', isDrawn: always, draw: awaited('AnchoringAlarmSource') },
  {
    key: 'miniInspector',
    isDrawn: (state) => isInspector(state) && Boolean(state.selectedItem),
    draw: ({ selectedItem }) =>
      selectedItem && <TelvarMiniInspectorSelectionSource selectedItem={selectedItem} />,
  },
  {
    key: 'highlight',
    // Unlike miniInspector, this doesn't ask for a selected item, and it also passes in the data
    // management modes. As the last row it lies over all the others.
    isDrawn: (state) => isInspector(state) || isDataManagementMode(state.overlayRootMode),
    draw: ({ color }) => <SelectionHighlightSource color={color} />,
  },
];

/**
 * With auto routing on and a route selected, for instance, autoRoute passes while routes, tracks,
 * liveRoute and selection are filtered out, and places stays.
 */
export const drawLayers = (input: LayerInput) =>
  LAYER_ROWS.filter(({ isDrawn }) => isDrawn(input)).map(({ key, draw }) => (
    <Fragment key={key}>{draw(input)}</Fragment>
  ));

import { createElement } from 'react';
import { CoordinatesSearchTypeToggle } from '@/chart/coordinateSearch/CoordinatesSearchTypeToggle';
import {
  EditLocationSBCBottomBar,
  EditLocationSBCBottomSheet,
  EditLocationSBCBottomSheetCoordinatesLeftIcon,
} from '@/chart/coordinateSearch/routePoint';
import { ACTIVITY, type Activity, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { dataManagementBottomSheetRootModeConfig } from '@/content/items/dataManagement/sheetRows';
import { PlaceCoordinatesForm } from '@/content/places/editor/location/PlaceCoordinatesForm';
import { PlacesEditLocationMapOverlayBottomBar } from '@/content/places/editor/location/PlacesEditLocationMapOverlayBottomBar';
import { PlacesEditLocationMapOverlayBottomBarOverflow } from '@/content/places/editor/location/PlacesEditLocationMapOverlayBottomBarOverflow';
import { PlacesEditLocationSBCMapOverlayHeader } from '@/content/places/editor/location/PlacesEditLocationSBCMapOverlayHeader';
import { PlacesEditMapOverlayBottomBar } from '@/content/places/editor/PlacesEditMapOverlayBottomBar';
import { PlacesEditMapOverlayBottomSheet } from '@/content/places/editor/PlacesEditMapOverlayBottomSheet';
import { PlacesEditMapOverlayHeader } from '@/content/places/editor/PlacesEditMapOverlayHeader';
import { AddNewPlaceFromTrack } from '@/content/places/editor/track/AddNewPlaceFromTrack';
import { SetHomeHarborBottomSheet } from '@/content/places/homeHarbor/SetHomeHarborBottomSheet';
import { SetHomeHarborHeader } from '@/content/places/homeHarbor/SetHomeHarborHeader';
import { CoordinatesSearchTopControls } from '@/content/search/CoordinatesSearchTopControls';
import { SearchCoordinatesForm } from '@/content/search/SearchCoordinatesForm';
import { OrvaneDefaultBottomMapControls } from '../controls/BottomMapControls';
import { CenterMapMarker } from '../controls/CenterMapMarker';
import { ListPopups } from '../controls/ListPopups';
import { MainEntries } from '../controls/MainEntries';
import { OrvaneMapOverlayDynamicSearchbar } from '../controls/MapTopBar';
import { OrvaneMapOverlayControlTopWrapper } from '../controls/TopControls';
import { PresetAddingBottomSheet } from '../depthShading/editor/PresetAddingBottomSheet';
import { FullInspector } from '../inspector/full/FullInspector';
import { InspectorCloseButton } from '../inspector/header/InspectorCloseButton';
import { InspectorHeaderIcon } from '../inspector/header/InspectorHeaderIcon';
import { InspectorTitle } from '../inspector/header/InspectorTitle';
import { MiniInspector } from '../inspector/mini/MiniInspector';
import { awaited } from './awaited';
import type { SheetRow } from './sheetRow';

export type SheetMode = Activity | RootMode;

/** What stands around the chart in each overlay mode, and in each activity while no other mode is open. */
export const bottomSheetConfig: Partial<Record<SheetMode, SheetRow>> = {
  [ACTIVITY.HOME]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customTitle: awaited('HomeTitle'),
    Content: awaited('OrvaneActivitiesBottomSheet'),
    PeekComponent: awaited('HomeTitle'),
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    OverflowComponent: OrvaneDefaultBottomMapControls,
    BottomBarComponent: MainEntries,
  },
  [ACTIVITY.PLAN]: {
    initialSnap: BottomSheetPositionKey.TOP,
    canCover: true,
    title: 'plan_next_trip',
    Content: awaited('OrvaneActivitiesBottomSheet'),
    PeekComponent: awaited('OrvanePlanBottomSheetNextTrip'),
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    OverflowComponent: OrvaneDefaultBottomMapControls,
    BottomBarComponent: MainEntries,
  },
  [ACTIVITY.NAVIGATE]: {
    initialSnap: BottomSheetPositionKey.TOP,
    canCover: true,
    title: 'navigation_tools',
    Content: awaited('OrvaneActivitiesBottomSheet'),
    PeekComponent: awaited('OrvaneActivityBottomSheetNavigateTools'),
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    OverflowComponent: OrvaneDefaultBottomMapControls,
    BottomBarComponent: MainEntries,
  },
  [ROOT_MODE.FULL_INSPECTOR]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customLeftIcon: createElement(InspectorHeaderIcon),
    customTitle: createElement(InspectorTitle),
    customCloseIcon: createElement(InspectorCloseButton),
    Content: FullInspector,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    OverflowComponent: OrvaneDefaultBottomMapControls,
    BottomBarComponent: ListPopups,
  },
  [ROOT_MODE.MINI_INSPECTOR]: {
    BottomBarComponent: MiniInspector,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
  },
  [ROOT_MODE.TRACKS_COMPARING]: {
    contentPadding: 0,
    customLeftIcon: awaited('TrackComparingBackButton'),
    customTitle: awaited('TrackComparingTitle'),
    Content: awaited('CompareDataSets'),
    BottomBarOverflow: awaited('TrackComparingEditButton'),
  },
  [ROOT_MODE.TRACKS_PLACE]: {
    contentPadding: 0,
    customLeftIcon: awaited('TrackComparingBackButton'),
    customTitle: awaited('TrackPlaceTitle'),
    customCloseIcon: awaited('TracksPlaceMenu'),
    Content: awaited('PlaceScene'),
    BottomBarComponent: awaited('TracksPlaceButtons'),
  },
  [ROOT_MODE.MEASURE_DISTANCE]: {
    TopComponent: awaited('Header'),
    BottomBarComponent: awaited('BottomBar'),
    BottomBarOverflow: awaited('BottomBarOverflow'),
    FullScreenOverlayComponent: awaited('EditLocationMapMarker'),
  },
  [ROOT_MODE.PLACES_EDIT]: {
    initialSnap: BottomSheetPositionKey.TOP,
    title: 'edit_place',
    customCloseIcon: createElement(PlacesEditMapOverlayHeader),
    Content: PlacesEditMapOverlayBottomSheet,
    TopComponent: PlacesEditMapOverlayHeader,
    BottomBarComponent: PlacesEditMapOverlayBottomBar,
  },
  [ROOT_MODE.PLACES_EDIT_LOCATION]: {
    BottomBarComponent: PlacesEditLocationMapOverlayBottomBar,
    BottomBarOverflow: PlacesEditLocationMapOverlayBottomBarOverflow,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK]: {
    BottomBarComponent: AddNewPlaceFromTrack,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.PLACES_EDIT_LOCATION_SBC]: {
    TopComponent: PlacesEditLocationSBCMapOverlayHeader,
    BottomBarComponent: PlaceCoordinatesForm,
    BottomBarOverflow: CoordinatesSearchTypeToggle,
  },
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING]: {
    initialSnap: BottomSheetPositionKey.TOP,
    customLeftIcon: awaited('AnchoringHeaderIcon'),
    customTitle: awaited('AnchoringHeaderTitle'),
    customSubtitle: awaited('AnchoringHeaderSubTitle'),
    customCloseIcon: awaited('AnchoringCloseButton'),
    Content: awaited('AnchoringPositioningInspector'),
    OverflowComponent: OrvaneDefaultBottomMapControls,
    FullScreenOverlayComponent: awaited('AnchoringPinchContainer'),
  },
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING_RADIUS]: {
    BottomBarComponent: awaited('AnchoringPositioningRadiusEditing'),
    FullScreenOverlayComponent: awaited('AnchoringPinchContainer'),
  },
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING_DEPTH]: {
    BottomBarComponent: awaited('AnchoringPositioningDepthEditing'),
  },
  [ROOT_MODE.ANCHORING_ALARM_EXIT]: {
    initialSnap: BottomSheetPositionKey.PEEK,
    customLeftIcon: awaited('AnchoringHeaderIcon'),
    customTitle: awaited('AnchoringHeaderTitle'),
    customSubtitle: awaited('AnchoringHeaderSubTitle'),
    customCloseIcon: awaited('AnchoringCloseButton'),
    PeekComponent: awaited('AnchoringDeactivationInspector'),
    OverflowComponent: OrvaneDefaultBottomMapControls,
  },
  [ROOT_MODE.ROUTE_EDITOR]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customTitle: awaited('RoutesEditorBottomSheetHeaderTitle'),
    customCloseIcon: awaited('RoutingHeaderCloseIcon'),
    Content: awaited('RoutesEditorMapOverlayBottomSheet'),
    TopComponent: awaited('RoutesEditorMapOverlayHeader'),
    BottomBarComponent: awaited('RoutesEditOverviewMapOverlayBottomBar'),
  },
  [ROOT_MODE.ROUTE_SET_TO_FROM]: {
    initialSnap: BottomSheetPositionKey.TOP,
    title: 'create_route',
    customCloseIcon: awaited('RoutingHeaderCloseIcon'),
    Content: awaited('RoutePointForm'),
    TopComponent: awaited('SetToFromMapOverlayHeaderWithWeather'),
    BottomBarComponent: awaited('RoutesSetToFromMapOverlayBottomBar'),
  },
  [ROOT_MODE.ROUTE_CHOOSE_SELECTION]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customLeftIcon: awaited('RoutingHeaderLeftIcon'),
    customTitle: awaited('RouteHeaderTitle'),
    customCloseIcon: awaited('RoutingHeaderCloseIcon'),
    Content: awaited('RoutesChooseSelectionOverlayContent'),
    OverflowComponent: OrvaneDefaultBottomMapControls,
    BottomBarComponent: awaited('RoutesChooseSelectionOverlayBottomBar'),
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.ROUTE_SET_TO_FROM_WEATHER_OVERLAY]: {
    TopComponent: awaited('RoutesEditOverviewMapOverlayHeader'),
    BottomBarComponent: awaited('TimelineBottomBar'),
    BottomBarOverflow: awaited('WeatherTimeCard'),
  },
  [ROOT_MODE.WIND_OVERLAY]: {
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    BottomBarComponent: awaited('TimelineWithActivityBottomBar'),
    BottomBarOverflow: awaited('WeatherTimeCard'),
  },
  [ROOT_MODE.AUTO_ROUTE_WEATHER]: {
    TopComponent: awaited('Header'),
    BottomBarComponent: awaited('AutoRouteBottomBarTimeline'),
    BottomBarOverflow: awaited('AutoRouteWeatherBottomBarOverflowWrapper'),
  },
  [ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY]: {
    TopComponent: awaited('Header'),
    BottomBarComponent: awaited('TimelineBottomBar'),
    BottomBarOverflow: awaited('AutoRouteWeatherBottomBarOverflowWrapper'),
  },
  [ROOT_MODE.ROUTE_WEATHER]: {
    TopComponent: awaited('Header'),
    BottomBarOverflow: awaited('RouteWeatherBottomBarOverflowWrapper'),
  },
  [ROOT_MODE.ROUTE_WIND_OVERLAY]: {
    TopComponent: awaited('OrvaneMapOverlayHeaderBackButton'),
    BottomBarComponent: awaited('TimelineBottomBar'),
    BottomBarOverflow: awaited('WeatherTimeCard'),
  },
  [ROOT_MODE.ROUTE_EDIT_LOCATION_SBC]: {
    initialSnap: BottomSheetPositionKey.TOP,
    canCover: true,
    contentPadding: 0,
    title: 'routing_choose_selection_select_coordinates',
    customLeftIcon: createElement(EditLocationSBCBottomSheetCoordinatesLeftIcon),
    customCloseIcon: awaited('RoutingHeaderCloseIcon'),
    Content: EditLocationSBCBottomSheet,
    BottomBarComponent: EditLocationSBCBottomBar,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.SET_HOME_HARBOR]: {
    title: 'set_home_harbor',
    Content: SetHomeHarborBottomSheet,
    TopComponent: SetHomeHarborHeader,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.CATEGORY_SEARCH]: {
    initialSnap: BottomSheetPositionKey.TOP,
    title: 'explore_nearby',
    customLeftIcon: awaited('HeaderBackButton'),
    Content: awaited('OrvaneCategorySearchBottomSheetList'),
    TopComponent: awaited('CategorySearchHeaderContainer'),
    SideComponent: awaited('CategorySearchControlTop'),
  },
  [ROOT_MODE.COORDINATES_SEARCH]: {
    TopComponent: CoordinatesSearchTopControls,
    BottomBarComponent: SearchCoordinatesForm,
    BottomBarOverflow: CoordinatesSearchTypeToggle,
  },
  [ROOT_MODE.DEPTH_SHADING_COLORS]: {
    title: 'map_settings_shading',
    Content: PresetAddingBottomSheet,
  },
  ...dataManagementBottomSheetRootModeConfig,
};

const EMPTY: SheetRow = {};

export const getSheetRow = (rootMode: RootMode, activity: Activity): SheetRow =>
  bottomSheetConfig[rootMode === ROOT_MODE.ACTIVITY ? activity : rootMode] ?? EMPTY;

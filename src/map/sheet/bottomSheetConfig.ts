import { createElement } from 'react';
import { ACTIVITY, type Activity, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { awaited, type SheetRow, type SheetRows } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { dataManagementBottomSheetRootModeConfig } from '@/content/items/dataManagement/sheetRows';
import { placeSheetRows } from '@/content/places/placeSheetRows';
import { routeSheetRows } from '@/content/routes/routeSheetRows';
import { searchSheetRows } from '@/content/search/searchSheetRows';
import { ListPopups } from '../controls/ListPopups';
import { MainEntries } from '../controls/MainEntries';
import { OrvaneMapOverlayDynamicSearchbar } from '../controls/MapTopBar';
import { OrvaneMapOverlayControlTopWrapper } from '../controls/TopControls';
import { PresetAddingBottomSheet } from '../depthShading/editor/PresetAddingBottomSheet';
import { FullInspector } from '../inspector/FullInspector';
import { InspectorCloseButton } from '../inspector/InspectorHeader';
import { RoutesEditorMapOverlayHeader, SetToFromMapOverlayHeaderWithWeather } from '../controls/RouteHeaders';
import { InspectorHeaderIcon } from '../inspector/InspectorHeader';
import { InspectorTitle } from '../inspector/InspectorHeader';
import { MiniInspector } from '../inspector/MiniInspector';

/**
 * What stands around the chart in each overlay mode, and in each activity while no other mode is open. The rows of
 * features that aren't built yet stand here until they bring them.
 */
export const bottomSheetConfig: SheetRows = {
  [ACTIVITY.HOME]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customTitle: awaited('HomeTitle'),
    Content: awaited('OrvaneActivitiesBottomSheet'),
    PeekComponent: awaited('HomeTitle'),
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    hasMapControls: true,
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
    hasMapControls: true,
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
    hasMapControls: true,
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
    hasMapControls: true,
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
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING]: {
    initialSnap: BottomSheetPositionKey.TOP,
    customLeftIcon: awaited('AnchoringHeaderIcon'),
    customTitle: awaited('AnchoringHeaderTitle'),
    customSubtitle: awaited('AnchoringHeaderSubTitle'),
    customCloseIcon: awaited('AnchoringCloseButton'),
    Content: awaited('AnchoringPositioningInspector'),
    hasMapControls: true,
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
    hasMapControls: true,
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
  [ROOT_MODE.CATEGORY_SEARCH]: {
    initialSnap: BottomSheetPositionKey.TOP,
    title: 'explore_nearby',
    customLeftIcon: awaited('HeaderBackButton'),
    Content: awaited('OrvaneCategorySearchBottomSheetList'),
    TopComponent: awaited('CategorySearchHeaderContainer'),
    SideComponent: awaited('CategorySearchControlTop'),
  },
  [ROOT_MODE.DEPTH_SHADING_COLORS]: {
    title: 'map_settings_shading',
    Content: PresetAddingBottomSheet,
  },
  ...placeSheetRows,
  ...searchSheetRows,
  ...dataManagementBottomSheetRootModeConfig,
  ...routeSheetRows,
  [ROOT_MODE.ROUTE_EDITOR]: {
    ...routeSheetRows[ROOT_MODE.ROUTE_EDITOR],
    TopComponent: RoutesEditorMapOverlayHeader,
  },
  [ROOT_MODE.ROUTE_SET_TO_FROM]: {
    ...routeSheetRows[ROOT_MODE.ROUTE_SET_TO_FROM],
    TopComponent: SetToFromMapOverlayHeaderWithWeather,
  },
};

const EMPTY: SheetRow = {};

export const getSheetRow = (rootMode: RootMode, activity: Activity): SheetRow =>
  bottomSheetConfig[rootMode === ROOT_MODE.ACTIVITY ? activity : rootMode] ?? EMPTY;

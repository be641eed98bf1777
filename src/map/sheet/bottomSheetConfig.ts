/*
 * Gathers in one table what stands around the chart in each mode and activity, and finds the row
 * for the present one. Some rows are written out here, others are spread in from the features that
 * own them. Where a key occurs twice the later one wins, so the rows for the route editor and for
 * `ROUTE_SET_TO_FROM` have to stay below `routeSheetRows`: they copy that row and exchange its top
 * part. Components are named in the rows and mounted by the layout, while custom titles and icons
 * are elements made once, when the module loads.
 */
import { createElement } from 'react';
import { ACTIVITY, type Activity, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import type { SheetRow, SheetRows } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { dataManagementBottomSheetRootModeConfig } from '@/content/items/dataManagement/sheetRows';
import { placeSheetRows } from '@/content/places/placeSheetRows';
import { autoRouteSheetRows } from '@/content/routes/autoRoute/autoRouteSheetRows';
import { routeSheetRows } from '@/content/routes/routeSheetRows';
import {
  AutoRouteWeatherBottomBarOverflowWrapper,
  RouteWeatherBottomBarOverflowWrapper,
} from '@/content/routes/weather/RouteWeatherOverflows';
import { DepartureBottomBar, TimelineBottomBar } from '@/content/routes/weather/timeline/TimelineBottomBar';
import { searchSheetRows } from '@/content/search/searchSheetRows';
import { trackComparingSheetRows } from '@/content/tracks/compare/TrackComparing';
import { trackPlaceSheetRows } from '@/content/tracks/places/trackPlaceSheetRows';
import { anchoringSheetRows } from '@/features/anchoring/anchoringSheetRows';
import { BottomBarOverflow } from '@/features/weather/overlay/BottomBarOverflow';
import { ListPopups } from '@/ui/popups/ListPopups';
import { HomeGreeting, HomeLogo } from '../activities/home/HomeTitle';
import { MainNavigatorBar } from '../activities/MainNavigatorBar';
import { OrvaneActivityBottomSheetNavigateTools } from '../activities/navigate/NavigateTools';
import { OrvaneActivitiesBottomSheet } from '../activities/OrvaneActivitiesBottomSheet';
import { OrvanePlanBottomSheetNextTrip } from '../activities/plan/NextTrip';
import { OrvaneMapOverlayDynamicSearchbar } from '../controls/MapTopBar';
import { RoutesEditorMapOverlayHeader, SetToFromMapOverlayHeaderWithWeather } from '../controls/RouteHeaders';
import { TimelineWithActivityBottomBar } from '../controls/TimelineWithActivityBottomBar';
import { OrvaneMapOverlayControlTopWrapper } from '../controls/TopControls';
import { AutoRouteWeatherHeader, RouteWeatherHeader, RouteWindHeader } from '../controls/WeatherHeaders';
import { PresetAddingBottomSheet } from '../depthShading/editor/PresetAddingBottomSheet';
import { FullInspector } from '../inspector/FullInspector';
import { InspectorCloseButton, InspectorHeaderIcon, InspectorTitle } from '../inspector/InspectorHeader';
import { MiniInspector } from '../inspector/MiniInspector';

/**
 * What stands around the chart in each overlay mode, and in each activity while no other mode is open. The rows of
 * features that aren't built yet stand here until they bring them.
 */
export const bottomSheetConfig: SheetRows = {
  [ACTIVITY.HOME]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customTitle: createElement(HomeLogo),
    Content: OrvaneActivitiesBottomSheet,
    PeekComponent: HomeGreeting,
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    hasMapControls: true,
    BottomBarComponent: MainNavigatorBar,
  },
  [ACTIVITY.PLAN]: {
    initialSnap: BottomSheetPositionKey.TOP,
    canCover: true,
    title: 'plan_next_trip',
    Content: OrvaneActivitiesBottomSheet,
    PeekComponent: OrvanePlanBottomSheetNextTrip,
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    hasMapControls: true,
    BottomBarComponent: MainNavigatorBar,
  },
  [ACTIVITY.NAVIGATE]: {
    initialSnap: BottomSheetPositionKey.TOP,
    canCover: true,
    title: 'navigation_tools',
    Content: OrvaneActivitiesBottomSheet,
    PeekComponent: OrvaneActivityBottomSheetNavigateTools,
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    hasMapControls: true,
    BottomBarComponent: MainNavigatorBar,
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
  ...anchoringSheetRows,
  [ROOT_MODE.WIND_OVERLAY]: {
    TopComponent: OrvaneMapOverlayDynamicSearchbar,
    SideComponent: OrvaneMapOverlayControlTopWrapper,
    BottomBarComponent: TimelineWithActivityBottomBar,
    BottomBarOverflow,
  },
  [ROOT_MODE.AUTO_ROUTE_WEATHER]: {
    TopComponent: AutoRouteWeatherHeader,
    BottomBarComponent: DepartureBottomBar,
    BottomBarOverflow: AutoRouteWeatherBottomBarOverflowWrapper,
  },
  [ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY]: {
    TopComponent: AutoRouteWeatherHeader,
    BottomBarComponent: TimelineBottomBar,
    BottomBarOverflow: AutoRouteWeatherBottomBarOverflowWrapper,
  },
  [ROOT_MODE.ROUTE_WEATHER]: {
    TopComponent: RouteWeatherHeader,
    BottomBarOverflow: RouteWeatherBottomBarOverflowWrapper,
  },
  [ROOT_MODE.ROUTE_WIND_OVERLAY]: {
    TopComponent: RouteWindHeader,
    BottomBarComponent: TimelineBottomBar,
    BottomBarOverflow,
  },
  [ROOT_MODE.DEPTH_SHADING_COLORS]: {
    title: 'map_settings_shading',
    Content: PresetAddingBottomSheet,
  },
  ...placeSheetRows,
  ...routeSheetRows,
  ...autoRouteSheetRows,
  [ROOT_MODE.ROUTE_EDITOR]: {
    ...routeSheetRows[ROOT_MODE.ROUTE_EDITOR],
    TopComponent: RoutesEditorMapOverlayHeader,
  },
  [ROOT_MODE.ROUTE_SET_TO_FROM]: {
    ...routeSheetRows[ROOT_MODE.ROUTE_SET_TO_FROM],
    TopComponent: SetToFromMapOverlayHeaderWithWeather,
  },
  ...searchSheetRows,
  ...trackComparingSheetRows,
  ...trackPlaceSheetRows,
  ...dataManagementBottomSheetRootModeConfig,
};

/**
 * Stands for a mode without a row. One shared object keeps its identity between calls, so a
 * comparison by reference sees no change from one render to the next; for the same reason nobody
 * may write to it. Its fields are all missing, so `BottomSheetContainer` draws neither sheet nor
 * controls nor bar for it, only the empty frame.
 */
const EMPTY: SheetRow = {};

/**
 * The activity counts only while the root mode is `ACTIVITY`. With `ACTIVITY` and `HOME` the key
 * is `HOME`, which gives the row with the logo and the navigator bar; with `FULL_INSPECTOR` and
 * `HOME` it is `FULL_INSPECTOR`, and the activity is passed over. A row needn't bring a sheet: the
 * one for `MINI_INSPECTOR` has neither content nor peek, so only its bar and its side part appear.
 * Callers get the table's own object, not a copy, so a change to it would last for later lookups
 * too.
 */
export const getSheetRow = (rootMode: RootMode, activity: Activity): SheetRow =>
  bottomSheetConfig[rootMode === ROOT_MODE.ACTIVITY ? activity : rootMode] ?? EMPTY;

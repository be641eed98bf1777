import type { OverlayStep } from './backSteps';

interface OverlayMode {
  rootMode: string;
  editLocationMode?: unknown;
}

const OVERLAY_STEPS: Record<string, OverlayStep> = {
  'ROOT_MODE/EDIT_LOCATION': 'popMapOverlayRootModeAndUpdateNavStack',
  'ROOT_MODE/AUTO_ROUTE': 'deactivateAutoRouteAndGoBack',
  'ROOT_MODE/FULL_INSPECTOR': 'clearSelectionAndResetBottomSheet',
  // The card below it takes a step back, too.
  'ROOT_MODE/TRACKS_COMPARING': 'popMapOverlayRootMode',
  'ROOT_MODE/CATEGORY_SEARCH': 'closeMapSearchWidget',
  'ROOT_MODE/COORDINATES_SEARCH': 'navigateBackToSearchScreen',
  'ROOT_MODE/MODIFY_AUTO_ROUTE': 'goBackToAutoRouteMode',
  'ROOT_MODE/AUTO_ROUTE_WEATHER': 'leaveAutoRouteWeather',
  'ROOT_MODE/AUTO_ROUTE_WIND_OVERLAY': 'leaveAutoRouteWeather',
  'ROOT_MODE/ROUTE_WEATHER': 'popMapOverlayRootMode',
  'ROOT_MODE/ROUTE_WIND_OVERLAY': 'popMapOverlayRootMode',
  ROUTE_SET_TO_FROM_WEATHER_OVERLAY: 'popMapOverlayRootMode',
  // Leaving the application here would lose a route that isn't saved.
  'ROOT_MODE/ROUTE_SET_TO_FROM': 'closeRouting',
  'ROOT_MODE/ROUTE_CHOOSE_SELECTION': 'goBackToRouteForm',
  'ROOT_MODE/ROUTE_EDIT_LOCATION_SBC': 'leaveTypedCoordinates',
  'ROOT_MODE/ROUTE_EDITOR': 'goBackInRouting',
};

/** What the back button does to that which lies over the chart. In the other modes it has nothing to do there. */
export const findOverlayStep = ({ rootMode, editLocationMode }: OverlayMode): OverlayStep | undefined => {
  if (
    rootMode === 'ROOT_MODE/EDIT_LOCATION' &&
    editLocationMode === 'EDIT_LOCATION_MODE/INIT_START_LOCATION_POINT'
  ) {
    return 'deactivateAutoRouteAndGoBack';
  }
  return OVERLAY_STEPS[rootMode] ?? (rootMode.includes('DATA_MANAGEMENT') ? 'leaveList' : undefined);
};

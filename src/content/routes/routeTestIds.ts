export const RoutesListScreen = {
  ADD_ICON: 'RoutesListScreen/ADD_ICON',
  MANUAL_ROUTE_ICON: 'RoutesListScreen/MANUAL_ROUTE_ICON',
  AUTOROUTE_ICON: 'RoutesListScreen/AUTOROUTE_ICON',
  ROUTES_TEXT_WRAPPER: 'OrvaneRoutesListItem/ROUTES_TEXT_WRAPPER',
  THREE_DOTS_ICON: 'RoutesListScreen/THREE_DOTS_ICON',
  MANAGE_EXIT_BUTTON: 'RoutesListScreen/MANAGE_EXIT_BUTTON',
} as const;

export const RoutesSaveScreen = {
  SAVE_BUTTON: 'RoutesSaveScreen/SAVE_BUTTON',
  SAVE_BOTTOM_BUTTON: 'RoutesSaveScreen/SAVE_BOTTOM_BUTTON',
} as const;

export const OrvaneRoutesEditRoute = {
  MAPBOX: 'OrvaneRoutesEditRoute/MAPBOX',
  SAVE_ICON_BUTTON: 'OrvaneRoutesEditRoute/SAVE_ICON_BUTTON',
} as const;

export const OrvaneRoutesSaveRoute = {
  ROUTE_EDIT_LOCATION_BUTTON: 'OrvaneRoutesSaveRoute/ROUTE_EDIT_LOCATION_BUTTON',
  NAME_INPUT: 'OrvaneRoutesSaveRoute/NAME_INPUT',
  SPEED_INPUT: 'OrvaneRoutesSaveRoute/SPEED_INPUT',
  SHOW_ROUTE_CHECKBOX: 'OrvaneRoutesSaveRoute/SHOW_ROUTE_CHECKBOX',
  PLUS_BUTTON: 'OrvaneRoutesSaveRoute/PLUS_BUTTON',
  MINUS_BUTTON: 'OrvaneRoutesSaveRoute/MINUS_BUTTON',
  SNACK_BAR_AFTER_SAVE_ROUTE: 'OrvaneRoutesSaveRoute/SNACK_BAR_AFTER_SAVE_ROUTE',
  ROUTE_SAVED_HINT: 'OrvaneRoutesSaveRoute/ROUTE_SAVED_HINT',
} as const;

export const OrvaneRoutesEditRouteBottomBar = {
  BOTTOM_BAR_VIEW: 'OrvaneRoutesEditRouteBottomBar/BOTTOM_BAR_VIEW',
  SAVE_BUTTON: 'OrvaneRoutesEditRouteBottomBar/SAVE_BUTTON',
} as const;

export const OrvaneRoutesEditRouteTopBar = {
  BACK_BUTTON: 'OrvaneRoutesEditRouteTopBar/BACK_BUTTON',
} as const;

export const OrvaneMapOverlayAutoRouteBottomBar = {
  START_BUTTON: 'OrvaneMapOverlayAutoRouteBottomBar/START_BUTTON',
  ERROR_BAR_TEXT: 'OrvaneMapOverlayAutoRouteBottomBar/ERROR_BAR_TEXT',
  SAVE_BUTTON: 'OrvaneMapOverlayAutoRouteBottomBar/SAVE_BUTTON',
  ROUTE_INFO: 'OrvaneMapOverlayAutoRouteBottomBar/ROUTE_INFO',
} as const;

export const AutoRouteSettingsScreen = {
  SPEED_INPUT: 'OrvaneAutoRouteSettings/SPEED_INPUT',
  DEPTH_INPUT: 'OrvaneAutoRouteSettings/DEPTH_INPUT',
  SAVE_BUTTON: 'OrvaneAutoRouteSettings/SAVE_BUTTON',
} as const;

export const OrvaneMapAutoRouteSearchHeader = {
  BACK_BUTTON: 'OrvaneMapAutoRouteSearchHeader/BACK_BUTTON',
  START_POINT_TEXT: 'OrvaneMapAutoRouteSearchHeader/START_POINT_TEXT',
  THREE_DOTS_BUTTON: 'OrvaneMapAutoRouteSearchHeader/THREE_DOTS_BUTTON',
  DESTINATION_POINT_TEXT: 'OrvaneMapAutoRouteSearchHeader/DESTINATION_POINT_TEXT',
  SWAP_VERTICAL_BUTTON: 'OrvaneMapAutoRouteSearchHeader/SWAP_VERTICAL_BUTTON',
  PROGRESS_BAR: 'OrvaneMapAutoRouteSearchHeader/PROGRESS_BAR',
} as const;

export const AutoRouteSelectPointScreen = {
  SAVE_BUTTON: 'AutoRouteSelectPointScreen/SAVE_BUTTON',
  BACK_BUTTON: 'AutoRouteSelectPointScreen/BACK_BUTTON',
} as const;

export const OrvaneAutoRouteSelectPointSuggestBox = {
  YOUR_LOCATION_BUTTON: 'OrvaneAutoRouteSelectPointSuggestBox/YOUR_LOCATION_BUTTON',
  SELECT_FROM_MAP_BUTTON: 'OrvaneAutoRouteSelectPointSuggestBox/SELECT_FROM_MAP_BUTTON',
  NO_HOME_HARBOUR_BUTTON: 'OrvaneAutoRouteSelectPointSuggestBox/NO_HOME_HARBOUR_BUTTON',
  HOME_HARBOUR_BUTTON: 'OrvaneAutoRouteSelectPointSuggestBox/HOME_HARBOUR_BUTTON',
} as const;

export const OrvaneSettingsMapDepth = {
  MAP_BOX: 'OrvaneSettingsMapDepth/MAP_BOX',
  MAP_SLIDER_TEXT: 'OrvaneSettingsMapDepth/MAP_SLIDER',
  MAP_HEIGHT_SLIDER: 'OrvaneSettingsMapDepth/MAP_HEIGHT_SLIDER',
  MAP_DEPTH_SLIDER: 'OrvaneSettingsMapDepth/MAP_DEPTH_SLIDER',
  CRUISING_SPEED: 'OrvaneSettingsMapDepth/CRUISING_SPEED',
} as const;

export const OrvaneSettingsMapHeight = {
  MAP_BOX: 'OrvaneSettingsMapHeight/MAP_BOX',
  MAP_SLIDER_TEXT: 'OrvaneSettingsMapHeight/MAP_SLIDER',
  MAP_HEIGHT_TEXT: 'OrvaneSettingsMapHeight/MAP_HEIGHT_TEXT',
} as const;

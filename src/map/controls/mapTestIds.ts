// Names by which automated tests find what stands on the map. Odd spellings are part of them.

export const OrvaneMapSearchBar = {
  CLOSE_BUTTON: 'OrvaneMapSearchBar/CLOSE_BUTTON',
  SEARCH_BUTTON: 'OrvaneMapSearchBar/SEARCH_BUTTON',
  SECONDARY_BUTTON: 'OrvaneMapSearchBar/SECONDARY_BUTTON',
} as const;
export const OrvaneCategorySearchWidgetList = {
  CATEGORY_SEARCH_LIST_ICON: 'OrvaneCategorySearchWidgetList/CATEGORY_SEARCH_LIST_ICON',
} as const;
export const OrvaneMapWidgets = {
  ClOSE_BUTTON: 'OrvaneMapWidgets/ClOSE_BUTTON',
  SAVE_BUTTON: 'OrvaneMapWidgets/SAVE_BUTTON',
  MAP_TRACK_BUTTON: 'OrvaneMapWidgets/MAP_TRACK_BUTTON',
  TRANSPORT_MODE_PRIMARY_BUTTON: 'OrvaneMapWidgets/TRANSPORT_MODE_PRIMARY_BUTTON',
} as const;
export const MapScaleWrapper = { SCALE_BAR: 'MapScaleWrapper/SCALE_BAR' } as const;
export const MapWrapperScreen = { MAPBOX: 'MapWrapperScreen/MAPBOX' } as const;
export const OrvaneMapTrackFab = { MAP_TRACK_BUTTON: OrvaneMapWidgets.MAP_TRACK_BUTTON } as const;
export const NavigationBar = {
  MENU_BUTTON: 'NavigationBar/MENU_BUTTON',
  PLAN_BUTTON: 'NavigationBar/PLAN_BUTTON',
  NAVIGATE_BUTTON: 'NavigationBar/NAVIGATE_BUTTON',
} as const;

export const OrvaneMapOverlayControlBottomRouteInfo = {
  ROUTE_INFO_TEXT: 'OrvaneMapOverlayControlBottomRouteInfo/ROUTE_INFO_TEXT',
} as const;

export const OrvaneMapOverlayLayerSelect = {
  LAYERS_BUTTON: 'OrvaneMapOverlayLayerSelect/LAYERS_BUTTON',
} as const;

export const OrvaneMapCompass = {
  COMPASS_BUTTON: 'OrvaneMapCompass/COMPASS_BUTTON',
} as const;

export const OrvaneWindOverlay = {
  WIND_OVERLAY_BUTTON: 'OrvaneWindOverlay/WIND_OVERLAY_BUTTON',
} as const;

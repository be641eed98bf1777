// Names by which automated tests find what stands in the sheets. Some say something else than they mean, and that is
// part of them.

export const HomeSheet = {
  PLACES_BUTTON: 'HomeSheet/CREATE_PLACE_BUTTON',
  TRACKS_BUTTON: 'HomeSheet/TRACKS_BUTTON',
  ROUTES_BUTTON: 'HomeSheet/CREATE_ROUTE_BUTTON',
  DOWNLOAD_OFFLINE_MAPS_BUTTON: 'HomeSheet/DOWNLOAD_OFFLINE_MAPS_BUTTON',
  MY_DEVICES_BUTTON: 'HomeSheet/MY_DEVICES_BUTTON',
  ADD_NEW_DEVICE: 'HomeSheet/ADD_NEW_DEVICE',
  ACCOUNT_BUTTON: 'HomeSheet/ACCOUNT_BUTTON',
  SETTINGS_BUTTON: 'HomeSheet/SETTINGS_BUTTON',
  TRAFFIC_BUTTON: 'HomeSheet/TRAFFIC_BUTTON',
  HELP_AND_FEEDBACK_BUTTON: 'HomeSheet/HELP_AND_FEEDBACK_BUTTON',
  GUIDES: 'HomeSheet/GUIDES',
} as const;

/**
 * Here each value is the name of the constant, a slash and the key, so an id found in a test
 * report leads straight back to its line.
 */
export const OrvanePlanBottomSheetYourContent = {
  YOUR_PLACES_BUTTON: 'OrvanePlanBottomSheetYourContent/YOUR_PLACES_BUTTON',
  YOUR_ROUTES_BUTTON: 'OrvanePlanBottomSheetYourContent/YOUR_ROUTES_BUTTON',
  YOUR_TRACKS_BUTTON: 'OrvanePlanBottomSheetYourContent/YOUR_TRACKS_BUTTON',
} as const;
/**
 * The first three values begin with another name than the constant, and `SCROLL_VIEW` with yet
 * another. Tests that search for the plain string depend on them as they stand.
 */
export const OrvanePlanBottomSheetNextTrip = {
  AUTO_ROUTE_BUTTON: 'OrvaneMainBottomSheetNewPlace/AUTO_ROUTE_BUTTON',
  DISTANCE_BUTTON: 'OrvaneMainBottomSheetNewPlace/DISTANCE_BUTTON',
  WEATHER_BUTTON: 'OrvaneMainBottomSheetNewPlace/WEATHER_BUTTON',
  SCROLL_VIEW: 'OrvaneActivityBottomSheetPlan/SCROLL_VIEW',
} as const;

/**
 * `as const` keeps each value as its own literal type and makes the object read-only to the
 * compiler.
 */
export const OrvaneActivityBottomSheetNavigate = {
  CREATE_TRACK_BUTTON: 'OrvaneActivityBottomSheetNavigate/CREATE_TRACK_BUTTON',
} as const;
export const OrvaneActivityBottomSheetNavigateNearbyVessels = {
  TRAFFIC_CARD: 'OrvaneActivityBottomSheetNavigateNearbyVessels/TRAFFIC_CARD',
} as const;
/**
 * `AUTO_ROUTE_BUTTON` and `WEATHER_BUTTON` have the very same values as in
 * `OrvanePlanBottomSheetNextTrip`. The id alone doesn't tell which group a button belongs to, so a
 * test has to know which sheet is open.
 */
export const OrvaneActivityBottomSheetNavigateTools = {
  TRACK_BUTTON: 'OrvaneMainBottomSheetNewPlace/TRACK_BUTTON',
  AUTO_ROUTE_BUTTON: 'OrvaneMainBottomSheetNewPlace/AUTO_ROUTE_BUTTON',
  SAVE_LOCATION_BUTTON: 'OrvaneMainBottomSheetNewPlace/SAVE_LOCATION_BUTTON',
  WEATHER_BUTTON: 'OrvaneMainBottomSheetNewPlace/WEATHER_BUTTON',
  SCROLL_VIEW: 'OrvaneMainBottomSheetNewPlace/SCROLL_VIEW',
} as const;

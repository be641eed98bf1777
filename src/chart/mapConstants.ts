/** The closest that the chart is drawn. */
export const ORVANE_MAX_MAP_ZOOM = 16.9;

// Shared zooms. A unit more shows half as much.

/** A single selected point: a harbour with its approach. */
export const ORVANE_MAP_SELECTION_ZOOM = 14;
/** The least with which the camera follows the boat: what lies an hour ahead. */
export const ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL = 12;

/** Metres per second: slower than that, a boat's course over ground says little about its heading. */
export const ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD = 1;

/**
 * What lies ahead of the boat, as a share of the screen from corner to corner. Smaller, its labels would run into
 * each other.
 */
export const ORVANE_MAP_BOUNDS_RATIO_THRESHOLD = 0.2;

/** Milliseconds in which the map turns north. */
export const NORTH_ROTATION_DELAY = 300;

/**
 * The application's own things on the map: the `type` of their features, and the ids of their sources and layers.
 * Odd spellings are part of the ids.
 */
export const ORVANE_QUERY_FEATURES = {
  PUBLIC_PLACE: 'public_place',
  PUBIC_PLACE_SEARCH_RESULT: 'FEATURE/PUBIC_PLACE_SEARCH_RESULT',
  VESSEL_MOVING: 'FEATURE/VESSEL_MOVING',
  VESSEL_STILL: 'FEATURE/VESSEL_STILL',
  PLACE: 'FEATURE/PLACE',
  NAVILY_PUBLIC_PLACE: 'FEATURE/NAVILY_PUBLIC_PLACE',
  TRACK: 'FEATURE/TRACK',
  TRACK_PLACE: 'FEATURE/TRACK_PLACE',
  ROUTE: 'FEATURE/ROUTE',
  CENTER: 'FEATURE/CENTER',
  HOME_HARBOR: 'FEATURE/HOME_HARBOR',
  TRACK_IMAGE: 'FEATURE/TRACK_IMAGE',
  ZORVIK_PLACE_ICON: 'FEATURE/ZORVIK_PLACE_ICON',
  TRACK_MARKER: 'FEATURE/TRACK_MARKER',
  ROUTE_MARKER: 'FEATURE/ROUTE_MARKER',
  TIDE_STATION: 'FEATURES/TIDE_STATION',
  CURRENT_STATION: 'FEATURES/CURRENT_STATION',
} as const;

export const PUBLIC_PLACE_ORVANE_SOURCE = 'public_place';

/** An invisible layer within the chart: the other layers stand above or below it. */
export const DSHARE = 'DSHARE';
/** The boat itself: nothing that is drawn around it may cover it. */
export const LOCATION_MARKER_LAYER_ID = 'LOCATION_MARKER';

export const EDITABLE_ROUTE_FEATURES = {
  POINT: 'EDITABLE_ROUTE_FEATURE/POINT',
  LINESTRING: 'EDITABLE_ROUTE_FEATURE/LINESTRING',
} as const;

export const AUTO_ROUTE_FEATURES = {
  LINESTRING: 'AUTO_ROUTE_FEATURES/LINESTRING',
  CALLOUT_ARROW: 'AUTO_ROUTE_FEATURES/CALLOUT_ARROW',
  CALLOUT_BLOCK: 'AUTO_ROUTE_FEATURES/CALLOUT_BLOCK',
  WARNING_SHALLOW: 'AUTO_ROUTE_FEATURES/WARNING_SHALLOW',
  WARNING_OVERHEAD: 'AUTO_ROUTE_FEATURES/WARNING_OVERHEAD',
  WEATHER_CALLOUT_ARROW: 'AUTO_ROUTE_FEATURES/WEATHER_CALLOUT_ARROW',
} as const;

export const AUTO_ROUTE_WAYPOINTS_FEATURES = {
  START_POINT: 'AUTO_ROUTE_WAYPOINTS_FEATURES/START_POINT',
  DESTINATION_POINT: 'AUTO_ROUTE_WAYPOINTS_FEATURES/DESTINATION_POINT',
  IN_BETWEEN_POINT: 'AUTO_ROUTE_WAYPOINTS_FEATURES/IN_BETWEEN_POINT',
} as const;

export const GEOMETRY_TYPES = { POINT: 'Point', LINE: 'LineString' } as const;

/** Hours of travel that the aim line ahead of the boat reaches. */
export const NAVIGATION_LINE_DISTANCE = { HOUR: 1, MIDDAY: 12, DAY: 24 } as const;

/** Limits of what a map can show. Closer than the last the chart has nothing more to tell. */
export const TELVAR_MAP_MINZOOM = 1;
export const ORVANE_MAP_MINZOOM = 1;
export const ORVANE_MAP_MAXZOOM = 20;
/** From here on the chart has nautical data, whose makers are named. */
export const ORVANE_MAP_NAUTICAL_DATA_MIN_ZOOMLEVEL = 5;

/** Milliseconds of a camera's way. */
export const ORVANE_MAP_ANIMATION_DURATION = 500;

const FRAME_RATES = { normal: 60, extra: 30, extreme: 15 } as const;

/** Frames a second, by how much power the user wants to save. */
export const getPreferredFrameRate = (powerSaving: keyof typeof FRAME_RATES): number =>
  FRAME_RATES[powerSaving];

/** The parts of the circle around the anchor. */
export const ANCHORING_ALERT_FEATURES = {
  ICON: 'ICON',
  RADIUS: 'RADIUS',
  CIRCLE: 'CIRCLE',
  DASH_LINE: 'DASH_LINE',
  DASH_LINE_EDIT_MODE: 'DASH_LINE_EDIT_MODE',
} as const;

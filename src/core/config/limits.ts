/** Deleted items go to the bin first. */
export const DELETE_ITEMS_PERMANENTLY = false;

export const MAX_INTRODUCTION_LENGTH = 400;

export const PUBLIC_PLACE_CONTRIBUTE_STEPS = 5;
export const MAX_STAR_COUNT = 5;
export const SELECTED = 'SELECTED';
export const UNSELECTED = 'UNSELECTED';

/** Vessel type codes of the traffic service that a user may give the own boat. */
export const EDIT_BOAT_VESSEL_TYPE: readonly number[] = [37, 137, 36, 136, 138, 30];

/** `distance` of searches around a point, unless the caller gives one. */
export const PLACES_DEFAULT_FETCH_AREA = 24000;

/** Milliseconds for which a public place is shown again without asking for it anew. */
export const PUBLIC_PLACES_CACHE_TTL = 10 * 60_000;

/** A sailing processor on its own Wi-Fi network. */
export const LORVEX_DEFAULT_IP = '192.168.76.1';

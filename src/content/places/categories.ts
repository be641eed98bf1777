import { isBrivelApp } from '@/core/config/edition';

// A category's id is also the key of its name, and is stored and exchanged as it stands, odd spellings included.

/** Waypoint symbols that the Brivel edition's chartplotters lack. */
const NEWER_DEVICE_CATEGORIES = {
  CARDINAL_MARKER_EAST: 'East_cardinal_marker',
  CARDINAL_MARKER_NORTH: 'North_cardinal_marker',
  CARDINAL_MARKER_SOUTH: 'South_cardinal_marker',
  CARDINAL_MARKER_WEST: 'West_cardinal_marker',
  CRAYFISH: 'Crayfish',
  ALFA_FLAG: 'Alpha_flag',
  MAN_OVERBOARD: 'Mob',
  ROCK_AWASH: 'Rock_awash',
  ROCK_SUBMERGED: 'Rock_submerged',
  STARBOARD_MARKER: 'Starboard_marker',
} as const;

/** Waypoint symbols of the chartplotters that an edition works with. */
const deviceCategories = (isBrivel: boolean) =>
  ({
    ANCHORING: 'Anchoring',
    BIG_FISH: 'Big_fish',
    BEACH: 'Beach',
    CAFE: 'Cafe',
    CROSS: 'Cross',
    DIAMOND: 'Diamond',
    DIVE_FLAG: 'Diving',
    FLAG_BUOY: 'Flag_bouy',
    FOOD: 'Food',
    FUEL: 'Fuel',
    NOTE: 'Note',
    PORT_MARKER: 'Port_marker',
    RAMP: 'Ramp',
    REST_ROOMS: 'Rest_rooms',
    ROCK: 'Rock',
    SCHOOL_FISH: 'School_fish',
    SKULL: 'Skull',
    SMALL_FISH: isBrivel ? 'Small_fish' : 'Small_Fish',
    WARNING: 'Warning',
    WRECK: 'Wreck',
    ...(isBrivel ? {} : NEWER_DEVICE_CATEGORIES),
  }) as const;

/** Categories of public places and of older places. */
export const ORVANE_PLACE_CATEGORIES_MAP = {
  ANCHORING: 'Anchoring',
  BUSINESS: 'Business',
  CAMPING: 'Camping',
  DIVING: 'Diving',
  DANGER: 'Danger',
  FISHING: 'Fishing',
  FUEL: 'Fuel',
  GUEST_HARBOR: 'Guest_harbor',
  HOTEL: 'Hotel',
  MARINA: 'Marina',
  MOORING: 'Mooring',
  RAMP: 'Ramp',
  RESTAURANT: 'Restaurant',
  SIGHT: 'Sight',
  YACHT_CLUB: 'Yacht_club',
} as const;

/** All categories that an edition knows. */
export const placeCategoriesFor = (isBrivel: boolean) => {
  const device = deviceCategories(isBrivel);
  return { device, all: { ...device, ...ORVANE_PLACE_CATEGORIES_MAP } };
};

const built = placeCategoriesFor(isBrivelApp());
export const ZORVIK_PLACE_CATEGORIES_MAP = built.device;
export const PLACE_CATEGORIES_MAP = built.all;

export const ZORVIK_PLACE_CATEGORIES = Object.values(ZORVIK_PLACE_CATEGORIES_MAP);
export const ORVANE_PLACE_CATEGORIES = Object.values(ORVANE_PLACE_CATEGORIES_MAP);
/** "Diving" stands in it twice: as a device's symbol and as a category of its own. */
export const PLACE_CATEGORIES = Object.values(PLACE_CATEGORIES_MAP);

export type PlaceCategory = (typeof PLACE_CATEGORIES)[number];

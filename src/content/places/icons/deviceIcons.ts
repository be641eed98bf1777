import alphaFlag from '@assets/mapImages/places/AlphaFlag.png';
import anchor from '@assets/mapImages/places/Anchor.png';
import beach from '@assets/mapImages/places/Beach.png';
import bigFish from '@assets/mapImages/places/BigFish.png';
import boatRamp from '@assets/mapImages/places/BoatRamp.png';
import cafe from '@assets/mapImages/places/Cafe.png';
import cardinalMarkerEast from '@assets/mapImages/places/CardinalMarkerEast.png';
import cardinalMarkerNorth from '@assets/mapImages/places/CardinalMarkerNorth.png';
import cardinalMarkerSouth from '@assets/mapImages/places/CardinalMarkerSouth.png';
import cardinalMarkerWest from '@assets/mapImages/places/CardinalMarkerWest.png';
import crayfish from '@assets/mapImages/places/Crayfish.png';
import cross from '@assets/mapImages/places/Cross.png';
import diamond from '@assets/mapImages/places/Diamond.png';
import diveFlag from '@assets/mapImages/places/DiveFlag.png';
import document from '@assets/mapImages/places/Document.png';
import flagBuoy from '@assets/mapImages/places/FlagBuoy.png';
import food from '@assets/mapImages/places/Food.png';
import fuel from '@assets/mapImages/places/Fuel.png';
import manOverboard from '@assets/mapImages/places/ManOverboard.png';
import portMarker from '@assets/mapImages/places/PortMarker.png';
import restroom from '@assets/mapImages/places/Restroom.png';
import rock from '@assets/mapImages/places/Rock.png';
import rockAwash from '@assets/mapImages/places/RockAwash.png';
import rockSubmerged from '@assets/mapImages/places/RockSubmerged.png';
import schoolOfFish from '@assets/mapImages/places/SchoolOfFish.png';
import skull from '@assets/mapImages/places/Skull.png';
import smallFish from '@assets/mapImages/places/SmallFish.png';
import starboardMarker from '@assets/mapImages/places/StarboardMarker.png';
import warning from '@assets/mapImages/places/Warning.png';
import wreck from '@assets/mapImages/places/Wreck.png';
import { ZORVIK_PLACE_CATEGORIES } from '../categories';
import { getPlaceIconColorByColorId, PlaceIconColorId, turnFromBase, turnToBase } from './placeColors';

const { Blue, Green, Neutral, Red, Yellow } = PlaceIconColorId;

/** The chartplotters' symbols, each with the colour that it has by itself. Both spellings of small fish are in use. */
const DEVICE_ICONS: Record<string, readonly [image: number, ownColor: PlaceIconColorId]> = {
  Anchoring: [anchor, Neutral],
  Alpha_flag: [alphaFlag, Blue],
  Big_fish: [bigFish, Red],
  Beach: [beach, Neutral],
  Cafe: [cafe, Neutral],
  Ramp: [boatRamp, Neutral],
  East_cardinal_marker: [cardinalMarkerEast, Blue],
  North_cardinal_marker: [cardinalMarkerNorth, Blue],
  South_cardinal_marker: [cardinalMarkerSouth, Blue],
  West_cardinal_marker: [cardinalMarkerWest, Blue],
  Cross: [cross, Blue],
  Crayfish: [crayfish, Red],
  Diamond: [diamond, Blue],
  Diving: [diveFlag, Red],
  Flag_bouy: [flagBuoy, Red],
  Food: [food, Neutral],
  Fuel: [fuel, Red],
  Mob: [manOverboard, Red],
  Note: [document, Neutral],
  Port_marker: [portMarker, Blue],
  Rest_rooms: [restroom, Neutral],
  Rock: [rock, Blue],
  Rock_awash: [rockAwash, Blue],
  Rock_submerged: [rockSubmerged, Blue],
  School_fish: [schoolOfFish, Blue],
  Skull: [skull, Neutral],
  Small_Fish: [smallFish, Green],
  Small_fish: [smallFish, Green],
  Starboard_marker: [starboardMarker, Blue],
  Warning: [warning, Yellow],
  Wreck: [wreck, Red],
};

/** The same images by the names that the chart has for them. */
export const ZORVIK_MAP_ICONS = Object.fromEntries(
  Object.entries(DEVICE_ICONS).map(([category, [image]]) => [`zorvikPlace${category}`, image]),
);

const deviceCategories: ReadonlySet<string | undefined> = new Set(ZORVIK_PLACE_CATEGORIES);
/** Whether this edition's chartplotters have a symbol for it. */
export const isZorvikPlaceCategory = (category?: string): category is string =>
  deviceCategories.has(category);

const deviceIconOf = (category?: string) =>
  isZorvikPlaceCategory(category) ? DEVICE_ICONS[category] : undefined;

export const getZorvikPlaceCategoryIcon = (category?: string) => deviceIconOf(category)?.[0];
export const getNativeIconColor = (category?: string) => deviceIconOf(category)?.[1] ?? Neutral;

const baseOf = (category?: string) => {
  const own = getNativeIconColor(category);
  return own === Neutral ? Blue : own;
};

/** The colour that is seen, by the one that is stored. */
export const correlateColorIconIdFromServerToClient = (category?: string, stored?: number | null) =>
  turnFromBase(baseOf(category), stored);
/** The colour to store, by the one that shall be seen. */
export const correlateColorIconIdFromClientToServer = (category: string | undefined, shown: number) =>
  turnToBase(baseOf(category), shown);

/** The colour of a place's icon; with `dark`, as it lies on a dark chart. */
export const computePlaceIconColor = (category?: string, stored?: number, dark = false): string =>
  getPlaceIconColorByColorId(correlateColorIconIdFromServerToClient(category, stored), dark);

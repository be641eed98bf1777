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

/** The chartplotters' symbols, by the category of a place. Both spellings of small fish are in use. */
export const DEVICE_SYMBOLS: Partial<Record<string, number>> = {
  Anchoring: anchor,
  Alpha_flag: alphaFlag,
  Big_fish: bigFish,
  Beach: beach,
  Cafe: cafe,
  Ramp: boatRamp,
  East_cardinal_marker: cardinalMarkerEast,
  North_cardinal_marker: cardinalMarkerNorth,
  South_cardinal_marker: cardinalMarkerSouth,
  West_cardinal_marker: cardinalMarkerWest,
  Cross: cross,
  Crayfish: crayfish,
  Diamond: diamond,
  Diving: diveFlag,
  Flag_bouy: flagBuoy,
  Food: food,
  Fuel: fuel,
  Mob: manOverboard,
  Note: document,
  Port_marker: portMarker,
  Rest_rooms: restroom,
  Rock: rock,
  Rock_awash: rockAwash,
  Rock_submerged: rockSubmerged,
  School_fish: schoolOfFish,
  Skull: skull,
  Small_Fish: smallFish,
  Small_fish: smallFish,
  Starboard_marker: starboardMarker,
  Warning: warning,
  Wreck: wreck,
};

/** The same by the names that layers have for them. */
export const ZORVIK_MAP_ICONS = Object.fromEntries(
  Object.entries(DEVICE_SYMBOLS).map(([category, symbol]) => [`zorvikPlace${category}`, symbol]),
);

import { GorlinIcons, type GorlinIconsType } from '@/design';

/** The design system's icon for each of the chartplotters' symbols. Both spellings of small fish are in use. */
export const zorvikPlaceIconsMap: Partial<Record<string, GorlinIconsType>> = {
  Anchoring: GorlinIcons.Anchor,
  Alpha_flag: GorlinIcons.FlagAlpha,
  Big_fish: GorlinIcons.FishBig,
  Beach: GorlinIcons.Beach,
  Cafe: GorlinIcons.Cafe,
  Crayfish: GorlinIcons.Crayfish,
  Cross: GorlinIcons.Cross,
  Diamond: GorlinIcons.Diamond,
  Diving: GorlinIcons.FlagDive,
  East_cardinal_marker: GorlinIcons.CardinalMarkerEast,
  Flag_bouy: GorlinIcons.FlagBuoy,
  Food: GorlinIcons.Food,
  Fuel: GorlinIcons.Fuel,
  Mob: GorlinIcons.ManOverboard,
  North_cardinal_marker: GorlinIcons.CardinalMarkerNorth,
  Note: GorlinIcons.Document,
  Port_marker: GorlinIcons.MarkersPort,
  Ramp: GorlinIcons.BoatRamp,
  Rest_rooms: GorlinIcons.Restroom,
  Rock: GorlinIcons.Rock,
  Rock_awash: GorlinIcons.Rockawash,
  Rock_submerged: GorlinIcons.RockSubmerged,
  School_fish: GorlinIcons.FishSchool,
  Skull: GorlinIcons.Skullandcrossbones,
  Small_Fish: GorlinIcons.FishSmall,
  Small_fish: GorlinIcons.FishSmall,
  South_cardinal_marker: GorlinIcons.CardinalMarkerSouth,
  Starboard_marker: GorlinIcons.MarkersStarboard,
  Warning: GorlinIcons.Warning,
  West_cardinal_marker: GorlinIcons.CardinalMarkerWest,
  Wreck: GorlinIcons.Wreck,
};

export const getZorvikPlaceGorlinIcon = (category?: string) =>
  category === undefined ? undefined : zorvikPlaceIconsMap[category];

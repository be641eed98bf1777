/*
 * Decides which actions an item is offered, as a list of names without texts or behaviour.
 * getActionNames looks first at the bin, then at the item's type, then at its kind, and finally
 * removes what is already done. The names become buttons through getActionEntries, which skips a
 * name that has no entry, so adding a name to a list here does not by itself make a button.
 */
import { MiniInspectorSelectionType as Kind } from '@/chart/selection/featureKinds';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PLACE_TYPES } from '@/content/places/place';
import { ROUTE_TYPES } from '@/content/routes/route';
import { TRACK_TYPES } from '@/content/tracks/track';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { contentKindOf } from '../contentKind';

/** What an inspector can offer. Several have the same text, and do it each for its own kind of item. */
export type ActionName =
  | 'add_place'
  | 'bookmark'
  | 'create_route'
  | 'delete'
  | 'delete_additional_dataset'
  | 'delete_home_harbor'
  | 'delete_permanently'
  | 'delete_place'
  | 'download_additional_dataset'
  | 'edit_place'
  | 'edit_route'
  | 'export_gpx'
  | 'export_place'
  | 'export_route'
  | 'hide_in_map'
  | 'measure_distance'
  | 'navigate'
  | 'place_details'
  | 'remove_bookmark'
  | 'rename'
  | 'restore_deleted'
  | 'route_details'
  | 'save'
  | 'set_home_harbor'
  | 'share'
  | 'share_track'
  | 'show_in_map'
  | 'special_mark_details'
  | 'tide_details'
  | 'track_details'
  | 'vessel_details';

/**
 * Replaces the usual list entirely: an item in the bin can be brought back or removed for good,
 * and nothing else.
 */
const IN_BIN: ActionName[] = ['restore_deleted', 'delete_permanently'];
const VESSEL: ActionName[] = ['vessel_details'];
/**
 * Also the list for an item whose kind is not known.
 */
const PIN: ActionName[] = ['add_place', 'create_route', 'share', 'set_home_harbor'];

/** For items of others, which have fewer actions than the user's own. */
const BY_TYPE: Partial<Record<string, ActionName[]>> = {
  [PLACE_TYPES.SHARED_PLACE]: ['create_route', 'save'],
  [PLACE_TYPES.SAVED_PLACE]: [
    'create_route',
    'place_details',
    'export_place',
    'measure_distance',
    'hide_in_map',
    'show_in_map',
    'delete',
  ],
  [ROUTE_TYPES.SHARED_ROUTE]: ['save', 'navigate'],
  [ROUTE_TYPES.SAVED_ROUTE]: [
    'navigate',
    'route_details',
    'export_route',
    'hide_in_map',
    'show_in_map',
    'delete',
  ],
  [TRACK_TYPES.SHARED_TRACK]: ['save'],
  [TRACK_TYPES.SAVED_TRACK]: ['export_gpx', 'track_details', 'hide_in_map', 'show_in_map', 'delete'],
};

/**
 * The Record type demands a list for each kind, so a new kind does not compile until it has one
 * here. Both halves of a pair such as hide and show are listed, and getActionNames drops the one
 * that does not apply.
 */
const BY_KIND: Record<Kind, ActionName[]> = {
  [Kind.Place]: [
    'create_route',
    'place_details',
    'edit_place',
    'share',
    'measure_distance',
    'set_home_harbor',
    'export_place',
    'hide_in_map',
    'show_in_map',
    'delete_place',
  ],
  [Kind.HomeHarbor]: [
    'create_route',
    'place_details',
    'share',
    'edit_place',
    'export_place',
    'delete_home_harbor',
  ],
  [Kind.Route]: [
    'navigate',
    'route_details',
    'edit_route',
    'share',
    'export_route',
    'hide_in_map',
    'show_in_map',
    'delete',
  ],
  [Kind.Track]: [
    'share_track',
    'track_details',
    'export_gpx',
    'rename',
    'delete_additional_dataset',
    'download_additional_dataset',
    'hide_in_map',
    'show_in_map',
    'delete',
  ],
  [Kind.Metadata]: ['create_route', 'special_mark_details', 'add_place', 'share'],
  [Kind.Search]: ['create_route', 'add_place', 'measure_distance', 'share'],
  [Kind.PublicPlace]: ['create_route', 'place_details', 'bookmark', 'remove_bookmark'],
  [Kind.TideStation]: ['tide_details'],
  [Kind.VesselMoving]: VESSEL,
  [Kind.VesselStill]: VESSEL,
  [Kind.PinnedLocation]: PIN,
};

/**
 * The type admits undefined so that an unknown kind can be looked up directly; it is not in the
 * list and so is never treated as binned.
 */
const CAN_BE_BINNED: (Kind | undefined)[] = [Kind.Place, Kind.Route, Kind.Track, Kind.PublicPlace];

/** In the order in which they are offered. `isInBin` tells it of a bookmark too. */
export const getActionNames = (item: SelectedItem, isInBin: boolean, isBookmarked: boolean): ActionName[] => {
  const kind = contentKindOf(item);
  if (isInBin && CAN_BE_BINNED.includes(kind)) {
    return IN_BIN;
  }
  // The type goes before the kind: a saved place gets its own seven actions and not the ten of a
  // place. A missing type is looked up as an empty string, finds no entry and leaves the choice to
  // the kind.
  const names = BY_TYPE[item.item_type ?? ''] ?? BY_KIND[kind ?? Kind.PinnedLocation];
  // One name of each pair is done already. For a visible saved track without a bookmark these are
  // remove_bookmark and show_in_map, which leaves export_gpx, track_details, hide_in_map and
  // delete.
  const done: ActionName[] = [
    isBookmarked ? 'bookmark' : 'remove_bookmark',
    getItemVisibility(item) ? 'show_in_map' : 'hide_in_map',
  ];
  // Filtering makes a new array, so the shared lists stay as they are. The bin list above is
  // returned itself, so a caller must not change what it gets.
  return names.filter((name) => !done.includes(name));
};

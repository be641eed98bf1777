/*
 * Matches items by shared ids: the living ones of one side are indexed under every id they carry,
 * and one of the other side is looked up by its own, in their order.
 */
import type { Place } from '@/content/places/place';
import type { MarshalledItem } from '../comparing/marshalled';
import { KEPT_PLACES, marshalledFor } from '../keptItems';
import type { UnitWaypoint } from './waypoint';
import type { UnitSync } from './waypointSync';

// Which waypoint of a unit is which of our places.

const isAlive = ({ deleted }: MarshalledItem) => !deleted;

const finderIn = <Data>(items: readonly MarshalledItem<Data>[]) => {
  // Where two items share an id, the later one holds it.
  const byId = new Map(
    items.filter(isAlive).flatMap((item) => item.ids.map((id) => [id, item.data] as const)),
  );
  return ({ ids }: MarshalledItem) => ids.map((id) => byId.get(id)).find((item) => item !== undefined);
};

export const waypointFinder = (sync: UnitSync, waypoints: readonly MarshalledItem<UnitWaypoint>[]) => {
  const find = finderIn(waypoints);
  return (place: Place) => marshalledFor(sync, [place]).map(find)[0];
};

/**
 * The index is built once, so places taken in later need a new finder.
 */
export const placeFinder = (sync: UnitSync) =>
  finderIn(marshalledFor(sync, KEPT_PLACES.listOf(sync.store.state())));

/*
 * Syncs tracks both ways between the store and one unit. Both lists are brought into a common form
 * and compared in each direction before anything is sent. What is new here then goes to the unit
 * as creations, changes, deletions and revivals, one message at a time, and only after that is the
 * unit's news stored. An error while sending therefore ends the sync before anything is taken in.
 */
import { keepTrack } from '@/content/tracks/measured/keepTrack';
import { wholeTrack } from '@/content/tracks/measured/wholeTrack';
import type { Track } from '@/content/tracks/track';
import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import { withFieldsOf } from '@/core/outbox/itemEdits';
import { isRecord } from '@/platform/isRecord';
import type { UnitSocket } from '../../link/unitSocket';
import { diff, resolveConflictsUsingMine } from '../comparing/diff';
import { type MarshalledItem, marshalItem, presentIds } from '../comparing/marshalled';
import { KEPT_TRACKS, noteOnUnit, takeIn } from '../keptItems';
import { laidOver } from '../laidOver';
import { getItemsOnUnit } from '../unitItemsState';
import { ALLOW_VYX_NOTIFICATIONS, create, EVENTS, fetchList, tell } from './events';
import type { UnitSync } from './waypointSync';

/** A track as chartplotters of the operating-system family tell of it. */
interface UnitTrack {
  /** The unit's own id, in braces. */
  trackId: string;
  _id?: string;
  sync_id?: string;
  trackName?: string;
  colorId?: number;
  geometry?: Track['geometry'];
  creationTime?: string;
  lastModificationTime?: string;
  deleted?: boolean;
}
type NewTrack = Omit<UnitTrack, 'trackId'>;

/**
 * Only the id is checked, so code that uses the other fields has to cope with their absence.
 */
const isTrack = (value: unknown): value is UnitTrack => isRecord(value) && typeof value.trackId === 'string';

const marshalMfdTrack = (track: UnitTrack): MarshalledItem<UnitTrack> => ({
  ids: presentIds(track._id, track.trackId, track.sync_id),
  lts: track.lastModificationTime ?? '',
  deleted: Boolean(track.deleted),
  data: track,
});

/** With all of its line: of a long one the list has a part. */
const convertAppTrackToMfdTrack = async (track: Track): Promise<NewTrack> => ({
  _id: track._id,
  creationTime: track.created_at,
  lastModificationTime: track.updated_at,
  trackName: track.name,
  geometry: (await wholeTrack(track)).geometry,
  colorId: track.color_id,
  sync_id: track.sync_id,
});

/**
 * The unit's own id becomes the `client_id`, so a track that was first made on the unit is known
 * here by that id.
 */
const convertMfdTrackToAppTrack = (track: UnitTrack): Track => ({
  _id: track._id,
  client_id: track.trackId,
  created_at: track.creationTime,
  updated_at: track.lastModificationTime,
  name: track.trackName,
  color_id: track.colorId,
  sync_id: track.sync_id,
  geometry: track.geometry,
});

const fetchTracksFromMfd = (socket: UnitSocket) =>
  fetchList(
    socket,
    {
      id: EVENTS.tracks,
      includeDeleted: 'includeDeletedTracks',
      list: 'tracks',
      deletedList: 'deletedTracks',
      asker: 'fetchTracksFromMfd',
    },
    isTrack,
  );

/**
 * Without a `trackId` the event stands for a new track. The creation time is sent only when passed
 * separately, which updates don't do, even though their track carries one.
 */
const eventOf = (track: NewTrack & { trackId?: string }, creationTime?: string) => ({
  _id: track._id,
  sync_id: track.sync_id,
  ...(track.trackId && { trackId: track.trackId }),
  colorId: track.colorId,
  id: EVENTS.track,
  geometry: track.geometry,
  trackName: track.trackName,
  ...(creationTime && { creationTime }),
  lastModificationTime: track.lastModificationTime,
  notify: ALLOW_VYX_NOTIFICATIONS,
});

const createTracks = async (tracks: readonly Track[], socket: UnitSocket) => {
  // Keeps one entry per track, `undefined` for one that got no id, because the caller pairs ids
  // with tracks by index.
  const ids: (string | undefined)[] = [];
  for (const ours of tracks) {
    const track = await convertAppTrackToMfdTrack(ours);
    ids.push(await create(socket, eventOf(track, track.creationTime), 'trackId'));
  }
  return ids;
};

/** One that lay in the bin is out of it again. */
const updateTracks = async (
  tracks: readonly (readonly [theirs: UnitTrack, ours: Track])[],
  socket: UnitSocket,
) => {
  for (const [theirs, ours] of tracks) {
    // Our fields are laid over the unit's, and `trackId` survives because a converted track has
    // none. Unlike with waypoints, a rejected message isn't swallowed here, but ends the track
    // sync.
    await tell(socket, eventOf({ ...theirs, ...(await convertAppTrackToMfdTrack(ours)) }));
  }
};

const deleteTracks = async (tracks: readonly UnitTrack[], socket: UnitSocket) => {
  for (const { trackId } of tracks) {
    await tell(socket, { id: EVENTS.trackDeleted, trackId });
  }
};

/** Brings the unit the tracks that have changed here, and takes in those that have changed there. */
export const syncTracksWithMfd = async (sync: UnitSync) => {
  const { unit, socket, store } = sync;
  const theirs = (await fetchTracksFromMfd(socket)).map(marshalMfdTrack);
  const onUnit = getItemsOnUnit(store.state(), unit);
  const ours = KEPT_TRACKS.listOf(store.state()).map((track) =>
    marshalItem(track, onUnit[track.client_id ?? '']),
  );
  // Both comparisons use the lists as they were before sending, so what this sync brings to the
  // unit doesn't come back as news from it.
  const incoming = await diff(ours, theirs, false);
  const { found, changed, deleted, revived } = await diff(theirs, ours, false);
  const ids = await createTracks(
    found.map(({ data }) => data),
    socket,
  );
  // Done before the check below, so that tracks already made stay linked to their ids even when
  // the sync fails. If three are new and the ids come back as A, `undefined`, C, the first and
  // third are noted, and then the error is thrown.
  await noteOnUnit(
    store,
    unit,
    found.flatMap(({ data: { client_id } }, index): [string, string][] => {
      const id = ids[index];
      return client_id && id ? [[client_id, id]] : [];
    }),
  );
  if (ids.includes(undefined)) {
    throw new Error('The unit has not made all tracks');
  }
  await updateTracks(
    changed.map(({ old, newer }) => [old.data, newer.data]),
    socket,
  );
  await deleteTracks(
    deleted.map(({ alive }) => alive.data),
    socket,
  );
  // Only the id of the unit's deleted track is used; all other fields come from ours.
  await updateTracks(
    revived.map(({ alive, dead }) => [{ trackId: dead.data.trackId }, alive.data]),
    socket,
  );
  const outgoing = { found, changed, deleted, revived, deletionHistory: [] };
  const news = resolveConflictsUsingMine(incoming, outgoing);
  /** What is to be kept of those that are new on the unit, or were changed there: it may have gone on with the line. */
  const kept = new Map<UnitTrack, Track>();
  const keep = async (theirs: UnitTrack, ours?: Track) => {
    const track = convertMfdTrackToAppTrack(theirs);
    // The unit's version is laid over our whole track, not over the list's entry, which may hold
    // only a part of a long line.
    const whole = ours ? laidOver(await wholeTrack(ours), track) : track;
    kept.set(theirs, await keepTrack(whole, { isWanted: store.isOwnerThere }));
  };
  // All the awaiting happens in these loops, because the callbacks given to `takeIn` below return
  // their tracks directly and can only look up what is ready.
  for (const { data } of news.found) await keep(data);
  for (const { old, newer } of news.changed) await keep(newer.data, old.data);
  for (const { alive, dead } of news.revived) await keep(alive.data, dead.data);
  takeIn(sync, KEPT_TRACKS, news, {
    made: (theirs) => kept.get(theirs),
    changed(track, theirs) {
      const whole = kept.get(theirs);
      // Starts from the track that `takeIn` passes in, lays the unit's fields over it, and then
      // takes the measured fields from the version that `keepTrack` returned. Without such a
      // version the result is `undefined`.
      return (
        whole && withFieldsOf(laidOver(track, convertMfdTrackToAppTrack(theirs)), whole, MEASURED_FIELDS)
      );
    },
  });
};

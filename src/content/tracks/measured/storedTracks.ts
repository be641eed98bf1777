import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import { type ItemEdit, keyOf } from '@/core/outbox/itemEdits';
import type { StoredState } from '@/core/outbox/outboxKinds';
import type { KeptOutbox } from '@/core/outbox/outboxState';
import type { QueuedChange } from '@/core/outbox/queuedChange';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { isRecord } from '@/platform/isRecord';
import type { Track } from '../track';
import { keepTrack } from './keepTrack';
import { measuredEntries } from './measuredEntries';

const isOutbox = (offline: unknown): offline is KeptOutbox =>
  isRecord(offline) && Array.isArray(offline.outbox) && isRecord(offline.known);

/** One after the other, for each goes to the disk. The same list where none of them changes. */
const mapped = async <Kind>(list: readonly Kind[], change: (entry: Kind) => Promise<Kind>) => {
  const changed: Kind[] = [];
  for (const entry of list) {
    changed.push(await change(entry));
  }
  return changed.every((entry, index) => entry === list[index]) ? list : changed;
};

/** An edit of what was measured is one of what now stands in its place. */
const withNewNames = (fields: string[] | undefined) =>
  fields?.includes('geometry') || fields?.includes('speed_distribution')
    ? [...new Set([...fields, ...MEASURED_FIELDS])]
    : fields;

/**
 * The stored state with long tracks as the store keeps them. An earlier version has left them whole, and so does a recording
 * that waits for the cloud. What no track needs any more goes from the disk.
 */
export const withKeptTracks = async (state: StoredState): Promise<StoredState> => {
  const { tracks, offline } = state;
  /** What was made of each record: several may hold the same one, and of one track there may be several. */
  const kept = new Map<unknown, Track>();
  const ofKey = new Map<string, Track>();
  const keep = async <Kind>(item: Kind): Promise<Kind | Track> => {
    if (!isRecord(item)) {
      return item;
    }
    const track = kept.get(item) ?? (await keepTrack(item, { ours: ofKey.get(keyOf(item)) }));
    kept.set(item, track);
    ofKey.set(keyOf(track), track);
    return track;
  };
  const ofEdit = async (edit: ItemEdit): Promise<ItemEdit> => {
    const item = await keep(edit.item);
    return item === edit.item
      ? edit
      : { ...edit, item, fields: withNewNames(edit.fields), since: withNewNames(edit.since) };
  };
  const ofChange = async (change: QueuedChange): Promise<QueuedChange> => {
    const edits = change.meta.edits?.tracks ?? [];
    const next = await mapped(edits, ofEdit);
    return next === edits
      ? change
      : { ...change, meta: { ...change.meta, edits: { ...change.meta.edits, tracks: next } } };
  };

  const list: readonly unknown[] = isRecord(tracks) && Array.isArray(tracks.tracks) ? tracks.tracks : [];
  const { outbox = [], known = {} } = isOutbox(offline) ? offline : {};
  const inCloud = Object.values(known.tracks ?? {});
  const next = {
    list: await mapped(list, keep),
    inCloud: await mapped(inCloud, keep),
    outbox: await mapped(outbox, ofChange),
  };
  if (isRecord(tracks)) {
    const names = [...kept.values()].flatMap(({ measured }) => measured ?? []);
    measuredEntries().removeOthers(new Set(names)).catch(dispatchCatchError);
  }
  if (next.list === list && next.inCloud === inCloud && next.outbox === outbox) {
    return state;
  }
  const keys = Object.keys(known.tracks ?? {});
  const knownNow = Object.fromEntries(keys.map((key, index) => [key, next.inCloud[index] ?? null]));
  return {
    ...state,
    tracks: { ...(isRecord(tracks) && tracks), tracks: next.list },
    offline: {
      ...(isOutbox(offline) && offline),
      outbox: next.outbox,
      known: { ...known, tracks: knownNow },
    },
  };
};

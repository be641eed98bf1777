import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import { readableItems } from '@/core/items/readable';
import { withFieldsOf } from '@/core/outbox/itemEdits';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { getStoredLineLength } from '@/measures/geodesy';
import type { Track } from '../track';
import { chartLineOf } from './chartLine';
import { measuredEntries } from './measuredEntries';
import { beginningOf, type Measured, nameOf } from './nameOf';

/** Positions. The store keeps a shorter track as it is. */
export const LONG = 1000;

const MEASURED = ['geometry', 'speed_distribution'];

/** What was measured, as it came: what can't be read of it lies beside the item. */
const measuredOn = ({ geometry, speed_distribution, unread }: Track): Measured => ({
  geometry,
  speed_distribution,
  ...(unread && withFieldsOf({}, unread, MEASURED)),
});

const withoutMeasured = <Kind extends Track>(track: Kind): Kind => {
  const unread = track.unread && withFieldsOf(track.unread, {}, MEASURED);
  return withFieldsOf(track, unread && Object.keys(unread).length > 0 ? { unread } : {}, ['unread']);
};

interface Keeping {
  /** The track as the store has it. What is the same in both needn't be looked at again. */
  ours?: Track;
  /** Whether its user is still there. */
  isWanted?: () => boolean;
}

/**
 * A track as the store keeps it: what was measured along a long one goes to the disk first. Where that takes no more, the store
 * keeps all.
 */
export const keepTrack = async (
  given: Track,
  { ours, isWanted = () => true }: Keeping = {},
): Promise<Track> => {
  if (given.measured || !(Number(given.geometry?.coordinates?.length) >= LONG)) {
    return given;
  }
  const [track = given] = readableItems('tracks', [given]);
  const coordinates = track.geometry?.coordinates ?? [];
  if (coordinates.length < LONG) {
    return given;
  }
  const came = measuredOn(track);
  const entries = measuredEntries();
  const rest = withoutMeasured(track);
  try {
    const isSame = ours?.updated_at === track.updated_at && ours?.measured?.startsWith(beginningOf(came));
    if (ours?.measured && isSame && (await entries.has(ours.measured))) {
      return withFieldsOf(rest, ours, MEASURED_FIELDS);
    }
    const name = nameOf(came);
    await entries.write(name, came, isWanted);
    if (ours?.measured === name) {
      // Its line stays as it is, also where another version has drawn it: nobody has changed that.
      return withFieldsOf(rest, ours, MEASURED_FIELDS);
    }
    const kept = { measured: name, line: chartLineOf(coordinates), length: getStoredLineLength(coordinates) };
    return withFieldsOf(rest, kept, MEASURED_FIELDS);
  } catch (error) {
    dispatchCatchError(error);
    return given;
  }
};

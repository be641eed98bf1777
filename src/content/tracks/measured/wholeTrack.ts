import type { Item } from '@/core/items/item';
import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import { UnsendableError } from '@/core/outbox/effect';
import { withFieldsOf } from '@/core/outbox/itemEdits';
import { httpStatusOf } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { store } from '@/core/store/holder';
import { isServerId } from '../../items/itemLists';
import { callGetTrack } from '../callGetTrack';
import { readMeasured } from './measuredEntries';
import type { Measured } from './nameOf';

/** What the cloud says of a track that it hasn't got. */
const GONE = [404, 410];

/** What the disk has lost, the cloud has. What neither has can't be sent: a save takes the place of the cloud's whole record. */
const fetchMeasured = async (id: string | undefined): Promise<Measured> => {
  if (!isServerId(id)) {
    throw new UnsendableError('Gone');
  }
  const { _id, geometry, speed_distribution } = await callGetTrack(
    id,
    getUserToken(store().getState()),
  ).catch((error: unknown) => {
    throw GONE.includes(httpStatusOf(error) ?? 0) ? new UnsendableError('Gone') : error;
  });
  if (_id !== id || !geometry) {
    throw new Error('Somebody else has answered');
  }
  return { geometry, speed_distribution };
};

/**
 * A track with all that was measured along it: whoever needs more than the chart's line asks for it here. Fails where that can't
 * be had.
 */
export const wholeTrack = async <Kind extends Item>(track: Kind): Promise<Kind> => {
  const { _id, measured } = track;
  return measured
    ? withFieldsOf(track, (await readMeasured(measured)) ?? (await fetchMeasured(_id)), MEASURED_FIELDS)
    : track;
};

import type { Item } from '@/core/items/item';
import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import { readable } from '@/core/items/readable';
import { isGone } from '@/core/outbox/attempt';
import { UnsendableError } from '@/core/outbox/effect';
import { withFieldsOf } from '@/core/outbox/itemEdits';
import { getUserToken } from '@/core/rest/userTokens';
import { store } from '@/core/store/holder';
import { isServerId } from '../../items/itemLists';
import { callGetTrack } from '../callGetTrack';
import { measuredEntries } from './measuredEntries';
import type { Measured } from './nameOf';

/** What the disk has lost, the cloud has. What neither has can't be sent: a save takes the place of the cloud's whole record. */
const fetchMeasured = async (id: string | undefined): Promise<Measured> => {
  if (!isServerId(id)) {
    throw new UnsendableError('Gone');
  }
  const { _id, geometry, speed_distribution } = await callGetTrack(
    id,
    getUserToken(store().getState()),
  ).catch((error: unknown) => {
    throw isGone(error) ? new UnsendableError('Gone') : error;
  });
  if (_id !== id || !geometry) {
    throw new Error('Somebody else has answered');
  }
  return { geometry, speed_distribution };
};

/** A track as the cloud is to have it: with all that was measured along it, as that came. Fails where it can't be had. */
export const trackToSend = async <Kind extends Item>(track: Kind): Promise<Kind> => {
  const { _id, measured } = track;
  return measured
    ? withFieldsOf(
        track,
        (await measuredEntries().read(measured)) ?? (await fetchMeasured(_id)),
        MEASURED_FIELDS,
      )
    : track;
};

/** The same for whoever reads more of a track here than the chart's line. */
export const wholeTrack = async <Kind extends Item>(track: Kind): Promise<Kind> =>
  readable('tracks', await trackToSend(track));

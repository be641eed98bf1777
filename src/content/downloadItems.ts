import { keyOf } from '@/app/outbox/listChange';
import { type ListName, withWaitingChanges } from '@/app/outbox/storedOutbox';
import type { AppThunk, RootState } from '@/app/store/types';
import { type Download, download } from './download';
import type { Item } from './item';
import { withUpserted } from './itemLists';

interface ItemsDownload<Kind extends Item> extends Download<Kind[]> {
  name: ListName;
  itemsOf: (state: RootState) => Kind[];
}

/** Records as the cloud has sent them. Any other is what the user, or a save, has made of it. */
const downloaded = new WeakSet<Item>();

/**
 * Puts the cloud's list in the place of ours. On a weak link it takes long to arrive: what was changed since it was
 * asked for, or had not reached the cloud by then, is newer than what it tells.
 */
export const downloadItems =
  <Kind extends Item>({ name, itemsOf, success, ...others }: ItemsDownload<Kind>): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const state = getState();
    const waiting = new Set(withWaitingChanges(name, [], state.offline.outbox).map(keyOf));
    const told = new Set(itemsOf(state).filter((item) => !waiting.has(keyOf(item))));
    return dispatch(
      download({
        ...others,
        success: (items: Kind[]) => {
          for (const item of items) {
            downloaded.add(item);
          }
          const newer = itemsOf(getState()).filter((item) => !told.has(item) && !downloaded.has(item));
          return success(withUpserted(items, newer));
        },
      }),
    );
  };

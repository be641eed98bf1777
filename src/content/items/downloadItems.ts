import { keyOf, withItemsOf } from '@/core/outbox/listChange';
import { type ListName, waitingKeys } from '@/core/outbox/storedOutbox';
import type { AppThunk, RootState } from '@/core/store/types';
import { type Download, download } from './download';

interface ItemsDownload<Kind extends object> extends Download<Kind[]> {
  itemsOf: (state: RootState) => Kind[];
  /** Of the lists whose changes go through the outbox. */
  name?: ListName;
  /** By what an item is known as the same. */
  keyIn?: (item: Kind) => unknown;
}

/** Records as the cloud has sent them. Any other is what the user, or a save, has made of it. */
const downloaded = new WeakSet<object>();

/**
 * Puts the cloud's list in the place of ours. On a weak link it takes long to arrive: what was changed since it was
 * asked for, or had not reached the cloud by then, is newer than what it tells.
 */
export const downloadItems =
  <Kind extends object>({
    name,
    itemsOf,
    keyIn = keyOf,
    success,
    ...others
  }: ItemsDownload<Kind>): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const byKey = () => new Map(itemsOf(getState()).map((item) => [keyIn(item), item]));
    const earlier = byKey();
    const waiting = name ? waitingKeys(name, getState().offline.outbox) : new Set();
    return dispatch(
      download({
        ...others,
        success: (items: Kind[]) => {
          const now = byKey();
          const isNewer = (key: unknown) => {
            const item = now.get(key);
            return !(item && downloaded.has(item)) && (waiting.has(key) || item !== earlier.get(key));
          };
          const newer = new Set([...waiting, ...earlier.keys(), ...now.keys()].filter(isNewer));
          for (const item of items) {
            downloaded.add(item);
          }
          return success(withItemsOf(items, [...now.values()], newer, keyIn));
        },
      }),
    );
  };

import type { AppThunk, RootState } from '@/app/store/types';
import { type Download, download } from './download';
import type { Item } from './item';
import { withUpserted } from './itemLists';

interface ItemsDownload<Kind extends Item> extends Download<Kind[]> {
  itemsOf: (state: RootState) => Kind[];
}

/** Records as the cloud has sent them. Any other is what the user, or a save, has made of it. */
const downloaded = new WeakSet<Item>();

/**
 * Puts the cloud's list in the place of ours. On a weak link it takes long to arrive: what was saved or deleted
 * since it was asked for is newer than what it tells.
 */
export const downloadItems =
  <Kind extends Item>({ itemsOf, success, ...others }: ItemsDownload<Kind>): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const earlier = new Set(itemsOf(getState()));
    return dispatch(
      download({
        ...others,
        success: (items: Kind[]) => {
          for (const item of items) {
            downloaded.add(item);
          }
          const newer = itemsOf(getState()).filter((item) => !earlier.has(item) && !downloaded.has(item));
          return success(withUpserted(items, newer));
        },
      }),
    );
  };

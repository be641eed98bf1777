import { getUser } from '@/account/getUser';
import { getAcceptedShares } from '@/content/items/shares/sharesCloud';
import { getBookmarks } from '@/content/publicPlaces/bookmarks/fetchBookmarks';
import { isUserRefreshRequested, userRefreshed } from '@/core/session/userRefresh';
import type { AppThunk } from '@/core/store/types';
import { getPlacesRoutesAndTracks } from './userItems';

/** Fetches what belongs to the user: the own record first, where that is due, then all the lists. */
export const getCoreResources = (): AppThunk<Promise<void>> => async (dispatch) => {
  if (isUserRefreshRequested()) {
    await dispatch(getUser());
    userRefreshed();
  }
  await Promise.all([
    dispatch(getPlacesRoutesAndTracks()),
    dispatch(getBookmarks()),
    dispatch(getAcceptedShares()),
  ]);
};

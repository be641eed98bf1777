import { getUser } from '@/account/getUser';
import { getBookmarks } from '@/content/bookmarks/fetchBookmarks';
import { getAcceptedShares } from '@/content/shares/fetchShares';
import type { AppThunk } from '../store/types';
import { getPlacesRoutesAndTracks } from './userItems';
import { isUserRefreshRequested, userRefreshed } from './userRefresh';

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

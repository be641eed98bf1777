import { getUser } from '@/account/getUser';
import { getAcceptedShares } from '@/content/items/shares/sharesCloud';
import { getBookmarks } from '@/content/publicPlaces/bookmarks/fetchBookmarks';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { changesFirst } from '@/core/outbox/changesFirst';
import { rememberUser } from '@/core/session/rememberUser';
import { isUserRefreshRequested, userRefreshed } from '@/core/session/userRefresh';
import type { AppThunk } from '@/core/store/types';
import { getPlacesRoutesAndTracks } from './userItems';

/**
 * Fetches what belongs to the user: the own record first, where that is due, then the lists. Changes go before them. When
 * the internet leaves meanwhile, its return brings another load.
 */
export const getCoreResources = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const isSameUser = rememberUser(getState);
  if (isUserRefreshRequested()) {
    await dispatch(getUser());
    userRefreshed();
  }
  await changesFirst();
  if (isSameUser() && getIsInternetReachable(getState())) {
    await dispatch(getPlacesRoutesAndTracks([getAcceptedShares, getBookmarks]));
  }
};

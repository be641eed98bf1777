import { getUser } from '@/account/getUser';
import { getBookmarks } from '@/content/bookmarks/fetchBookmarks';
import { getPlaces as fetchPlaces } from '@/content/places/fetchPlaces';
import { getRoutes as fetchRoutes } from '@/content/routes/fetchRoutes';
import { getAcceptedShares } from '@/content/shares/fetchShares';
import { getTracks as fetchTracks } from '@/content/tracks/fetchTracks';
import type { AppThunk } from '../store/types';
import { isUserRefreshRequested, userRefreshed } from './userRefresh';

/** Fetches the three lists together. A cloud sync takes this one's place where the remote flag asks for it. */
export const getPlacesRoutesAndTracks = (): AppThunk<Promise<void>> => async (dispatch) => {
  await Promise.all([dispatch(fetchPlaces()), dispatch(fetchRoutes()), dispatch(fetchTracks())]);
};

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

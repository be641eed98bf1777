import { createSelector } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import type { RootState } from '@/core/store/types';
import type { SavedSharedItem, Share } from './share';

export const getShares = (state: RootState) => state.shares.shares;
export const getShareDetail = (state: RootState) => state.shares.shareDetail;
export const getShareById = (state: RootState, id: string) => getShares(state).find(({ _id }) => _id === id);

const savedItems = <Kind extends Item>(
  shares: Share[],
  type: Share['object_type'],
  itemOf: (share: Share) => Kind | undefined,
): (Kind & SavedSharedItem)[] =>
  shares.flatMap((share) => {
    const item = share.object_type === type ? itemOf(share) : undefined;
    return item
      ? {
          ...item,
          share_id: share.id,
          user_settings: share.user_settings,
          item_type: `SAVED_SHARE_${type.toUpperCase()}`,
          deleted: share.deleted,
        }
      : [];
  });

/** Items of others that the user has saved, shaped like the user's own. */
export const getSavedPlaces = createSelector(getShares, (shares) =>
  savedItems(shares, 'place', ({ place }) => place),
);
export const getSavedRoutes = createSelector(getShares, (shares) =>
  savedItems(shares, 'route', ({ route }) => route),
);
export const getSavedTracks = createSelector(getShares, (shares) =>
  savedItems(shares, 'track', ({ track }) => track),
);

const byId =
  <Kind extends Item>(saved: (state: RootState) => Kind[]) =>
  (state: RootState, id: string) =>
    saved(state).find(({ _id }) => _id === id);
/** By the id of the item, not of the share. */
export const getSavedSharePlaceById = byId(getSavedPlaces);
export const getSavedShareRouteById = byId(getSavedRoutes);
export const getSavedShareTrackById = byId(getSavedTracks);

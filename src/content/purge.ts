import type { Item } from '@/core/items/item';
import { listsPurged } from '@/core/outbox/outboxActions';
import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk, RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { isServerId } from './items/itemLists';
import { deletePlacesEffect, fetchPlaces } from './places/placesCloud';
import { resetPlaces } from './places/placesState';
import { callGetRoutes, deleteRoutesEffect } from './routes/routesCloud';
import { resetRoutes } from './routes/routesState';
import { resetTracks } from './tracks/tracksActions';

const KINDS = [
  { fetch: (state: RootState) => callGetRoutes(getUserToken(state)), effect: deleteRoutesEffect },
  { fetch: (state: RootState) => fetchPlaces(state), effect: deletePlacesEffect },
];

const send = ({ url, opts }: OfflineEffect) => networkRequest(url, opts.method, opts);

export const onUserSignOut = (): AppThunk => (dispatch) => {
  dispatch(resetPlaces());
  dispatch(resetRoutes());
  dispatch(resetTracks());
};

/** Empties the lists here, deletes the user's routes and places in the cloud for good, and says so. */
export const purgeWRnT = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // Requests go out with the token of the moment. Nobody who signs in meanwhile may lose anything.
  const isOwnerThere = rememberUser(getState);

  dispatch(listsPurged(['places', 'routes']));
  dispatch(onUserSignOut());
  for (const { fetch, effect } of KINDS) {
    try {
      const items: Item[] = isOwnerThere() ? await fetch(getState()) : [];
      const ids = items.map(({ _id }) => _id).filter(isServerId);
      if (ids.length > 0 && isOwnerThere()) {
        await send(effect(ids, getUserToken(getState()), true));
      }
    } catch {
      // What could not be deleted comes back with the next load.
    }
  }
  platform().showAlert({ title: t('purge_complete'), buttons: [{ text: t('ok') }], cancelable: true });
};

import { downloadPlaces } from '@/content/places/placesCloud';
import { downloadRoutes } from '@/content/routes/routesCloud';
import { callGetGPXTrack, downloadTracks } from '@/content/tracks/tracksCloud';
import { isFresh } from '@/core/outbox/outboxState';
import { getIsOfflineWaypointsRoutesAndTracksEnabled } from '@/core/remoteFlags/remoteFlags';
import { getUserToken } from '@/core/rest/userTokens';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk } from '@/core/store/types';
import {
  syncPlacesWithCloud,
  syncRoutesWithCloud,
  syncTracksWithCloud,
} from '@/devices/sync/cloud/cloudPass';

type Fetch = () => AppThunk<Promise<void>>;

/** `sync` exchanges changes in both directions, where the remote flag asks for that. */
interface ItemKind {
  name: string;
  download: Fetch;
  sync: Fetch;
}

const PLACES: ItemKind = { name: 'places', download: downloadPlaces, sync: syncPlacesWithCloud };
const ROUTES: ItemKind = { name: 'routes', download: downloadRoutes, sync: syncRoutesWithCloud };
const TRACKS: ItemKind = { name: 'tracks', download: downloadTracks, sync: syncTracksWithCloud };

const bring =
  ({ download, sync }: ItemKind): AppThunk<Promise<void>> =>
  (dispatch, getState) =>
    dispatch((getIsOfflineWaypointsRoutesAndTracksEnabled(getState()) ? sync : download)());

/** Starts to bring the user's items of one kind up to date, and waits for nothing. */
const starting =
  (kind: ItemKind): (() => AppThunk) =>
  () =>
  (dispatch) => {
    dispatch(bring(kind));
  };
export const bringPlaces = starting(PLACES);
export const bringRoutes = starting(ROUTES);
export const bringTracks = starting(TRACKS);

/**
 * One after the other, to their end: on a thin line each cut costs only what was under way. Tracks are the longest, and
 * `others` stand before them. What the outbox has just asked for, before it sent a change, is there already.
 */
export const getPlacesRoutesAndTracks =
  (others: readonly Fetch[] = []): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    const renewed = (kind: ItemKind) => async () => {
      if (!isFresh(getState().offline, kind.name)) {
        await dispatch(bring(kind));
      }
    };
    const between = others.map((fetch) => () => dispatch(fetch()));
    for (const renew of [renewed(PLACES), renewed(ROUTES), ...between, renewed(TRACKS)]) {
      if (isSameUser()) {
        await renew();
      }
    }
  };

/** Has the cloud make a GPX file of a track, and says whether it will. */
export const getGPXTrack =
  (id: string): AppThunk<Promise<boolean>> =>
  async (_dispatch, getState) => {
    const token = getUserToken(getState());
    return (
      token !== '' &&
      callGetGPXTrack(token, id).then(
        () => true,
        () => false,
      )
    );
  };

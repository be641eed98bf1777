import type { RootState } from '../store/types';
import type { ChangeRequest } from './queuedChange';
import type { ListName } from './storedOutbox';

/**
 * The changes to items that the wrapper around all reducers answers itself: it writes the new lists into
 * their slices at once. `replaces` tells whether a queued change to the same item gives way to it.
 */
interface ItemRequestRule {
  replaces: boolean;
  write(state: RootState, payload: NonNullable<ChangeRequest['payload']>): RootState;
}

/** Puts the payload's list, where it has one, into the slice of the same name. */
export const writeList = (
  state: RootState,
  slice: ListName,
  payload: Record<string, unknown>,
  loading?: boolean,
): RootState =>
  Array.isArray(payload[slice])
    ? {
        ...state,
        [slice]: { ...state[slice], [slice]: payload[slice], ...(loading === undefined ? {} : { loading }) },
      }
    : state;

const saving = (slice: ListName, alongside?: ListName): ItemRequestRule => ({
  replaces: true,
  write(state, payload) {
    const saved = writeList(state, slice, payload, Boolean(payload.loading));
    return alongside ? writeList(saved, alongside, payload) : saved;
  },
});

const deleting = (slice: ListName): ItemRequestRule => ({
  replaces: false,
  write: (state, payload) => writeList(state, slice, payload),
});

const changingShare: ItemRequestRule = {
  replaces: false,
  write(state, { share }) {
    if (typeof share !== 'object' || share === null || !('share_id' in share)) {
      return state;
    }
    const shares = state.shares.shares.map((known) =>
      known._id === share.share_id ? { ...known, ...share } : known,
    );
    return { ...state, shares: { ...state.shares, shares } };
  },
};

const clearingHomeHarbour: ItemRequestRule = {
  replaces: false,
  write: (state) =>
    state.auth.user
      ? { ...state, auth: { ...state.auth, user: { ...state.auth.user, home_harbour: undefined } } }
      : state,
};

export const ITEM_REQUESTS: Record<string, ItemRequestRule> = {
  'PLACES/PUT_PLACES_REQUEST': saving('places'),
  'PLACES/POST_PLACES_REQUEST': saving('places'),
  'PLACES/POST_PLACE_REQUEST': saving('places', 'routes'),
  'PLACES/DELETE_PLACES_REQUEST': deleting('places'),
  'PLACES/DELETE_PLACE_REQUEST': deleting('places'),
  'ROUTES/PUT_ROUTES_REQUEST': saving('routes'),
  'ROUTES/POST_ROUTES_REQUEST': saving('routes'),
  'ROUTES/POST_ROUTE_REQUEST': saving('routes', 'places'),
  'ROUTES/DELETE_ROUTES_REQUEST': deleting('routes'),
  'ROUTES/DELETE_ROUTE_REQUEST': deleting('routes'),
  'TRACKS/PUT_TRACKS_REQUEST': saving('tracks'),
  'TRACKS/UPDATE_TRACK_REQUEST': saving('tracks'),
  'TRACKS/POST_TRACK_REQUEST': saving('tracks'),
  'TRACKS/DELETE_TRACKS_REQUEST': deleting('tracks'),
  'TRACKS/DELETE_TRACK_REQUEST': deleting('tracks'),
  'SHARES/DELETE_SHARE_REQUEST': deleting('shares'),
  'SHARES/PUT_SHARE_REQUEST': changingShare,
  'HOME_HARBOR/DELETE_HOME_HARBOR_REQUEST': clearingHomeHarbour,
};

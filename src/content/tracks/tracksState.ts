import { answered, createListReducer, failed, refused } from '@/core/items/listReducer';
import type { Commit, Rollback } from '@/core/outbox/queuedChange';
import { logoutSuccess } from '@/core/session/authActions';
import type { Position } from '@/measures/geodesy';
import { answeredItems, takenBack, withCopies, withStored, withUpserted } from '../items/itemLists';
import { type LorvexState, TRACK_TYPES, type Track } from './track';
import { describePhotos } from './trackPhotosState';
import * as actions from './tracksActions';

type TripParts = Record<number, LorvexState | undefined>;

export interface TracksState {
  /** The user's own tracks, the bin included, in no order. */
  tracks: Track[];
  loading: boolean;
  error?: unknown;
  /** The point of the selected track on which the graph's cursor stands. */
  markerPosition: Position;
  /** How far the parts of each trip's sensor data have come, by trip. */
  lorvex: Record<string, TripParts>;
  /** What each trip's sensor data hold, by trip. */
  lorvexStructures: Record<string, Record<string, unknown>>;
  last_cloud_sync_at?: string;
  /** What the graph shows. */
  selectedTrackProperty: string;
  compareDatasetFields: string[];
}

const initialState: TracksState = {
  tracks: [],
  loading: false,
  markerPosition: [0, 0],
  lorvex: {},
  lorvexStructures: {},
  selectedTrackProperty: 'speed',
  compareDatasetFields: [],
};

const startLoading = (state: TracksState): TracksState => ({ ...state, loading: true });
const stopLoading = (state: TracksState): TracksState => ({ ...state, loading: false });
const fail = (state: TracksState, { payload }: { payload?: { error?: unknown } }): TracksState => ({
  ...state,
  loading: false,
  error: payload?.error,
});

interface WithTracks {
  tracks?: Track[];
}

/** Photos travel by requests of their own and stay as the phone knows them. */
const save = (state: TracksState, { payload, meta }: Commit<Track>): TracksState =>
  meta && !meta.success
    ? state
    : {
        ...state,
        loading: false,
        tracks: withStored(state.tracks, answeredItems(payload, TRACK_TYPES.TRACK), (copy, { images }) => ({
          ...copy,
          images,
        })),
      };

const change = (state: TracksState, { payload, meta }: Commit<WithTracks>): TracksState => ({
  ...state,
  loading: false,
  error: meta ? undefined : state.error,
  tracks: (!meta && payload.tracks) || state.tracks,
});

const remove = (state: TracksState, { payload }: Commit<WithTracks>): TracksState => ({
  ...state,
  tracks: payload.tracks ?? state.tracks,
});

const takeBack = (state: TracksState, { payload, meta }: Rollback<WithTracks>): TracksState => ({
  ...state,
  loading: false,
  error: payload,
  tracks: meta.tracks ? takenBack(meta.tracks, state.tracks) : state.tracks,
});

const without = <Value>(record: Record<string, Value>, key: string) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => name !== key));

const setTripPart = (parts: TripParts | undefined, index: number, status?: LorvexState): TripParts =>
  index < 0 ? {} : { ...parts, [index]: status };

export const tracksReducer = createListReducer(initialState, (on) => {
  const types = actions.TRACKS_ACTION_TYPES;
  on(logoutSuccess, () => initialState);
  on(actions.resetTracks, (state) => ({ ...state, tracks: [] }));

  on(actions.getTracksRequest, (state) => ({ ...state, loading: true, error: undefined }));
  on(actions.getTracksSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    tracks: payload.tracks,
  }));
  on(failed(types.GET_TRACKS_FAILURE), fail);

  on(answered<Track>(types.POST_TRACK_SUCCESS), save);
  on(answered<Track>(types.UPDATE_TRACK_SUCCESS), save);
  on(answered<WithTracks>(types.PUT_TRACKS_SUCCESS), change);
  on(answered<WithTracks>(types.RESTORE_TRACKS_SUCCESS), change);
  on(answered<WithTracks>(types.DELETE_TRACK_SUCCESS), remove);
  on(answered<WithTracks>(types.DELETE_TRACKS_SUCCESS), remove);
  on(refused<WithTracks>(types.POST_TRACK_ROLLBACK), takeBack);
  on(refused<WithTracks>(types.UPDATE_TRACK_ROLLBACK), takeBack);
  on(refused<WithTracks>(types.PUT_TRACKS_ROLLBACK), takeBack);
  on(refused<WithTracks>(types.DELETE_TRACK_ROLLBACK), takeBack);
  on(failed(types.POST_TRACK_FAILURE), fail);
  on(failed(types.DELETE_TRACK_FAILURE), fail);

  on(actions.upsertTracks, (state, { payload: { upsertedTracks } }) => ({
    ...state,
    tracks: withUpserted(state.tracks, upsertedTracks),
  }));
  on(actions.markTracksDeleted, (state, { payload: { deletedTracks } }) => ({
    ...state,
    tracks: withCopies(state.tracks, deletedTracks),
  }));

  describePhotos(on);

  on(actions.startTracksSync, startLoading);
  on(actions.endTracksSync, stopLoading);
  on(actions.resetTracksLoadingState, stopLoading);
  on(actions.showLorvexDownLoadSpinner, startLoading);
  on(actions.hideLorvexDownLoadSpinner, stopLoading);
  on(actions.setTracksLastSyncTime, (state, { payload }) => ({
    ...state,
    last_cloud_sync_at: payload.time,
  }));

  on(actions.setTrackMarkerPosition, (state, { payload }) => ({ ...state, ...payload }));
  on(actions.setSelectedTrackProperty, (state, { payload }) => ({ ...state, ...payload }));
  on(actions.setFieldsToCompare, (state, { payload }) => ({ ...state, ...payload }));

  on(actions.setLorvexStatus, (state, { payload: { id, index, status } }) => ({
    ...state,
    lorvex: { ...state.lorvex, [id]: setTripPart(state.lorvex[id], index, status) },
  }));
  on(actions.unSetLorvexStatus, (state, { payload }) => ({
    ...state,
    lorvex: without(state.lorvex, payload.id),
  }));
  on(actions.setLorvexStructure, (state, { payload: { id, structure = {} } }) => ({
    ...state,
    lorvexStructures: { ...state.lorvexStructures, [id]: structure },
  }));
  on(actions.unSetLorvexStructure, (state, { payload }) => ({
    ...state,
    lorvexStructures: without(state.lorvexStructures, payload.id),
  }));
});

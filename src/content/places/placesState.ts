import { createAction, createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { getSelectedItem, getSelectedItems } from '@/chart/selection/selectionSelectors';
import { getItemVisibility, RuROFlag } from '@/core/items/itemVisibility';
import { answered, createListReducer } from '@/core/items/listReducer';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import type { RootState } from '@/core/store/types';
import { withCopies } from '../items/itemLists';
import { describeItems, type ItemsState } from '../items/itemsSlice';
import { newestFirst } from '../items/newestFirst';
import { getSavedPlaces } from '../items/shares/sharesSelectors';
import { getPublicPlaceBookmarks } from '../publicPlaces/bookmarks/bookmarksSelectors';
import { type Photo, PLACE_TYPES, type Place } from './place';

export const PLACES_ACTION_TYPES = {
  GET_PLACES_REQUEST: 'PLACES/GET_PLACES_REQUEST',
  GET_PLACES_SUCCESS: 'PLACES/GET_PLACES_SUCCESS',
  GET_PLACES_FAILURE: 'PLACES/GET_PLACES_FAILURE',
  POST_PLACE_REQUEST: 'PLACES/POST_PLACE_REQUEST',
  POST_PLACE_SUCCESS: 'PLACES/POST_PLACE_SUCCESS',
  POST_PLACE_FAILURE: 'PLACES/POST_PLACE_FAILURE',
  SELECT_PLACE_SUCCESS: 'PLACES/SELECT_PLACE_SUCCESS',
  DELETE_PLACE_REQUEST: 'PLACES/DELETE_PLACE_REQUEST',
  DELETE_PLACE_SUCCESS: 'PLACES/DELETE_PLACE_SUCCESS',
  DELETE_PLACE_ROLLBACK: 'PLACES/DELETE_ROLLBACK',
  POST_PLACE_SUCCESS_OPEN: 'PLACES/POST_PLACE_SUCCESS_OPEN',
  POST_PLACE_PHOTO_REQUEST: 'PLACES/POST_PLACE_PHOTO_REQUEST',
  POST_PLACE_PHOTO_SUCCESS: 'PLACES/POST_PLACE_PHOTO_SUCCESS',
  POST_PLACE_PHOTO_FAILURE: 'PLACES/POST_PLACE_PHOTO_FAILURE',
  DELETE_PLACE_PHOTO_REQUEST: 'PLACES/DELETE_PLACE_PHOTO_REQUEST',
  DELETE_PLACE_PHOTO_SUCCESS: 'PLACES/DELETE_PLACE_PHOTO_SUCCESS',
  DELETE_PLACE_PHOTO_FAILURE: 'PLACES/DELETE_PLACE_PHOTO_FAILURE',
  POST_PLACES_REQUEST: 'PLACES/POST_PLACES_REQUEST',
  POST_PLACES_SUCCESS: 'PLACES/POST_PLACES_SUCCESS',
  POST_PLACES_FAILURE: 'PLACES/POST_PLACES_FAILURE',
  UPSERT_PLACES: 'PLACES/UPSERT_PLACES',
  MARK_PLACES_DELETED: 'PLACES/MARK_PLACES_DELETED',
  RESET_PLACES_MARKED_DELETED: 'PLACES/RESET_PLACES_MARKED_DELETED',
  RESET_PLACES: 'PLACES/RESET_PLACES',
  REMOVE_PLACE_MARKED_DELETED: 'PLACES/REMOVE_PLACE_MARKED_DELETED',
  DELETE_PLACES_REQUEST: 'PLACES/DELETE_PLACES_REQUEST',
  DELETE_PLACES_SUCCESS: 'PLACES/DELETE_PLACES_SUCCESS',
  DELETE_PLACES_ROLLBACK: 'PLACES/DELETE_PLACES_ROLLBACK',
  PUT_PLACES_REQUEST: 'PLACES/PUT_PLACES_REQUEST',
  PUT_PLACES_SUCCESS: 'PLACES/PUT_PLACES_SUCCESS',
  PUT_PLACES_ROLLBACK: 'PLACES/PUT_PLACES_ROLLBACK',
  RESTORE_PLACES_REQUEST: 'PLACES/RESTORE_PLACES_REQUEST',
  RESTORE_PLACES_SUCCESS: 'PLACES/RESTORE_PLACES_SUCCESS',
  SET_PLACES_LAST_CLOUD_SYNC_TIME: 'PLACES/SET_PLACES_LAST_CLOUD_SYNC_TIME',
  PLACES_START_SYNC: 'PLACES/PLACES_START_SYNC',
  PLACES_END_SYNC: 'PLACES/PLACES_END_SYNC',
  RESET_PLACES_LOADING_STATE: 'PLACES/RESET_PLACES_LOADING_STATE',
} as const;
const types = PLACES_ACTION_TYPES;

const withPlaces = (places: Place[]) => ({ payload: { places } });
const withError = (error: unknown) => ({ payload: { error } });
/** The outbox puts the error into the payload, and the lists right. */
const refused = () => ({ payload: {} });

export const getPlacesRequest = createAction(types.GET_PLACES_REQUEST);
export const getPlacesSuccess = createAction(types.GET_PLACES_SUCCESS, withPlaces);
export const getPlacesFailure = createAction(types.GET_PLACES_FAILURE, withError);

/** The ends of queued changes: the outbox puts the cloud's answer in the place of a commit's payload. */
export const postPlaceSuccess = createAction(types.POST_PLACE_SUCCESS, withPlaces);
export const postPlacesSuccess = createAction(types.POST_PLACES_SUCCESS, withPlaces);
export const putPlacesSuccess = createAction(types.PUT_PLACES_SUCCESS, withPlaces);
export const putPlacesRollback = createAction(types.PUT_PLACES_ROLLBACK, refused);
export const restorePlacesSuccess = createAction(types.RESTORE_PLACES_SUCCESS, withPlaces);
export const deletePlaceSuccess = createAction(types.DELETE_PLACE_SUCCESS, withPlaces);
export const deletePlaceRollback = createAction(types.DELETE_PLACE_ROLLBACK, refused);
export const deletePlacesSuccess = createAction(types.DELETE_PLACES_SUCCESS, withPlaces);
export const deletePlacesRollback = createAction(types.DELETE_PLACES_ROLLBACK, refused);

export const postPlaceFailure = createAction(types.POST_PLACE_FAILURE, withError);
export const postPlaceSuccessAndSelect = createAction(types.POST_PLACE_SUCCESS_OPEN, withPlaces);

/** For analytics alone. */
export const placeSelectedAnalyticEvent = createAction(types.SELECT_PLACE_SUCCESS, (placeType: string) => ({
  payload: { placeType },
}));

export const postPlacePhotoSuccess = createAction(
  types.POST_PLACE_PHOTO_SUCCESS,
  (placeId: string, photo: Photo) => ({ payload: { placeId, photo } }),
);
export const postPlacePhotoFailure = createAction(types.POST_PLACE_PHOTO_FAILURE, withError);
export const deletePlacePhotoSuccess = createAction(
  types.DELETE_PLACE_PHOTO_SUCCESS,
  // In `meta` too, since the cloud's answer takes the place of the payload.
  (placeId: string, photoId: string) => ({ payload: { placeId, photoId }, meta: { placeId, photoId } }),
);
/** The same end, but of a deletion that the cloud refused: the photos are there still. */
export const deletePlacePhotoRollback = createAction(
  types.DELETE_PLACE_PHOTO_SUCCESS,
  (placeId: string, photos: Photo[]) => ({ payload: {}, meta: { placeId, photos } }),
);
export const deletePlacePhotoFailure = createAction(types.DELETE_PLACE_PHOTO_FAILURE, withError);

export const upsertPlaces = createAction(types.UPSERT_PLACES, (upsertedPlaces: Place[]) => ({
  payload: { upsertedPlaces },
}));
export const markPlacesDeleted = createAction(types.MARK_PLACES_DELETED, (deletedPlaces: Place[]) => ({
  payload: { deletedPlaces },
}));
export const resetPlaces = createAction(types.RESET_PLACES);
export const setPlacesLastSyncTime = createAction(types.SET_PLACES_LAST_CLOUD_SYNC_TIME, (time: string) => ({
  payload: { time },
}));
export const startPlacesSync = createAction(types.PLACES_START_SYNC);
export const endPlacesSync = createAction(types.PLACES_END_SYNC);
export const resetPlacesLoadingState = createAction(types.RESET_PLACES_LOADING_STATE);

/** `photos` are those that are left. */
export const deletePlacePhotoRequest = createAction(
  types.DELETE_PLACE_PHOTO_REQUEST,
  (
    placeId: string,
    photos: Photo[],
    effect: OfflineDescription['effect'],
    commit: OfflineDescription['commit'],
    rollback: OfflineDescription['rollback'],
  ) => ({ payload: { placeId, photos }, meta: { offline: { effect, commit, rollback } } }),
);

interface PlacesState extends ItemsState {
  /** Route points and the bin included, in no order. */
  places: Place[];
}

const initialState: PlacesState = { places: [], loading: false };

const changePhotos = (state: PlacesState, id: string, next: (photos: Photo[]) => Photo[]): PlacesState => ({
  ...state,
  places: state.places.map((place) =>
    place._id === id ? { ...place, images: next(place.images ?? []) } : place,
  ),
});

export const placesReducer = createListReducer(initialState, (on) => {
  describeItems(on, {
    name: 'places',
    itemType: PLACE_TYPES.PLACE,
    initialState,
    upsert: withCopies,
    types: {
      fetching: types.GET_PLACES_REQUEST,
      fetched: types.GET_PLACES_SUCCESS,
      notFetched: types.GET_PLACES_FAILURE,
      done: [
        types.POST_PLACE_SUCCESS,
        types.POST_PLACE_SUCCESS_OPEN,
        types.POST_PLACES_SUCCESS,
        types.PUT_PLACES_SUCCESS,
        types.RESTORE_PLACES_SUCCESS,
        types.DELETE_PLACE_SUCCESS,
        types.DELETE_PLACES_SUCCESS,
      ],
      refused: [types.DELETE_PLACE_ROLLBACK, types.DELETE_PLACES_ROLLBACK, types.PUT_PLACES_ROLLBACK],
      failed: [
        types.POST_PLACE_FAILURE,
        types.POST_PLACES_FAILURE,
        types.POST_PLACE_PHOTO_FAILURE,
        types.DELETE_PLACE_PHOTO_FAILURE,
      ],
      upserted: types.UPSERT_PLACES,
      markedDeleted: types.MARK_PLACES_DELETED,
      reset: types.RESET_PLACES,
      syncing: types.PLACES_START_SYNC,
      synced: types.PLACES_END_SYNC,
      syncTime: types.SET_PLACES_LAST_CLOUD_SYNC_TIME,
      loadingReset: types.RESET_PLACES_LOADING_STATE,
    },
  });

  on(postPlacePhotoSuccess, (state, { payload: { placeId, photo } }) =>
    changePhotos(state, placeId, (photos) => [photo, ...photos]),
  );
  on(deletePlacePhotoRequest, (state, { payload: { placeId, photos } }) =>
    changePhotos(state, placeId, () => photos),
  );
  // It ends a refused deletion too: then it brings the photos that are there still.
  on(
    answered<unknown, { placeId: string; photoId: string; photos: Photo[] }>(
      types.DELETE_PLACE_PHOTO_SUCCESS,
    ),
    (state, { meta: { placeId, photoId, photos } = {} }) => ({
      ...(placeId === undefined
        ? state
        : changePhotos(state, placeId, (known) => photos ?? known.filter(({ id }) => id !== photoId))),
      loading: false,
    }),
  );
});

const isInUse = ({ deleted }: Place) => !deleted;

/** Everything: route points and the bin too. */
export const getPlacesArray = (state: RootState) => state.places.places;

export const getNonRoutePlaces = createSelector(getPlacesArray, (places) =>
  // Points of chartplotters' routes share the list with the places. Their flags are the higher ones.
  places.filter(({ flags }) => flags !== undefined && flags < RuROFlag.HideRoutePoint),
);

/** Own places, then bookmarks, then places saved from shares. */
export const getAllPlaces = createSelector(
  getNonRoutePlaces,
  getPublicPlaceBookmarks,
  getSavedPlaces,
  (own, bookmarks, saved): Place[] => [...own, ...bookmarks, ...saved],
);
export const getAllDeletedPlaces = createSelector(getAllPlaces, (places) =>
  places.filter(({ deleted }) => deleted),
);
export const getAllNonDeletedPlaces = createSelector(getAllPlaces, (places) => places.filter(isInUse));
export const getNonRouteAndSavedPlaces = createSelector(
  getNonRoutePlaces,
  getSavedPlaces,
  (own, saved): Place[] => [...own, ...saved].filter(isInUse),
);

export const getPlaces = createSelector(getNonRoutePlaces, newestFirst);
export const getPlacesWithoutBookmarks = createSelector(getNonRouteAndSavedPlaces, newestFirst);

const isHidden = (place: Place) => !getItemVisibility(place);

/**
 * Makes a selector of the places that the chart draws: those that aren't hidden, and hidden ones while they are
 * selected. A selection that uncovers nothing leaves the list the same object.
 */
export const getVisiblePlaces = (inBin: boolean) => {
  const getCandidates = inBin ? getAllDeletedPlaces : getAllNonDeletedPlaces;
  const getHidden = createSelector(getCandidates, (places) => places.filter(isHidden));
  const getShown = createSelector(getCandidates, getHidden, (places, hidden) =>
    hidden.length === 0 ? places : places.filter((place) => !isHidden(place)),
  );
  const getUncovered = createSelector(
    [getHidden, getSelectedItem, getSelectedItems],
    (hidden, item, items) => {
      const bookmarkId = item && 'bookmark_id' in item ? item.bookmark_id : undefined;
      const selected = new Set([item?._id, bookmarkId, ...items.map(({ _id }) => _id)]);
      return hidden.filter(({ _id }) => _id && selected.has(_id));
    },
    { memoizeOptions: { resultEqualityCheck: shallowEqual } },
  );
  return createSelector([getCandidates, getShown, getUncovered], (places, shown, uncovered) =>
    uncovered.length === 0 ? shown : places.filter((place) => !isHidden(place) || uncovered.includes(place)),
  );
};

export const getPlaceById = (state: RootState, id: string) =>
  getPlacesArray(state).find(({ _id }) => _id === id);
export const getPlaceCoordinatesById = (state: RootState, id: string) =>
  getPlaceById(state, id)?.geometry?.coordinates ?? null;

/** What a new place starts with. The list has no order once the cloud has answered: the time of the save tells. */
const getLastSavedPlace = createSelector(getPlacesArray, (places) =>
  places
    .filter(({ deleted, flags = 0 }) => !deleted && flags < RuROFlag.HideRoutePoint)
    .reduce<Place | undefined>(
      (last, place) => (last && (last.updated_at ?? '') >= (place.updated_at ?? '') ? last : place),
      undefined,
    ),
);
export const getLastSavedPlaceCategory = (state: RootState) => getLastSavedPlace(state)?.category_id ?? null;
export const getLastSavedPlaceColorId = (state: RootState) => getLastSavedPlace(state)?.color_id ?? null;

export const getHaveCreatedPlace = (state: RootState) => getPlacesArray(state).length > 0;
export const getIsPlacesLoading = (state: RootState) => state.places.loading;
export const getPlacesLastCloudSyncTime = (state: RootState) => state.places.last_cloud_sync_at;

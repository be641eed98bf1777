import { answered, createListReducer, failed, refused } from '@/core/items/listReducer';
import type { Commit, Rollback } from '@/core/outbox/queuedChange';
import { logoutSuccess } from '@/core/session/authActions';
import { answeredItems, takenBack, withCopies, withStored } from '../items/itemLists';
import { type Photo, PLACE_TYPES, type Place } from './place';
import * as actions from './placesActions';
import { deletePlacePhotoRequest } from './placesChanges';

export interface PlacesState {
  /** Route points and the bin included, in no order. */
  places: Place[];
  loading: boolean;
  error?: unknown;
  last_cloud_sync_at?: string;
}

const initialState: PlacesState = { places: [], loading: false };

const own = (places: Place[]): Place[] =>
  places.map((place) =>
    place.item_type === PLACE_TYPES.PLACE ? place : { ...place, item_type: PLACE_TYPES.PLACE },
  );

const startLoading = (state: PlacesState): PlacesState => ({ ...state, loading: true, error: undefined });
const stopLoading = (state: PlacesState): PlacesState => ({ ...state, loading: false });
const fail = (state: PlacesState, { payload }: { payload?: { error?: unknown } }): PlacesState => ({
  ...state,
  loading: false,
  error: payload?.error,
});

interface WithPlaces {
  places?: Place[];
}
type Saved = Place | Place[] | Required<WithPlaces>;

/** A commit brings the cloud's copies; dispatched by hand, the action brings the whole list. */
const save = (state: PlacesState, { payload, meta }: Commit<Saved>): PlacesState => {
  const places =
    'places' in payload
      ? own(payload.places)
      : withStored(state.places, answeredItems(payload, PLACE_TYPES.PLACE));
  return { ...state, loading: false, places: !meta || meta.success ? places : state.places };
};

const change = (state: PlacesState, { payload, meta }: Commit<WithPlaces>): PlacesState => ({
  ...state,
  loading: false,
  places: meta || !payload.places ? state.places : own(payload.places),
});

const remove = (state: PlacesState, { payload }: Commit<WithPlaces>): PlacesState => ({
  ...state,
  loading: false,
  places: payload.places ?? state.places,
});

const takeBack = (state: PlacesState, { payload, meta }: Rollback<WithPlaces>): PlacesState => ({
  ...state,
  loading: false,
  error: payload,
  places: meta.places ? takenBack(meta.places, state.places) : state.places,
});

const changePhotos = (state: PlacesState, id: string, next: (photos: Photo[]) => Photo[]): PlacesState => ({
  ...state,
  places: state.places.map((place) =>
    place._id === id ? { ...place, images: next(place.images ?? []) } : place,
  ),
});

export const placesReducer = createListReducer(initialState, (on) => {
  const types = actions.PLACES_ACTION_TYPES;
  on(logoutSuccess, () => initialState);
  on(actions.resetPlaces, (state) => ({ ...state, places: [] }));

  on(actions.getPlacesRequest, startLoading);
  on(actions.getPlacesSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    places: payload.places,
  }));
  on(failed(types.GET_PLACES_FAILURE), fail);

  on(answered<Saved>(types.POST_PLACE_SUCCESS), save);
  on(answered<Saved>(types.POST_PLACE_SUCCESS_OPEN), save);
  on(answered<Saved>(types.POST_PLACES_SUCCESS), save);
  on(answered<WithPlaces>(types.PUT_PLACES_SUCCESS), change);
  on(answered<WithPlaces>(types.RESTORE_PLACES_SUCCESS), change);
  on(answered<WithPlaces>(types.DELETE_PLACE_SUCCESS), remove);
  on(answered<WithPlaces>(types.DELETE_PLACES_SUCCESS), remove);
  on(refused<WithPlaces>(types.DELETE_PLACE_ROLLBACK), takeBack);
  on(refused<WithPlaces>(types.DELETE_PLACES_ROLLBACK), takeBack);
  on(refused<WithPlaces>(types.PUT_PLACES_ROLLBACK), takeBack);
  on(failed(types.POST_PLACE_FAILURE), fail);
  on(failed(types.POST_PLACES_FAILURE), fail);

  on(actions.upsertPlaces, (state, { payload: { upsertedPlaces } }) => ({
    ...state,
    places: withCopies(state.places, own(upsertedPlaces)),
  }));
  on(actions.markPlacesDeleted, (state, { payload: { deletedPlaces } }) => ({
    ...state,
    places: withCopies(state.places, deletedPlaces),
  }));

  on(actions.postPlacePhotoSuccess, (state, { payload: { placeId, photo } }) =>
    changePhotos(state, placeId, (photos) => [photo, ...photos]),
  );
  on(deletePlacePhotoRequest, (state, { payload: { placeId, photos } }) =>
    changePhotos(state, placeId, () => photos),
  );
  on(
    refused<{ placeId?: string; photos?: Photo[] }>(types.DELETE_PLACE_PHOTO_SUCCESS),
    (state, { meta: { placeId, photos } = {} }) =>
      stopLoading(placeId && photos ? changePhotos(state, placeId, () => photos) : state),
  );
  on(failed(types.POST_PLACE_PHOTO_FAILURE), fail);
  on(failed(types.DELETE_PLACE_PHOTO_FAILURE), fail);

  on(actions.startPlacesSync, (state) => ({ ...state, loading: true }));
  on(actions.endPlacesSync, stopLoading);
  on(actions.resetPlacesLoadingState, stopLoading);
  on(actions.setPlacesLastSyncTime, (state, { payload }) => ({
    ...state,
    last_cloud_sync_at: payload.time,
  }));
});

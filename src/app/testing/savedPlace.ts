import type { UnknownAction } from '@reduxjs/toolkit';
import type { Place } from '@/content/places/place';
import { isClientId } from '../ids';
import { API, fetchOpts } from '../rest';
import { getUserToken } from '../rest/userTokens';
import type { RootState } from '../store/types';

/** Saves a place as the place editor does: at once in the list, and queued for the cloud. */
export const savePlace = (place: Place, state: RootState): UnknownAction => {
  const { places } = state.places;
  const { _id, ...fields } = place;
  const isNew = isClientId(_id);
  return {
    type: 'PLACES/POST_PLACE_REQUEST',
    payload: { places: [place, ...places.filter((known) => known._id !== _id)], _id },
    meta: {
      offline: {
        effect: {
          url: isNew ? API.PLACES : `${API.PLACES}/${_id}`,
          opts: fetchOpts({
            method: isNew ? 'POST' : 'PUT',
            token: getUserToken(state),
            body: isNew ? fields : place,
          }),
        },
        commit: { type: 'PLACES/POST_PLACE_SUCCESS' },
        rollback: { type: 'PLACES/DELETE_ROLLBACK', meta: { places } },
      },
    },
  };
};

/*
 * Removes one photo from whatever place is selected at the moment of the call. The request carries
 * the photos that remain, and the rollback carries the full former list.
 */
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { deletePlacePhotoRollback, deletePlacePhotoSuccess } from './placesActions';
import { deletePlacePhotoRequest } from './placesChanges';
import { deletePhotoEffect } from './placesRequests';

/** Takes a photo away from the selected place. */
export const deletePlacePhoto =
  (photoId: string): AppThunk =>
  (dispatch, getState) => {
    // With nothing selected, the empty object leaves both names undefined, and nothing is sent.
    const { _id: placeId, images: photos } = getSelectedItem(getState()) ?? {};
    if (placeId && photos) {
      dispatch(
        deletePlacePhotoRequest(
          placeId,
          photos.filter(({ id }) => id !== photoId),
          deletePhotoEffect(placeId, photoId),
          deletePlacePhotoSuccess(placeId, photoId),
          deletePlacePhotoRollback(placeId, photos),
        ),
      );
    }
  };

export const deletePlacePhotoAndGoBack =
  (photoId: string): AppThunk =>
  (dispatch) => {
    // Going back doesn't wait for the cloud, and happens even if there was no photo to delete.
    dispatch(deletePlacePhoto(photoId));
    navigationUtils.goBack();
  };

import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { ButtonType } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { setShowSnackbar } from '@/ui/popups/popupsState';
import { deletePlace } from '../places/placeOperations';
import { getPlacesArray } from '../places/placesState';
import { getIsItemBookmarked } from '../publicPlaces/bookmarks/bookmarksSelectors';
import { deleteBookmark } from '../publicPlaces/bookmarks/changeBookmarks';
import { findStored } from './itemLists';

/** A place on one of the user's routes stays, and so does the inspector. */
const deleteAndClose =
  (item: SelectedItem): AppThunk =>
  (dispatch, getState) => {
    const place = findStored(getPlacesArray(getState()), item);
    if (!place) {
      return;
    }
    dispatch(deletePlace(place));
    const left = findStored(getPlacesArray(getState()), item);
    if (!left || left.deleted) {
      dispatch(clearSelectionAndResetBottomSheet());
      const text = t('data_management_add_to_bin_snackbar_message', { entity: t('place') });
      dispatch(setShowSnackbar({ text }));
    }
  };

/** Asks before a place, or the bookmark of one, goes to the bin. */
export const showDeleteConfirmationModal =
  (item: SelectedItem): AppThunk =>
  (dispatch, getState) => {
    const isBookmarked = getIsItemBookmarked(item, getState());
    const remove = () => (isBookmarked ? deleteBookmark(item) : deleteAndClose(item));
    dispatch(
      showModal(ModalType.InfoMessage, undefined, {
        label: t('data_management_delete_confirm_title', { entity: t(isBookmarked ? 'bookmark' : 'place') }),
        description: t('data_management_delete_confirm_message', { entityName: item.title || item.name }),
        extraButtons: [
          { type: ButtonType.CLOSE, buttonText: t('cancel') },
          { type: ButtonType.ACTION, buttonText: t('delete'), action: remove },
        ],
      }),
    );
  };

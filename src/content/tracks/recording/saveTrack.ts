import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { getIsWorkUnsaved } from '@/chart/modes/works';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { awaitSavedItem, clearImagesSelection } from '@/chart/selection/selectionActions';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import type { Track } from '../track';
import { postTrack } from '../trackOperations';
import { getRecordingTrack } from './recordingSelectors';
import { endSavedRecording } from './recordTrack';

/** Saves what was recorded, with the photos that were picked for it, and leaves the form. */
export const postTrackAndGoBack =
  (track: Track): AppThunk =>
  (dispatch, getState) => {
    const saved = dispatch(postTrack(track, getRecordingTrack(getState()).clientId));
    dispatch(clearImagesSelection());
    if (!getIsWorkUnsaved(getState())) {
      // A recording can be stopped by its notice, amid something else.
      dispatch(clearSelectionAndResetBottomSheet());
    }
    if (!track._id) {
      dispatch(endSavedRecording());
    }
    if (!getIsInternetReachable(getState())) {
      dispatch(showModal(ModalType.TrackSaveModal));
    }
    navigationUtils.goBack();
    dispatch(awaitSavedItem(toSelectedItem(saved)));
  };

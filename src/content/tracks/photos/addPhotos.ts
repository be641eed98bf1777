import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { dialog } from '@/core/dialogs/dialog';
import type { AppThunk } from '@/core/store/types';
import { segmentTrack } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { showToast } from '@/ui/toasts/toastState';
import { TRACK_EVENTS } from '../trackEvents';
import { uploadTrackImages } from '../tracksActions';
import { refusePhotos } from '../uploadPhotos';

/** Lets the user choose photos for the selected track, and sends them off. Analytics hears of the given number. */
export const addPhotos =
  (qty?: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const track = getSelectedItem(getState());
    if (!getIsInternetReachable(getState())) {
      dialog(t('function_needs_internet'));
      return;
    }
    const photos = await platform().photos.pick(refusePhotos);
    if (photos.length > 0) {
      segmentTrack(TRACK_EVENTS.PHOTOS_ADDED_TO_TRACK, { qty: qty ?? photos.length, source: 'track' });
      dispatch(uploadTrackImages(track?._id ?? '', track?.client_id ?? '', photos));
      dispatch(showToast({ type: 'UPLOADING_MEDIA_BACKGROUND' }));
    }
  };

import { store } from '@/core/store/holder';
import { type TextKey, t } from '@/i18n/texts';
import { showBottomSheetWithOptions } from '@/ui/dialogs/optionSheet';
import { reportPublicPlacePhoto } from '../reviews/reviewPublicPlace';

/** What can be wrong with a photo, in the cloud's words. */
const PHOTO_REPORT_VALUE_MAP = ['spam', 'abuse', 'wrong', 'offensive', 'mistake'] as const;

/** Asks what is wrong with a photo, and reports it. */
export const reportPublicPlacePhotoActions = (placeId: string, photoId: string) => {
  const reasons = PHOTO_REPORT_VALUE_MAP.map((reason): TextKey => `photo_report_${reason}`);
  const options = [...reasons, 'close' as const].map((key) => t(key));
  showBottomSheetWithOptions({ options, cancelButtonIndex: reasons.length }, (index) => {
    const reason = PHOTO_REPORT_VALUE_MAP[index];
    if (reason) {
      store().dispatch(reportPublicPlacePhoto(placeId, photoId, reason));
    }
  });
};

import { dialogWithMessage } from '@/core/dialogs/dialog';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { getEditPlaceCategoryId } from '../editPlaceState';
import { isZorvikPlaceCategory } from '../icons/deviceIcons';

/** Opens the picker of icons and colours. It has no way back to an icon of the older kind. */
export const changePlaceCategory = (): AppThunk => (dispatch, getState) => {
  const open = () => {
    dispatch(showModal(ModalType.PlaceIconsModal));
  };
  if (isZorvikPlaceCategory(getEditPlaceCategoryId(getState()))) {
    open();
    return;
  }
  dialogWithMessage(t('legacy_icon_dialog_title'), t('legacy_icon_dialog_text'), [
    { text: t('cancel'), style: 'cancel' },
    { text: t('continue'), onPress: open },
  ]);
};

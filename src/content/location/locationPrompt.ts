import { Platform } from 'react-native';
import { addPermissionDisplayed, getPermissionsDisplayed } from '@/core/deviceState/permissions';
import type { AppThunk } from '@/core/store/types';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { ButtonType, type InfoMessageParams } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';

/** What goes on in the background, and so wants positions at all times. */
type BackgroundFeature = 'tracking' | 'anchoring';

const ask = (description: string, refusal: string) => {
  const params: InfoMessageParams = {
    label: t('grant_location_access'),
    description,
    verticalAlignment: true,
    extraButtons: [
      { type: ButtonType.CLOSE, buttonText: refusal },
      {
        type: ButtonType.ACTION,
        buttonText: t('permissions.update_permissions'),
        action: openAppSettings,
      },
    ],
  };
  // A browser has no settings that we could open.
  const inBrowser = { ...params, description: t('html_not_authorized_description'), extraButtons: undefined };
  return showModal(ModalType.InfoMessage, undefined, Platform.OS === 'web' ? inBrowser : params);
};

/**
 * Leads a user who doesn't allow positions to the phone's settings. Where only those in the background are missing, each
 * feature tells so once.
 */
export const grantAlwaysLocationModal =
  (feature: BackgroundFeature | null, isBlocked: boolean): AppThunk =>
  (dispatch, getState) => {
    if (!feature) {
      if (isBlocked) {
        dispatch(ask(t('location_services_enable_instructions'), t('cancel')));
      }
      return;
    }
    if (isBlocked || !getPermissionsDisplayed(getState())[feature]) {
      if (!isBlocked) {
        dispatch(addPermissionDisplayed(feature));
      }
      dispatch(ask(t('permissions.location_always_required'), t('permissions.maybe_later')));
    }
  };

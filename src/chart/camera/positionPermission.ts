import { Platform } from 'react-native';
import { hasLocationPermission } from '@/core/location/permission';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { ButtonType, type ModalButton } from '@/ui/modals/modalParams';
import { getModalType, showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';

/** A browser has no settings that we could open. */
const inBrowser = () => Platform.OS === 'web';

/** Tells who has refused their position how to change that: the system hardly asks twice. */
export const explainRefusal = () => {
  const buttons: ModalButton[] = [
    { type: ButtonType.CLOSE, buttonText: t('cancel') },
    { type: ButtonType.ACTION, buttonText: t('open_settings'), action: openAppSettings },
  ];
  return showModal(ModalType.InfoMessage, undefined, {
    label: t('grant_location_access'),
    description: t(inBrowser() ? 'html_not_authorized_description' : 'location_services_enable_instructions'),
    extraButtons: inBrowser() ? undefined : buttons,
  });
};

/** Another modal would be gone unread. */
const untilNoModal = (): AppThunk<Promise<void>> => (_dispatch, getState) =>
  new Promise((resolve) => {
    const look = () => {
      if (getModalType(getState()) === null) {
        stop();
        resolve();
      }
    };
    const stop = store().subscribe(look);
    look();
  });

/**
 * Asks who hasn't decided yet whether we may know the position, and answers a refusal. A browser is left alone with
 * that: it asks nobody twice, and most look at its page from a desk.
 */
export const askForPosition = (): AppThunk<Promise<void>> => async (dispatch) => {
  const isUndecided = (await platform().permissions.status('location')) === 'denied';
  if (isUndecided && !(await hasLocationPermission(true)) && !inBrowser()) {
    await dispatch(untilNoModal());
    dispatch(explainRefusal());
  }
};

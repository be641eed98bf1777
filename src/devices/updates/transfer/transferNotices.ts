/*
 * Puts up the modals that tell the user how a transfer stands. Each function only builds the
 * action that `tell` returns, so nothing appears until a caller dispatches it, and none reads or
 * changes state.
 */
import { type TextKey, t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';

export const tellTransferred = (description: TextKey) =>
  tell({ title: 'software_update', description, primaryActionLabel: 'ok' });

export const tellTransferFailure = (error: string) =>
  tell({
    title: 'something_went_wrong',
    priorityDescription: t('something_went_wrong_transferring_the_update', { error }),
  });

/** Where one gets its update at a time. */
export const tellOtherFirst = () =>
  tell({ title: 'update_is_in_progress', description: 'another_update_comes_first' });

export const tellNotConnected = () =>
  tell({ title: 'wifi_manual_connection_request_title', description: 'wifi_manual_connection_request_body' });

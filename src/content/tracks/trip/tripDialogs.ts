/*
 * Words the dialogs around a trip's download. The caller passes in what a confirmation does, so
 * nothing is started or stopped here.
 */
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { t } from '@/i18n/texts';
import { formatBytes } from '@/measures/readable/bytes';

export const genericError = (title: string, message?: string) =>
  dialogWithMessage(title, message, [{ text: t('close') }]);

export const showNoSpaceAlert = () => genericError(t('not_enough_space'), t('you_need_to_delete_some_files'));

export const showSpaceAvailableAlert = (size: number, freeSpace: number, onDownload: () => void) =>
  dialogWithMessage(
    t('do_you_want_to_download_additional_metrics'),
    t('file_size_alert', { file_size: formatBytes(size), available_space: formatBytes(freeSpace) }),
    [{ text: t('download'), onPress: onDownload }, { text: t('cancel') }],
  );

/**
 * Only the confirming button has an action, so cancelling leaves the trip as it is. The flag
 * changes the title and that button, not what happens.
 */
export const cancelDownload = (onConfirm: () => void, isDelete: boolean) =>
  dialogWithMessage(
    t(isDelete ? 'do_you_want_to_delete_download' : 'do_you_want_to_stop_download'),
    t('you_wont_see_dataset'),
    [{ text: t('cancel') }, { text: t(isDelete ? 'delete' : 'stop'), onPress: onConfirm }],
  );

import { dialog } from '@/core/dialogs/dialog';
import { t } from '@/i18n/texts';

/** A text that the user has to agree to before the work goes on. */
export const dialogPromise = (message: string) =>
  new Promise<'ok'>((resolve) => {
    dialog(message, [{ text: t('ok'), onPress: () => resolve('ok') }], { cancelable: false });
  });

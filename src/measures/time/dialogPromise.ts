import { t } from '@/i18n/texts';
import { platform } from '@/platform';

/** Goes on once the user has read the message. Only the button closes it, so nobody waits for ever. */
export const dialogPromise = (message: string): Promise<'ok'> =>
  new Promise((resolve) => {
    platform().showAlert({
      message,
      buttons: [{ text: t('ok'), onPress: () => resolve('ok') }],
      cancelable: false,
    });
  });

import { t } from '@/i18n/texts';
import { type AlertButton, type AlertRequest, platform } from '@/platform';

type Options = Pick<AlertRequest, 'cancelable' | 'onDismiss'>;

/** The system's own dialog with a title. It needs no screen, and nobody waits for it. */
export const dialogWithMessage = (
  title: string | undefined,
  message?: string,
  buttons: AlertButton[] = [{ text: t('ok') }],
  options?: Options,
) => platform().showAlert({ title, message, buttons, cancelable: true, ...options });

export const dialog = (message: string, buttons?: AlertButton[], options?: Options) =>
  dialogWithMessage(undefined, message, buttons, options);

export const closableAlert = (title: string, message: string, buttonText = t('close')) =>
  dialogWithMessage(title, message, [{ text: buttonText }]);

export const authenticationErrorDialog = (message: string) => dialogWithMessage(t('login_error'), message);

import { dialog } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { openUrl } from '@/core/systemLinks/systemLinks';
import { type TextKey, t } from '@/i18n/texts';
import { connectWithFacebook } from '../socialSignIn';
import {
  type DialogGroup,
  getDialogData,
  loginWithFacebookError,
  showLoginDialog,
  signupWithFacebookError,
} from './loginDialog';

/** One screen serves who is new and who comes back. */
const toSignedOutScreen = (name: TextKey) => ({
  name,
  handler: () => navigationUtils.navigate('SignedOutScreen'),
});
const notRegistered = { message: 'email_not_registered', actions: [toSignedOutScreen('sign_up')] } as const;
const noConnection = { message: 'no_network_connection' } as const;

export const LOGIN_ERROR_DIALOGS = {
  loginWithCredentialsError: {
    case: {
      INVALID_LOGIN: { message: 'invalid_password' },
      INVALID_LOGIN_NO_PASSWORD: { message: 'invalid_password' },
      INVALID_LOGIN_IS_FACEBOOK: {
        message: 'already_registered_with_facebook',
        actions: [
          {
            name: 'connect_with_facebook',
            // Its own dialog has told the user why it failed.
            handler: () =>
              store()
                .dispatch(connectWithFacebook())
                .catch(() => {}),
          },
        ],
      },
      TOO_MANY_ATTEMPTS: { message: 'too_many_login_attempts' },
      VALIDATION: notRegistered,
    },
    default: noConnection,
  },
  loginWithMagicLinkError: {
    case: {
      VALIDATION: notRegistered,
      INVALID_LOGIN: { message: 'invalid_magic_link' },
      TOO_MANY_ATTEMPTS: { message: 'too_many_login_attempts' },
    },
    default: noConnection,
  },
  signupWithCredentialsError: {
    case: {
      VALIDATION: { message: 'invalid_email', actions: [toSignedOutScreen('log_in')] },
      REGISTRATION_ERROR_EXISTS: {
        message: 'email_already_registered',
        actions: [toSignedOutScreen('log_in')],
      },
    },
    default: noConnection,
  },
  signupWithFacebookError,
  loginWithFacebookError,
} satisfies Record<string, DialogGroup>;
type GroupName = keyof typeof LOGIN_ERROR_DIALOGS;

export const handleError = (group: GroupName, error: unknown) =>
  showLoginDialog(LOGIN_ERROR_DIALOGS[group], error);

export const getErrorMessage = (group: GroupName, error: unknown) =>
  t(getDialogData(LOGIN_ERROR_DIALOGS[group], error).message);

/** Leads whoever can't sign in to the page that helps. */
export const getHelpWithLogin = (url: string) =>
  dialog(t('help_dialog_title'), [
    { text: t('close') },
    { text: t('forgot_password'), onPress: () => openUrl(url) },
  ]);

import { dialog } from '@/core/dialogs/dialog';
import { type TextKey, t } from '@/i18n/texts';
import { type ApiResponseName, checkResponse } from './apiResponses';
import { OidcCancelledError } from './oidcCancelled';

interface DialogEntry {
  message: TextKey;
  actions?: readonly { name: TextKey; handler: () => void }[];
}

/** What a way of signing in says to each refusal; the first that fits counts. */
export interface DialogGroup {
  case: Partial<Record<ApiResponseName, DialogEntry>>;
  default: DialogEntry;
}

const namesOf = (group: DialogGroup) => Object.keys(group.case) as ApiResponseName[];

export const getDialogData = (group: DialogGroup, error: unknown): DialogEntry => {
  const name = namesOf(group).find((response) => checkResponse(response, error));
  return (name && group.case[name]) ?? group.default;
};

export const showLoginDialog = (group: DialogGroup, error: unknown) => {
  if (error instanceof OidcCancelledError) {
    return;
  }
  const { message, actions = [] } = getDialogData(group, error);
  dialog(t(message), [
    { text: t('close') },
    ...actions.map(({ name, handler }) => ({ text: t(name), onPress: handler })),
  ]);
};

export const signupWithFacebookError: DialogGroup = {
  case: {
    VALIDATION: { message: 'facebook_email_already_registered' },
    FB_REGISTRATION_ERROR_EMAIL: { message: 'facebook_email_unavailable' },
  },
  default: { message: 'facebook_error_text' },
};

export const loginWithFacebookError: DialogGroup = {
  case: {
    INVALID_LOGIN_FACEBOOK: { message: 'facebook_not_registered' },
    INVALID_LOGIN_NO_FACEBOOK: { message: 'facebook_email_already_registered' },
    BAD_AUTHORIZATION: { message: 'invalid_facebook_token_error' },
  },
  default: { message: 'facebook_error_text' },
};

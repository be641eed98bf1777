import type { DialogGroup } from './loginDialog';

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

/*
 * Puts together the requests to the account service. The sign-ins differ in their credentials,
 * their source and their endpoint, but share one way of posting and one shape of answer, which
 * brings the tokens and the user. Reading the user and deleting the account come afterwards, as
 * they need a token. Nothing is stored here: that is left to the caller.
 */
import { APP_VERSION } from '@/core/config';
import { APP_NAME } from '@/core/config/edition';
import { API, constructEndpoint, HTTP_METHODS, networkRequest } from '@/core/rest';
import type { User } from '@/core/session/user';

export const LOCAL_REQUEST_SOURCE = 'local';
export const LOGIN_LINK_REQUEST_SOURCE = 'login_link';
export const FACEBOOK_REQUEST_SOURCE = 'facebook';

/** What the account service knows of an e-mail address or a sign-in. */
export const UserSsoCheckStatuses = { Ok: 'ok', Signup: 'signup', Migrate: 'migrate' } as const;

interface TokenAnswer {
  token: string;
  refresh_token: string;
  _user: User;
  /** `Signup` when the sign-in has just made the account. */
  auth_status?: string;
}

const application = { app_name: APP_NAME, app_version: APP_VERSION };
/**
 * Sends no token, since these calls are made by people who have yet to sign in.
 */
const post = <Answer>(url: string, body: Record<string, unknown>) =>
  networkRequest<Answer>(url, HTTP_METHODS.POST, { body });

export const callLoginWithMagicLinkEntry = (email: string, password: string) =>
  post<TokenAnswer>(API.TOKENS, { source: LOGIN_LINK_REQUEST_SOURCE, ...application, password, email });

export const passFacebookTokenToLogin = (facebook_token: string) =>
  post<TokenAnswer>(API.TOKENS, { source: FACEBOOK_REQUEST_SOURCE, ...application, facebook_token });

/**
 * The answer is shaped unlike that of a sign-in: the user is the answer itself, and the tokens lie
 * one level down, under `token`. They are asked for with `create_token`.
 */
export const passFacebookTokenToSignup = (facebook_token: string) =>
  post<User & { token: { token: string; refresh_token: string } }>(API.REGISTRATIONS, {
    source: FACEBOOK_REQUEST_SOURCE,
    ...application,
    facebook_token,
    create_token: true,
  });

/**
 * Has the same source as a password sign-in; the endpoint tells the two apart.
 */
export const callLoginWithQuarn = (sso_token: string) =>
  post<TokenAnswer>(API.QUARN_LOGIN, { source: LOCAL_REQUEST_SOURCE, ...application, sso_token });

/**
 * The password comes first here but second in `callLoginWithMagicLinkEntry`. Both are strings, so
 * the compiler won't notice when they are swapped.
 */
export const callLoginWithPassword = (password: string, email: string) =>
  post<TokenAnswer>(API.TOKENS, { source: LOCAL_REQUEST_SOURCE, ...application, password, email });

/**
 * No type is given for the answer, so it is unknown to the compiler and the caller has to check
 * it.
 */
export const callCheckQuarnEmail = (email: string) => post(API.QUARN_CHECK, { app_name: APP_NAME, email });

/** An answer without a user counts as none: whatever is laid over nothing takes away the rest. */
export const callGetUser = async (token: string): Promise<User> => {
  const user = await networkRequest<User>(API.USER, HTTP_METHODS.GET, { token });
  if (!user._id) {
    throw new Error('The answer holds no user');
  }
  return user;
};

/**
 * The address of the account goes into the endpoint, and the token goes along as an option; there
 * is no body.
 */
export const callDeleteAccount = (token: string, email: string) =>
  networkRequest(constructEndpoint(API.USERS_V2, { email }), HTTP_METHODS.DELETE, { token });

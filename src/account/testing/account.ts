import { UnsecuredJWT } from 'jose';
import { middlewareList } from '@/app/store/middlewares';
import type { CloudAnswer, Run, SentRequest } from '@/app/testing/run';
import type { User } from '@/core/session/user';

export const jwt = (claims: Record<string, unknown>) => new UnsecuredJWT(claims).encode();

export const IDA: User = { _id: 'u1', email: 'ida@example.com', quarn_id: 'q1', sso_migrated: true };

/** How the item service answers a sign-in. */
export const signedInAs = (user: User, more: Record<string, unknown> = {}): CloudAnswer => [
  200,
  { token: jwt({ exp: 2e9 }), refresh_token: 'refresh', _user: user, ...more },
];

/** An item service that knows one user, and keeps what is changed of their settings. */
export const serviceOf = (user: User, more?: Record<string, unknown>) => {
  let record = user;
  return (request: SentRequest): CloudAnswer => {
    if (!request.address.endsWith('/user')) {
      return signedInAs(user, more);
    }
    record = { ...record, user_settings: bodyOf(request)?.user_settings ?? record.user_settings };
    return [200, record];
  };
};

/** Lets the account service's pages end well, for somebody with these claims. */
export const letSignOn = (run: Run, claims: Record<string, unknown> = { sub: 'q1' }) => {
  run.phone.platform.signOn.authorize = async () => ({
    idToken: jwt(claims),
    accessToken: 'account-access',
    refreshToken: 'account-refresh',
    accessTokenExpirationDate: '2030-01-01T00:00:00.000Z',
  });
};

export const sentTo = (run: Run, end: string, by?: string) =>
  run.sent.filter(({ address, method }) => address.endsWith(end) && (!by || method === by));
export const bodyOf = (request: SentRequest | undefined) => JSON.parse(String(request?.body ?? 'null'));

/** The types of the actions that pass from now on, in their order. */
export const recordActions = () => {
  const types: string[] = [];
  middlewareList.push(() => (next) => (action) => {
    if (typeof action === 'object' && action !== null && 'type' in action) {
      types.push(String(action.type));
    }
    return next(action);
  });
  return types;
};

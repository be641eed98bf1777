/*
 * Answers the requests that register people and sign them in. A handler reads the body, a helper
 * turns what it finds there into a User or refuses, and the answer then carries a new API token
 * and a new refresh secret. Secrets are issued under a purpose, such as 'login link', and have to
 * be redeemed under the same one, which ties the route that hands out a secret to the one that
 * takes it back. The helpers count on refuse() not returning: what follows it may assume that the
 * check has passed.
 */
import { type JsonRecord, optionalText, recordBody, requiredText } from '../http/record';
import { refuse } from '../http/refusal';
import { post, type Route } from '../http/routes';
import type { Cloud } from './cloud';
import type { IdentityService } from './tokens';
import type { User } from './users';

/** Every way in: by password, by a link from an e-mail, or vouched for by another service. */
export const signInRoutes = (cloud: Cloud): Route[] => {
  const { users, secrets, tokens } = cloud;

  const session = async (user: User) => ({
    token: await tokens.issue('items', { sub: user._id }),
    refresh_token: secrets.issue('refresh', user._id),
  });

  const signedIn = async (user: User, more: JsonRecord = {}) =>
    Response.json({ ...(await session(user)), _user: user, ...more });

  const registered = (body: JsonRecord): User =>
    users.byEmail(requiredText(body, 'email')) ?? refuse('VALIDATION');

  /** The person for whom another service vouches. */
  const vouchedFor = async (service: IdentityService, token: string) => {
    // A token that has expired, is malformed or was signed with another issuer's key reads as
    // undefined, so all of these end in the same refusal.
    const claims = (await tokens.read(service, token)) ?? refuse('BAD_AUTHORIZATION');
    return {
      id: requiredText(claims, 'sub'),
      email: optionalText(claims, 'email'),
      firstName: optionalText(claims, 'given_name'),
      lastName: optionalText(claims, 'family_name'),
    };
  };

  const byPassword = async (body: JsonRecord): Promise<User> => {
    const user = registered(body);
    // The refusal tells the person which way in they have instead. With login_options ['facebook']
    // it is INVALID_LOGIN_IS_FACEBOOK; with [], as for an account made through the account
    // service, it is INVALID_LOGIN_NO_PASSWORD.
    if (!user.login_options.includes('password')) {
      const isFacebook = user.login_options.includes('facebook');
      refuse(isFacebook ? 'INVALID_LOGIN_IS_FACEBOOK' : 'INVALID_LOGIN_NO_PASSWORD');
    }
    return (await users.hasPassword(user, requiredText(body, 'password'))) ? user : refuse('INVALID_LOGIN');
  };

  const byLoginLink = (body: JsonRecord): User => {
    const user = registered(body);
    // The secret from the link arrives in the password field. It has to belong to the very account
    // whose address was sent, so one person's link doesn't open another's account.
    const owner = secrets.redeem('login link', requiredText(body, 'password'));
    return owner === user._id ? user : refuse('INVALID_LOGIN');
  };

  const byFacebook = async (body: JsonRecord): Promise<User> => {
    const person = await vouchedFor('facebook', requiredText(body, 'facebook_token'));
    // Only chooses between the two refusals. An account that merely has the same address is
    // neither signed in nor tied to Facebook here.
    const isKnown = person.email !== undefined && users.byEmail(person.email);
    return (
      users.byFacebookId(person.id) ??
      refuse(isKnown ? 'INVALID_LOGIN_NO_FACEBOOK' : 'INVALID_LOGIN_FACEBOOK')
    );
  };

  const registerByFacebook = async (body: JsonRecord): Promise<User> => {
    const { id, email, ...name } = await vouchedFor('facebook', requiredText(body, 'facebook_token'));
    // This comes before the look at the address, so that somebody already registered hears so even
    // when the token carries no e-mail.
    if (users.byFacebookId(id)) {
      refuse('FB_REGISTRATION_ERROR_EXISTS');
    }
    if (!email) {
      return refuse('FB_REGISTRATION_ERROR_EMAIL');
    }
    return users.byEmail(email) ? refuse('VALIDATION') : users.create({ ...name, email, facebookId: id });
  };

  const register = (body: JsonRecord): Promise<User> =>
    users.create({
      email: requiredText(body, 'email'),
      password: requiredText(body, 'password'),
      firstName: optionalText(body, 'first_name'),
      lastName: optionalText(body, 'last_name'),
    });

  return [
    post('/api/v1/tokens', async ({ request }) => {
      const body = await recordBody(request);
      switch (body.source) {
        case 'local':
          return signedIn(await byPassword(body));
        case 'login_link':
          return signedIn(byLoginLink(body));
        case 'facebook':
          return signedIn(await byFacebook(body));
        default:
          return refuse('VALIDATION');
      }
    }),

    post('/api/v1/registrations', async ({ request }) => {
      const body = await recordBody(request);
      const user = await (body.source === 'facebook' ? registerByFacebook(body) : register(body));
      // Here token is an object that holds both token and refresh_token, whereas signedIn puts the
      // two side by side. Anything but a literal true leaves them out.
      return Response.json(body.create_token === true ? { ...user, token: await session(user) } : user);
    }),

    post('/api/v1/oauth/tokens', async ({ request }) => {
      const body = await recordBody(request);
      // This is settled before the secret is redeemed: a request with another grant type or an
      // unfitting client id stops at false and leaves its refresh token untouched.
      const isOurs = body.grant_type === 'refresh_token' && requiredText(body, 'client_id').length === 6;
      const owner = isOurs && secrets.redeem('refresh', requiredText(body, 'refresh_token'));
      const user = users.byId(owner || '') ?? refuse('BAD_AUTHORIZATION');
      const { token, refresh_token } = await session(user);
      return Response.json({ access_token: token, refresh_token });
    }),

    post('/api/v1/quarn/login', async ({ request }) => {
      const { id, email, ...name } = await vouchedFor(
        'account-service',
        requiredText(await recordBody(request), 'sso_token'),
      );
      // The account id is tried before the address, so a person whose e-mail has changed at the
      // account service still reaches the same account. Somebody known only by address is joined
      // to the id and hears 'migrate'; their next login finds the id and hears 'ok'.
      const known = users.byAccountId(id);
      if (known) {
        return signedIn(known, { auth_status: 'ok' });
      }
      if (!email) {
        return refuse('VALIDATION');
      }
      const withEmail = users.byEmail(email);
      return withEmail
        ? signedIn(users.join(withEmail, id), { auth_status: 'migrate' })
        : signedIn(await users.create({ ...name, email, accountId: id }), { auth_status: 'signup' });
    }),

    post('/api/v1/quarn/check_email', async ({ request }) => {
      const user = users.byEmail(requiredText(await recordBody(request), 'email'));
      // Speaks the same words as auth_status above. Both join and a sign-up through the account
      // service set sso_migrated.
      const known = user?.sso_migrated ? 'ok' : 'migrate';
      return Response.json({ status: user ? known : 'signup' });
    }),

    post('/api/v1/users/login_links', async ({ request, url }) => {
      const user = registered(await recordBody(request));
      const secret = secrets.issue('login link', user._id);
      // The application may be served by somebody else than us, and is what asked.
      const application = request.headers.get('origin') ?? url.origin;
      const link = `${application}/#!/login/magic-link/${encodeURIComponent(user.email)}/${secret}`;
      cloud.send({ to: user.email, link });
      return Response.json({});
    }),

    post(
      '/api/v1/one_time_token',
      cloud.asUser((user) => Response.json({ token: secrets.issue('one-time login', user._id) })),
    ),

    post('/api/v1/one_time_login', async ({ request }) => {
      const secret = requiredText(await recordBody(request), 'token');
      const owner = secrets.redeem('one-time login', secret);
      return signedIn(users.byId(owner ?? '') ?? refuse('INVALID_LOGIN'));
    }),

    post('/api/v2/user/login_options', async ({ request }) =>
      Response.json({ login_options: registered(await recordBody(request)).login_options }),
    ),
  ];
};

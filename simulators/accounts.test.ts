import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { type Simulators, startSimulators } from './server';
import { type Client, clientOf, signUp } from './testing/client';

let simulators: Simulators;
let call: Client;

beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
  call = clientOf(simulators);
});
afterAll(() => simulators.close());

const refresh = (refreshToken: string) =>
  call('POST', 'v1/oauth/tokens', {
    body: { grant_type: 'refresh_token', refresh_token: refreshToken, client_id: 'boater', locale: 'en_US' },
  });

const statusWith = async (token: string) => (await call('GET', 'v1/user', { token })).status;

it('signs the demo skipper in, whose token opens the user record in either header', async () => {
  const credentials = { source: 'local', email: 'Skipper@example.com', password: 'sailing-away' };
  const { body } = await call('POST', 'v1/tokens', { body: credentials });
  expect(body._user).toMatchObject({ email: 'skipper@example.com', login_options: ['password'] });

  const { status, body: user } = await call('GET', 'v1/user', {
    headers: { Authorization: `Bearer ${body.token}` },
  });
  expect([status, user]).toEqual([200, body._user]);
  expect(await statusWith(body.token)).toBe(200);
  expect(await statusWith('no-token')).toBe(401);
});

it('takes a refused token back for a new one, and a refresh token only for a moment after its use', async () => {
  const { token, refreshToken } = await signUp(call, 'refresher@example.com');
  simulators.orders.expireTokens();
  expect(await call('GET', 'v1/user', { token })).toEqual({
    status: 401,
    body: { code: 102, message: 'Not authenticated' },
  });

  const [first, second] = await Promise.all([refresh(refreshToken), refresh(refreshToken)]);
  expect(await statusWith(first.body.access_token)).toBe(200);
  expect(await statusWith(second.body.access_token)).toBe(200);

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 61_000 });
  expect((await refresh(refreshToken)).status).toBe(401);
  expect((await refresh(first.body.refresh_token)).status).toBe(200);
});

it('lets tokens run out when their time is over', async () => {
  // Tokens end with a whole second: what the clock goes on by during the sign-up would count, too.
  vi.useFakeTimers({ toFake: ['Date'] });
  const { token } = await signUp(call, 'sleeper@example.com');
  vi.setSystemTime(Date.now() + 3_599_000);
  expect(await statusWith(token)).toBe(200);
  vi.setSystemTime(Date.now() + 2_000);
  expect(await statusWith(token)).toBe(401);
});

it('changes only what belongs to the user in the user record', async () => {
  const { id, token } = await signUp(call, 'settler@example.com');
  const sent = { user_settings: { encOnly: true }, email: 'skipper@example.com', _id: 'x', token };
  await call('PUT', 'v1/user', { token, body: sent });
  await call('PUT', 'v1/user', { token, body: { features_accessed: { on_boarding: true } } });
  const { body } = await call('GET', 'v1/user', { token });
  expect(body).toMatchObject({
    _id: id,
    email: 'settler@example.com',
    user_settings: { encOnly: true },
    features_accessed: { on_boarding: true },
  });
  expect(body).not.toHaveProperty('token');
});

it('sends a login link that opens the account once', async () => {
  await signUp(call, 'linked@example.com');
  await call('POST', 'v1/users/login_links', { body: { email: 'linked@example.com' } });
  const mails = await (await fetch(`${simulators.origin}/simulators/mails`)).json();
  const [, email, password] = /magic-link\/(.+)\/(.+)$/.exec(mails.at(-1).link) ?? [];
  const body = { source: 'login_link', email: decodeURIComponent(email ?? ''), password };
  expect((await call('POST', 'v1/tokens', { body })).body._user.email).toBe('linked@example.com');
  expect((await call('POST', 'v1/tokens', { body })).body.code).toBe(105);
});

it('hands a signed-in user on with a key that opens the account once', async () => {
  const { token } = await signUp(call, 'mover@example.com');
  const { body } = await call('POST', 'v1/one_time_token', { token });
  expect((await call('POST', 'v1/one_time_login', { body })).body._user.email).toBe('mover@example.com');
  expect((await call('POST', 'v1/one_time_login', { body })).status).toBe(401);
});

it('creates an account for whom the account service vouches, and joins one that is there', async () => {
  const signOn = async (claims: { sub: string; email: string }) => {
    const sso_token = await simulators.orders.identityToken('account-service', claims);
    return (await call('POST', 'v1/quarn/login', { body: { source: 'local', sso_token } })).body;
  };
  const { id } = await signUp(call, 'joiner@example.com');
  const check = async (email: string) =>
    (await call('POST', 'v1/quarn/check_email', { body: { email } })).body;
  expect(await check('joiner@example.com')).toEqual({ status: 'migrate' });
  expect(await check('newcomer@example.com')).toEqual({ status: 'signup' });

  const person = { sub: 'account-7', email: 'newcomer@example.com' };
  expect(await signOn(person)).toMatchObject({ auth_status: 'signup', _user: { quarn_id: 'account-7' } });
  expect(await signOn(person)).toMatchObject({ auth_status: 'ok' });
  expect(await signOn({ sub: 'account-8', email: 'joiner@example.com' })).toMatchObject({
    auth_status: 'migrate',
    _user: { _id: id, quarn_id: 'account-8' },
  });
  expect(await check('joiner@example.com')).toEqual({ status: 'ok' });
});

it('says why it refuses somebody', async () => {
  const { token } = await signUp(call, 'known@example.com');
  const facebook = (claims: { sub: string; email?: string }) =>
    simulators.orders.identityToken('facebook', claims);
  const member = await facebook({ sub: 'f1', email: 'social@example.com' });
  const register = { source: 'facebook', facebook_token: member, create_token: true };
  expect((await call('POST', 'v1/registrations', { body: register })).status).toBe(200);

  const local = { source: 'local', email: 'known@example.com', password: 'fair-winds' };
  const stranger = await facebook({ sub: 'f2' });
  const sameEmail = await facebook({ sub: 'f3', email: 'known@example.com' });
  const cases: [string, object, number, number][] = [
    ['tokens', { ...local, password: 'foul-winds' }, 401, 105],
    ['tokens', { ...local, email: 'unknown@example.com' }, 400, 201],
    ['tokens', { ...local, email: 'social@example.com' }, 401, 109],
    ['tokens', { source: 'facebook', facebook_token: token }, 401, 107],
    ['tokens', { source: 'facebook', facebook_token: stranger }, 401, 111],
    ['tokens', { source: 'facebook', facebook_token: sameEmail }, 401, 113],
    ['registrations', local, 400, 220],
    ['registrations', { ...local, email: 'no address' }, 400, 201],
    ['registrations', { ...local, email: 'new@example.com', password: 'short' }, 400, 202],
    ['registrations', { source: 'facebook', facebook_token: stranger }, 400, 218],
    ['registrations', { source: 'facebook', facebook_token: member }, 400, 219],
    ['registrations', { source: 'facebook', facebook_token: sameEmail }, 400, 201],
  ];
  for (const [path, body, status, code] of cases) {
    const answer = await call('POST', `v1/${path}`, { body });
    expect([path, body, answer.status, answer.body.code]).toEqual([path, body, status, code]);
  }
});

it('changes a password for whoever knows the old one', async () => {
  const { token } = await signUp(call, 'changer@example.com');
  const change = (password: string) =>
    call('POST', 'v1/user/password_changes', { token, body: { password, new_password: 'new-moon' } });
  expect((await change('a-guess')).status).toBe(401);
  expect((await change('fair-winds')).status).toBe(200);
  const body = { source: 'local', email: 'changer@example.com', password: 'new-moon' };
  expect((await call('POST', 'v1/tokens', { body })).status).toBe(200);
});

it('deletes only the account that is signed in, with all that it kept', async () => {
  const { token, refreshToken } = await signUp(call, 'leaver+1@example.com');
  const remove = (email: string) => call('DELETE', `v2/users?email=${encodeURIComponent(email)}`, { token });
  expect((await remove('skipper@example.com')).status).toBe(403);
  expect((await remove('leaver+1@example.com')).status).toBe(200);
  expect(await statusWith(token)).toBe(401);
  expect((await refresh(refreshToken)).status).toBe(401);
});

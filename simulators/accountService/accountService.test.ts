/*
 * Drives the simulated account service over HTTP, as an application and its user would: a form is
 * sent, the code that comes back is redeemed for tokens, and these are tried at the services that
 * take them. All tests share one set of simulators, started before the first and closed after the
 * last, so an account made in one test is still there in the next. Tests that sign somebody up
 * therefore use an address of their own.
 */
import { decodeJwt } from 'jose';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { type Simulators, startSimulators } from '../server';
import { type Client, clientOf, signUp } from '../testing/client';
import { signOnClient } from '../testing/signOn';

let simulators: Simulators;
let call: Client;
let account: ReturnType<typeof signOnClient>;

beforeAll(async () => {
  // Port 0 lets the system choose a free one, so the clients below can only be made once the start
  // has finished.
  simulators = await startSimulators({ port: 0 });
  call = clientOf(simulators);
  account = signOnClient(simulators);
});
afterAll(() => simulators.close());

const newcomer = {
  step: 'sign-up',
  email: 'new@example.com',
  'new-password': 'fair-winds',
  'first-name': 'Ida',
};
/**
 * Gives undefined when the answer has no `auth_status`, which is how a token that isn't accepted
 * shows here.
 */
const statusAtItemService = async (sso_token: string) =>
  (await call('POST', 'v1/quarn/login', { body: { source: 'local', sso_token } })).body.auth_status;

// The same person logs in at the item service twice: the first ID token gives "signup", the one
// from the later sign-in gives "ok".
it('signs a newcomer up, whom the item service then meets for the first time', async () => {
  const { code, state } = await account.send(newcomer);
  expect(state).toBe('a-state');
  const { body } = await account.redeem(code);
  // Reads the claims without checking the signature. Claims that aren't listed may be there too;
  // `has_brand_account` is a string, not a boolean.
  expect(decodeJwt(body.id_token)).toMatchObject({
    aud: 'boater',
    email: 'new@example.com',
    given_name: 'Ida',
    amr: ['password'],
    has_brand_account: 'true',
  });
  // Has to come before the login with the ID token, after which the service would know this person
  // anyway.
  expect(await statusAtItemService(body.access_token)).toBeUndefined();
  expect(await statusAtItemService(body.id_token)).toBe('signup');

  // The capital letter shows that an address is recognised however it is written.
  const again = await account.send({ step: 'sign-in', email: 'New@example.com', password: 'fair-winds' });
  expect(await statusAtItemService((await account.redeem(again.code)).body.id_token)).toBe('ok');
});

it('gives tokens once, and only to the application that asked', async () => {
  const signIn = { step: 'sign-in', email: 'skipper@example.com', password: 'sailing-away' };
  const stolen = await account.send(signIn);
  // The code is genuine here; only the second argument, which has to fit the request that the code
  // came from, is wrong.
  expect(await account.redeem(stolen.code, 'a guess')).toEqual({
    status: 400,
    body: { error: 'invalid_grant' },
  });
  // A new code, so that the result doesn't depend on what the failed attempt did to the first one.
  const { code } = await account.send(signIn);
  expect((await account.redeem(code)).status).toBe(200);
  expect((await account.redeem(code)).status).toBe(400);
  // An unknown return address is refused when the page is opened, before anybody can type a
  // password.
  expect((await account.open({ redirect_uri: 'https://elsewhere.example/oidc-auth.html' })).status).toBe(400);
});

it('refreshes until it wants to see the person again', async () => {
  const { code } = await account.send({
    step: 'sign-in',
    email: 'skipper@example.com',
    password: 'sailing-away',
  });
  const refresh = async (refresh_token: string) =>
    account.token({ grant_type: 'refresh_token', refresh_token });
  // The answer to a refresh carries a refresh token itself, and that one is used for the second
  // attempt below.
  const { body } = await refresh((await account.redeem(code)).body.refresh_token);
  expect(body).toMatchObject({ token_type: 'Bearer', expires_in: 3600 });
  // Ends the sign-ons from outside, so the token that was just handed out is refused with the
  // error that tells an application to show the sign-in page again.
  simulators.orders.endSignOns();
  expect(await refresh(body.refresh_token)).toEqual({ status: 400, body: { error: 'invalid_grant' } });
});

it('takes the push tokens of phones whose user it knows', async () => {
  const { token } = await signUp(call, 'pushed@example.com');
  const { code } = await account.send({
    step: 'sign-in',
    email: 'skipper@example.com',
    password: 'sailing-away',
  });
  const { access_token } = (await account.redeem(code)).body;
  // Gives only the status. The body is JSON, but `fetch` labels a plain string as text, so the
  // service has to read it without relying on the content type.
  const say = async (method: string, bearer: string, body: object) => {
    const headers = { Authorization: `Bearer ${bearer}` };
    const address = `${simulators.origin}/account-service/notifications/v2/token`;
    return (await fetch(address, { method, headers, body: JSON.stringify(body) })).status;
  };
  const phone = { token: 'a-phone', clientId: 'boater' };
  // The calls run one after the other, so the phone is registered before it is removed. Tokens
  // from both ways of signing in are taken; an unknown one gives 401, a body without a phone 400.
  expect([
    await say('POST', access_token, phone),
    await say('DELETE', token, phone),
    await say('POST', 'a guess', phone),
    await say('POST', access_token, {}),
  ]).toEqual([200, 200, 401, 400]);
});

// Each row holds its name, the form, the query of the page it is sent from, and what the page must
// then say. The last row sends an assertion that no mail has carried.
it.each<[string, Record<string, string>, Record<string, string>, string | RegExp]>([
  ['a wrong password', { step: 'sign-in', email: 'skipper@example.com', password: 'x' }, {}, /do not belong/],
  ['a known address', { ...newcomer, email: 'skipper@example.com' }, {}, /already/],
  ['an old link', { step: 'new-password', 'new-password': 'x' }, { client_assertion: 'x' }, /too old/],
])('says what is wrong with %s', async (_what, form, query, problem) => {
  expect((await account.send(form, query)).page).toMatch(problem);
});

// The state comes back with the error too, so the application can tell which request was given up.
it('tells the application that the user has turned back', async () => {
  expect(await account.send({ step: 'cancel' })).toEqual({ error: 'access_denied', state: 'a-state' });
});

// The address in the hint decides between greeting and signing up: a known one, or none, is
// welcomed back, an unknown one welcomed aboard. Markup in a hint must arrive escaped within the
// field's value.
it.each([
  [{}, 'Welcome back'],
  [{ login_hint: 'skipper@example.com' }, 'Welcome back'],
  [{ login_hint: '"><script>' }, 'value="&quot;&gt;&lt;script&gt;"'],
  [{ login_hint: 'stranger@example.com' }, 'Welcome aboard'],
  [{ action: 'password' }, 'Choose a password'],
  [{ domain_hint: 'apple.com' }, 'Continue with Apple'],
])('opens the page that fits %o', async (query, text) => {
  expect(await (await account.open(query)).text()).toContain(text);
});

it('mails links that lead back through the application, each good once', async () => {
  await signUp(call, 'mailed@example.com');
  // Asks for a mail and gives the query of its link, as the application would pass it on. It takes
  // the newest mail, so nothing else may send one in between.
  const mailedQuery = async (step: string) => {
    await account.send({ step, email: 'mailed@example.com' });
    const mails = await (await fetch(`${simulators.origin}/simulators/mails`)).json();
    const link = new URL(mails.at(-1).link);
    expect(link.href).toMatch(/^tovric:\/email_callback\.html\?action=/);
    return Object.fromEntries(link.searchParams);
  };

  const signIn = await mailedQuery('mail-link');
  // The link alone signs in: opening it answers with a redirect that holds a code, without any
  // form. The second opening gets a page instead.
  expect((await account.open(signIn)).headers.get('location')).toMatch(/^tovric:\/\/oidc-auth\?code=/);
  expect(await (await account.open(signIn)).text()).toContain('too old');

  const reset = await mailedQuery('forgotten');
  expect((await account.send({ step: 'new-password', 'new-password': 'new-moon' }, reset)).code).toBeTruthy();
  // Signing in with the new password proves that it was stored, not just that the form was
  // accepted.
  const { code } = await account.send({ step: 'sign-in', email: 'mailed@example.com', password: 'new-moon' });
  expect(code).toBeTruthy();
});

it('takes members of a social network, and plays the network itself', async () => {
  const domain_hint = 'facebook.com';
  const { code } = await account.send({ step: 'vouched', email: 'member@example.com' }, { domain_hint });
  const { id_token } = (await account.redeem(code)).body;
  // Compare the newcomer above: who is vouched for by the network has no password here, and so no
  // account of the brand.
  expect(decodeJwt(id_token)).toMatchObject({ amr: ['facebook'], has_brand_account: 'false' });

  const redirect_uri = `${simulators.origin}/oidc-auth.html`;
  // The redirect isn't followed, because the test needs its `location` header.
  const answer = await fetch(
    `${simulators.origin}/social-network/dialog/oauth?${new URLSearchParams({ redirect_uri, state: 's' })}`,
    {
      method: 'POST',
      redirect: 'manual',
      body: new URLSearchParams({ answer: 'yes', email: 'fan@example.com' }),
    },
  );
  // The network returns its token behind the "#", not in the query. Without a redirect this is
  // empty, and the check of the state fails.
  const returned = new URLSearchParams(answer.headers.get('location')?.split('#')[1]);
  const body = { source: 'facebook', facebook_token: returned.get('access_token'), create_token: true };
  expect(returned.get('state')).toBe('s');
  // The body names no address: the item service has to learn it through the network's token.
  expect((await call('POST', 'v1/registrations', { body })).body.email).toBe('fan@example.com');
});

/*
 * Tests what the simulators do with products, sailing processors and the forms that owners send,
 * by way of real requests to a server on a free port. The tests share that server and its data, so
 * they sign up people under different addresses.
 */
import { decodeJwt } from 'jose';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { type Simulators, startSimulators } from './server';
import { type Client, clientOf, signUp } from './testing/client';
import { signOnClient } from './testing/signOn';

let simulators: Simulators;
let call: Client;

beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
  call = clientOf(simulators);
});
afterAll(() => simulators.close());

it('has one owner for each product, whoever else has registered it', async () => {
  const [ida, nils] = [await signUp(call, 'ida@example.com'), await signUp(call, 'nils@example.com')];
  const code = 'AT8A//8AAA==';
  const own = async ({ token }: typeof ida) =>
    (await call('POST', 'v1/connected_devices/owner', { token, body: { serial_number: code } })).status;
  // The slashes in the serial number would split the path, so it travels as AT8A%2F%2F8AAA%3D%3D.
  const disown = async ({ token }: typeof ida) =>
    (await call('DELETE', `v1/connected_devices/owner/${encodeURIComponent(code)}`, { token })).status;
  const flags = async ({ token }: typeof ida) => {
    const { body } = await call('POST', 'v1/connected_devices', { token, body: { local_id: code } });
    return [body.has_owner, body.current_user_is_owner];
  };

  // The calls run from left to right, and their order matters: Ida takes the product, Nils is
  // refused it, and he can't give up what he doesn't own.
  expect([await own(ida), await own(nils), await disown(nils)]).toEqual([200, 403, 404]);
  expect([await flags(ida), await flags(nils)]).toEqual([
    [true, true],
    [true, false],
  ]);
  // Once Ida lets go, the product has no owner at all, though she still has it registered.
  expect([await disown(ida), await flags(ida)]).toEqual([200, [false, false]]);
});

it('adds what the makers have written about a device, whatever phones send back', async () => {
  const { token } = await signUp(call, 'kari@example.com');
  // Stands for a phone that sends back empty help and no error codes; neither may wipe out what
  // the makers wrote.
  const body = { local_id: 'motor', device_type_id: 'quessa-trolling', help: null, error_codes: [] };
  await call('POST', 'v1/connected_devices', { token, body });
  const [motor] = (await call('GET', 'v1/connected_devices', { token })).body;
  expect(motor.error_codes[0]).toMatchObject({ errorCode: 'E100' });
  const manual = await fetch(motor.help.docs[0].url);
  expect(manual.headers.get('content-type')).toBe('application/pdf');
});

it('pairs a sailing processor with one account, in whose name nobody else can ask', async () => {
  const account = signOnClient(simulators);
  const signIn = async (email: string) => {
    // Signing up yields a code, which is redeemed for the tokens. The sub of the ID token is the
    // account id that the pairing paths expect.
    const person = { step: 'sign-up', email, 'new-password': 'fair-winds', 'first-name': 'Ida' };
    const { body } = await account.redeem((await account.send(person)).code);
    return { token: body.access_token, id: decodeJwt(body.id_token).sub };
  };
  const [owner, other] = [await signIn('owner@example.com'), await signIn('other@example.com')];
  // The token and the account in the address come from separate people, so that one can ask in the
  // other's name.
  const ask = async (method: string, { token }: typeof owner, { id }: typeof owner, api = 'v1') => {
    const address = `${simulators.origin}/device-pairing/devices/${api}/123/users/${id}`;
    return (await fetch(address, { method, headers: { authorization: `Bearer ${token}` } })).status;
  };
  // In turn: nothing to unpair, the owner pairs, the other may not act for the owner, finds the
  // device taken under both sets of paths (400 and 409) and can't unpair it. After the owner lets
  // go, the other may pair.
  expect([
    await ask('DELETE', owner, owner),
    await ask('POST', owner, owner),
    await ask('POST', other, owner),
    await ask('POST', other, other),
    await ask('POST', other, other, 'devices'),
    await ask('DELETE', other, other),
    await ask('DELETE', owner, owner),
    await ask('POST', other, other),
  ]).toEqual([404, 200, 403, 400, 409, 403, 200, 200]);
});

it('keeps what owners fill in for the makers', async () => {
  // The ampersand shows whether the fields survive encoding, once as JSON in the query and once as
  // a form body.
  const fields = { email: 'ida@example.com', name: 'Ida & Nils' };
  const query = `jsonString=${encodeURIComponent(JSON.stringify(fields))}`;
  const site = `${simulators.origin}/sites/www.brivel.example/Exponea/SendPostedFormData`;
  const form = `${simulators.origin}/newsletters/forms/h/abc`;
  await fetch(`${site}?${query}`, { method: 'POST' });
  await fetch(form, { method: 'POST', body: new URLSearchParams(fields) });
  // An array must match in length as well, so exactly these two forms are expected, in the order
  // sent.
  expect(await (await fetch(`${simulators.origin}/simulators/forms`)).json()).toMatchObject([
    { fields },
    { fields, path: '/forms/h/abc' },
  ]);
});

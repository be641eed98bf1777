/*
 * Runs the pairing code against a simulated unit on a simulated boat network. The unit records the
 * raw text of the requests that reach it and answers from a table by path, so that a test can
 * check both what was sent and what ended up in the registry. Run, requests and answers are made
 * anew before each test, and a test may change an answer before it pairs. The clock is mocked, so
 * work that waits goes on when a test moves the time.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { loginSuccess } from '@/core/session/authActions';
import { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import type { DeviceProperties } from '../../device/registeredDevice';
import { getAuthenticationStatusForDevice } from '../../registry/registrySelectors';
import { device } from '../../registry/testing/deviceCloud';
import { getSignedInAccountId, networkRequest } from './zorvikApi';
import { pairAccountWithZorvikIfNotPaired } from './zorvikPairing';

/**
 * Serves twice: as the certificate that the port presents and as the identity that the info answer
 * reports. Pairing gets through when the two agree.
 */
const CERTIFICATE = 'AQID';
/**
 * Has to fit CERTIFICATE, in lower-case hex, because the comparison in authenticateZorvikDevice is
 * exact.
 */
const CHECKSUM = '5289df737df57326fcdd22597afb1fac';
const IP = '127.0.0.23';

/**
 * One test puts a restarted run in its place, so afterEach ends whichever run is the newest.
 */
let run: Run;
/** As they reach the unit, and what it answers to each address. */
let requests: string[];
let answers: Record<string, object>;
beforeEach(async () => {
  run = await Run.start();
  // Pairing needs both the account and the email of the user. The account differs from the one in
  // the info answer, so a test can tell the phone's user from the one signed in on the unit.
  run.store.dispatch(loginSuccess({ _id: 'u', quarn_id: 'q-1', email: 'ida@example.com' }));
  requests = [];
  answers = {
    '/api/v1/info': { quarn_id: 'q-2', public_identity: CERTIFICATE },
    '/api/v1/pair': { access_token: 'let-me-in' },
  };
  const boat = new BoatNetwork();
  boat.add({
    id: 'cockpit',
    address: IP,
    ports: {
      8444: {
        certificate: CERTIFICATE,
        serve: (connection) =>
          connection.on('data', (bytes) => {
            const request = String(bytes);
            requests.push(request);
            // The second word of the request is its path: 'GET /api/v1/info HTTP/1.1' looks up
            // '/api/v1/info'.
            const answer = answers[request.split(' ')[1] ?? ''];
            const status = answer ? '200 OK' : '404 Not Found';
            // The body of a 404 is no JSON, which does no harm, since networkRequest throws on the
            // status before it parses. Closing the connection marks the end of the answer, as no
            // length is given.
            connection.end(`HTTP/1.1 ${status}\r\n\r\n${JSON.stringify(answer)}`);
          }),
      },
    },
  });
  run.phone.goAboard(boat.phone('skerry'));
});
afterEach(() => run.end());

/**
 * Complete by default, so that pairing succeeds. The given properties come last, and an explicit
 * undefined takes a default away.
 */
const unit = (properties: DeviceProperties = {}) => ({
  ...device('code', 'Cockpit'),
  properties: {
    type: 'mfd',
    model: 'QZR',
    deviceId: 'code',
    ip: IP,
    passphrase: 'boat1234',
    public_id_md5: CHECKSUM,
    ...properties,
  },
});
/**
 * Gives an empty text for success and otherwise the message of the error. The handlers are
 * attached before the clock moves, so a rejection on the way is already caught. Ten seconds cover
 * the two requests of a pairing, which have 5000 ms each.
 */
const ended = async (work: Promise<unknown>) => {
  const end = work.then(
    () => '',
    (error) => error.message,
  );
  await vi.advanceTimersByTimeAsync(10_000);
  return end;
};
const pairWith = (properties?: DeviceProperties) =>
  ended(run.store.dispatch(pairAccountWithZorvikIfNotPaired(unit(properties))));
/**
 * The info request is a GET, so what remains are the attempts to pair.
 */
const pairings = () => requests.filter((request) => request.startsWith('POST'));

// The second call finds the stored authentication and returns without a request, hence two
// successes and one POST.
it('tells a unit once who its user is, and keeps what it gives', async () => {
  expect([await pairWith(), await pairWith()]).toEqual(['', '']);
  const [head = '', body = ''] = pairings()[0]?.split('\r\n\r\n') ?? [];
  expect(pairings()).toHaveLength(1);
  // 'Accept' appears twice because pair and networkRequest spell it differently and so make two
  // keys of it. Both spell 'Content-Type' alike, so that is sent once.
  expect(head.split('\r\n')).toEqual([
    'POST /api/v1/pair HTTP/1.1',
    `Host: ${IP}:8444`,
    'Accept: application/json',
    'Content-Type: application/json',
    'Authorization: Basic OmJvYXQxMjM0',
    'accept: application/json',
    `Content-Length: ${body.length}`,
    'Connection: close',
  ]);
  expect(body).toBe('{"quarn_id":"q-1","email":"ida@example.com","device_name":"Skerry"}');
  expect(getAuthenticationStatusForDevice(run.state, 'code')).toEqual({
    authenticationRequired: false,
    authenticated: true,
    registeredDeviceID: 'code',
    type: 'non_refreshable_token',
    data: { access_token: 'let-me-in', public_id_md5: CHECKSUM },
  });
});

it("is let in by a unit again when the phone's safe has lost what that gave", async () => {
  await pairWith();
  await vi.advanceTimersByTimeAsync(1000);
  run.phone.disk.secrets.clear();
  // The boat moves from the old phone to the restarted one, so the same unit answers and goes on
  // filling the same list. The two pairings are thus one from before the restart and one from
  // after it.
  const { boat } = run.phone.scripted;
  run = await run.restart();
  run.phone.scripted.boat = boat;
  await pairWith();
  expect(pairings()).toHaveLength(2);
});

it.each([
  ['another checksum', { public_id_md5: CHECKSUM.toUpperCase() }, 'Received checksum does not match'],
  ['no checksum', { public_id_md5: undefined }, 'Received checksum does not match'],
  ['no passphrase', { passphrase: '' }, 'Properties are incomplete'],
  ['an address outside the boat', { ip: 'evil.example/x' }, 'Network request failed'],
])('tells nobody who the user is with %s', async (_case, properties, reason) => {
  const message = await pairWith(properties);
  // The failure is wrapped twice: the outer message holds the inner one as JSON, and that holds
  // the reason.
  expect(message).toMatch(/^Could not pair with the zorvik device, because \{.*Could not retrieve/);
  expect(message).toContain(reason);
  expect([pairings(), run.sent]).toEqual([[], []]);
  expect(getAuthenticationStatusForDevice(run.state, 'code')).toBeUndefined();
});

// The port still presents CERTIFICATE while the unit reports another identity, and the expected
// checksum changes along with it. The info request trusts any certificate and is therefore
// recorded. The POST trusts the reported identity alone, so it must not arrive.
it('tells a unit nothing that shows another one’s identity', async () => {
  answers['/api/v1/info'] = { public_identity: 'BAUG' };
  await pairWith({ public_id_md5: 'b4a3ba90641372b4e4eaa841a5a400ec' });
  expect(requests).toHaveLength(1);
  expect(pairings()).toEqual([]);
});

it('finds out whose account is signed in on a unit, and why it tells nothing', async () => {
  const asked = getSignedInAccountId(unit());
  await vi.advanceTimersByTimeAsync(100);
  expect(await asked).toBe('q-2');
  expect(await ended(getSignedInAccountId(unit({ model: 'Strait 12' })))).toBe(
    `STUB: getSignedInAccountId is not yet implemented for Vyx devices: ${IP}`,
  );
  const unknown = networkRequest(`https://${IP}:8444/x`, { method: 'GET', headers: {}, trust: 'any' });
  // Caught before the clock moves, so that the rejection is never without a handler.
  const caught = unknown.catch((error: unknown) => error);
  await vi.advanceTimersByTimeAsync(100);
  expect(await caught).toMatchObject({ status: 404, message: 'Network request failed with status: 404' });
});

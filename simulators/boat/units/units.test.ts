/*
 * Tests the simulated units through the same platform calls that the application has for
 * datagrams, sockets and HTTP. Each test gets a new boat with a phone aboard, and time is fake:
 * nothing that waits for a timer happens until later moves the clock. A request is therefore
 * started first, then the clock is moved, and only then is the answer awaited.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { decodeDeviceCode } from '../../../src/devices/device/deviceCode';
import { assembleDeviceCode, mapProductIDToSKU } from '../../../src/devices/device/lorvexCode';
import { MfdModelId } from '../../../src/devices/device/models';
import { createTestPlatform } from '../../../src/platform/testing/testPlatform';
import { BoatNetwork } from '../network/boatNetwork';
import { unitsAboard } from './aboard';

let boat: BoatNetwork;
let phone: ReturnType<BoatNetwork['phone']>;
let platform: ReturnType<typeof createTestPlatform>['platform'];
const fail = (error: Error) => expect.unreachable(error.message);
beforeEach(() => {
  // Must come before the boat is built, so that timers which its units start are fake ones too.
  vi.useFakeTimers();
  boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  phone = boat.phone('skerry');
  const test = createTestPlatform();
  test.goAboard(phone);
  ({ platform } = test);
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * The asynchronous form also lets promises settle between timers, which the answers of the units
 * need.
 */
const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

/** A connection for commands, with all that the unit says on it. */
const commandsTo = async (address: string) => {
  const heard: unknown[] = [];
  const socket = platform.openSocket(`ws://${address}:2053`, {
    onOpen: () => heard.push('open'),
    onText: (text) => heard.push(JSON.parse(text)),
    onEnd: () => heard.push('end'),
  });
  await later(10);
  // Empties what was heard, sends, and returns the first thing that comes within 10 ms: undefined
  // if the unit is silent, 'end' if it hangs up. Emptying in place keeps the array that callers
  // hold the same one.
  const ask = async (command: unknown) => {
    heard.splice(0);
    socket.send(JSON.stringify(command));
    await later(10);
    return heard[0];
  };
  return { heard, ask, say: socket.send };
};

it('has units that announce themselves or their services, and one alone on its hotspot', async () => {
  // A set, because announcements repeat and each should count once.
  const heard = new Set<string>();
  platform.datagrams.hear(
    { address: '239.2.1.1', port: 2052 },
    {
      onBytes: (bytes) => {
        const { DeviceType, Name, IP } = JSON.parse(Buffer.from(bytes).toString());
        heard.add(`${DeviceType} ${Name} ${IP}`);
      },
      onError: fail,
    },
  );
  for (const type of ['zorvikdevice', 'skarvelsettingsrestapi', 'zorvikabupdater'] as const) {
    platform.nearbyServices.browse(type, {
      onFound: () => {},
      onResolved: ({ name, addresses, txt }) => heard.add(`${type} ${name} ${addresses} ${txt.build_id}`),
      onRemoved: (name) => heard.delete(name),
      onError: fail,
    });
  }
  // The first second lets a change take effect. What is heard in the next one comes from units
  // that still announce themselves.
  const newlyHeard = async () => {
    await later(1000);
    heard.clear();
    await later(1000);
    return [...heard].sort();
  };
  await later(1000);
  expect([...heard].sort()).toEqual([
    'CPU Regatta 127.0.0.24',
    'MFD Førerhus 127.0.0.22',
    'MFD Helm 127.0.0.21',
    'skarvelsettingsrestapi Displays 127.0.0.25 undefined',
    'zorvikdevice Cockpit 127.0.0.23 QZR-2.4.118',
  ]);

  boat.change('wheelhouse', { hasHotspot: true });
  // Services were resolved before the set was emptied and are not told again, so datagrams alone
  // are left. The wheelhouse is missing since it went to its own hotspot, where the phone hears
  // nobody else.
  expect(await newlyHeard()).toEqual(['CPU Regatta 127.0.0.24', 'MFD Helm 127.0.0.21']);
  await phone.wifi.join({ name: 'Førerhus-22', passphrase: 'larboard' });
  expect(await newlyHeard()).toEqual(['MFD Førerhus 127.0.0.22']);
  boat.change('wheelhouse', { isSilent: true });
  expect(await newlyHeard()).toEqual([]);
});

it('answers who it is, what its code is, and whom it knows', async () => {
  const { ask } = await commandsTo('127.0.0.21');
  expect(await ask({ DeviceReq: true })).toEqual({
    Device: {
      DeviceType: 'MFD',
      SerialNumber: 21_004_711,
      IP: '127.0.0.21',
      Name: 'Helm',
      Model: 'Strait 12',
      Brand: 'Brivel',
      AppVersion: '64.10.1',
      Language: 'en',
    },
  });
  expect(await ask({ DeviceListReq: true })).toMatchObject({
    DeviceList: {
      MFDs: [
        { Serial: 21_004_711, Creator: true },
        { Serial: 19_000_322, Name: 'Førerhus', Creator: false },
      ],
      Wifi: [
        { ID: 'Primary', SSID: 'Skjærgård', Passphrase: 'fair-winds' },
        { ID: 'Internal', SSID: 'Helm-21', Passphrase: 'starboard' },
      ],
    },
  });
  const { Registration } = Object(await ask({ RegistrationReq: true }));
  // If the code cannot be decoded, the defaults make the comparison below fail instead of throwing
  // here.
  const { modelId = -1, serialNumber } = decodeDeviceCode(Registration.deviceNumber) ?? {};
  expect([MfdModelId[modelId], serialNumber]).toEqual(['Strait12', 21_004_711]);
  boat.change('helm', { deviceCode: '' });
  expect(await ask({ RegistrationReq: true })).toBeNull();
  // A chartplotter has no PIN to ask for and leaves this command unanswered.
  expect(await ask({ Authentication: { id: 0 } })).toBeUndefined();
});

it('answers each question whether a chartplotter is still there, until it falls silent or is switched off', async () => {
  const question = Uint8Array.of(0, 6, 0, 1, 0x6d, 0x6f, 0x6e, 0x74);
  const heard: string[] = [];
  const line = platform.connectTcp(
    { address: '127.0.0.21', port: 6633 },
    {
      onOpen: () => heard.push('open'),
      onBytes: () => heard.push('answer'),
      onEnd: (error) => heard.push(`end: ${error?.message}`),
    },
  );
  await line.send(question);
  // Three of the eight bytes are no question yet. The answer may come only when the other five
  // have arrived, as TCP can cut a message anywhere.
  await line.send(question.subarray(0, 3));
  await later(0);
  expect(heard).toEqual(['open', 'answer']);
  await line.send(question.subarray(3));
  await later(0);
  expect(heard).toEqual(['open', 'answer', 'answer']);

  boat.change('helm', { isSilent: true });
  // A silent unit neither answers nor hangs up: after a minute there are still three entries. Only
  // when it is away does the connection end.
  await line.send(question);
  await later(60_000);
  expect(heard).toHaveLength(3);
  boat.change('helm', { isAway: true });
  await later(0);
  expect(heard.at(-1)).toBe('end: The connection was lost');
});

/**
 * Id 2 tries a PIN, 0 asks for the state of the lock, and 3, further down, brings a token.
 */
const pin = (password: string) => ({ Authentication: { id: 2, password } });
const STATE = { Authentication: { id: 0 } };

it('lets a phone into a sailing processor by its PIN, and later by the token for it', async () => {
  const first = await commandsTo('127.0.0.24');
  // The processor knows 153 and not 9999, so the answer after the PIN has one entry.
  const isOnline = { SettingReq: { ids: [153, 9999] } };
  const locked = { Authentication: { authentication_required: true, retries_remaining: 3 } };
  expect(await first.ask(STATE)).toEqual(locked);
  // Before the PIN, a question about settings gets the state of the lock in place of its answer.
  expect(await first.ask(isOnline)).toEqual(locked);
  expect(await first.ask(pin('4321'))).toEqual({
    Authentication: { authenticated: false, retries_remaining: 2 },
  });
  const { Authentication } = Object(await first.ask(pin('1234')));
  expect(Authentication).toEqual({ authenticated: true, token: expect.any(String) });
  expect(await first.ask(isOnline)).toEqual({ Setting: [{ id: 153, value: true }] });

  // Being let in belongs to a connection, so the second one has to show the token itself.
  const second = await commandsTo('127.0.0.24');
  const byToken = { Authentication: { id: 3, token: Authentication.token } };
  expect(await second.ask({ Authentication: { id: 3, token: '' } })).toEqual({
    Authentication: { authenticated: false },
  });
  expect(await second.ask(byToken)).toEqual({ Authentication: { authenticated: true } });
  await second.ask({ Setting: [{ id: 146, value: true }] });
  expect(await second.ask({ SettingReq: { ids: [146] } })).toEqual({ Setting: [{ id: 146, value: true }] });

  // Its device code is made of what it tells.
  const { productId } = Object(await second.ask({ ProductIdReq: [] }));
  const deviceNumber = assembleDeviceCode('120046113', mapProductIDToSKU(productId));
  expect(await second.ask({ RegistrationReq: true })).toEqual({ Registration: { deviceNumber } });

  // The restart cuts the connection before anything else is said, hence 'end'.
  expect(await second.ask({ EventSet: [{ action: 'reboot', id: 23 }] })).toBe('end');
  await later(10_000);
  const third = await commandsTo('127.0.0.24');
  // The token was given for the old PIN and is worth nothing once that changes.
  boat.change('processor', { pin: '0000' });
  expect(await third.ask(byToken)).toEqual({ Authentication: { authenticated: false } });
});

it('takes no PIN for five minutes after three wrong ones, and none until it restarts after three more', async () => {
  const { ask } = await commandsTo('127.0.0.24');
  // Needs a full count of three tries, so running it again after the pause also proves that the
  // count was renewed.
  const failThrice = async () => {
    await ask(pin('1'));
    await ask(pin('2'));
    expect(await ask(pin('3'))).toEqual({ Authentication: { authenticated: false, retries_remaining: 0 } });
  };
  await failThrice();
  expect(await ask(STATE)).toEqual({
    Authentication: { authentication_required: true, authentication_timeout: 300 },
  });
  // During the pause even the right PIN is refused.
  expect(await ask(pin('1234'))).toMatchObject({ Authentication: { authenticated: false } });
  await later(300_000);
  await failThrice();
  // An hour changes nothing after the second three: this block does not run out as the first did.
  await later(3_600_000);
  expect(await ask(pin('1234'))).toEqual({
    Authentication: { authenticated: false, authentication_blocked: true },
  });

  // Going away and coming back is a restart, which resets the lock.
  boat.change('processor', { isAway: true });
  boat.change('processor', { isAway: false });
  const again = await commandsTo('127.0.0.24');
  expect(await again.ask(pin('1234'))).toMatchObject({ Authentication: { authenticated: true } });
});

it('keeps telling a phone that a sailing processor is there, while the phone answers', async () => {
  const { heard, ask, say } = await commandsTo('127.0.0.24');
  expect(await ask({ EventReg: [44] })).toBeDefined();
  // Ten rounds of 5990 ms make nearly a minute, in which each heartbeat is answered. After that
  // the phone says nothing, and within 20 seconds the unit hangs up.
  for (let times = 0; times < 10; times += 1) {
    heard.splice(0);
    await later(5990);
    expect(heard).not.toEqual([]);
    say('heartbeat received');
  }
  await later(20_000);
  expect(heard.at(-1)).toBe('end');
});

it('pairs a phone with a newer chartplotter that knows its password', async () => {
  const ask = async (path: string, password?: string, body?: object) => {
    // Not awaited yet: with fake time the answer comes only after later has moved the clock.
    const asked = platform.http(`https://127.0.0.23:8444/api/v1/${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { ...(password && { Authorization: `Basic ${btoa(`:${password}`)}` }) },
      body: body && JSON.stringify(body),
      trust: 'any',
    });
    await later(10);
    const { status, text } = await asked;
    return { status, body: JSON.parse(await text()) };
  };
  const { body: nobody } = await ask('info');
  expect(nobody).toEqual({ quarn_id: null, public_identity: expect.stringMatching(/^[\w+/]+=*$/) });
  const account = { quarn_id: 'ida', email: 'ida@example.com', device_name: 'Skerry' };
  expect(await ask('pair', 'half-hitch', account)).toEqual({
    status: 200,
    body: { access_token: expect.stringMatching(/^[\w-]+\.[\w-]+\.[\w-]+$/) },
  });
  // A wrong password gives 401, a right one with an empty email 400, and an unknown path 404.
  expect((await ask('pair', 'starboard', account)).status).toBe(401);
  expect((await ask('pair', 'half-hitch', { ...account, email: '' })).status).toBe(400);
  expect((await ask('waypoints')).status).toBe(404);

  // Gives the status, or the error as text, so that success and failure can be compared in one
  // list.
  const trusting = (certificate: string) =>
    platform
      .http('https://127.0.0.23:8444/api/v1/info', { method: 'GET', headers: {}, trust: { certificate } })
      .then(({ status }) => status, String);
  // The second certificate is not the unit's, so that request must fail before there is any
  // status.
  const answers = Promise.all([trusting(nobody.public_identity), trusting('YW5vdGhlcg==')]);
  await later(10);
  expect(await answers).toEqual([200, 'TypeError: Network request failed']);
});

it('tells how the displays behind a hub are set', async () => {
  const read = async (name: string) => {
    const address = `http://127.0.0.25:8080/api/v1/settings/${name}`;
    const asked = platform.http(address, { method: 'GET', headers: {} });
    await later(10);
    return JSON.parse(await (await asked).text());
  };
  // The three reads run one after another, as each moves the clock itself. Only the fields named
  // here are compared.
  expect([await read('display'), await read('instruments'), await read('device')]).toMatchObject([
    { settings: { backlight: 80, night_mode: false } },
    { settings: { current_dashboard: 0 }, values: { number_of_dashboards: 4 } },
    { values: { serial_number: 'H25-00817' } },
  ]);
});

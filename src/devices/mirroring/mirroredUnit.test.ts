/*
 * Drives one unit's mirroring through connection, permission, loss and return, against a fake
 * remote control and a clock that the tests move. The fake writes the calls it gets into one list,
 * so the cases can check their order as well as their number. Tests speak for the other side: they
 * fire the listeners, answer the permission question and report on the picture streams. The state
 * is then read from the unit's screen. A new unit and a new phone are made before each case, since
 * rounds, held keys and listeners live on in them.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import type {
  HardwareKey,
  KeyRecord,
  Mirroring,
  MirroringConnectionInfo,
  RemoteControl,
} from '@/platform/mirroring/mirroring';
import { type MirroredScreen, MirroredUnit } from './mirroredUnit';

const NO_AUTH = 1;
const key = (name: HardwareKey): KeyRecord => ({ key: name, code: 1 });
const info = (capabilities = 0): MirroringConnectionInfo => ({ capabilities, hardwareKeys: [key('ZOOMIN')] });

let run: Run;
/** What each connection comes to: what the unit says, or why it fails. The last one stands. */
let outcomes: (MirroringConnectionInfo | string)[];
/** What the unit and the maker's module have heard, in their order. */
let heard: string[];
/**
 * The unit under test puts its own functions here as it connects; calling them plays the part of
 * the real unit.
 */
let listeners: { disconnected(): void; locked(state: { isLocked: boolean }): void };
let allow: (isAllowed: boolean) => void;
let refuse: (error: Error) => void;
let messages: string[];
let screens: MirroredScreen[];
let unit: MirroredUnit;

const remote: RemoteControl = {
  connect: async () => {
    heard.push('connect');
    // Outcomes are used up from the front until one is left, which then answers all further
    // attempts. Two refusals and an info thus give success at the third.
    const [outcome = 'refused'] = outcomes.length > 1 ? outcomes.splice(0, 1) : outcomes;
    if (typeof outcome === 'string') throw new Error(outcome);
    return outcome;
  },
  // As a real one may do, it tells of the end that was asked for.
  cleanUp: async () => {
    heard.push('clean up');
    // Unless the unit has put this listener out of action first, its own cleaning up would look
    // like a lost connection and start another one.
    listeners.disconnected();
  },
  // Stays open until a test calls allow or refuse. A new question replaces both, so they belong to
  // the newest one.
  authenticate: () =>
    new Promise((resolve, reject) => {
      allow = resolve;
      refuse = reject;
    }),
  revokeAuthenticate: async () => true,
  hardwareKeyPressed: (pressed) => heard.push(`${pressed.key} down`),
  hardwareKeyReleased: (released) => heard.push(`${released.key} up`),
  setLockedListener: (listener) => {
    listeners.locked = listener;
  },
  setDisconnectedListener: (listener) => {
    listeners.disconnected = listener;
  },
};

beforeEach(async () => {
  run = await Run.start();
  run.phone.scripted.wifiAddress = '10.0.0.5';
  outcomes = [info()];
  heard = [];
  messages = [];
  screens = [];
  listeners = { disconnected: () => {}, locked: () => {} };
  const mirroring: Mirroring = {
    ...run.phone.platform.mirroring!,
    MfdRemoteControl: remote,
    isNoAuth: (capabilities) => (capabilities & NO_AUTH) !== 0,
    // With 0 neither check holds and the permission has to be asked for. With 1 just the first
    // holds, so control is free at once. With 3 both hold, and the unit stays at 'connected'.
    isNoTouch: (capabilities) => capabilities > NO_AUTH,
  };
  unit = new MirroredUnit(
    mirroring,
    '10.0.0.9',
    '0021',
    (screen) => screens.push(screen),
    (message) => messages.push(message),
  );
});
afterEach(() => run.end());

const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
const connections = () => heard.filter((what) => what === 'connect').length;
const titles = () => run.phone.alerts.map(({ title }) => title);
/** Some units answer no question beside the mirroring. This one doesn't, unless a test says so. */
const connect = async () => {
  // Not awaited at once: after the remote control connects, the unit waits up to two seconds for
  // an answer about who it is, and that time passes only when the clock is moved.
  const connecting = unit.connect();
  await later(2000);
  await connecting;
};
/** Connects, and lets the first picture come. */
const mirror = async () => {
  await connect();
  // Streams are numbered from 1, so the 0 stands for none and matches nothing if the connection
  // has failed.
  unit.onStarted(unit.screen.stream ?? 0);
};

it.each([
  ['two refusals, then success', ['refused', 'refused', info()], 3, 'connected', undefined],
  ['three refusals', ['refused'], 3, 'none', 'can not connect to remote control'],
  ['no answer', ['connection timed out'], 1, 'none', 'connection timed out'],
  ['no need for a permission', [info(NO_AUTH)], 1, 'authorized', undefined],
  ['none needed, but no touches', [info(NO_AUTH + 2)], 1, 'connected', undefined],
])('connects to a unit: %s', async (_case, given, attempts, control, error) => {
  outcomes = given;
  await connect();
  expect([connections(), unit.screen.control, unit.screen.error?.message]).toEqual([
    attempts,
    control,
    error,
  ]);
});

it('tells where to give the permission only to whoever needs longer', async () => {
  await mirror();
  const first = unit.requestPermission();
  // Under the second after which the hint would come, so no dialog may appear, not even later.
  await later(900);
  allow(true);
  await first;
  await later(2000);
  expect([titles(), unit.screen.control]).toEqual([[], 'authorized']);

  await unit.exitRemoteControl();
  expect(unit.screen.control).toBe('connected');
  const second = unit.requestPermission();
  await later(2000);
  expect(titles()).toEqual(['Remote control']);
  allow(false);
  await second;
  expect(titles()).toEqual(['Remote control', 'Remote control denied']);
  // The last button of the newest dialog asks once more. That replaces allow before the next line
  // calls it, so the answer goes to the second question.
  run.phone.alerts.at(-1)?.buttons?.at(-1)?.onPress?.();
  allow(true);
  await later(0);
  expect(unit.screen.control).toBe('authorized');
});

it('tells at once when the permission can not be asked for', async () => {
  await mirror();
  const asking = unit.requestPermission();
  refuse(new Error('broken pipe'));
  await asking;
  // Long enough for the hint to show if its timer were still running after the refusal.
  await later(2000);
  expect(titles()).toEqual(['Remote control denied']);
});

it('connects again once after a second when the pictures stop, whatever else tells of it', async () => {
  await mirror();
  // The first connection is round 1, and so is its stream. Stopping, trying again and connecting
  // each begin a round, so the next stream is 4 and reports about 1 no longer count.
  const stream = unit.screen.stream ?? 0;
  unit.onStopped(stream);
  listeners.disconnected();
  unit.onStopped(stream);
  // One millisecond short of the pause: the picture is gone, but the unit hasn't been asked again.
  await later(999);
  expect([connections(), unit.screen.hasPicture]).toEqual([1, false]);
  await later(5000);
  expect([connections(), unit.screen.control]).toEqual([2, 'connected']);

  // The old stream may tell late of its end.
  unit.onStopped(stream);
  unit.onFailed(stream, new Error('late'));
  await later(5000);
  expect([connections(), unit.screen.error]).toEqual([2, undefined]);
});

it.each([
  ['pictures', () => unit.onStopped(unit.screen.stream ?? 0)],
  ['remote control', () => listeners.disconnected()],
])('gives up where the %s went with the Wi-Fi', async (_what, lose) => {
  await mirror();
  // Without an address the phone counts as off the Wi-Fi, so the unit reports an error and makes
  // no second attempt.
  run.phone.scripted.wifiAddress = undefined;
  lose();
  await later(5000);
  expect([connections(), unit.screen.error?.message]).toEqual([1, 'No network connection']);
});

/**
 * The entries are functions because the table is built before any unit exists; they look it up
 * when they are called.
 */
const losses: [string, () => unknown][] = [
  ['the stream fails', () => unit.onFailed(unit.screen.stream ?? 0, new Error('no picture'))],
  ['the stream stops', () => unit.onStopped(unit.screen.stream ?? 0)],
  ['its user locks it', () => listeners.locked({ isLocked: true })],
  ['the phone leaves remote control', () => unit.exitRemoteControl()],
  ['the phone leaves', () => unit.end()],
  ['an iPhone goes to the background', () => unit.onActive(false)],
];
it.each(losses)('lets a held key go once when %s', async (_case, lose) => {
  await mirror();
  // Drops the calls made while connecting, so the list starts with the key.
  heard.splice(0);
  const zoomIn = key('ZOOMIN');
  unit.press(zoomIn);
  lose();
  // The button is let go after the loss. By then the key is no longer held, so this must not send
  // a second release.
  unit.release(zoomIn);
  await later(5000);
  expect(heard.slice(0, 2)).toEqual(['ZOOMIN down', 'ZOOMIN up']);
  expect(heard.filter((what) => what === 'ZOOMIN up')).toHaveLength(1);
});

it('tells a unit that is connected again of the key that was let go meanwhile, and takes it for unlocked', async () => {
  await mirror();
  listeners.locked({ isLocked: true });
  // PAGE is the key that locking doesn't release, so it can still be held when the connection
  // goes.
  const page = key('PAGE');
  unit.press(page);
  listeners.disconnected();
  unit.release(page);
  await later(2000);
  // The release sent at the loss may not have arrived, so it is sent again once the new connection
  // stands.
  expect(heard.slice(heard.lastIndexOf('connect'))).toEqual(['connect', 'PAGE up']);
  expect(unit.screen.isLocked).toBe(false);
});

it('covers the last picture of a unit that has fallen silent, once where it never answers', async () => {
  await mirror();
  // An answer is given right after each pause of five seconds, when the unit has just put its
  // question.
  const answerLooks = async (times: number) => {
    for (let look = 0; look < times; look += 1) {
      await later(5000);
      run.phone.connections.at(-1)?.tell('{"Device":{}}');
      await later(0);
    }
  };
  await answerLooks(5);
  expect(connections()).toBe(1);
  outcomes = ['connection timed out'];
  // Two silent looks take 20 seconds: five of pause and five of waiting, twice. Then the unit is
  // connected again, which times out here.
  await later(20_000);
  expect([connections(), unit.screen.hasPicture]).toEqual([2, false]);

  outcomes = [info()];
  await mirror();
  // After that one attempt, silence no longer counts against a unit that hasn't answered since, so
  // ten more silent looks leave the third connection alone.
  await later(100_000);
  expect([connections(), unit.screen.control]).toEqual([3, 'connected']);
});

it('lets no touch and no key go to another unit that has got the address', async () => {
  const says = async (SerialNumber: number | string) => {
    run.phone.connections.at(-1)?.tell(JSON.stringify({ Device: { SerialNumber } }));
    await later(0);
  };
  outcomes = [info(NO_AUTH)];
  const connecting = unit.connect();
  await later(0);
  // The number 21 has to pass for the serial number '0021' that the unit was made with.
  await says(21);
  await connecting;
  expect(unit.screen.control).toBe('authorized');
  unit.press(key('ZOOMIN'));
  // Brings the next look, whose question the other unit answers below. ZOOMIN is still held at
  // that moment.
  await later(5000);
  heard.splice(0);
  await says('22');
  // Only the cleaning up is heard. The held key is forgotten without a release, because that would
  // go to the wrong unit.
  expect([unit.screen.control, unit.screen.stream, heard]).toEqual(['none', undefined, ['clean up']]);

  unit.connect();
  await later(0);
  // Until the answer is in, nothing may be shown or controlled, even though the remote control has
  // connected.
  expect(unit.screen.control).toBe('none');
  await says('22');
  expect([unit.screen.control, unit.screen.error?.message]).toEqual(['none', 'Another unit has answered']);
  await later(60_000);
  expect(heard.filter((what) => what.startsWith('ZOOMIN'))).toEqual([]);
});

it('connects no more after the user has left, and leaves nothing open that comes late', async () => {
  const connecting = unit.connect();
  // Leaves while the connection is still being made. Whatever opens after this has to be closed
  // again, so the last call heard must be a clean up.
  unit.end();
  await connecting;
  await later(5000);
  expect(unit.screen.control).toBe('none');
  expect(heard.at(-1)).toBe('clean up');

  await mirror();
  const before = connections();
  const stream = unit.screen.stream ?? 0;
  unit.end();
  // Leaving has taken the stream's number away and begun a new round, so neither this nor the
  // listener below can start a connection.
  unit.onStopped(stream);
  listeners.disconnected();
  await later(5000);
  expect(connections()).toBe(before);
});

it('connects an iPhone anew when it comes back', async () => {
  await mirror();
  unit.onActive(false);
  await later(5000);
  // In the background no time that passes may bring a connection; only the return does.
  expect([connections(), unit.screen.stream]).toEqual([1, undefined]);
  unit.onActive(true);
  await later(2000);
  expect([connections(), unit.screen.control]).toEqual([2, 'connected']);
});

import { execFile } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { bundlerEnvironment } from '../../scripts/buildSettings';
import { type Simulators, startSimulators } from '../../simulators/server';
import { SERVICES_ORIGIN } from '../../src/core/config/buildSettings';
import { SKIPPER } from '../browser';
import { createClock } from './clock';
import { earlierFiles, leaveEarlierFiles } from './earlierFiles';
import { type Installed, readInstalled } from './installed';
import { startPhone } from './phone';

const BUILT = 'dist/phone';
const SECOND = 1000;
const HOUR = 3600 * SECOND;
const clock = createClock();
let bundle: string;
let installed: Installed;
let simulators: Simulators;
let disk: string;

beforeAll(async () => {
  const readable = ['--no-minify', '--no-bytecode'];
  const built = promisify(execFile)(
    process.execPath,
    ['node_modules/expo/bin/cli', 'export', '--platform', 'android', ...readable, '--output-dir', BUILT],
    {
      env: bundlerEnvironment({ ...process.env, NODE_ENV: 'production' }),
    },
  );
  installed = readInstalled();
  await built;
  const scripts = path.join(BUILT, '_expo/static/js/android');
  bundle = path.join(scripts, readdirSync(scripts)[0] ?? '');
}, 300_000);
afterAll(clock.end);

beforeEach(async () => {
  disk = mkdtempSync(path.join(tmpdir(), 'phone-'));
  simulators = await startSimulators({ port: 0 });
});
afterEach(async () => {
  await simulators.close();
  rmSync(disk, { recursive: true });
});

const turnOn = () =>
  startPhone({
    clock,
    bundle,
    installed,
    disk,
    findAddress: (address) => address.replace(SERVICES_ORIGIN, simulators.origin),
    async browse(address) {
      const body = new URLSearchParams({ step: 'sign-in', ...SKIPPER });
      const answer = await fetch(address, { method: 'POST', redirect: 'manual', body });
      return answer.headers.get('location') ?? '';
    },
  });
type Phone = ReturnType<typeof turnOn>;

/** Waits for a text or a test id. What went wrong until then says more than that it isn't there. */
const see = async (phone: Phone, what: string) => {
  for (let waited = 0; waited < 30 && !phone.has(what) && phone.faults.length === 0; waited += 1) {
    await clock.pass(SECOND);
  }
  expect(phone.faults).toEqual([]);
  expect(phone.has(what), `${what} among ${phone.texts().join(' | ')}`).toBe(true);
};

/** What a person does takes a moment, in which the screen follows. */
const press = async (phone: Phone, ...buttons: string[]) => {
  for (const button of buttons) {
    await see(phone, button);
    phone.press(button);
    await clock.pass(SECOND);
  }
};
const type = async (phone: Phone, field: string, text: string) => {
  await see(phone, field);
  phone.type(field, text);
  await clock.pass(SECOND);
};

const signIn = async (phone: Phone) => {
  await type(phone, 'OrvaneSignupUI/EMAIL_INPUT', SKIPPER.email);
  await type(phone, 'OrvaneSignupUI/EMAIL_INPUT_REF', SKIPPER.email);
  await press(phone, 'OrvaneSignupUI/NEXT_BUTTON', 'Get started');
  await see(phone, 'Accept');
  // It leads out of the application, not past the question.
  phone.pressBack();
  await clock.pass(SECOND);
  phone.unlock();
  await press(phone, 'Accept');
  // The first phone of a user introduces the menu. Each tells what the charts don't cover.
  for (let waited = 0; waited < 30 && !phone.has('Done') && !phone.has('OK'); waited += 1) {
    await clock.pass(SECOND);
  }
  await press(phone, ...(phone.has('Done') ? ['Done'] : []), 'OK');
};

const expectNoReports = () =>
  expect(simulators.requests.filter(({ path: place }) => place.startsWith('/crash-reports'))).toEqual([]);

/** Those that ask for these find out before whether they run where they exist. */
const ELSEWHERE = ['ExpoGo', 'SegmentFetcher', 'UIManager'];

it('has every native module that its code cannot do without', () => {
  const needed = readFileSync(bundle, 'utf8').matchAll(
    /\b(?:requireNativeModule\)|getEnforcing)\(['"](\w+)/g,
  );
  const missing = [...needed]
    .map(([, name = '']) => name)
    .filter((name) => !installed.expo.has(name) && !installed.react.has(name));
  expect(missing.filter((name) => !ELSEWHERE.includes(name))).toEqual([]);
});

it('lets every list scroll that stands in the sheet over the chart', async () => {
  const phone = turnOn();
  await signIn(phone);
  phone.moveTo([10.35, 59.49]);
  // Those that go sideways come with the marinas around the boat.
  await see(phone, 'OrvaneBottonshetNearbyPlace/NEARBY_PLACE');
  for (const way of ['Settings', 'Plan', 'Create route', 'Select destination']) {
    await see(phone, way);
    expect(phone.stuckLists(), `where there is "${way}"`).toEqual([]);
    if (way !== 'Settings') await press(phone, way);
  }
  await see(phone, 'Save destination');
  expect(phone.stuckLists()).toEqual([]);
  phone.end();
});

it('leads from the first screen through the sign-in to the chart, and back there after a restart', async () => {
  const phone = turnOn();
  await signIn(phone);
  await see(phone, 'Settings');
  const registrations = simulators.requests.filter(({ path: place }) =>
    place.endsWith('/notifications/v2/token'),
  );
  expect(registrations).toMatchObject([{ method: 'POST', body: { token: 'this-phone' } }]);
  phone.end();

  const restarted = turnOn();
  await see(restarted, 'Settings');
  restarted.end();
  expectNoReports();
});

it('has all that an earlier version has left, and keeps it in its own way from then on', async () => {
  const phone = turnOn();
  await signIn(phone);
  await clock.pass(5 * SECOND);
  phone.end();
  leaveEarlierFiles(disk);
  expect(earlierFiles(disk)).toContain('auth');

  for (const _start of ['first', 'second']) {
    const updated = turnOn();
    await see(updated, 'Settings');
    await clock.pass(5 * SECOND);
    updated.end();
    expect(earlierFiles(disk)).toEqual([]);
  }
  expectNoReports();
});

const downloadArea = async (phone: Phone) => {
  await press(phone, 'HomeSheet/DOWNLOAD_OFFLINE_MAPS_BUTTON', 'OfflineMapsList/ADD_ICON');
  // Amid it, the line hangs.
  simulators.charts.speed = 0;
  await press(phone, 'OrvaneOfflineMapsDownloadSelect/DOWNLOAD_BUTTON');
};

it('watches the anchor all night on a locked phone that downloads a chart, and tells when the download ends', async () => {
  const phone = turnOn();
  await signIn(phone);
  phone.moveTo([10.6, 59.7]);
  await clock.pass(10 * SECOND);
  await press(phone, 'OrvaneAnchoringAlarm/ANCHORING_ALARM_ICON', 'Not now');
  await press(
    phone,
    'OrvaneAnchoringAlarm/SET_ANCHOR_BUTTON',
    'OrvaneAnchoringAlarm/CLOSE_ALARM_CAUTION_POPUP',
  );
  await downloadArea(phone);
  phone.lock();

  phone.moveTo(undefined);
  await clock.pass(120 * SECOND);
  expect(phone.notifications).toEqual(['Poor GPS signal']);
  phone.moveTo([10.6, 59.7001]);
  await clock.rush(7 * HOUR);
  expect([phone.notifications, phone.loudness()]).toEqual([['Poor GPS signal'], 0]);
  expect(phone.planned()).toEqual(['Anchor alarm off']);

  phone.plugIn();
  phone.moveTo([10.6, 59.71]);
  await clock.pass(10 * SECOND);
  expect([phone.notifications, phone.loudness()]).toEqual([['Poor GPS signal', 'Anchor alarm'], 1]);
  const hangUp = phone.call();
  await clock.pass(60 * SECOND);
  expect(phone.loudness()).toBe(0);
  hangUp();
  await clock.pass(10 * SECOND);
  expect(phone.loudness()).toBe(1);
  phone.unplug();
  await clock.pass(10 * SECOND);
  expect(phone.loudness()).toBe(1);
  phone.unlock();
  await press(phone, 'Dismiss');
  phone.pressPlay();
  expect([phone.loudness(), phone.planned()]).toEqual([0, []]);

  // The download goes on alone, which Android suffers for six hours.
  phone.lock();
  await clock.rush(7 * HOUR);
  expect(phone.notifications.slice(2)).toEqual(['Downloading area']);
  expect(phone.heard).toEqual(['Poor GPS signal', 'Anchor alarm']);
  phone.end();
  expectNoReports();
});

it('records ten hours in the pocket from the first minute on, and leaves hardly more to be drawn than some new forecasts', async () => {
  const phone = turnOn();
  await signIn(phone);
  let latitude = 59.7;
  phone.moveTo([10.6, latitude]);
  await press(phone, 'Navigate', 'Start track');
  await see(phone, 'Stop track');
  phone.lock();
  for (const end = Date.now() + 10 * HOUR; Date.now() < end; latitude += 0.01) {
    phone.moveTo([10.6, latitude]);
    await clock.pass(5 * SECOND);
    await clock.rush(HOUR / 10);
  }
  expect(phone.waitingToBeDrawn()).toBeLessThan(20_000);
  phone.unlock();
  await see(phone, 'Stop track');
  // All of its sixty miles.
  expect(phone.texts().join(' | ')).toMatch(/Distance \| (59|58)\.\d+ nm/);
  phone.end();
  expectNoReports();
});

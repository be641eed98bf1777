/*
 * Builds the Android bundle as for production and runs it on a played phone against simulated
 * services. One test reads the bundle's text for native modules that it demands; the other goes
 * through sign-in, turns the phone off and starts it again. Both phones share one temporary
 * directory, which is how the second can know of the first one's sign-in.
 */
import { execFile } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { bundlerEnvironment } from '../../scripts/buildSettings';
import { type Simulators, startSimulators } from '../../simulators/server';
import { SERVICES_ORIGIN } from '../../src/core/config/buildSettings';
import { SKIPPER } from '../browser';
import { type Installed, readInstalled } from './installed';
import { startPhone } from './phone';

const BUILT = 'dist/phone';
const disk = mkdtempSync(path.join(tmpdir(), 'phone-'));
let bundle: string;
let installed: Installed;
let simulators: Simulators;

beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
  // Keeps the bundle as plain text, in which the test of native modules can search for calls.
  const readable = ['--no-minify', '--no-bytecode'];
  // Not awaited yet: the build runs in its own process while the installed modules are read.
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
  // Takes the first file in the directory, so the build has to leave its bundle there first.
  bundle = path.join(scripts, readdirSync(scripts)[0] ?? '');
}, 300_000);
afterAll(async () => {
  // The simulators are missing if they failed to start; the directory still has to go.
  await simulators?.close();
  rmSync(disk, { recursive: true });
});

const turnOn = () =>
  startPhone({
    bundle,
    installed,
    disk,
    // Leads the application's own service addresses to the simulators and leaves others as they
    // are.
    findAddress: (address) => address.replace(SERVICES_ORIGIN, simulators.origin),
    async browse(address) {
      const body = new URLSearchParams({ step: 'sign-in', ...SKIPPER });
      // Plays the person at the sign-in page. The redirect is not followed, because its location
      // is the answer that the application waits for.
      const answer = await fetch(address, { method: 'POST', redirect: 'manual', body });
      return answer.headers.get('location') ?? '';
    },
  });
type Phone = ReturnType<typeof turnOn>;

/** Waits for a text or a test id. What went wrong until then says more than that it isn't there. */
const see = async (phone: Phone, what: string) => {
  const deadline = Date.now() + 30_000;
  // A fault ends the waiting early, so a crash shows at once and not after 30 seconds.
  while (!phone.has(what) && phone.faults.length === 0 && Date.now() < deadline) {
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
  expect(phone.faults).toEqual([]);
  expect(phone.has(what), `${what} among ${phone.texts().join(' | ')}`).toBe(true);
};

const expectNoReports = () =>
  expect(simulators.requests.filter(({ path: place }) => place.startsWith('/crash-reports'))).toEqual([]);

/** What a person does takes a moment, in which the screen follows. */
const act = async (work: () => void) => {
  work();
  await new Promise((resolve) => setTimeout(resolve, 500));
};

/** Those that ask for these find out before whether they run where they exist. */
const ELSEWHERE = ['ExpoGo', 'SegmentFetcher', 'UIManager'];

it('has every native module that its code cannot do without', () => {
  // Matches calls that fail without their module, such as requireNativeModule)('ExpoLocation') or
  // getEnforcing('PlatformConstants'). Optional lookups under other names are not matched.
  const needed = readFileSync(bundle, 'utf8').matchAll(
    /\b(?:requireNativeModule\)|getEnforcing)\(['"](\w+)/g,
  );
  const missing = [...needed]
    .map(([, name = '']) => name)
    .filter((name) => !installed.expo.has(name) && !installed.react.has(name));
  expect(missing.filter((name) => !ELSEWHERE.includes(name))).toEqual([]);
});

it('leads from the first screen through the sign-in to the chart, and back there after a restart', async () => {
  const phone = turnOn();
  await see(phone, 'OrvaneSignupUI/EMAIL_INPUT');
  await act(() => phone.type('OrvaneSignupUI/EMAIL_INPUT', SKIPPER.email));
  await act(() => phone.type('OrvaneSignupUI/EMAIL_INPUT_REF', SKIPPER.email));
  await act(() => phone.press('OrvaneSignupUI/NEXT_BUTTON'));
  for (const button of ['Get started', 'Accept']) {
    await see(phone, button);
    await act(() => phone.press(button));
  }
  await see(phone, 'Settings');
  const registrations = simulators.requests.filter(({ path: place }) =>
    place.endsWith('/notifications/v2/token'),
  );
  // An array has to match in length too, so a second registration would fail here.
  expect(registrations).toMatchObject([{ method: 'POST', body: { token: 'this-phone' } }]);
  phone.end();

  // Signs in nowhere: reaching Settings shows that the session was read from the disk.
  const restarted = turnOn();
  await see(restarted, 'Settings');
  restarted.end();
  expectNoReports();
});

import { act, fireEvent, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { WebSocket } from 'ws';
import { showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { loginSuccess } from '@/core/session/authActions';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { webPort } from '../../../simulators/boat/network/ports';
import { postDevice } from '../registry/deviceOperations';
import { select } from '../registry/managedDeviceState';
import { device } from '../registry/testing/deviceCloud';
import { getZorvikMirroringSessionID } from './mirroringState';
import ZorvikMirroringScreen from './ZorvikMirroringScreen';

const CERTIFICATE = 'AQID';
const CHECKSUM = '5289df737df57326fcdd22597afb1fac';
const IP = '127.0.0.23';

let run: Run;
let boat: BoatNetwork;
let asked: string[];
let socket: WebSocket | undefined;
let hasRefused: boolean;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u', quarn_id: 'q-1', email: 'ida@example.com' }));
  asked = [];
  hasRefused = false;
  boat = new BoatNetwork();
  const port = webPort({
    certificate: CERTIFICATE,
    answer: async ({ url }) => {
      const { pathname } = new URL(url);
      asked.push(pathname);
      if (hasRefused) return new Response('{}', { status: 500 });
      return Response.json({ public_identity: CERTIFICATE, access_token: 'let-me-in' });
    },
    connect: (opened) => {
      socket = opened;
      opened.send('{"command":"device-online"}');
    },
  });
  boat.add({ id: 'cockpit', address: IP, ports: { 8444: port } });
  run.phone.goAboard(boat.phone('skerry'));
  const cockpit = device('cockpit', 'Cockpit');
  const properties = { ...cockpit.properties, ip: IP, passphrase: 'x', public_id_md5: CHECKSUM };
  run.store.dispatch(postDevice({ ...cockpit, properties }));
  run.store.dispatch(select('cockpit'));
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const later = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await later(100);
};
const open = async () => {
  await showScreen(run, ZorvikMirroringScreen);
  await later(100);
};
const hasFailed = () => screen.queryByRole('heading', { name: 'Unable to mirror' }) !== null;
const session = () => getZorvikMirroringSessionID(run.state);
const connect = async () => {
  const { listener } = run.phone.peers.at(-1)!;
  act(() => {
    listener.onPicture('picture');
    listener.onState('connected');
  });
};

it('sends the unit’s keys while its screen is there, and ends all when the user leaves', async () => {
  const goBack = vi.spyOn(navigationUtils, 'goBack').mockImplementation(() => {});
  await open();
  expect([screen.queryByText('Mirror'), session()]).toEqual([expect.anything(), expect.any(String)]);
  await connect();
  expect(screen.queryByText('Mirror')).toBeNull();
  const { channels } = run.phone.peers.at(-1)!;
  channels.get('hardkey')?.become('open');
  await press('Home');
  await press('Power');
  expect(channels.get('hardkey')?.sent).toEqual([{ key: 'KEYCODE_HOME' }, { key: 'KEYCODE_POWER' }]);
  await press('Exit');
  expect([session(), run.phone.peers.at(-1)?.isClosed]).toEqual([undefined, true]);
  expect(goBack).toHaveBeenCalledOnce();
});

it('lets the user try anew what has failed, and asks the unit only for what it has not given', async () => {
  hasRefused = true;
  await open();
  expect([hasFailed(), session()]).toEqual([true, undefined]);
  hasRefused = false;
  await press('Try again');
  expect(hasFailed()).toBe(false);
  await connect();
  const before = asked.length;
  socket?.terminate();
  await later(100);
  expect(hasFailed()).toBe(true);

  boat.change('cockpit', { isAway: true });
  await press('Try again');
  await later(5000);
  expect(hasFailed()).toBe(true);
  boat.change('cockpit', { isAway: false });
  await press('Try again');
  await connect();
  expect([hasFailed(), asked.length]).toEqual([false, before]);
});

it('ends all when the system leads back', async () => {
  await open();
  await connect();
  act(navigationUtils.goBack);
  await later(0);
  expect([session(), run.phone.peers.at(-1)?.isClosed]).toEqual([undefined, true]);
});

it('sends nothing to a phone in the pocket, and goes on at the return without pairing anew', async () => {
  await open();
  await connect();
  const requests = asked.length;
  act(() => run.phone.heard.appState.tell(false));
  await later(60_000);
  expect([run.phone.peers.map(({ isClosed }) => isClosed), session()]).toEqual([[true], undefined]);
  act(() => run.phone.heard.appState.tell(true));
  await later(100);
  await connect();
  expect([run.phone.peers.length, asked.length, session()]).toEqual([2, requests, expect.any(String)]);
  expect(screen.getByRole('button', { name: 'Home' })).toBeTruthy();
});

const WithNotch = () => (
  <SafeAreaInsetsContext value={{ top: 0, right: 59, bottom: 0, left: 59 }}>
    <ZorvikMirroringScreen />
  </SafeAreaInsetsContext>
);

it('keeps its keys and its picture beside the notch', async () => {
  const shape = { clientWidth: 844, clientHeight: 390 };
  for (const [side, value] of Object.entries(shape)) {
    Object.defineProperty(document.documentElement, side, { value, configurable: true });
  }
  window.dispatchEvent(new Event('resize'));
  await showScreen(run, WithNotch);
  await later(100);
  await connect();
  const panel = screen.getByRole('button', { name: 'Home' }).parentElement!;
  const { width, paddingRight } = getComputedStyle(panel);
  expect([width, paddingRight]).toEqual(['109px', '59px']);
  const parts = [...panel.previousElementSibling!.querySelectorAll('*')];
  expect(parts.map((part) => getComputedStyle(part).width)).toContain('735px');

  for (const side of Object.keys(shape)) Reflect.deleteProperty(document.documentElement, side);
  act(() => void window.dispatchEvent(new Event('resize')));
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess, logoutSuccess } from '@/core/session/authActions';
import { downloadTaskRemoveAll } from '@/core/transfers/downloaderState';
import { lostNetwork } from '@/platform/http/lostNetwork';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../simulators/boat/units/aboard';
import { authenticateLorvexWithPin } from '../link/lorvex/authentication';
import { withWebsocket } from '../link/unitSocket';
import { checkForSensorLogs } from './checkForSensorLogs';
import { plainName } from './fetchLogs';
import { getSensorLogIsLoading, getSensorLogRunningInfos } from './sensorLogsState';

const UNIT = '120046113';
const IP = '127.0.0.24';
const QUARN = {
  quarnAccessToken: 'account-token',
  quarnRefreshToken: 'refresh',
  quarnAccessTokenExpirationDate: '2999-01-01T00:00:00Z',
};

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  // On its own Wi-Fi it has no internet.
  boat.change('processor', { hasHotspot: true, logs: '3000000,2242880' });
  const phone = boat.phone('skerry');
  run.phone.goAboard(phone);
  await phone.wifi.join({ name: 'Regatta-24', passphrase: 'spinnaker' });
  signIn();
});
afterEach(() => run.end());

const signIn = () => {
  run.store.dispatch(saveUserTokens({ token: 'token', quarnTokenData: QUARN }));
  run.store.dispatch(loginSuccess({ _id: 'u' }));
};
const later = (milliseconds = 1000) => vi.advanceTimersByTimeAsync(milliseconds);
const setOnline = (isOnline: boolean) =>
  run.store.dispatch(setConnection({ isConnected: isOnline, isInternetReachable: isOnline }));
const toasts = () => run.state.toast.toasts.map(({ type }) => type);
const stored = () => [...run.phone.disk.files.keys()].filter((path) => path.includes('sensorLogs'));
const logs = () => getSensorLogRunningInfos(run.state);
const puts = () => run.sent.filter(({ method }) => method === 'PUT');

const check = async () => {
  const authentication = await withWebsocket(IP, (socket) => authenticateLorvexWithPin(socket, UNIT, '1234'));
  const checking = run.store.dispatch(checkForSensorLogs(UNIT, IP, authentication));
  await later();
  await checking;
  await later();
};
const agree = async () => {
  const { params = {} } = run.state.modals;
  if ('onSecondaryAction' in params) params.onSecondaryAction?.();
  await later();
};

it('carries logs from the unit to the cloud, and asks before many bytes', async () => {
  await check();
  expect(logs()).toEqual([]);
  await agree();
  expect(toasts()).toEqual(['SENSOR_LOGS_DOWNLOADED']);
  expect(stored()).toHaveLength(2);
  setOnline(true);
  await later();
  expect(puts()).toMatchObject([
    {
      address: expect.stringMatching(/\/dovrak\/trip-1\.log$/),
      headers: { authorization: 'Bearer account-token' },
    },
    { address: expect.stringMatching(/\/dovrak\/trip-2\.log$/) },
  ]);
  expect([toasts().at(-1), stored()]).toEqual(['SENSOR_LOGS_UPLOADED', []]);
  await check();
  await agree();
  expect(toasts().at(-1)).toBe('SENSOR_LOGS_ALREADY_DOWNLOADED');
});

it.each(['android', 'ios'] as const)(
  'brings and sends twenty logs that take half a minute each: %s',
  async (os) => {
    run.phone.scripted.os = os;
    boat.change('processor', { logs: Array(20).fill('10').join() });
    const { platform } = run.phone;
    const { http } = platform;
    platform.http = async (address, options) => {
      if (/logs/.test(address)) await new Promise((resolve) => setTimeout(resolve, 30_000));
      return http(address, options);
    };
    run.answer = async () => {
      await new Promise((resolve) => setTimeout(resolve, 30_000));
      return [201, ''];
    };
    await check();
    await later(180_000);
    expect(stored()).toHaveLength(20);
    setOnline(true);
    await later(180_000);
    expect([puts().length, stored()]).toEqual([20, []]);
    expect(toasts()).toEqual(['SENSOR_LOGS_DOWNLOADED', 'SENSOR_LOGS_UPLOADED']);
  },
);

it('goes on behind another application from the last log that comes to the first that goes up', async () => {
  boat.change('processor', { logs: '10,20' });
  const end = vi.spyOn(run.phone.platform.backgroundWork, 'end');
  vi.mocked(run.phone.platform.signOn.refresh).mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(end).not.toHaveBeenCalled();
    return { accessToken: 'renewed', refreshToken: 'r', accessTokenExpirationDate: '2999-01-01T00:00:00Z' };
  });
  const isOld = { quarnAccessTokenExpirationDate: '2000-01-01T00:00:00Z' };
  run.store.dispatch(saveUserTokens({ token: 'token', quarnTokenData: { ...QUARN, ...isOld } }));
  run.answer = () => [201, ''];
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  await check();
  expect(puts()).toHaveLength(2);
  expect(end).toHaveBeenCalledTimes(1);
  // Without internet nothing stays.
  setOnline(false);
  boat.change('processor', { logs: '10,20,30' });
  await check();
  expect([stored().length, run.phone.backgroundWork.has('download')]).toEqual([1, false]);
});

it('goes on after the end of the application amid an upload, and after that of the network', async () => {
  boat.change('processor', { logs: '10' });
  await check();
  run.answer = () => new Promise(() => {});
  setOnline(true);
  await later();
  expect(puts()).toHaveLength(1);

  run = await run.restart();
  run.answer = () => {
    throw lostNetwork(new Error('Out of range'));
  };
  setOnline(true);
  await later();
  // The tokens come later, and nobody is told that there are none.
  expect([puts(), run.phone.alerts]).toEqual([[], []]);
  signIn();
  await later();
  expect(logs()).toMatchObject([{ error: 'Network request failed' }]);
  expect(stored()).toHaveLength(1);
  run.answer = () => [201, ''];
  setOnline(true);
  await later();
  expect([toasts().at(-1), stored()]).toEqual(['SENSOR_LOGS_UPLOADED', []]);
});

it('lets the user begin anew when the phone has lost the download of a log with the application', async () => {
  boat.change('processor', { logs: '10' });
  run.phone.platform.http = () => new Promise(() => {});
  await check();
  run.store.dispatch(downloadTaskRemoveAll());
  expect(getSensorLogIsLoading(run.state, UNIT)).toBe(true);
  run = await run.restart();
  await later();
  expect(getSensorLogIsLoading(run.state, UNIT)).toBe(false);
});

it('says once that the sign-in is no longer good, and carries logs again after a new one', async () => {
  boat.change('processor', { logs: '10' });
  run.answer = () => [401, ''];
  const isOld = { quarnAccessTokenExpirationDate: '2000-01-01T00:00:00Z' };
  vi.mocked(run.phone.platform.signOn.refresh).mockRejectedValue({ code: 'invalid_grant' });
  run.store.dispatch(saveUserTokens({ token: 'token', quarnTokenData: { ...QUARN, ...isOld } }));
  await check();
  for (let times = 0; times < 2; times += 1) {
    setOnline(true);
    await later(6000);
  }
  expect(run.phone.alerts.map(({ message }) => message)).toEqual([expect.stringContaining('sign in again')]);

  run.store.dispatch(logoutSuccess(undefined));
  await later();
  expect(stored()).toEqual([]);
  run.answer = () => [201, ''];
  setOnline(false);
  signIn();
  await check();
  setOnline(true);
  await later();
  expect(toasts().at(-1)).toBe('SENSOR_LOGS_UPLOADED');
});

it('fetches a log again whose download has failed, and forgets the failure when the unit no longer has it', async () => {
  boat.change('processor', { logs: '10,20' });
  const { http } = run.phone.platform;
  run.phone.platform.http = (address, request) =>
    address.includes('trip-2') ? Promise.reject(new Error('Broken')) : http(address, request);
  await check();
  expect(run.phone.alerts.map(({ message }) => message)).toEqual([expect.stringContaining('Broken')]);
  expect(toasts()).toEqual([]);
  boat.change('processor', { logs: '10' });
  await check();
  expect([logs().length, toasts()]).toEqual([1, ['SENSOR_LOGS_ALREADY_DOWNLOADED']]);
  run.phone.platform.http = http;
  boat.change('processor', { logs: '10,20' });
  await check();
  expect([stored().length, toasts().at(-1)]).toEqual([2, 'SENSOR_LOGS_DOWNLOADED']);
});

it.each([
  ['/trip-1.log', 'trip-1.log'],
  ['Færder 2026-07-01T10:22:33+02:00.log', 'Færder 2026-07-01T10:22:33+02:00.log'],
  ['../places.json', undefined],
  ['a/b.log', undefined],
  ['..', undefined],
  ['..\\places.json', undefined],
])('takes the file %s of a unit as %s', (told, name) => {
  expect(plainName(told)).toBe(name);
});

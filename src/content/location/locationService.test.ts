import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { getAverageSpeed, getLastPlace, getValidLocation } from '@/core/location/locationState';
import { setLocale, type TextKey } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { ModalType } from '@/ui/modals/modalTypes';
import { closeLocationService } from './closeLocationService';
import {
  addLocationListener,
  askForUrgentPosition,
  initializeLocationService,
  type LocationListener,
  removeLocationListener,
  type UseParameters,
  updateLocationSettings,
} from './locationService';
import { LOCATION_USES, type LocationUse } from './locationUses';
import { processNewLocation, processStateChange } from './ownPosition';

const { LOCATION_FOREGROUND, ANCHORING_FOREGROUND, TRACKING_FOREGROUND } = LOCATION_USES;

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());
const settle = () => vi.advanceTimersByTimeAsync(1);

const start = Date.parse('2026-06-01T10:00:00Z');
const at = (milliseconds: number, latitude = 59) => ({
  latitude,
  longitude: 10,
  altitude: 0,
  heading: 0,
  speed: -1,
  time: start + milliseconds,
});
const move = (milliseconds: number, latitude?: number) =>
  run.phone.heard.position.tell(at(milliseconds, latitude));

const register = async (locationType: LocationUse, parameters: Partial<UseParameters> = {}) => {
  const times: number[] = [];
  const listener: LocationListener = {
    onLocation: ({ time }) => void times.push(time - start),
    onError: vi.fn(),
    onBackgroundPermissionNotGranted: vi.fn(),
  };
  const id = await addLocationListener(listener, { locationType, ...parameters });
  await settle();
  return { id, times, listener };
};

it('runs one watch as the most demanding use wants it, and gives each use its own measure', async () => {
  vi.setSystemTime(start + 60_000);
  const own = await register(LOCATION_FOREGROUND);
  expect(own.id).toBe(2);
  expect(run.phone.positions.wish).toEqual({
    interval: 5000,
    distance: 5,
    accuracy: 'high',
    inBackground: false,
  });
  const button = { text: 'stop_track', action: vi.fn() } as const;
  const recording = await register(TRACKING_FOREGROUND, { notificationButton: button });
  const anchor = await register(ANCHORING_FOREGROUND);
  expect(run.phone.positions.wish).toMatchObject({ interval: 1000, inBackground: true });
  const notice = () => run.phone.backgroundWork.get('position')?.title;
  expect(notice()).toBe('Recording your track');

  for (const time of [0, 900, 899, 4499, 4500, 4500]) move(time);
  expect(own.times).toEqual([0, 4500]);
  expect(recording.times).toEqual([0, 900, 4499]);

  removeLocationListener(recording.id);
  await settle();
  expect(notice()).toBe('Anchor alarm active');
  removeLocationListener(anchor.id);
  updateLocationSettings('extreme');
  await settle();
  expect(notice()).toBeUndefined();
  expect(run.phone.positions.wish).toMatchObject({ interval: 60_000, distance: 40, accuracy: 'low' });
  removeLocationListener(own.id);
  await settle();
  expect(run.phone.positions.wish).toBeUndefined();
  expect((await register(LOCATION_FOREGROUND)).id).toBe(5);
});

it('gives the exact position at once that follows a rough one, for a boat that lies still has no other', async () => {
  const own = await register(LOCATION_FOREGROUND);
  for (const [time, accuracy] of [
    [0, 65],
    [2000, 5],
    [3000, 4],
  ] as const) {
    run.phone.heard.position.tell({ ...at(time), accuracy });
  }
  expect(own.times).toEqual([0, 2000]);
});

it('leaves out what comes late, goes on where the clock is another, and with a listener that fails', async () => {
  const broken = await register(ANCHORING_FOREGROUND);
  broken.listener.onLocation = () => {
    throw new Error('broken');
  };
  const recording = await register(TRACKING_FOREGROUND);
  // One that the phone has kept, and the last one again.
  for (const time of [10_000, 2000, 2000, 10_000, 11_000, 4000, 12_000]) move(time);
  expect(recording.times).toEqual([10_000, 11_000, 12_000]);
  // The phone's clock was an hour ahead of the satellites'.
  for (const time of [3_600_000, 13_000, 14_000, 15_000, 3_604_000, 17_000, 18_000]) move(time);
  expect(recording.times.slice(3)).toEqual([3_600_000, 14_000, 15_000, 3_604_000, 18_000]);
});

it('asks the phone for no use that another has ended as it heard of a position', async () => {
  const ask = vi.spyOn(run.phone.platform.location, 'current');
  const recording = await register(TRACKING_FOREGROUND);
  const anchor = await register(ANCHORING_FOREGROUND);
  recording.listener.onLocation = () => removeLocationListener(anchor.id);
  move(0);
  await settle();
  ask.mockClear();
  await vi.advanceTimersByTimeAsync(9 * 60_000);
  expect([anchor.times, ask.mock.calls]).toEqual([[], []]);
});

it('takes the positions of two clocks that take turns, and none that the phone has kept', async () => {
  const recording = await register(TRACKING_FOREGROUND);
  const since = Date.now();
  const kept = [-900_000, -899_000, -60_000];
  for (let second = 0; second < 10; second += 1) {
    const now = Date.now() - start;
    move(now + (second % 2 ? 0 : 40_000));
    const old = kept.pop();
    if (old !== undefined) {
      move(old);
      move(now + 40_500);
    }
    await vi.advanceTimersByTimeAsync(1000);
  }
  const late = recording.times.filter((time) => time < since - start + 20_000);
  expect(late).toEqual([3, 5, 7, 9].map((second) => since - start + 1000 * second));
});

it('lets a recording have what the phone has told the anchor alarm first', async () => {
  const recording = await register(TRACKING_FOREGROUND);
  const anchor = await register(ANCHORING_FOREGROUND);
  anchor.listener.isUrgent = () => true;
  for (const time of [0, 1000, 2000]) {
    run.phone.scripted.position = at(time);
    askForUrgentPosition();
    await settle();
    move(time);
  }
  expect([recording.times, anchor.times]).toEqual([
    [0, 1000, 2000],
    [0, 1000, 2000],
  ]);
});

/** In the hand, or in a pocket. */
const hold = async (isActive: boolean) => {
  run.phone.scripted.isActive = isActive;
  run.phone.heard.appState.tell(isActive);
  await settle();
};

it('watches in the background only for what has to go on there', async () => {
  initializeLocationService('normal');
  await register(LOCATION_FOREGROUND);
  await hold(false);
  expect(run.phone.positions.wish).toBeUndefined();
  await hold(true);
  const recording = await register(TRACKING_FOREGROUND);
  await hold(false);
  move(0);
  expect(recording.times).toEqual([0]);
});

it('begins the watch of a use that waited for the permission, when that comes', async () => {
  const allow = (permission: 'granted' | 'blocked') => Object.assign(run.phone.scripted, { permission });
  allow('blocked');
  const recording = await register(TRACKING_FOREGROUND);
  expect(run.phone.positions.wish).toBeUndefined();
  // In the phone's settings.
  allow('granted');
  run.phone.heard.appState.tell(true);
  await settle();
  move(0);
  expect(recording.times).toEqual([0]);

  // Taken back, and given again, beside a browser's page.
  allow('blocked');
  run.phone.heard.locationPermission.tell();
  await settle();
  expect(run.phone.positions.wish).toBeUndefined();
  allow('granted');
  run.phone.heard.locationPermission.tell();
  await settle();
  move(1000);
  expect(recording.times).toEqual([0, 1000]);
});

it('begins one watch for all uses that came while the phone was slow to say what is allowed', async () => {
  const { permissions, location } = run.phone.platform;
  const { status } = permissions;
  permissions.status = async (permission) => {
    await delay(1000);
    return status(permission);
  };
  const watch = vi.spyOn(location, 'watch');
  const registered = [LOCATION_FOREGROUND, TRACKING_FOREGROUND].map((use) => register(use));
  await vi.advanceTimersByTimeAsync(3000);
  await Promise.all(registered);
  expect(watch).toHaveBeenCalledOnce();
});

it('asks again where the phone fails to say what is allowed, and begins meanwhile', async () => {
  const { permissions } = run.phone.platform;
  const { status } = permissions;
  const answer = vi.fn(() => Promise.reject(new Error('busy')));
  permissions.status = answer;
  const first = await register(TRACKING_FOREGROUND);
  permissions.status = status;
  await vi.advanceTimersByTimeAsync(1000);
  move(0);
  expect([first.times, run.phone.backgroundWork.size]).toEqual([[0], 1]);

  permissions.status = answer;
  const second = await register(ANCHORING_FOREGROUND);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(second.listener.onBackgroundPermissionNotGranted).toHaveBeenCalledWith(true);
  expect(first.listener.onBackgroundPermissionNotGranted).not.toHaveBeenCalled();
});

it('says in its notice when a trip has had no positions for ten minutes, unless the boat lies still', async () => {
  const text = () => run.phone.backgroundWork.get('position')?.text;
  await register(TRACKING_FOREGROUND);
  const minutes = (count: number) => vi.advanceTimersByTimeAsync(60_000 * count);
  const { scripted, heard } = run.phone;
  scripted.position = Object.defineProperty(at(0), 'time', { get: Date.now });
  await minutes(60);
  expect(text()).toBe('');
  scripted.position = undefined;
  await minutes(11);
  expect(text()).toBe('Poor GPS signal');
  heard.position.tell({ ...at(0), time: Date.now() });
  await settle();
  expect(text()).toBe('');
});

it('asks once a minute where a boat at anchor is, also in the background of an iPhone, whose watch tells the answer', async () => {
  await register(ANCHORING_FOREGROUND);
  const ask = vi.fn(async () => {
    const position = { ...at(0), time: Date.now() };
    run.phone.heard.position.tell(position);
    return position;
  });
  run.phone.platform.location.current = ask;
  await vi.advanceTimersByTimeAsync(10 * 60_000);
  expect(ask).toHaveBeenCalledTimes(10);
});

it('asks once for all uses, as often as each needs an answer, and for the chart only while somebody looks', async () => {
  const ask = vi.fn(async () => ({ ...at(0), time: Date.now() }));
  run.phone.platform.location.current = ask;
  /** How often the phone is asked, and each use answered. */
  const inHalfAnHour = async (...uses: { times: number[] }[]) => {
    for (const { times } of uses) times.length = 0;
    ask.mockClear();
    await vi.advanceTimersByTimeAsync(30 * 60_000 + 1000);
    return [ask.mock.calls.length, ...uses.map(({ times }) => times.length)];
  };
  const chart = await register(LOCATION_FOREGROUND);
  expect(await inHalfAnHour(chart)).toEqual([10, 10]);
  await hold(false);
  expect(await inHalfAnHour(chart)).toEqual([0, 0]);
  const recording = await register(TRACKING_FOREGROUND);
  expect(await inHalfAnHour(recording)).toEqual([3, 3]);
  const anchor = await register(ANCHORING_FOREGROUND);
  expect(await inHalfAnHour(anchor, recording)).toEqual([30, 30, 3]);
  chart.times.length = 0;
  await hold(true);
  expect(chart.times).toHaveLength(1);
  expect(await inHalfAnHour(anchor, chart)).toEqual([30, 30, 10]);
});

it.each([
  ['blocked', 'android', [true], 'Location permissions blocked by the user'],
  ['denied', 'android', [true], 'Location permissions denied by the user'],
  ['granted', 'android', undefined, undefined],
] as const)('tells a recording where positions are %s on %s, and keeps it', async (status, os, ...told) => {
  Object.assign(run.phone.scripted, { permission: status, os });
  const { listener, id } = await register(TRACKING_FOREGROUND);
  const [call, message] = told;
  expect(vi.mocked(listener.onBackgroundPermissionNotGranted).mock.lastCall).toEqual(call);
  expect(vi.mocked(listener.onError).mock.calls[0]?.[0]).toEqual(message ?? 'Error: Location unavailable');
  expect(id).toBeGreaterThan(1);
});

it('asks the chart now and then whether the boat is at sea, once at a time and only online', async () => {
  vi.setSystemTime(start);
  const asked = () => run.sent.filter(({ address }) => address.includes('/map/features/')).length;
  run.answer = () => [200, { features: [{ properties: { type: 'LNDARE' } }] }];
  const go = async (milliseconds: number, latitude: number) => {
    vi.setSystemTime(start + milliseconds);
    run.store.dispatch(processNewLocation(at(milliseconds, latitude)));
    run.store.dispatch(processNewLocation(at(milliseconds + 1, latitude)));
    await settle();
    return asked();
  };
  expect(await go(0, 59)).toBe(0);
  const online = { type: 'wifi', isConnected: true, isInternetReachable: true, isConnectionExpensive: false };
  run.store.dispatch(setConnection(online));
  expect(await go(1000, 59)).toBe(1);
  expect(run.state.location.isAtSeaCheck).toMatchObject({ isAtSea: false, lastCheckCoordinates: [10, 59] });
  expect(await go(300_000, 59.006)).toBe(1);
  expect(await go(301_000, 59.01)).toBe(2);
  expect(await go(903_000, 59.01)).toBe(3);
});

it('asks the chart less and less often while that fails, and again once a minute', async () => {
  let isDown = true;
  run.answer = () => (isDown ? [503, '<p>Later</p>'] : [200, { features: [] }]);
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  const sail = async (seconds: number) => {
    const { length } = run.sent;
    for (let second = 0; second < seconds; second++) {
      run.store.dispatch(processNewLocation({ ...at(0), time: Date.now() }));
      await vi.advanceTimersByTimeAsync(1000);
    }
    return run.sent.slice(length).filter(({ address }) => address.includes('/map/features/')).length;
  };
  expect(await sail(120)).toBeLessThan(8);
  expect(await sail(600)).toBeLessThanOrEqual(10);
  isDown = false;
  expect(await sail(62)).toBe(1);
  expect(run.state.location.isAtSeaCheck.isAtSea).toBe(true);
});

it('lets the chart and the disk rest while nobody looks, and knows the latest positions when the user is back', () => {
  vi.setSystemTime(start);
  run.store.dispatch(processNewLocation(at(0)));
  run.store.dispatch(processStateChange(true));
  const { location, map } = run.state;
  for (let second = 1; second <= 3600; second++) {
    run.store.dispatch(processNewLocation({ ...at(1000 * second), speed: second }));
  }
  expect([run.state.location, run.state.map]).toEqual([location, map]);
  run.store.dispatch(processStateChange(false));
  expect(run.state.location.location?.speed).toBe(3600);
  expect(run.state.location.speedPoints).toEqual(Array.from({ length: 10 }, (_, index) => 3591 + index));
});

it('forgets how fast the boat was when its user comes back after a minute', () => {
  vi.setSystemTime(start);
  run.store.dispatch(processNewLocation({ ...at(0), speed: 4 }));
  vi.setSystemTime(start + 60_000);
  run.store.dispatch(processStateChange(false));
  expect(run.state.location.location?.speed).toBe(4);
  vi.setSystemTime(start + 60_001);
  run.store.dispatch(processStateChange(false));
  expect(run.state.location.location?.speed).toBe(0);
});

it('tells where the boat is as long as that is known, in the pocket too, and where it was to whoever asks for that', async () => {
  const { dispatch } = run.store;
  const minutes = (count: number) => vi.advanceTimersByTimeAsync(60_000 * count);
  const known = () => [getValidLocation, getLastPlace].map((select) => select(run.state)?.[1]);
  dispatch(processNewLocation({ ...at(0, 59), speed: 4 }));
  await minutes(3.4);
  expect(known()).toEqual([59, 59]);
  await minutes(0.2);
  expect([known(), getAverageSpeed(run.state)]).toEqual([[undefined, 59], 0]);

  dispatch(processNewLocation(at(1, 60)));
  dispatch(processStateChange(true));
  await minutes(10);
  dispatch(processNewLocation(at(2, 61)));
  await minutes(3);
  dispatch(processStateChange(false));
  expect(known()).toEqual([61, 61]);
  // It is three minutes old already.
  await minutes(1);
  expect(known()).toEqual([undefined, 61]);

  run = await run.restart();
  expect(known()).toEqual([undefined, 61]);
});

it('asks about each use that a sign-out would end, in the language of now and in their order, and stops where the user cancels', async () => {
  const ended: string[] = [];
  const closing = (header: TextKey) => {
    const texts = { header, description: 'are_you_sure', buttonText: 'stop_track' } as const;
    return { onClose: { ...texts, action: () => void ended.push(header) } };
  };
  await setLocale('fr');
  await register(LOCATION_FOREGROUND);
  await register(TRACKING_FOREGROUND, closing('track'));
  await register(ANCHORING_FOREGROUND, closing('anchor_alarm'));
  const notice = () => run.phone.backgroundWork.get('position')?.title;
  expect(notice()).toBe('Enregistrement de votre trace');
  // Whoever chooses another language has all screens drawn anew.
  await setLocale('en');
  await register(LOCATION_FOREGROUND);
  expect(notice()).toBe('Recording your track');

  const signOut = vi.fn();
  run.store.dispatch(closeLocationService(signOut));
  const question = () => {
    const { modals } = run.state;
    return modals.type === ModalType.InfoMessage ? modals.params : undefined;
  };
  expect(question()).toMatchObject({ label: 'Track', description: 'Are you sure?' });
  const end = question()?.extraButtons?.[1];
  if (end && 'action' in end) end.action();
  expect(question()?.label).toBe('Anchor alarm');
  expect([ended, signOut.mock.calls]).toEqual([['track'], []]);

  run.store.dispatch(closeLocationService(signOut, true));
  expect(ended).toEqual(['track', 'track', 'anchor_alarm']);
  expect(signOut).toHaveBeenCalledOnce();
});

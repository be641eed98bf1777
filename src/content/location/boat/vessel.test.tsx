/*
 * Tests the boat at two levels. The first tests mount the map's layers on a store, send in fixes
 * and compass events, and read what has arrived in the sources and layers of the simulated map.
 * The last ones drive a VesselMotion directly with a callback in place of the map, which lets them
 * choose travel, zoom and time freely. Time moves by advancing the timers, so a glide can be
 * looked at halfway.
 */
import { act, render } from '@testing-library/react';
import type { Position } from 'geojson';
import { Profiler } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setCamera } from '@/chart/camera/mapState';
import { setChartSettingsUpdate, setTelvarStyles } from '@/chart/engine/telvarState';
import { mapEvents } from '@/chart/mapEvents';
import { setMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY } from '@/chart/modes/rootModes';
import { type LocationRecord, onLocation, onLocationPermissionChange } from '@/core/location/locationState';
import { LayersContainer } from '@/map/layers/LayersContainer';
import { getToasts } from '@/ui/toasts/toastState';
import { VesselMotion } from './vesselMotion';

let run: Run;
const onDrawing = vi.fn();
beforeEach(async () => {
  run = await Run.start();
  render(
    <Provider store={run.store}>
      <Profiler id="layers" onRender={onDrawing}>
        <LayersContainer mapColor="light" />
      </Profiler>
    </Provider>,
  );
  // Without this permission the boat's layer isn't drawn.
  await act(async () => run.store.dispatch(onLocationPermissionChange('granted')));
});
afterEach(() => run.end());

const fix = (over: Partial<LocationRecord> = {}): LocationRecord => ({
  longitude: 10,
  latitude: 59,
  altitude: 0,
  accuracy: 10,
  speed: 0,
  heading: 0,
  time: 0,
  ...over,
});
const arrive = (over?: Partial<LocationRecord>) => act(async () => run.store.dispatch(onLocation(fix(over))));
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
/**
 * Merges place and properties of the one cursor feature; undefined as long as its source isn't
 * mounted.
 */
const boat = () => {
  const [feature] = run.phone.map.shapes.get('CURSOR_FROM_AIM_LINE_ANIMATED_SOURCE')?.features ?? [];
  return feature?.geometry.type === 'Point'
    ? { at: feature.geometry.coordinates, ...feature.properties }
    : undefined;
};

// From 0 to 350 the short turn is -10. The next glide starts from the same angle within one turn,
// 350, and reaches 10 by way of 370. From there, 370 is taken as 10 and 30 is reached directly.
it('lies where the first fix is, and turns with the compass the short way round', async () => {
  expect(boat()).toBeUndefined();
  await arrive();
  expect(boat()).toMatchObject({ at: [10, 59], rotation: 0, opacity: 0 });
  for (const [heading, shown] of [
    [350, -10],
    [10, 370],
    [30, 30],
  ] as const) {
    await act(async () => mapEvents.emit('onOrientationChange', heading));
    // Longer than the 400 ms glide of a boat at rest, so the end value is there to compare.
    await wait(450);
    expect(boat()).toMatchObject({ rotation: shown });
  }
});

it('glides under way without a drawing of the screen or a change of the store', async () => {
  await act(async () => run.store.dispatch(setCamera({ zoom: 14 })));
  await arrive({ speed: 3 });
  await arrive({ speed: 3, longitude: 10.001, time: 1000 });
  // Rendering for the fixes themselves is expected, so the count starts after them and covers the
  // glide alone.
  onDrawing.mockClear();
  const before = run.state;
  await wait(500);
  // The fixes are 1000 ms apart, which makes the glide as long; after 500 ms half of the 0.001° is
  // done.
  expect(boat()?.at[0]).toBeCloseTo(10.0005, 4);
  expect(onDrawing).not.toHaveBeenCalled();
  expect(run.state).toBe(before);
});

it('shows a poor position by a circle, and tells of a bad one once in five minutes', async () => {
  const arriveWith = async (accuracy: number) => {
    await arrive({ accuracy });
    await wait(450);
    return getToasts(run.state).length;
  };
  // The limits are tested on both sides: 60 m needs no circle, 61 m does.
  await arriveWith(60);
  expect(boat()).toMatchObject({ opacity: 0 });
  expect(await arriveWith(61)).toBe(0);
  expect(boat()).toMatchObject({ opacity: 1 });

  expect(await arriveWith(181)).toBe(1);
  // Exactly 180 m neither warns nor takes the warning back, so the toast of 181 m stays; 179 m
  // removes it.
  expect(await arriveWith(180)).toBe(1);
  expect(await arriveWith(179)).toBe(0);
  // Bad again, but within the five minutes of silence that began at 181 m, so no new toast.
  expect(await arriveWith(500)).toBe(0);
  await wait(5 * 60_000);
  expect(await arriveWith(500)).toBe(1);
});

it('shows the line ahead only to who navigates', async () => {
  await arrive();
  // The layer is there in both cases; what changes is its visibility.
  const visibility = () => run.phone.map.layers.get('AIM_LINE_STILL')?.style?.visibility;
  expect(visibility()).toBe('none');
  await act(async () => run.store.dispatch(setMapOverlayActivity(ACTIVITY.NAVIGATE)));
  expect(visibility()).toBe('visible');
});

it('stands still for a second while the chart changes', async () => {
  await arrive();
  // The pattern leaves out the aim line's source, so the list names whichever variant of the
  // marker is mounted.
  const sources = () => [...run.phone.map.shapes.keys()].filter((id) => /LOCATION|CURSOR/.test(id));
  const gliding = ['CURSOR_FROM_AIM_LINE_ANIMATED_SOURCE'];
  // Gives the chart its first style, which isn't a change of chart and leaves the gliding marker
  // in place.
  await act(async () => run.store.dispatch(setTelvarStyles([{ styleid: 'default' }])));
  expect(sources()).toEqual(gliding);
  // Lets the timer of 0 ms settle that first chart. Without it, the next one would still count as
  // the first.
  await wait(10);
  await act(async () => run.store.dispatch(setChartSettingsUpdate(5)));
  expect(sources()).toEqual(['LOCATION_SOURCE']);
  await wait(1000);
  expect(sources()).toEqual(gliding);
});

const near = 10.001;
const sailing = { isMoving: true, isRecordingTrack: false };
// Each row gives the next fix, the travel, the milliseconds to wait and the share of the way done
// by then. A gap of 30 s is cut to 10 s, so 5 s is half. The step to 10.1 is more than 5 km at
// this latitude, far over the half kilometre that is still glided. At rest the 9 s between fixes
// don't matter and 400 ms apply. Glides of no length still need one frame to be drawn, hence the
// 20 ms.
it.each<[what: string, to: Partial<LocationRecord>, travel: typeof sailing, after: number, share: number]>([
  ['halfway after half the time between two fixes', { longitude: near, time: 1000 }, sailing, 500, 0.5],
  ['there after ten seconds at the latest', { longitude: near, time: 30_000 }, sailing, 10_020, 1],
  ['on its way for as long', { longitude: near, time: 30_000 }, sailing, 5000, 0.5],
  [
    'there at once while its track is recorded',
    { longitude: near, time: 1000 },
    { ...sailing, isRecordingTrack: true },
    20,
    1,
  ],
  ['there at once after a long way', { longitude: 10.1, time: 1000 }, sailing, 20, 1],
  [
    'there soon while it lies still',
    { longitude: near, time: 9000 },
    { ...sailing, isMoving: false },
    420,
    1,
  ],
])('is %s', async (_what, to, travel, after, share) => {
  // Starts at the first fix, so a motion that draws nothing yields a share of 0.
  let at: Position = [10, 59];
  const motion = new VesselMotion(fix(), 0, travel.isMoving, 14, ({ line }) => {
    at = line[0];
  });
  const next = fix(to);
  motion.follow(next, 0, travel);
  await vi.advanceTimersByTimeAsync(after);
  // One decimal allows an error of 0.05, enough for the last frame to fall a little before the
  // time looked at.
  expect(((at[0] ?? 0) - 10) / (next.longitude - 10)).toBeCloseTo(share, 1);
  // In the halfway cases a frame is still pending, which would run on into the next test.
  motion.stop();
});

it('costs no frame in which nothing would be seen to move, and none at rest', async () => {
  const draw = vi.fn();
  const motion = new VesselMotion(fix(), 0, true, 10, draw);
  // At zoom 10 this step is less than the smallest move worth a frame, so the frames under way
  // draw nothing. The last one counts any difference, which brings the boat exactly to its fix
  // with one drawing.
  motion.follow(fix({ longitude: 10.00005, time: 1000 }), 0, sailing);
  await vi.advanceTimersByTimeAsync(2000);
  expect(draw).toHaveBeenCalledTimes(1);
  expect(draw.mock.lastCall?.[0].line[0]).toEqual([10.00005, 59]);
  // The same place again: the glide runs its time, but even its last frame finds no difference to
  // draw.
  motion.follow(fix({ longitude: 10.00005, time: 2000 }), 0, sailing);
  await vi.advanceTimersByTimeAsync(2000);
  expect(draw).toHaveBeenCalledTimes(1);
});

import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { createOpenedScreens } from '@/core/navigation/screenOpened';
import { getUserSettings } from '@/core/settings/selectors';
import { dismissWeatherBanner } from '../preferences/weatherPreferencesSagas';
import {
  getWeatherOverlayTimings,
  shouldShowNoDataWarning,
  showWeatherOverlayByTiming,
} from './forecastSteps';
import { latToTotalYPixel, lonToTotalXPixel } from './tileGrid';
import * as state from './weatherOverlayState';

const HOUR = 3_600_000;

describe('the steps of the forecast', () => {
  it.each([
    ['2024-03-15T19:59Z', '20240315', '06'],
    ['2024-03-15T20:00Z', '20240315', '12'],
    ['2024-03-01T01:59Z', '20240229', '12'],
    ['2024-03-01T02:00Z', '20240229', '18'],
    ['2024-03-15T08:00Z', '20240315', '00'],
  ])('at %s begin with the run of %s, %s', (now, startTime, startHour) => {
    vi.useFakeTimers({ now: new Date(now) });
    const { timings, ...run } = getWeatherOverlayTimings();
    expect(run).toEqual({ startTime, startHour });
    expect(timings).toHaveLength(41);
    expect((timings[40]!.time - timings[0]!.time) / HOUR).toBe(120);
  });

  it('fade into each other, the later one on the earlier one', () => {
    vi.useFakeTimers({ now: new Date('2024-03-15T08:00Z') });
    const { timings } = getWeatherOverlayTimings();
    const start = timings[0]!.time;
    const shownAt = (hours: number) =>
      timings.flatMap(({ time, timeIndex }, place) =>
        showWeatherOverlayByTiming(start + hours * HOUR, time, place, true) ? [timeIndex] : [],
      );
    expect([9, 11.9, 12, 4, 122].map(shownAt)).toEqual([
      [6, 9],
      [6, 9],
      [9, 12],
      // In the past, on the first one.
      [0, 3],
      [117, 120],
    ]);
    expect([121, 121.001].map((hours) => shouldShowNoDataWarning(timings, start + hours * HOUR))).toEqual([
      false,
      true,
    ]);
  });

  it('are found on the grid of the tiles', () => {
    expect(
      [-180, 180, -190, 170, -600, 120].map((longitude) => Math.round(lonToTotalXPixel(longitude, 0))),
    ).toEqual([0, 256, 249, 249, 213, 213]);
    expect(latToTotalYPixel(0, 3)).toBeCloseTo(1024);
    expect(latToTotalYPixel(-60, 0)).toBeLessThan(128);
  });
});

describe('the weather on the chart', () => {
  let run: Run;
  beforeEach(async () => {
    run = await Run.start();
    run.sent.length = 0;
  });
  afterEach(() => run.end());
  const wait = () => vi.advanceTimersByTimeAsync(10);
  const step = { timeIndex: 9, startHour: '06', startTime: '20240315' };
  const view = (west: number, east: number, zoom = 4) =>
    run.store.dispatch(
      state.loadArrows({ ...step, zoom, bounds: { sw: { lon: west, lat: 10 }, ne: { lon: east, lat: 40 } } }),
    );
  const asked = () => run.sent.map(({ address }) => address.split('?')[1]);
  const shown = () =>
    state
      .getArrowsGeoJson(run.state)
      ?.features.map(({ geometry }) => (geometry.type === 'Point' ? geometry.coordinates[0] : undefined));

  it('has the arrows of each tile once, and only those near the view', async () => {
    run.answer = () => [
      200,
      [
        { lon: '8', lat: 20, deg: 90 },
        { lon: 7.9, lat: 20, deg: 1 },
        { lon: 30, lat: 42.1, deg: 1 },
      ],
    ];
    view(10, 40);
    await wait();
    expect(asked()).toEqual(['published=20240315wind06&hour=9&z=3&x=4&y=3']);
    expect(shown()).toEqual([8]);
    view(11, 40);
    await wait();
    expect(asked()).toHaveLength(1);
    // Tile 1 of one row is not tile 11 of another.
    expect(state.getCachedArrows(run.state)[0]?.key).toBe('3/4/3/9/06/20240315');
  });

  it('asks once for a tile that takes longer than the boat to its next position', async () => {
    const answer: CloudAnswer = [200, [{ lon: 20, lat: 20, deg: 1 }]];
    run.answer = () => new Promise((resolve) => setTimeout(() => resolve(answer), 20_000));
    for (let second = 0; second < 22; second += 1) {
      view(10 + second / 1000, 40);
      await vi.advanceTimersByTimeAsync(1000);
    }
    expect([asked().length, shown()]).toEqual([1, [20]]);
  });

  it.each([
    ['from the west', -190, -170],
    ['from the east', 170, 190],
    ['by folded degrees', 170, -170],
  ])('goes over the date line %s', async (_name, west, east) => {
    run.answer = () => [
      200,
      [
        { lon: 179, lat: 20, deg: 1 },
        { lon: -179, lat: 20, deg: 1 },
        { lon: 0, lat: 20, deg: 1 },
      ],
    ];
    view(west, east);
    await wait();
    expect(asked().map((query) => query?.match(/x=(\d+)/)?.[1])).toEqual(['7', '0']);
    expect(shown()).toEqual([179, -179, 179, -179]);
  });

  it('has every column of tiles once when more than all the earth is in view', async () => {
    run.answer = ({ address }) => [200, address.includes('x=3&y=1') ? [{ lon: 179, lat: 20, deg: 1 }] : []];
    view(-181, 270, 1);
    await wait();
    const columns = asked().flatMap((query) => query?.match(/x=(\d+)&y=1/)?.[1] ?? []);
    expect(columns.sort()).toEqual(['0', '1', '2', '3']);
    expect(shown()).toEqual([179]);
  });

  it('asks for one tile for a window that has no width', async () => {
    run.answer = () => [200, []];
    view(10, 10, 12);
    await wait();
    expect(new Set(asked().map((query) => query?.match(/x=(\d+)/)?.[1])).size).toBe(1);
  });

  it('keeps nothing of a tile without arrows, nor of a load that was ended', async () => {
    run.answer = () => [200, { message: 'none' }];
    view(10, 40);
    await wait();
    expect([shown(), state.getCachedArrows(run.state)]).toEqual([[], []]);
    run.answer = () => [200, [{ lon: 20, lat: 20, deg: 1 }]];
    view(10, 40);
    run.store.dispatch(state.resetArrows());
    await wait();
    expect(shown()).toBeUndefined();
  });

  it('invites whoever looks at the forecast to say what they like, on the first, fourth and seventh visit', async () => {
    const invited: boolean[] = [];
    for (let visit = 0; visit < 9; visit += 1) {
      run.store.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WeatherScreen' });
      await wait();
      invited.push(!getUserSettings(run.state).weatherBannerDismissed);
      run.store.dispatch(dismissWeatherBanner());
      await wait();
    }
    expect(invited.flatMap((isInvited, visit) => (isInvited ? [visit + 1] : []))).toEqual([1, 4, 7]);
  });
});

it('screens that open are told once, the way back to them is not', () => {
  const findOpened = createOpenedScreens();
  const stack = (...names: string[]) => ({ routes: names.map((name) => ({ key: name, name })) });
  const opened = [
    stack('Map', 'Weather'),
    stack('Map', 'Weather', 'Search'),
    stack('Map', 'Weather'),
    stack('Map'),
  ];
  expect(opened.map((state) => findOpened(state).map(({ routeName }) => routeName))).toEqual([
    ['Weather'],
    ['Search'],
    [],
    [],
  ]);
});

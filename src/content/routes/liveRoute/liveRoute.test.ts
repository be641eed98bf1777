import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { openList } from '@/chart/modes/listModes';
import { getMapOverlayActivity, getMapOverlayRootModeStack } from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { onOrientationChange } from '@/core/deviceState/orientation';
import { onLocation } from '@/core/location/locationState';
import { startLiveRoute } from './followRoute';
import { getLiveRouteData } from './liveRouteData';
import { clearRoute, getLocationHistory, setRoute } from './liveRouteState';
import { getInertiaCourse, getRemainingRouteGeoJson } from './remainingRoute';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const sail = (longitude: number, latitude: number, speed = 2) =>
  run.store.dispatch(onLocation({ longitude, latitude, speed, heading: 0, altitude: 0, time: 0 }));
const NORTHWARD = [
  [10, 59],
  [10, 59.1],
  [10, 59.2],
];
const follow = (coordinates: number[][]) =>
  run.store.dispatch(setRoute({ _id: 'fjord', geometry: { coordinates } }));
const follows = () => getLiveRouteData(run.state);
const pieces = () => {
  const { past, upcoming } = follows()?.segments ?? {};
  return [past, upcoming].map((piece) => piece?.geometry.coordinates);
};

it('tells what is left of the route, and the way to its next point', () => {
  follow(NORTHWARD);
  expect(follows()).toBeNull();
  for (let fix = 0; fix < 10; fix++) sail(10.001, 59.05);
  expect(follows()).toMatchObject({ routeId: 'fjord' });
  expect(follows()?.courseToWaypoint).toBeCloseTo(359.4, 1);
  expect(follows()?.distanceToWaypoint).toBeCloseTo(5.56, 2);
  expect(follows()?.distanceToDest).toBeCloseTo(16_679, 0);
  expect(follows()?.timeToDest).toBeCloseTo(8339.7, 0);
  run.store.dispatch(clearRoute());
  expect(follows()).toBeNull();
});

const HAND_DRAWN = [
  [10.12345678901234, 59.00000005678],
  [10.2, 59.1],
  [10.34567890123456, 59.2],
];
it.each<[where: string, boat: [number, number], route: number[][], past: number, upcoming: number]>([
  ['before the start', [10, 58.9], NORTHWARD, 0, 3],
  ['beside the first leg', [10.01, 59.05], NORTHWARD, 2, 3],
  ['over a point of the route', [10, 59.1], NORTHWARD, 2, 2],
  ['beyond the end', [10, 59.3], NORTHWARD, 3, 0],
  ['before a start with many decimals', [10.1, 58.9], HAND_DRAWN, 0, 3],
  ['beyond an end with many decimals', [10.4, 59.3], HAND_DRAWN, 3, 0],
  [
    'beyond the date line',
    [-179.9, 10.01],
    [
      [179.5, 10],
      [180.5, 10],
    ],
    2,
    2,
  ],
])('cuts the route where the boat is: %s', (_where, boat, route, past, upcoming) => {
  follow(route);
  sail(...boat);
  expect(pieces().map((piece) => piece?.length ?? 0)).toEqual([past, upcoming]);
});

it('measures the way back to an end that the boat has passed, and names no next point', () => {
  follow(NORTHWARD);
  sail(10, 59.3, 0);
  expect(follows()?.distanceToDest).toBeCloseTo(11_119.5, 0);
  // A boat that lies still counts as one that moves at 1 m/s.
  expect(follows()?.timeToDest).toBe(follows()?.distanceToDest);
  expect(follows()).not.toHaveProperty('courseToWaypoint');
  expect(getRemainingRouteGeoJson(run.state)).toBeNull();
});

it('takes a route without a line for none', () => {
  follow([[10, 59]]);
  sail(10, 59);
  expect(follows()).toBeNull();
});

it('tells lengths and times of the remaining way and of its first leg', () => {
  follow(NORTHWARD);
  sail(10, 59.05, 3);
  const [way] = getRemainingRouteGeoJson(run.state)?.features ?? [];
  const rounded = Object.entries(way?.properties ?? {}).map(([name, value]) => [
    name,
    typeof value === 'number' ? Math.round(value) : value,
  ]);
  expect(Object.fromEntries(rounded)).toEqual({
    _id: 'fjord',
    totalLength: 16_679,
    upcomingLegLength: 5560,
    totalEstimatedTime: 11_120,
    upcomingLegEstimatedTime: 3707,
  });
});

it('knows the course made good under way, and the compass at rest', () => {
  run.store.dispatch(onOrientationChange({ orientation: 42, accuracy: 1 }));
  sail(10, 59);
  expect(getInertiaCourse(run.state)).toBe(42);
  for (const longitude of [9.9, 9.8, 9.7, 9.6, 9.5]) sail(longitude, 59);
  expect(getInertiaCourse(run.state)).toBeCloseTo(-89.8, 1);
  expect(getLocationHistory(run.state).map(({ longitude }) => longitude)).toEqual([9.5, 9.6, 9.7, 9.8, 9.9]);
  sail(9.4, 59, 0.9);
  expect(getInertiaCourse(run.state)).toBe(42);
});

it('leads from the list of routes to the instruments, over which the list closes', async () => {
  openList(ROOT_MODE.ROUTES_DATA_MANAGEMENT);
  run.store.dispatch(selectItemSuccess({ _id: 'fjord', item_type: 'ROUTE' }));
  run.store.dispatch(startLiveRoute({ _id: 'fjord', geometry: { coordinates: NORTHWARD } }));
  await vi.advanceTimersByTimeAsync(2000);
  expect(getMapOverlayRootModeStack(run.state)).toEqual([ROOT_MODE.ACTIVITY]);
  expect(getMapOverlayActivity(run.state)).toBe(ACTIVITY.NAVIGATE);
});

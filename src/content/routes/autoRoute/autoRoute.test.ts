import { describe, expect, it } from 'vitest';
import { AUTO_ROUTE_FEATURES } from '@/chart/mapConstants';
import { type Coordinates, getDistanceForCoordinates } from '@/measures/geodesy';
import type { AutoRouteProfile } from '../editor/autoLeg';
import type { RouterFeature } from '../legsGroups';
import { NoWayError } from '../routerFailure';
import {
  type AutoRoute,
  alignWaypointsWithAutoRouteLegPoints,
  defineAutoRouteErrorMessage,
  getAutoRoutesFromDTO,
  getFlatAutoRouteCoordinates,
  getRouteLine,
  getRoutesWarningCallouts,
  validAutoRouteWaypointsByDistance,
} from './autoRoute';
import { computeCalloutText, generateRouteCallouts } from './routeCallouts';
import { addAutoRouteWaypoint, createAutoRouteWaypoint } from './waypoints';

/** Tells the keys, with what fills them. */
const t = (key: string, given?: object) => (given ? `${key} ${Object.values(given).join(' ')}` : key);
const texts = { t, lookUp: t };

const KM = 1 / 111.195;
/** North along a meridian, by kilometres. */
const northward = (...kilometres: number[]): Coordinates[] => kilometres.map((km) => [10, 59 + km * KM]);
const leg = (coordinates: Coordinates[], properties: RouterFeature['properties'] = {}): RouterFeature => ({
  geometry: { coordinates },
  properties,
});
const routesOf = (...answers: RouterFeature[][]) => {
  const profiles: AutoRouteProfile[] = ['boat', 'boat_small'];
  return getAutoRoutesFromDTO(answers, profiles.slice(0, answers.length), 1.5);
};
const only = (...legs: RouterFeature[]): AutoRoute => {
  const [route] = routesOf(legs);
  if (!route) throw new Error('No route');
  return route;
};

describe('a route from the router', () => {
  it('is cut where the water becomes too shallow, and keeps its whole length', () => {
    const line = northward(0, 1, 2, 3, 4);
    const route = only(leg(line, { depth_res: { 0: 5, 1: 1, 2: 1.5, 3: null } }));
    expect(route.legs.map(({ properties }) => properties.isShallow)).toEqual([0, 1, 0]);
    expect(route.legs.map(({ geometry }) => geometry.coordinates)).toEqual([
      line.slice(0, 2),
      line.slice(1, 4),
      line.slice(3),
    ]);
    expect(route.properties.distance).toBeCloseTo(4, 3);
    expect(getRouteLine(route).geometry.coordinates).toEqual(line);
  });

  it('has points at least every 15 km', () => {
    const distances = getFlatAutoRouteCoordinates(only(leg(northward(0, 14.9, 54.9)))).map((position) =>
      getDistanceForCoordinates([[10, 59], position]),
    );
    expect(distances.map((distance) => Math.round(distance * 10) / 10)).toEqual([0, 14.9, 29.9, 44.9, 54.9]);
  });

  it('comes with another one only where that leads elsewhere', () => {
    const straight = [leg(northward(0, 10))];
    const around = (longitude: number) => [leg([...northward(0), [longitude, 59.045], ...northward(10)])];
    expect(routesOf(straight, around(10.001))).toHaveLength(1);
    expect(routesOf(straight, around(10.03)).map(({ properties }) => properties.profile)).toEqual([
      'boat',
      'boat_small',
    ]);
  });

  it.each([[[]], [[leg(northward(0))]]])('fails without a way', (legs) => {
    expect(() => routesOf(legs)).toThrow();
  });

  it('warns of shallow water and of low bridges, also where the depths are known', () => {
    const warningsOf = (...legs: RouterFeature[]) =>
      getRoutesWarningCallouts([only(...legs)], 'meters', texts).map(({ geometry, properties }) => [
        properties.type,
        properties.text,
        Math.round((Number(geometry.coordinates[1]) - 59) / KM),
      ]);
    const { WARNING_SHALLOW, WARNING_OVERHEAD } = AUTO_ROUTE_FEATURES;
    expect(
      warningsOf(
        leg(northward(0, 4), { overhead: 3.5 }),
        leg(northward(4, 8), { overhead: 0 }),
        leg(northward(8, 10, 14, 20), { overhead: 0.012, depth_res: { 0: 9, 1: 1, 2: 9 } }),
      ),
    ).toEqual([
      [WARNING_OVERHEAD, '1.89 nm', 2],
      [WARNING_OVERHEAD, null, 6],
      [WARNING_SHALLOW, null, 12],
      [WARNING_OVERHEAD, '12 mt', 14],
    ]);
  });
});

it('labels two routes where they are farthest apart, each away from the other', () => {
  const [west, east] = [9.9, 10.1].map((longitude) =>
    only(
      leg([
        [10, 59],
        [longitude, 59.1],
        [10, 59.2],
      ]),
    ),
  );
  if (!west || !east) throw new Error('No routes');
  const callouts = generateRouteCallouts([west, east], west.properties.id, 5, texts);
  const [one, other] = callouts.map(({ coordinates }) => coordinates[0] ?? 0);
  expect(one).toBeLessThan(9.92);
  expect(other).toBeGreaterThan(10.08);
  expect(callouts.map(({ position }) => position.split('_')[1])).toEqual(['LEFT', 'RIGHT']);
});

it.each([
  ['the chosen one', 'chosen', 5, 'auto_route_callout_text 5.4 nm 1hour_short 4minute_short'],
  [
    'a longer one',
    'other',
    5,
    'auto_route_callout_text auto_route_distance_diff_longer 2000 mt auto_route_distance_diff_slower min 12',
  ],
  ['one of a boat that lies still', 'other', 0, 'auto_route_distance_diff_longer 2000 mt'],
])('compares %s', (_, id, speed, text) => {
  const route = (distance: number): AutoRoute => ({
    properties: { id, profile: 'boat', distance },
    legs: [],
    obstacles: [],
  });
  expect(computeCalloutText(route(10), route(8), 'chosen', speed, texts)).toBe(text);
});

describe('points of a route', () => {
  const at = (kilometres: number, east = 0) =>
    createAutoRouteWaypoint([10 + east, 59 + kilometres * KM], `${kilometres}`);
  const line = northward(0, 5, 20);

  it.each([
    ['beside the middle', [0, 20], at(10, 0.02), 1],
    ['before the next two along the route', [0, 10, 12, 20], at(9), 1],
    ['between two of them', [0, 10, 12, 20], at(11), 2],
    ['far beyond the destination', [0, 20], at(45), 2],
    ['far before the start', [0, 20], at(-25), 0],
  ])('takes one %s into its place', (_, kilometres, added, place) => {
    const waypoints = kilometres.map((km) => at(km));
    expect(addAutoRouteWaypoint(waypoints, added, line).indexOf(added)).toBe(place);
  });

  it('puts those between where the router leads past them, and leaves the ends', () => {
    const aligned = alignWaypointsWithAutoRouteLegPoints(
      [at(0), at(10, 0.1), at(20)],
      [northward(1, 10), northward(10, 19)],
    );
    expect(aligned.map(({ coordinates }) => coordinates)).toEqual(northward(0, 10, 20));
  });

  it.each([
    [true, 0.05, 'auto_route_min_distance_error_message', false],
    [true, 10, 'auto_route_error_message', true],
    [true, 1300, 'auto_route_max_distance_error_message', false],
    [false, 1300, 'auto_route_no_connection_error_message', false],
  ])('says why there is no route (online: %s, %d km)', (isOnline, distance, message, isValid) => {
    const waypoints = [at(0), at(distance)];
    expect(defineAutoRouteErrorMessage(isOnline, waypoints, new NoWayError(), texts)).toBe(message);
    expect(validAutoRouteWaypointsByDistance(waypoints)).toBe(isValid);
  });
});

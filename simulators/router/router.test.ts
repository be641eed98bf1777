/*
 * Checks the ways that the route service gives over HTTP against the coast of the chart. A
 * question goes out through ask, legsOf takes the GeoJSON features from the answer, and landings
 * lays a leg over shores read straight from a chart opened here, so that the check does not lean
 * on the cells of the search. Server and chart are opened once and shared by the tests.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { CELL_ZOOM } from '../chart/coast/coastFile';
import { boxOf } from '../chart/geometry/rings';
import { type LngLat, toWorld } from '../chart/geometry/world';
import { SeaChart } from '../chart/seaChart';
import { type Simulators, startSimulators } from '../server';

let simulators: Simulators;
let chart: SeaChart;
beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
  chart = await SeaChart.open();
});
afterAll(() => simulators.close());

/**
 * Without a draught JSON.stringify drops the key, and the router then reckons with 0 metres.
 */
const ask = async (costing: string, draught: number | undefined, ...positions: LngLat[]) => {
  const json = JSON.stringify({
    costing,
    locations: positions.map(([lon, lat]) => ({ lat, lon })),
    costing_options: { boat: { erg_draft: draught } },
    responseFormat: 'geojson',
  });
  return fetch(`${simulators.origin}/stage/router/route/route?json=${encodeURIComponent(json)}`);
};

interface Leg {
  geometry: { coordinates: LngLat[] };
  properties: { depth_res: Record<string, number>; overhead?: number };
}
const legsOf = async (answer: Promise<Response>): Promise<Leg[]> => (await (await answer).json()).features;

/**
 * True on one side, false on the other and on the line itself: seen from (0, 0) to (1, 0), the
 * point (0, 1) gives 1, so true, and (0, -1) gives -1, so false.
 */
const turn = (ax: number, ay: number, bx: number, by: number, cx: number, cy: number) =>
  (bx - ax) * (cy - ay) - (by - ay) * (cx - ax) > 0;

/** The shores of a part of the chart: what its file has beyond its edges is only for measuring. */
const shoresIn = async (column: number, row: number) => {
  const { shores } = await chart.coastAt(CELL_ZOOM, column, row);
  // Four numbers make a piece: x and y of one end, then of the other.
  const pieces = Array.from({ length: shores.length / 4 }, (_, index) =>
    shores.subarray(4 * index, 4 * index + 4),
  );
  // The first end alone decides, so a piece across an edge counts for one tile only.
  const isInside = ([x = 0, y = 0]: Float64Array) =>
    Math.floor(x * 2 ** CELL_ZOOM) === column && Math.floor(y * 2 ** CELL_ZOOM) === row;
  return pieces.filter(isInside);
};

/** Stretches of a way that lead over a shore, by their numbers. */
const landings = async ({ geometry: { coordinates } }: Leg) => {
  const points = coordinates.map(toWorld);
  const { minX, minY, maxX, maxY } = boxOf(points);
  const found = new Set<number>();
  for (let column = Math.floor(minX * 2 ** CELL_ZOOM); column <= maxX * 2 ** CELL_ZOOM; column++) {
    for (let row = Math.floor(minY * 2 ** CELL_ZOOM); row <= maxY * 2 ** CELL_ZOOM; row++) {
      for (const [ax = 0, ay = 0, bx = 0, by = 0] of await shoresIn(column, row)) {
        points.forEach(([toX, toY], index) => {
          // The first point is paired with itself: turn then gets 0 for both ends of a shore, they
          // do not differ, and -1 is never added.
          const [fromX, fromY] = points[index - 1] ?? [toX, toY];
          // Both halves are needed: the first alone also holds for a shore that lies across the
          // line far beyond the stretch.
          const isMet =
            turn(fromX, fromY, toX, toY, ax, ay) !== turn(fromX, fromY, toX, toY, bx, by) &&
            turn(ax, ay, bx, by, fromX, fromY) !== turn(ax, ay, bx, by, toX, toY);
          if (isMet) found.add(index - 1);
        });
      }
    }
  }
  return [...found];
};

const TONSBERG: LngLat = [10.42, 59.262];
const FAERDER: LngLat = [10.4, 59.05];

it.each([
  ['the skerries off Tønsberg', 'boat_small', TONSBERG, FAERDER],
  ['the islands of Hvaler', 'boat', [10.85, 59.15], [11.15, 59.05]],
  ['the whole fjord', 'boat', [10.72, 59.9], [10.55, 59.0]],
] satisfies [string, string, LngLat, LngLat][])(
  'leads through %s: never over land, and always afloat',
  async (_, costing, from, to) => {
    const [leg] = await legsOf(ask(costing, 2, from, to));
    if (!leg) throw new Error('There is no way');
    const depths = Object.values(leg.properties.depth_res);
    expect(depths).toHaveLength(leg.geometry.coordinates.length - 1);
    expect(leg.geometry.coordinates[0]).toEqual([expect.closeTo(from[0]), expect.closeTo(from[1])]);
    expect(await landings(leg)).toEqual([]);
    // Near both ends the search may pass shallow water at a high cost, so four stretches at each
    // end are left out: of twelve, numbers 4 to 7 are checked.
    expect(Math.min(...depths.slice(4, -4))).toBeGreaterThan(2);
  },
  30_000,
);

it('sends small boats another way than large ones, and a deep keel a third', async () => {
  // Three metres of water show the difference: with a draught of 1 there are 2 under the keel,
  // which weighs 8 for boat and 1 for boat_small, while a draught of 4 closes such a cell outside
  // the harbours.
  const ways = await Promise.all([
    legsOf(ask('boat', 1, TONSBERG, FAERDER)),
    legsOf(ask('boat_small', 1, TONSBERG, FAERDER)),
    legsOf(ask('boat_small', 4, TONSBERG, FAERDER)),
  ]);
  expect(new Set(ways.map(([leg]) => JSON.stringify(leg?.geometry))).size).toBe(3);
  // Five metres in kilometres: this way passes under the lowest of the bridges.
  expect(ways[1]?.[0]?.properties.overhead).toBe(0.005);
}, 30_000);

it('tells each leg, and stays on the side of the date line on which it was asked', async () => {
  // 180.4 is the same meridian as -179.6, and must come back as it was asked.
  const legs = await legsOf(ask('boat', undefined, [179.6, -20], [180.4, -20], [180.4, -20.5]));
  expect(legs.map(({ geometry }) => geometry.coordinates.at(-1)?.[0])).toEqual([
    expect.closeTo(180.4),
    expect.closeTo(180.4),
  ]);
  expect(legs.flatMap(({ geometry }) => geometry.coordinates).every(([longitude]) => longitude > 179)).toBe(
    true,
  );
}, 30_000);

it.each([
  ['an unknown kind of boat', 'canoe', [TONSBERG, FAERDER]],
  ['a way to nowhere', 'boat', [TONSBERG]],
] satisfies [string, string, LngLat[]][])('refuses %s', async (_, costing, positions) => {
  // Both are refused while the question is read, before any way is searched.
  expect((await ask(costing, 1, ...positions)).status).toBe(400);
});

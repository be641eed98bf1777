/*
 * Starts the simulators once on a free port, with the date held still, and asks them over HTTP as
 * an app would. The helpers turn the XML forecast and the PNG pictures back into numbers, so that
 * the tests can compare what different addresses say about the same place and hour. Further tests
 * cover the marine forecast, addresses that must not be found, and the names of places.
 */
import { inflateSync } from 'node:zlib';
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { toWorld } from '../chart/geometry/world';
import { type Simulators, startSimulators } from '../server';

let simulators: Simulators;
beforeAll(async () => {
  // No fake timers are installed, so this holds the date alone and network calls go on as usual.
  // The tests below name the run of this very morning, so date and addresses have to be changed
  // together.
  vi.setSystemTime(Date.UTC(2026, 2, 15, 10, 20));
  simulators = await startSimulators({ port: 0 });
});
afterAll(async () => {
  vi.useRealTimers();
  await simulators.close();
});

const ask = (address: string) => fetch(simulators.origin + address);

const HOUR = 60 * 60 * 1000;

interface Entry {
  from: number;
  to: number;
  value: (element: string, attribute: string) => number;
}

/**
 * Reads the XML by pattern: each `<time>` element becomes an entry, and its inner text is searched
 * when a value is asked for. A moment has equal `from` and `to`.
 */
const forecastAt = async (longitude: number, latitude: number): Promise<Entry[]> => {
  const answer = await ask(`/met/weatherapi/locationforecast/2.0/classic?lon=${longitude}&lat=${latitude}`);
  const entries = (await answer.text()).matchAll(/<time [^>]*from="(.*?)" to="(.*?)">(.*?)<\/time>/g);
  return Array.from(entries, ([, from = '', to = '', values = '']) => ({
    from: Date.parse(from),
    to: Date.parse(to),
    // A missing element gives NaN, which fails the comparisons below, where a zero could pass for
    // a real value.
    value: (element, attribute) =>
      Number(new RegExp(`<${element} [^>]*${attribute}="(.*?)"`).exec(values)?.[1] ?? Number.NaN),
  }));
};

/** The colours of a picture by how far they are from its left and upper edge, as parts of it. */
const pictureOf = async (address: string) => {
  const file = Buffer.from(await (await ask(address)).arrayBuffer());
  // A PNG chunk is a length of four bytes, a name of four bytes and then its data. `start` is
  // where the data begins, so the length stands eight bytes before it. One IDAT chunk has to hold
  // the whole picture.
  const start = file.indexOf('IDAT') + 4;
  const rows = inflateSync(file.subarray(start, start + file.readUInt32BE(start - 8)));
  return (across: number, down: number) => {
    // A row is 1025 bytes: one for its filter, then 256 pixels of four bytes. The middle of the
    // picture is at 128 * 1025 + 1 + 4 * 128 = 131713. The bytes are colours as they stand only
    // while the rows are written without a filter.
    const pixel = Math.floor(down * 256) * 1025 + 1 + 4 * Math.floor(across * 256);
    return [...rows.subarray(pixel, pixel + 4)];
  };
};

/** Metres per second with what the legend shows beside them. */
const LEGEND = [
  [0, 102, 180, 247],
  [3, 69, 172, 202],
  [5, 62, 190, 151],
  [10, 122, 203, 62],
  [15, 235, 151, 115],
  [20, 224, 107, 235],
] as const;

describe('the weather', () => {
  it('is the same in the forecast, the arrows and the colours', async () => {
    const colourAt = await pictureOf('/maps/map/png/20260315wind06/wind9/2/1/1.png');
    const answer = await ask('/maps/weather/wind?published=20260315wind06&hour=9&z=2&x=1&y=1');
    const arrows = (await answer.json()) as { lon: number; lat: number; deg: number }[];
    const seen = new Set<number>();
    for (const { lon, lat, deg } of arrows.filter((_, index) => index % 2 === 0)) {
      // The run of 06 UTC and nine hours, the same moment that the picture and the arrows were
      // asked for.
      const at = Date.UTC(2026, 2, 15, 15);
      const told = (await forecastAt(lon, lat)).find(({ from, to }) => from === at && to === at);
      // Directions on either side of north are close: 0 against 359.8 differs by -359.8, which a
      // whole turn brings to 0.2. Arrows are rounded to whole degrees, hence the tolerance of one.
      const turned = deg - (told?.value('windDirection', 'deg') ?? 0);
      expect(Math.abs(turned - 360 * Math.round(turned / 360))).toBeLessThan(1);

      const speed = told?.value('windSpeed', 'mps') ?? 0;
      // Speeds that lie between the values of the legend are passed over, as the table has no
      // colour to expect for them.
      const nearest = LEGEND.find(([value]) => Math.abs(value - speed) < 0.3);
      if (nearest) {
        const [x, y] = toWorld([lon, lat]);
        // At zoom 2 the world is four tiles wide, so the fraction of 4 * x is the place within the
        // tile: 0.3125 gives 1.25, a quarter of the way across tile 1.
        const colour = colourAt((4 * x) % 1, (4 * y) % 1);
        const difference = colour
          .slice(0, 3)
          .map((part, index) => Math.abs(part - (nearest[index + 1] ?? 0)));
        expect(Math.max(...difference), `${speed} m/s at ${lon}, ${lat}`).toBeLessThan(25);
        expect(colour[3]).toBe(255);
        seen.add(nearest[0]);
      }
    }
    // Without this the test would pass even if no speed had come near the legend. At least four of
    // its values must have been met.
    expect(seen.size).toBeGreaterThan(3);
  });

  it('is told hour by hour, then every sixth one, with rain and sky for all the time between', async () => {
    const entries = await forecastAt(10.7391, 59.9133);
    const instants = entries.filter(({ from, to }) => from === to);
    const steps = instants.slice(1).map(({ from }, index) => (from - (instants[index]?.from ?? 0)) / HOUR);
    // A set keeps the order of first appearance, so the hourly steps have to come before the
    // longer ones.
    expect([...new Set(steps)]).toEqual([1, 6]);
    expect(steps.filter((step) => step === 1).length).toBeGreaterThanOrEqual(60);
    instants.forEach(({ from }, index) => {
      // Nothing follows the last moment, so its period is taken to be six hours long.
      const length = (steps[index] ?? 6) * HOUR;
      const between = entries.find((entry) => entry.from === from && entry.to === from + length);
      expect(between?.value('precipitation', 'value')).toBeGreaterThanOrEqual(0);
      expect(between?.value('symbol', 'number')).toBeGreaterThanOrEqual(1);
    });
  });

  it('has waves and tides at sea, and nothing inland', async () => {
    const marine = async (place: string) => {
      const answer = await ask(`/marine-forecast/premium/v1/marine.ashx?key=any&q=${place}&format=json&tp=6`);
      return ((await answer.json()) as { data: { weather?: { hourly: object[]; tides: object[] }[] } }).data;
    };
    const { weather = [] } = await marine('50.1%2C-5.0');
    expect(weather.map(({ hourly }) => hourly.length)).toEqual([4, 4, 4, 4, 4, 4, 4]);
    expect(weather[1]).toMatchObject({
      hourly: [{ time: '0', sigHeight_m: expect.stringMatching(/^\d+\.\d$/) }, {}, {}, { time: '1800' }],
      tides: [{ tide_data: expect.arrayContaining([expect.objectContaining({ tide_type: 'HIGH' })]) }],
    });
    // Comparing the whole answer also proves that no `weather` comes along with the error.
    expect(await marine('48.8%2C9.2')).toEqual({ error: [{ msg: expect.any(String) }] });
  });

  // Each address has one part that can't be served, such as a zoom beyond the closest pictures or
  // a negative row.
  it.each([
    '/maps/map/png/20240315wind07/wind9/0/0/0.png',
    '/maps/map/png/20240315wind06/wind10/0/0/0.png',
    '/maps/map/png/20240315wind06/sunshine9/0/0/0.png',
    '/maps/map/png/20240315wind06/wind9/3/0/0.png',
    '/maps/weather/wind?published=20240315wind06&hour=123&z=2&x=1&y=1',
    '/maps/weather/wind?published=20240315wind06&hour=9&z=2&x=1&y=-1',
  ])('has nothing at %s', async (address) => {
    expect((await ask(address)).status).toBe(404);
  });
});

it.each([
  ['Oslo', '59.9133', '10.7391', { address: { city: 'Oslo' } }],
  ['a town that is no city', '59.49', '10.35', { address: { town: 'Holmestrand' } }],
  ['the open ocean', '40', '-40', { error: 'Unable to geocode' }],
])('knows the address of %s', async (_, lat, lon, found) => {
  const answer = await ask(`/nominatim/reverse?lat=${lat}&lon=${lon}&format=json&addressdetails=1`);
  expect(await answer.json()).toMatchObject(found);
});

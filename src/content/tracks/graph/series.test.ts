import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { defaultSettings } from '@/core/settings/defaults';
import type { UserSettings } from '@/core/settings/userSettings';
import { valueAt, valuesOf } from '@/design/graph/series';
import type { TrackSample } from '../track';
import { processLorvexData } from '../trip/tripDatabase';
import { angleSeries } from './angles';
import { phonePoints, samplesOf } from './phoneSeries';
import { getLorvexUnitsScheme, getNonLorvexUnitsScheme } from './trackUnits';
import { getStartAndEnd, tripPoints } from './tripSeries';

const NOON = Date.parse('2027-06-01T12:00Z');
const metric: UserSettings = {
  ...defaultSettings('NO'),
  speedUnit: 'kmh',
  windUnit: 'm-s',
  verticalUnits: 'meters',
  temperatureUnit: 'C',
};
const imperial: UserSettings = {
  ...metric,
  speedUnit: 'knots',
  windUnit: 'mph',
  verticalUnits: 'feet',
  temperatureUnit: 'F',
};

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

describe('what a phone recorded', () => {
  const at = (time: number): TrackSample => ({ time, latitude: 59, longitude: 10, speed: 10 });

  it('is in order also when the clock was put back on the way', () => {
    expect(samplesOf([at(1), at(9), at(3), at(5)]).map(({ time }) => time)).toEqual([1, 3, 5, 9]);
    expect(samplesOf([1, 2])).toEqual([]);
  });

  it('is told in the units of the user', () => {
    const whole = Object.assign(at(1), { wind: 10, depth: 10, waterTemp: 10 });
    const read = (settings: UserSettings) => {
      const labels = getNonLorvexUnitsScheme(settings);
      return ['speed', 'wind', 'depth', 'waterTemp'].map(
        (name) => `${phonePoints([whole], name, settings)[0]?.value} ${labels[name]}`,
      );
    };
    expect(read(metric)).toEqual(['36 km/h', '10 m/s', '10 m', '10 °C']);
    expect(read(imperial)).toEqual(['19.44 kts', '22.37 mph', '32.8 ft', '50 °F']);
  });
});

it.each([
  ['before the wind', [170, -174], 0.5, 178],
  ['before the wind, a little later', [170, -174], 0.75, -178],
  ['in a tack', [40, -40], 0.5, 0],
  ['to the north', [350, 20], 0.5, 5],
  ['after a circle', [-100, 10, 120, -130, -20, 90, -160], 6, -160],
])('reads an angle the shorter way round: %s', (_where, angles, time, read) => {
  const { points, asMeasured } = angleSeries(angles.map((value, index) => ({ time: index, value })));
  expect(asMeasured(valueAt(points, time) ?? Number.NaN)).toBe(read);
});

it('keeps the line of a boat that turns circles within its graph, and names the angles of a compass', () => {
  const turning = Array.from({ length: 100 }, (_, time) => ({ time, value: (30 * time) % 360 }));
  const { points, marksBetween, asMeasured } = angleSeries(turning);
  const values = valuesOf(points);
  expect(values[1] - values[0]).toBeLessThanOrEqual(900);
  expect(points.map(({ value }) => asMeasured(value))).toEqual(turning.map(({ value }) => value));
  expect(marksBetween([130, 220])).toEqual([150, 180, 210]);
});

describe('what a sailing processor measured', () => {
  const structure = {
    'Boat Speed': 'knots',
    'True Wind Speed': 'knots',
    Depth: 'feet',
    'Keel Depth': 'metre',
    Odd: 'furlong',
  };
  /** Ten times a second, and the slow ones in every tenth row. */
  const samples = Array.from({ length: 35 }, (_, index) => ({
    timestamp: new Date(NOON + 100 * index).toISOString(),
    value: {
      'Boat Speed': index,
      'Keel Depth': 10,
      ...(index % 10 === 4 && { 'True Wind Speed': index === 14 ? 0 : 10, Depth: 100 }),
    },
  }));
  beforeEach(async () => {
    await run.phone.platform.files.writeText('t-0.json', JSON.stringify(samples));
    await processLorvexData(0, 't', 't-0', structure);
  });

  const read = async (column: string, settings = imperial) => {
    const edges = await getStartAndEnd('t');
    const points = edges && (await tripPoints(column, { tripId: 't', structure, edges, settings }));
    return points?.map(({ time, value }) => [(time - NOON) / 1000, value]);
  };

  it('is read once a second from the first to the last row, the slow values where there are any', async () => {
    expect(await read('Boat_Speed')).toEqual([
      [0, 0],
      [1, 10],
      [2, 20],
      [3, 30],
      [3.4, 34],
    ]);
    expect(await read('True_Wind_Speed', { ...imperial, windUnit: 'knots' })).toEqual([
      [0.4, 10],
      [1.4, 0],
      [2.4, 10],
      [3.4, 10],
    ]);
    expect(await read('Gone')).toEqual([]);
  });

  it.each([
    [metric, ['km/h', 'm/s', 'm', 'm', ''], [18.5, 5.14, 30.5, 10]],
    [imperial, ['kts', 'mph', 'ft', 'ft', ''], [10, 11.5, 100, 32.8]],
  ])('is told in the units of the user, and the wind in its own', async (settings, labels, values) => {
    expect(Object.values(getLorvexUnitsScheme(structure, settings))).toEqual(labels);
    const columns = ['Boat_Speed', 'True_Wind_Speed', 'Depth', 'Keel_Depth'];
    const told = await Promise.all(columns.map((column) => read(column, settings)));
    expect(told.map((points, index) => points?.[index === 0 ? 1 : 0]?.[1])).toEqual(values);
  });
});

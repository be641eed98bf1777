import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { defaultSettings } from '@/core/settings/defaults';
import type { UserSettings } from '@/core/settings/userSettings';
import type { TrackSample } from '../track';
import { processLorvexData } from '../trip/tripDatabase';
import { getFilteredData, getNonLorvexItems } from './phoneSeries';
import { getLorvexUnitsScheme, getNonLorvexUnitsScheme } from './trackUnits';
import { getLorvexItems, getStartAndEnd } from './tripSeries';

const MINUTE = 60_000;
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

describe('what a phone recorded', () => {
  const at = (...minutes: number[]): TrackSample[] =>
    minutes.map((minute) => ({ time: minute * MINUTE, latitude: 59, longitude: minute, speed: 10 }));
  const minutesOf = (samples: readonly TrackSample[]) => samples.map(({ time }) => time / MINUTE);

  it.each([
    ['with samples has them and their neighbours', [4, 6], [3, 5, 7]],
    ['between two samples that are far apart has the nearest and its neighbours', [30, 31], [5, 7, 90]],
    ['at the edge of the longest pause grows until the nearest sample is in it', [85, 87], [7, 90, 91]],
    ['after the end has the last ones', [200, 201], [90, 91]],
  ])('a window %s', (_what, [from = 0, to = 0], found) => {
    const samples = at(1, 3, 5, 7, 90, 91);
    expect(minutesOf(getFilteredData(from * MINUTE, to * MINUTE, samples))).toEqual(found);
  });

  it.each([
    [1, 1],
    [149, 149],
    [250, 84],
  ])('is thinned from %i samples to %i', (count, left) => {
    const samples = at(...Array.from({ length: count }, (_, minute) => minute));
    expect(getNonLorvexItems(0, 1000 * MINUTE, 100, samples, metric)).toHaveLength(left);
  });

  it('is told in the units of the user', () => {
    const [sample] = at(1);
    const whole = Object.assign(sample!, { wind: 10, depth: 10, waterTemp: 10 });
    const read = (settings: UserSettings) => {
      const labels = getNonLorvexUnitsScheme(settings);
      const [found] = getNonLorvexItems(0, 2 * MINUTE, 100, [whole], settings);
      return ['speed', 'wind', 'depth', 'waterTemp'].map(
        (name) => `${Reflect.get(found!, name)} ${labels[name]}`,
      );
    };
    expect(read(metric)).toEqual(['36 km/h', '10 m/s', '10 m', '10 °C']);
    expect(read(imperial)).toEqual(['19.44 kts', '22.37 mph', '32.8 ft', '50 °F']);
  });
});

describe('what a sailing processor measured', () => {
  const structure = { 'Boat Speed': 'knots', 'True Wind Speed': 'knots', Depth: 'feet', Odd: 'furlong' };
  /** Every two seconds, and the slow ones in every third row. */
  const samples = Array.from({ length: 10 }, (_, index) => ({
    timestamp: new Date(NOON + 2000 * index).toISOString(),
    value: { 'Boat Speed': index, ...(index % 3 === 1 && { 'True Wind Speed': 10, Depth: 100 }) },
  }));
  let run: Run;
  beforeEach(async () => {
    run = await Run.start();
    await run.phone.platform.files.writeText('t-0.json', JSON.stringify(samples));
    await processLorvexData(0, 't', 't-0', structure);
  });
  afterEach(() => run.end());

  const read = async (limit: number, userSettings = imperial) => {
    const window = { start: NOON, end: NOON + 20_000 };
    const rows = await getLorvexItems({
      ...window,
      userSettings,
      lorvexUnits: structure,
      tripId: 't',
      limit,
    });
    return rows.map((row) => [(row.time - NOON) / 1000, row.Boat_Speed, row.True_Wind_Speed]);
  };

  it('begins and ends with its first and last sample', async () => {
    expect(await getStartAndEnd('t')).toEqual({ start: NOON, end: NOON + 18_000 });
  });

  it('has a row for each part of a window, which takes slow values from the last one that had any', async () => {
    expect(await read(5)).toEqual([
      [0, 0, 0],
      [4, 2, 0],
      [8, 4, 11.5],
      [12, 6, 11.5],
    ]);
    // Samples are farther apart than these parts.
    expect((await read(20)).map(([time]) => time).slice(0, 5)).toEqual([0, 2, 2, 4, 4]);
  });

  it('is told in the units of the user, and the wind in its own', async () => {
    expect(getLorvexUnitsScheme(structure, metric)).toEqual({
      Boat_Speed: 'km/h',
      True_Wind_Speed: 'm/s',
      Depth: 'm',
      Odd: '',
    });
    expect((await read(10, metric))[4]).toEqual([8, 7.42, 5.14]);
  });
});

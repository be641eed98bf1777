import { describe, expect, it } from 'vitest';
import * as units from '.';

const {
  addDistanceToFirstPoint,
  addDistanceToPlaces,
  addLengthToArrayItems,
  convertTime12to24,
  filterDuplications,
  filterSpeedPoints,
  getConvertedSpeed,
  getConvertedSpeedFromKnots,
  getDynamicRoundedDistance,
  groupByKey,
  msToBeaufort,
} = units;

/**
 * Wraps the key in brackets and upper-cases it, so that a test can see both that the lookup took
 * place and whether the caller lower-cased its result.
 */
const t = (key: string) => `<${key.toUpperCase()}>`;
const texts = { t, lookUp: t };

describe('conversions and their rounding', () => {
  // Each function is called with the value alone, so dynamicRoundValue works with its default
  // limit of 100. The halves are picked for their direction: -0.25 becomes -2.5 tenths and goes up
  // to -0.2, whereas toFloat takes -0.125, which is exact in binary, away from zero to -0.13.
  // Likewise -2.5 °C is 27.5 °F and gives 28.
  const cases: [convert: (value: number) => number, value: number, result: number][] = [
    [units.msToKnots, 10, 19.44],
    [units.knotsToMS, 10, 5.14],
    [units.msToMPH, 10, 22.37],
    [units.msToKMH, 10, 36],
    [units.kmhToMps, 10, 2.78],
    [units.mphToKnots, 10, 8.69],
    [units.kmhToKnots, 10, 5.4],
    [units.metersToFeets, 30, 98.4],
    [units.metersToFeets, 30.47, 100],
    [units.metersToFeets, 100, 328],
    [units.feetsToMeters, 100, 30.5],
    [units.feetsToMeters, 1000, 305],
    [units.kmToMeters, 0.0125, 13],
    [units.metersToKm, 1234, 1.23],
    [units.kmToNauticalMiles, 3, 1.62],
    [units.metersToNauticalMiles, 1852, 1],
    [units.metersToNauticalMiles, 200_000, 108],
    [units.feetsToNauticalMiles, 10_000, 1.65],
    [units.celsiusToFahrenheit, -2.5, 28],
    [units.fahrenheitToCelsius, 75, 24],
    [units.roundValue, -0.25, -0.2],
    [units.dynamicRoundValue, 99.94, 99.9],
    [units.dynamicRoundValue, 100.4, 100],
    [units.toFloat, 1.005, 1],
    [units.toFloat, 0.125, 0.13],
    [units.toFloat, -0.125, -0.13],
  ];

  for (const [convert, value, result] of cases) {
    it(`${convert.name} of ${value} is ${result}`, () => {
      // toBe compares without tolerance, so a leftover such as 19.440000000000001 would fail.
      expect(convert(value)).toBe(result);
    });
  }

  it('reads numeric texts, and no speed as 0 knots', () => {
    expect(units.toFloat('2.5')).toBe(2.5);
    expect(units.msToKnots()).toBe(0);
  });
});

describe('Beaufort', () => {
  // The pairs stand on either side of a limit, and the limit itself belongs to the higher force:
  // 7.99 is 4, 8 is 5. NaN and a missing speed are expected as force 1, not 0.
  it.each([
    [0.29, 0],
    [0.3, 1],
    [7.99, 4],
    [8, 5],
    [32.59, 11],
    [32.6, 12],
    [Number.NaN, 1],
    [undefined, 1],
  ])('%s m/s is force %i', (speed, force) => {
    expect(msToBeaufort(speed)).toBe(force);
  });
});

describe('values in the unit of the user', () => {
  // The numbers are, in order, 10 m/s in the unit, 10 knots in the unit, and 10 of the unit taken
  // through convertSpeedToKnots. The second column shows the intermediate rounding: 10 knots
  // become 5.14 m/s, then 11.5 mph.
  it.each([
    ['knots', 19.44, 10, 10],
    ['mph', 22.37, 11.5, 8.69],
    ['kmh', 36, 18.5, 5.4],
    ['beaufort', 5, 3, 10],
    ['m-s', 10, 5.14, 10],
  ] as const)('speeds in %s', (unit, fromTenMS, fromTenKnots, tenInKnots) => {
    expect(getConvertedSpeed(10, unit)).toBe(fromTenMS);
    expect(getConvertedSpeedFromKnots(10, unit)).toBe(fromTenKnots);
    expect(units.convertSpeedToKnots(10, unit)).toBe(tenInKnots);
  });

  it('writes a speed with or without its unit', () => {
    // The 3 comes from rounding m/s to whole numbers; the same 2.5 m/s in knots keeps two
    // decimals.
    expect(units.getComputedSpeedString(2.5, 'm-s', texts)).toBe('3 <M-S>');
    expect(units.getComputedSpeedString(2.5, 'knots', texts, false)).toBe('4.86');
    expect(units.transformActiveSpeedUnit('kmh', texts)).toBe('<kmh>');
    // Covers the four shapes of an entry: a number, a list whose second member must be ignored, a
    // numeric text and null.
    expect(units.getTrackSpeedData([1, [2, 1700000000], '12.5', null], 'kmh')).toEqual([3.6, 7.2, 45, 0]);
  });

  it('leaves stored metres untouched and converts to feet', () => {
    // Four decimals are more than any rounding used for heights would leave, so an unchanged value
    // proves that metres aren't rounded.
    expect(units.getConvertedHeight(3.1234, 'meters')).toBe(3.1234);
    expect(units.getConvertedHeight(10, 'feet')).toBe(32.8);
    // The same 10 m, 32.808 ft, give 32.8 as a height and 33 here, which keeps the two functions
    // apart.
    expect(units.getActiveVerticalValue('feet', 10)).toBe(33);
    expect(units.getActiveVerticalValue('meters', 3.1234)).toBe(3.1234);
    expect([units.getScaleUnitSystem('feet'), units.getScaleUnitSystem()]).toEqual(['imperial', 'metric']);
  });

  it('converts temperatures from where they are stored', () => {
    // Math.round takes the half toward plus infinity, hence -2 and not -3.
    expect(units.getConvertedTemperature(-2.5, 'C')).toBe(-2);
    expect(units.getConvertedTemperature(20, 'F')).toBe(68);
    expect(units.getConvertedTemperatureInverse(75, 'C')).toBe(24);
    expect(units.getConvertedTemperatureInverse(75, 'F')).toBe(75);
  });

  // `as const` keeps the units as literal types, which the function's parameter requires. The
  // first two rows lie just below and exactly on the change to nautical miles.
  it.each([
    [6075.999, 'feet', { value: 6076, unit: 'ft' }],
    [6076, 'feet', { value: 1, unit: 'nm' }],
    [999.994, 'meters', { value: 999.99, unit: 'm' }],
    [1000, 'meters', { value: 1, unit: 'km' }],
    [2500, 'meters', { value: 2.5, unit: 'km' }],
  ] as const)('a distance of %d %s', (distance, unit, shown) => {
    expect(getDynamicRoundedDistance(distance, unit)).toEqual(shown);
  });
});

describe('clock', () => {
  // Twelve is the hour that needs care: 12 % 12 is 0, which stays 0 for AM and becomes 12 for PM.
  // Without a marker the remainder isn't taken, so 12:30 stays as it is.
  it.each([
    ['12:00 AM', '00:00'],
    ['05:23 AM', '05:23'],
    ['12:05 PM', '12:05'],
    ['1:07 PM', '13:07'],
    ['09:30', '09:30'],
    ['12:30', '12:30'],
  ])('%s is %s', (text, result) => {
    expect(convertTime12to24(text)).toBe(result);
  });

  it('shows the weekday in place of the time', () => {
    // The height is there to show that other fields are carried over.
    expect(units.replaceTimeWithDay({ day: 'Tuesday', time: '06:00', height: 1 })).toEqual({
      day: 'Tuesday',
      time: 'Tue',
      height: 1,
    });
    expect(units.replaceTimeWithDay(undefined)).toBeNull();
  });
});

describe('map and geography', () => {
  it('gives the ground that a pixel covers', () => {
    // At the equator the cosine is 1, and zoom 0 still divides by 2 because of the larger tiles.
    expect(units.metersPerPixel(0, 0)).toBe(156543.03392 / 2);
    // The cosine of 60° is one half, so this is 78271.5 / 2 ** 11. It is compared with a tolerance
    // because the cosine isn't exact in floating point.
    expect(units.metersPerPixel(60, 10)).toBeCloseTo(38.2185, 4);
  });

  it('adds distances in nautical miles, but keeps one that is there', () => {
    // The place lies one degree from the reference, about 111 km or 60.04 nautical miles. The
    // second item brings its own distance of 3, which must win.
    const geometry = { coordinates: [0, 1] };
    const places = addDistanceToPlaces([{ geometry }, { geometry, distance: 3 }], [0, 0]);
    expect(places.map(({ distance }) => distance)).toEqual([60.04, 3]);
  });

  it('measures lines from their first position, and survives one without a line', () => {
    const coordinates = [
      [0, 1],
      [0, 2],
    ];
    // A full line, one with no positions and one with no geometry: the last two get no distance
    // but a length of 0.
    const lines = [{ geometry: { coordinates } }, { geometry: { coordinates: [] } }, { geometry: null }];
    expect(addDistanceToFirstPoint(lines, [0, 0]).map(({ distance }) => distance)).toEqual([
      60.04,
      undefined,
      undefined,
    ]);
    // The first line runs over one degree of latitude, hence 111 km.
    expect(addLengthToArrayItems(lines).map(({ length }) => Math.round(length))).toEqual([111, 0, 0]);
  });
});

describe('numbers and lists', () => {
  it('writes parts and percentages', () => {
    expect(units.getIntegerPartAndPadLeft('7.25', 2)).toBe('07');
    // Padding fills up but doesn't cut: three digits stay three at a width of 2.
    expect(units.getIntegerPartAndPadLeft('123.4', 2)).toBe('123');
    expect(units.twoDecimalsToPercentage(0.125)).toBe('13');
    // The value 3 lies 25 percent below 4, and 100 - 25 is 75.
    expect(units.getPercantageDifference(4, 3)).toBe(75);
  });

  it('groups by a key in the order of first occurrence', () => {
    // The hour is merely the row's index and tells the two rows of day 20 apart. With 20 before 3,
    // a result sorted by number would fail.
    const rows = [20, 3, 20].map((day, hour) => ({ day, hour }));
    expect([...groupByKey(rows, 'day')]).toEqual([
      ['20', [rows[0], rows[2]]],
      ['3', [rows[1]]],
    ]);
  });

  it('drops what was seen, and counts absent keys as one value', () => {
    // 'a' and 'c' both lack an id, so 'c' counts as a repeat of 'a', just as 'd' repeats 'b'.
    const items: { id?: number; name: string }[] = [
      { name: 'a' },
      { id: 1, name: 'b' },
      { name: 'c' },
      { id: 1, name: 'd' },
    ];
    expect(filterDuplications(items, 'id').map(({ name }) => name)).toEqual(['a', 'b']);
  });

  // 101 speeds give a step of floor(1.01) + 1 = 2, which keeps the indices 0 to 100 by twos, 51 in
  // all. 250 give a step of 3 and keep 84.
  it.each([
    [101, 51],
    [250, 84],
  ])('thins %i speeds to %i', (recorded, kept) => {
    const track = {
      name: 'Round the island',
      speed_distribution: Array.from({ length: recorded }, (_, i) => i),
    };
    const thinned = filterSpeedPoints(track);
    expect(thinned.speed_distribution).toHaveLength(kept);
    expect(thinned.speed_distribution[0]).toBe(0);
    expect(thinned.name).toBe(track.name);
  });

  it('leaves a short track alone', () => {
    const track = { speed_distribution: Array(100).fill(1) };
    // Exactly 100 speeds are still within the maximum, and toBe demands the same object, not an
    // equal copy.
    expect(filterSpeedPoints(track)).toBe(track);
  });
});

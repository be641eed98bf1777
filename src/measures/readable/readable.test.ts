/*
 * Holds the texts that users read for times, dates, lengths, bearings, positions and units to
 * their exact wording. Most cases are tables of an input and its text, chosen at the edges where a
 * unit, a rounding or a wording changes. A platform for tests is installed before each case, and
 * cases that depend on the present moment set a fake clock first.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { i18n as texts } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { TIME } from '../constants';
import * as readable from '.';

const { MIN, HOUR, DAY, MONTH } = TIME;

beforeEach(() => {
  installPlatform(createTestPlatform().platform);
});

describe('durations', () => {
  // The unit is picked before the number is rounded. 59.5 s is still under a minute and becomes 60
  // sec; 3599 s is 59.98 minutes and becomes 60 min.
  it.each([
    [0, '0 sec'],
    [59.5, '60 sec'],
    [3599, '60 min'],
    [2 * DAY, '2 days'],
  ])('%d s in one unit: %s', (duration, text) => {
    expect(readable.timeString(duration, texts)).toBe(text);
  });

  // Parts are cut, not rounded, so a second short of a day is 23h 59m. Seconds are still told at 5
  // minutes but no longer at 6, and from 7 days on the text stops counting.
  it.each([
    [0, '0s'],
    [45, '45s'],
    [200, '3m 20s'],
    [300, '5m 0s'],
    [360, '6 min'],
    [9000, '2h 30m'],
    [DAY - 1, '23h 59m'],
    [DAY + HOUR, '1day 1h'],
    [3 * DAY + 5 * HOUR, '3 days 5h'],
    [7 * DAY, 'more 7 days'],
  ])('%d s of travel: %s', (duration, text) => {
    expect(readable.travelDurationTimeString(duration, texts)).toBe(text);
  });

  // Without days the hours run on past 24: 90,000 s are 25 hours. With days they are 1 day and 1
  // hour, and the minutes go. A key that is present but undefined would pass, since toEqual
  // overlooks it.
  it.each([
    [59.9, false, { sec: 59 }],
    [90_000, false, { hours: 25, minutes: 0 }],
    [90_000, true, { days: 1, hours: 1 }],
    [HOUR, true, { hours: 1, minutes: 0 }],
  ])('%d s in parts, with days: %s', (duration, withDays, parts) => {
    expect(readable.travelDurationTimeObject(duration, withDays)).toEqual(parts);
  });

  // 3725.9 s are 1 h, 2 min and 5.9 s; once there are hours the seconds are left out. Seconds may
  // come as text, and hours may grow to three digits.
  it.each([
    [3725.9, '01h 02m'],
    ['125', '02m 05s'],
    [7, '07s'],
    [100 * HOUR, '100h 00m'],
  ])('%s s of recording: %s', (elapsed, text) => {
    expect(readable.trackRecordingTimeString(elapsed, texts)).toBe(text);
  });

  it('tells when the boat arrives, if it does', () => {
    // The clock stands at Wednesday 5 July, 23:30, as months count from 0. Arrival on the same day
    // needs the time alone, and a later day its weekday. Six days and an hour on it is Wednesday
    // again, which could be mistaken for today, so the date is written.
    vi.useFakeTimers({ now: new Date(2023, 6, 5, 23, 30) });
    const arrival = (duration: number) => readable.timeOfArrivalString(duration, texts);
    expect([20 * MIN, 45 * MIN, 6 * DAY, 6 * DAY + HOUR].map(arrival)).toEqual([
      '23:50',
      'Thu 00:15',
      'Tue 23:30',
      '12 Jul 00:30',
    ]);
    expect(arrival(Number.POSITIVE_INFINITY)).toBe('');
    expect(readable.getTimeIntervalString([7, 13])).toBe('07 - 13');
  });

  // A moment still to come counts as just now. Ages are cut to whole units: one second short of
  // two days is still 1 day ago.
  it.each([
    [-60, 'Just now'],
    [14, 'Just now'],
    [15, '15s ago'],
    [60, '1m ago'],
    [3599, '59m ago'],
    [DAY - 1, '23 hours ago'],
    [DAY, '1 day ago'],
    [2 * DAY - 1, '1 day ago'],
    [2 * DAY, '2 days ago'],
    [MONTH - 1, '30 days ago'],
    [MONTH, '1 months ago'],
  ])('%d s ago: %s', (age, text) => {
    const now = Date.UTC(2023, 6, 5);
    expect(readable.getTimeAgoString(new Date(now - age * 1000).toISOString(), now, texts)).toBe(text);
  });
});

describe('dates', () => {
  // Built from local parts, so the expected texts hold in whatever time zone the tests run.
  const moment = new Date(2023, 6, 5, 14, 5, 9);

  it('has a form for every place on the screen', () => {
    expect(readable.getReadableDate(moment, texts)).toBe('14:05:09, 5 Jul 2023');
    expect(readable.getShortReadableDate(moment.toISOString(), true, texts)).toBe('5 July 2023');
    expect(readable.getShortReadableDate(moment.getTime(), false, texts, true)).toBe('5 Jul 23');
    expect(readable.getReadableTime(moment)).toBe('14:05');
    expect(readable.getFormattedDate(moment)).toBe('05/07/2023');
    expect(readable.getFormattedDate(moment, '.')).toBe('05.07.2023');
    expect(readable.getDayTimeSummary(moment.getDay(), 7, 5, texts)).toBe('Wednesday 07:05');
    expect(readable.getPlaceTitle('Skerry', moment, texts)).toBe('Nearby Skerry 2023.07.5');
  });

  it('is that day wherever the reader is, when a text names a day alone', () => {
    // JavaScript reads a date without a time as midnight UTC, which in New York is still the
    // evening of 4 July. Plain local formatting would be a day off.
    vi.stubEnv('TZ', 'America/New_York');
    expect(readable.getFormattedDate('2023-07-05')).toBe('05/07/2023');
    vi.unstubAllEnvs();
  });

  // Null needs a check of its own, because new Date(null) is a valid date at the start of 1970.
  it.each([undefined, null, '', 'soon', Number.NaN, new Date(Number.NaN)])('is empty for %s', (input) => {
    expect([
      readable.getReadableDate(input, texts),
      readable.getReadableMoment(input, texts, 'Europe/Oslo'),
      readable.getShortReadableDate(input, true, texts),
      readable.getReadableTime(input),
      readable.getFormattedDate(input),
    ]).toEqual(['', '', '', '', '']);
  });

  // Auckland is 12 hours ahead in July, so 23:30 UTC falls on the next morning; New York is 5
  // hours behind in January, which leads back into the old year. An unknown zone falls back to
  // local time.
  it.each([
    ['2023-07-05T23:30:00Z', 'Pacific/Auckland', '11:30:00, 6 Jul 2023'],
    [Date.UTC(2023, 0, 1, 2), 'America/New_York', '21:00:00, 31 Dec 2022'],
    ['2023-07-05T23:30:00', 'Unknown/Zone', '23:30:00, 5 Jul 2023'],
  ])('reads %s in %s', (input, zone, text) => {
    expect(readable.getReadableMoment(input, texts, zone)).toBe(text);
  });

  it('marks today in the row of days', () => {
    vi.useFakeTimers({ now: moment });
    expect(readable.getFirstLetterOfDay(new Date(2023, 6, 5, 0, 1), texts)).toBe('Today');
    // The same day and month a year earlier is not today; it was a Tuesday.
    expect(readable.getFirstLetterOfDay(new Date(2022, 6, 5), texts)).toBe('T');
    expect(readable.isToday(new Date(2023, 6, 6))).toBe(false);
  });
});

describe('lengths, speeds and bearings', () => {
  // Exactly 2 km is still told in the small unit, anything above in nautical miles: 5 / 1.852 is
  // 2.7. Small lengths keep a decimal, as in 39.4 ft, while 4921 ft has none.
  it.each([
    [5, 'meters', undefined, '2.7 nm'],
    [5, 'meters', 0, '3 nm'],
    [2.001, 'feet', undefined, '1.08 nm'],
    [2, 'meters', undefined, '2000 m'],
    [1.5, 'feet', undefined, '4921 ft'],
    [0.012, 'feet', undefined, '39.4 ft'],
  ] as const)('%d km in %s, precision %s: %s', (kilometres, unit, precision, text) => {
    expect(readable.computeLengthLabel(kilometres, unit, texts, precision)).toBe(text);
  });

  // Heights are cut after the first decimal. Rounding would turn 18.59 m into 18.6 m, and 18.5 m,
  // which is 60.69 ft, into 60.7 ft.
  it.each([
    [0.0185, 'meters', '18.5 m'],
    [0.01859, 'meters', '18.5 m'],
    [0.0041, 'meters', '4.1 m'],
    [0.0185, 'feet', '60.6 ft'],
  ] as const)('a bridge of %d km is told in %s as no higher than it is: %s', (kilometres, unit, text) => {
    expect(readable.computeClearanceLabel(kilometres, unit, texts)).toBe(text);
  });

  // Normalising comes before rounding, so 359.6 ends as 360 and not as 0. Rounding -0.4 gives
  // negative zero, which is written without its sign.
  it.each([
    [359.6, true, '360°'],
    [-10, true, '350°'],
    [-0.4, false, '0°'],
    [-0.6, false, '-1°'],
  ])('a bearing of %d, normalised %s: %s', (bearing, isNormalised, text) => {
    expect(readable.getBearingLabel(bearing, isNormalised)).toBe(text);
  });

  // A tenth of a degree of latitude is 6 nautical miles, an hour's way at 6 knots. A speed close
  // to zero is treated like none, and the time is left out.
  it('describes a leg, with its time when the boat moves', () => {
    const describeLeg = readable.getComputeTravelDetailsFunction(texts);
    expect(describeLeg([10, 59], [10, 59.1], 6)).toBe('6 nm (60 min) – 0°');
    expect(describeLeg([10, 59], [10, 59.1])).toBe('6 nm – 0°');
    expect(describeLeg([10, 59], [10, 59.1], 0.001)).toBe('6 nm – 0°');
  });

  it('describes a vessel on the move', () => {
    const vessel = { speed: 5, heading: 124, geometry: { coordinates: [10, 59] } };
    // The vessel's speed is in metres per second: 5 m/s are 9.72 knots.
    expect(readable.getVesselSpeedAndHeadingString(vessel, texts)).toBe('9.72 knots at 124°');
    expect(readable.getVesselSpeedAndHeadingString(undefined, texts)).toBeUndefined();
  });

  // Text is not converted, even when it reads as a number.
  it.each([
    [4, 1, false, '4'],
    [4, 1, true, '4.0'],
    [3.25, 1, false, '3.3'],
    ['4', 1, false, undefined],
  ])('formats %s with %i decimals, forced %s: %s', (value, decimals, isForced, text) => {
    expect(readable.formatNumber(value, decimals, isForced)).toBe(text);
  });
});

describe('positions and words', () => {
  it('writes positions as the user does', () => {
    const { localizeCoordinatesUnit } = readable;
    expect(localizeCoordinatesUnit([-5.25, -59.5], 'decimals', texts)).toBe('S 59.500000 W 5.250000');
    expect(localizeCoordinatesUnit([-5.25, 59.5], 'ddm', texts)).toBe("N 59°30.0000' W 005°15.0000'");
    expect(localizeCoordinatesUnit([180.8, 59.5], 'decimals', texts)).toBe('N 59.500000 W 179.200000');
    // Beyond the date line to the west, -180.5 counts as 179.5, which is 179°30' east.
    expect(localizeCoordinatesUnit([-180.5, 59.5], 'ddm', texts)).toBe("N 59°30.0000' E 179°30.0000'");
    expect(localizeCoordinatesUnit(undefined, 'decimals', texts, false)).toEqual([
      'N 0.000000',
      'E 0.000000',
    ]);
  });

  // Each limit belongs to the calmer state: exactly 2 m are whitecaps, and spray needs more.
  it.each([
    [2.1, 'Breaking waves and spray'],
    [2, 'Whitecaps'],
    [1, 'Small waves'],
    [0.5, 'Ripples'],
    [0.1, 'Smooth'],
  ])('waves of %d m: %s', (height, text) => {
    expect(readable.getWaveStateString(height, texts)).toBe(text);
  });

  it('finds the words of units, tides and categories', () => {
    expect([
      readable.getTemperatureUnit('F', texts),
      readable.getUnitAbbreviation('feet', texts),
      readable.getTideType('HIGH', texts),
      readable.getCategoryName('Anchoring', texts),
    ]).toEqual(['°F', 'ft', 'High tide', 'Anchoring spot']);
  });
});

import { expect, it } from 'vitest';
import { calculateMoonPhase } from './moonPhase';
import { getWeatherLabel, getWeatherMapIcon, getWeatherTypeImage } from './weatherSymbols';

// Phases and lit parts as the almanac has them.
it.each([
  ['2024-04-08T18:21Z', 'moon_phase_new_moon', 0],
  ['2024-04-11T12:00Z', 'moon_phase_waxing_crescent', 12],
  ['2024-04-15T19:13Z', 'moon_phase_first_quarter', 50],
  ['2024-04-20T00:00Z', 'moon_phase_waxing_gibbous', 86],
  ['2024-04-23T23:49Z', 'moon_phase_full_moon', 100],
  ['2024-05-01T11:27Z', 'moon_phase_last_quarter', 50],
  ['2024-05-05T00:00Z', 'moon_phase_waning_crescent', 14],
  ['1999-08-11T11:03Z', 'moon_phase_new_moon', 0],
])('at %s the moon is in %s', (time, label, illumination) => {
  const phase = calculateMoonPhase(new Date(time));
  expect(phase.label).toBe(label);
  expect(Math.abs(phase.illumination - illumination)).toBeLessThanOrEqual(2);
});

it.each([
  [1, 'weather_clear', 'weather_callout_top_clear'],
  [101, 'weather_clear', 'weather_callout_top_clear'],
  [10, 'weather_rain', 'weather_callout_top_rain_night'],
  [undefined, 'weather_none_available', 'weather_callout_top_none_available'],
  [Number.NEGATIVE_INFINITY, 'weather_none_available', 'weather_callout_top_none_available'],
  [99, 'weather_none_available', 'weather_callout_top_none_available'],
])('symbol %s is %s', (symbol, label, icon) => {
  expect([getWeatherLabel(symbol), getWeatherMapIcon(symbol)]).toEqual([label, icon]);
  expect(getWeatherTypeImage(symbol)).toMatch(/^<svg/);
});

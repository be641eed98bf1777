import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { loginSuccess } from '@/core/session/authActions';
import { defaultSettings } from '@/core/settings/defaults';
import { getUserSettings } from '@/core/settings/selectors';
import type { UserSettings } from '@/core/settings/userSettings';
import { ModalType } from '@/ui/modals/modalTypes';
import WeatherPreferencesScreen from './WeatherPreferencesScreen';
import { getDescription, getInfo, type WeatherField, weatherRanges } from './weatherRanges';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it.each<[WeatherField, start: string, end: string, Partial<UserSettings>, info: string, names?: string]>([
  ['windSpeed', '0', '64', {}, 'Wind speed - any', 'Calm - Hurricane'],
  ['windSpeed', '4', '30', { windUnit: 'beaufort' }, 'Wind speed 2 - 7 beaufort', 'Light Breeze - Near Gale'],
  [
    'windSpeed',
    '12',
    '30',
    { windUnit: 'm-s' },
    'Wind speed 6.17 - 15.43 m/s',
    'Moderate Breeze - Near Gale',
  ],
  ['waveHeight', '0.50', '2.00', {}, 'Wave height 0.50 - 2.00 meters', 'Slight - Moderate'],
  [
    'waveHeight',
    '0.50',
    '2.00',
    { verticalUnits: 'feet' },
    'Wave height 1.6 - 6.6 feet',
    'Slight - Moderate',
  ],
  ['rain', '0.1', '50.0', {}, 'Rain 0.1 - 50.0 mm/hr', 'Slight rain - Violent shower'],
  ['waterTemperature', '50', '68', {}, 'Water temperature 10 - 20 °C'],
  ['waterTemperature', '32', '75', {}, 'Water temperature - any'],
])('%s from %s to %s with %j reads "%s"', (field, start, end, settings, info, names) => {
  const range = weatherRanges({ ...defaultSettings('gb'), ...settings }).find((one) => one.field === field)!;
  expect(getInfo(range, { start, end })).toBe(info);
  expect(range.bands && getDescription(range.bands, { start, end })).toBe(names);
});

describe('the weather that the user likes', () => {
  const open = async () => {
    run.store.dispatch(loginSuccess({ _id: 'u1' }));
    await showScreen(run, WeatherPreferencesScreen);
  };
  const move = (thumb: number) =>
    fireEvent.keyDown(screen.getAllByRole('slider')[thumb]!, { key: thumb % 2 ? 'ArrowLeft' : 'ArrowRight' });
  const saved = () => getUserSettings(run.state);

  it('is saved once, a second after the last move, and ends the invitation', async () => {
    await open();
    move(0);
    await settle(900);
    move(3);
    await settle(900);
    expect(saved().weatherPreferencesWasSet).toBe(false);
    await settle(100);
    expect(saved()).toMatchObject({
      weatherPreferencesWasSet: true,
      weatherBannerDismissed: true,
      weatherPreferences: {
        windSpeed: { start: '1', end: '64' },
        waveHeight: { start: '0.00', end: '13.95' },
      },
      notificationScheduledAt: { tailoredWeather: -1 },
    });
  });

  it('never reaches the next user', async () => {
    await open();
    move(0);
    act(() => void run.store.dispatch(loginSuccess({ _id: 'u2' })));
    await settle(2000);
    expect(saved().weatherPreferencesWasSet).toBe(false);
  });

  it("asks on the phone's way back for a home harbor, if there is none", async () => {
    await open();
    act(() => void run.phone.pressBack());
    expect(run.state.modals.type).toBe(ModalType.HomeHarborAlert);
  });
});

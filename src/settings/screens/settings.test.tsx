import { act, fireEvent, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { OfflinePackMode, setOfflinePackMode } from '@/chart/engine/telvarState';
import { getMapOverlayIsLayerSelectorVisible } from '@/chart/modes/overlayState';
import { setConnection } from '@/core/deviceState/connectivity';
import { onLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { loginSuccess } from '@/core/session/authActions';
import type { User } from '@/core/session/user';
import { getUserSettings } from '@/core/settings/selectors';
import { getWeatherMetSuccess } from '@/features/weather/forecast/weatherState';
import { getCoordinateLocationKey } from '@/measures/geodesy';
import { EnableLocalNotifications, FCMSetToken } from '@/notifications/push/pushNotificationsState';
import { setRemoteNotificationsEnabled } from '@/notifications/push/pushRegistration';
import SettingsMapScreen from './SettingsMapScreen';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const open = async (user: User = {}) => {
  run.store.dispatch(loginSuccess({ _id: 'u1', email: 'ida@example.com', ...user }));
  await showScreen(run, SettingsMapScreen, { name: 'SettingsScreen' });
};
const press = async (name: string, role = 'button') => {
  fireEvent.click(screen.getByRole(role, { name }));
  await settle();
};
const answer = async (text: string) => {
  act(() =>
    run.phone.alerts
      .at(-1)
      ?.buttons.find((button) => button.text === text)
      ?.onPress?.(),
  );
  await settle();
};

it.each([
  ['Cancel', 'SettingsScreen', false],
  ['Go to chart', 'MapWrapperScreen', true],
])('sends whoever looks for the settings of the chart there, unless they answer %s', async (...given) => {
  const [choice, route, isVisible] = given;
  await open();
  await press('Map');
  await answer(choice);
  expect(navigationUtils.getCurrentRoute()).toBe(route);
  expect(getMapOverlayIsLayerSelectorVisible(run.state)).toBe(isVisible);
});

it.each([
  [undefined, 'Tap here to set one'],
  [{ longitude: 10.5, latitude: 59 }, '30.89nm away - Home harbor'],
])('names the home harbor, and from %j how far it is', async (boat, text) => {
  if (boat) {
    run.store.dispatch(onLocation({ ...boat, altitude: 0, heading: 0, speed: 0, time: 0 }));
  }
  const harbor = {
    _id: 'h1',
    name: 'Holmen',
    geometry: { coordinates: [10.5, 59.5145] as [number, number] },
  };
  await open(boat ? { home_harbour: harbor } : {});
  expect(screen.getByText(text)).toBeTruthy();
});

it('shows no miles to the harbor while nobody knows where the boat is', async () => {
  await open({ home_harbour: { _id: 'h1', name: 'Holmen', geometry: { coordinates: [10.5, 59.5] } } });
  expect(screen.getByText((text) => text.trim() === '- Home harbor')).toBeTruthy();
});

it('tells the weather at the home harbor as soon as there is a forecast, in the unit of the moment', async () => {
  const coordinates: [number, number] = [10.5, 59.5];
  await open({ home_harbour: { _id: 'h1', name: 'Holmen', geometry: { coordinates } } });
  const asks = () => run.sent.filter(({ address }) => address.includes('locationforecast')).length;
  expect(asks()).toBe(1);
  act(() => void run.store.dispatch(setConnection({ isInternetReachable: true })));
  expect(asks()).toBe(2);
  const [from, to] = [0, 1].map((hours) => new Date(Date.now() + hours * 3_600_000).toISOString());
  const time = [
    { from: from!, to: from!, location: { temperature: { value: '20.0' } } },
    { from: from!, to: to!, location: { symbol: { number: '1' } } },
  ];
  const record = {
    key: getCoordinateLocationKey(coordinates),
    timestamp: from!,
    data: { weatherdata: { product: { time } } },
  };
  act(() => void run.store.dispatch(getWeatherMetSuccess([record])));
  // The card shows what comes at or after the moment in which it was opened.
  expect(screen.getByText('20°C')).toBeTruthy();
  fireEvent.click(screen.getByText(/fahrenheit/i));
  await settle();
  expect(screen.getByText('68°F')).toBeTruthy();
});

it('keeps a stored color that it shows as another one, and all of them while offline maps are at work', async () => {
  await open({ user_settings: { mapColors: 'auto' } });
  const colors = () => within(screen.getByTestId('OrvaneSettings/MAP_COLOUR_COMPONENT'));
  fireEvent.click(colors().getByText(/light/i));
  await settle();
  expect(getUserSettings(run.state).mapColors).toBe('auto');
  act(() => void run.store.dispatch(setOfflinePackMode(OfflinePackMode.DOWNLOADING)));
  fireEvent.click(colors().getByText(/night/i));
  await settle();
  expect(getUserSettings(run.state).mapColors).toBe('auto');
  act(() => void run.store.dispatch(setOfflinePackMode(OfflinePackMode.READY)));
  fireEvent.click(colors().getByText(/night/i));
  await settle();
  expect(getUserSettings(run.state).mapColors).toBe('night');
});

it('shows as on what the switch for all notifications has turned on', async () => {
  await open();
  for (const [choice, checked] of [
    ['ON', 'true'],
    ['OFF', 'false'],
    ['ON', 'true'],
  ] as const) {
    fireEvent.click(screen.getByText(choice));
    await act(() => vi.advanceTimersByTimeAsync(1000));
    expect(screen.getByRole('checkbox', { name: 'Software and updates' }).ariaChecked).toBe(checked);
  }
});

it('shows as off what the system blocks, and leads to its settings', async () => {
  await open();
  await press('Software and updates', 'checkbox');
  const isOn = () => screen.getByRole('checkbox', { name: 'Software and updates' }).ariaChecked;
  expect(isOn()).toBe('true');
  run.phone.scripted.permission = 'blocked';
  await act(() => run.store.dispatch(setRemoteNotificationsEnabled()));
  expect(isOn()).toBe('false');
  await press('Software and updates', 'checkbox');
  expect(run.phone.alerts.at(-1)?.buttons).toHaveLength(2);
  expect([isOn(), run.state.pushNotifications.localNotificationsEnabled]).toEqual(['false', true]);
});

it('turns notifications on and off, and withdraws a phone whose token is all that is left', async () => {
  await open();
  await press('Software and updates', 'checkbox');
  expect(run.state.pushNotifications.localNotificationsEnabled).toBe(true);
  act(() => void run.store.dispatch(FCMSetToken('known')));
  act(() => void run.store.dispatch(EnableLocalNotifications(true)));
  run.phone.scripted.permission = 'denied';
  await press('Weather warnings', 'checkbox');
  expect(run.state.pushNotifications.token).toBeUndefined();
  await press('Weather warnings', 'checkbox');
  expect(run.phone.alerts.at(-1)?.buttons.map(({ text }) => text)).toHaveLength(2);
  run.phone.scripted.permission = 'granted';
  await act(() => run.store.dispatch(setRemoteNotificationsEnabled()));
  fireEvent.click(screen.getByText('OFF'));
  await settle();
  expect(run.state.pushNotifications).toMatchObject({
    localNotificationsEnabled: false,
    allNotificationsDisabled: true,
  });
});

it('offers no weather warnings on an iPhone, which gets none', async () => {
  run.phone.scripted.os = 'ios';
  await open();
  expect(screen.getByRole('checkbox', { name: 'Software and updates' })).toBeTruthy();
  expect(screen.queryByRole('checkbox', { name: 'Weather warnings' })).toBeNull();
});

it.each([
  ['ida@example.com', 0],
  ['ida@crew.tovric.example', 1],
])('shows %s the switches of the makers: %i', async (email, sections) => {
  await open({ email });
  expect(screen.queryAllByText('Setting for internal user')).toHaveLength(sections);
});

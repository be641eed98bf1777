import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { onLocation } from '@/core/location/locationState';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserSuccess } from '@/core/session/authActions';
import { getDevicesSuccess } from '@/devices/registry/deviceActions';
import { getManagedDevice } from '@/devices/registry/managedDeviceState';
import { device } from '@/devices/registry/testing/deviceCloud';
import { setConnectedRovaneDevices, setConnectionStatus } from '@/devices/watch/watchState';
import { OrvaneActivityBottomSheetHome } from './HomeContent';
import { HomeGreeting } from './HomeTitle';
import { MyDevices } from './MyDevices';
import { Weather } from './Weather';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  registerScreens(['AccountScreen', 'SettingsScreen', 'LogsScreen']);
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
  run.end();
});

const signedIn = (email?: string, first_name?: string) =>
  run.store.dispatch(getUserSuccess({ _id: 'u1', email, first_name }));
const sailTo = (longitude: number, latitude: number) =>
  act(() =>
    run.store.dispatch(onLocation({ longitude, latitude, altitude: 0, heading: 0, speed: 0, time: 0 })),
  );
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

it('copies where the boat is, and nothing while nobody knows', async () => {
  drawOnPhone(run, <OrvaneActivityBottomSheetHome />);
  screen.getByText('Location not found');
  expect(screen.queryByText('Copy to clipboard')).toBeNull();
  sailTo(151.25, -33.5);
  screen.getByText('S 33.500000 E 151.250000');
  fireEvent.click(screen.getByText('Copy to clipboard'));
  await wait(1000);
  expect(run.phone.platform.copyText).toHaveBeenCalledWith('S 33.500000 E 151.250000');
  fireEvent.click(screen.getByText('Copied'));
  await wait(1100);
  screen.getByText('Copy to clipboard');
});

it('does not say that it has copied what the browser refused', async () => {
  vi.mocked(run.phone.platform.copyText).mockRejectedValueOnce(new Error('not allowed'));
  sailTo(10, 59);
  drawOnPhone(run, <OrvaneActivityBottomSheetHome />);
  fireEvent.click(screen.getByText('Copy to clipboard'));
  await wait(100);
  expect(screen.queryByText('Copied')).toBeNull();
});

it('names the town of the forecast, also after a day at sea', async () => {
  run.answer = ({ address }) => {
    const city = address.includes('lat=59&') ? 'Larvik' : 'Arendal';
    return [200, address.includes('addressdetails') ? { address: { city } } : {}];
  };
  sailTo(10, 59);
  drawOnPhone(run, <Weather />);
  act(() => void run.store.dispatch(setConnection({ isInternetReachable: true })));
  await wait(100);
  screen.getByText('Larvik');
  sailTo(8.8, 58.45);
  await wait(100);
  screen.getByText('Arendal');
});

it('offers the ways of developers to the makers alone', () => {
  const open = vi.spyOn(navigationUtils, 'navigate').mockImplementation(() => {});
  signedIn('ida@example.com');
  drawOnPhone(run, <OrvaneActivityBottomSheetHome />);
  fireEvent.click(screen.getByTestId('HomeSheet/SETTINGS_BUTTON'));
  expect(open).toHaveBeenCalledWith('SettingsScreen', undefined);
  expect(screen.queryByText('Logs Screen')).toBeNull();
  act(() => void signedIn('dev@crew.tovric.example'));
  fireEvent.click(screen.getByText('Logs Screen'));
  expect(open).toHaveBeenLastCalledWith('LogsScreen', undefined);
});

it.each([
  ['Ann', 'Hi Ann!'],
  ['', 'Hi!'],
])('greets a user called "%s"', (name, greeting) => {
  signedIn('ann@example.com', name);
  drawOnPhone(run, <HomeGreeting />);
  screen.getByText(greeting);
});

it('leads to the page of each device, and to all of them', () => {
  const open = vi.spyOn(navigationUtils, 'navigate').mockImplementation(() => {});
  run.store.dispatch(getDevicesSuccess([device('1', 'helm'), device('2', 'Box')]));
  drawOnPhone(run, <MyDevices />);
  const names = screen.getAllByRole('button').map((tile) => tile.getAttribute('aria-label'));
  expect(names.slice(0, 3)).toEqual(['Box', 'helm', 'Add a device']);
  fireEvent.click(screen.getByText('helm'));
  expect(getManagedDevice(run.state)?.device_name).toBe('helm');
  fireEvent.click(screen.getByTestId('HomeSheet/ADD_NEW_DEVICE'));
  // A watch is a device of the user's once it controls displays.
  act(() => {
    run.store.dispatch(setConnectionStatus(false));
    run.store.dispatch(
      setConnectedRovaneDevices([{ name: 'Helm', ipAddress: '127.0.0.25', port: 8080 }], 'Wi-Fi'),
    );
  });
  fireEvent.click(screen.getByText('Your Apple Watch'));
  expect(open.mock.calls.flat()).toEqual([
    'DevicePageScreen',
    'MyDevicesScreen',
    'AppleWatchDeviceInfoScreen',
  ]);
});

it('asks the cloud for the devices whenever it can be reached', async () => {
  const asked = () => run.sent.filter(({ address }) => address.includes('connected_devices')).length;
  act(() => void run.store.dispatch(setConnection({ isInternetReachable: false })));
  drawOnPhone(run, <MyDevices />);
  expect(asked()).toBe(0);
  act(() => void run.store.dispatch(setConnection({ isInternetReachable: true })));
  await wait(100);
  expect(asked()).toBe(1);
  screen.getByTestId('HomeSheet/MY_DEVICES_BUTTON');
});

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { DEVICE_TYPE_LORVEX } from '../../device/vocabulary';
import { authenticateLorvexWithPin } from '../../link/lorvex/authentication';
import PinInputScreen from '../../link/lorvex/pin/PinInputScreen';
import { withWebsocket } from '../../link/unitSocket';
import { addAuthentication } from '../../registry/deviceActions';
import { postDevice } from '../../registry/deviceOperations';
import { select } from '../../registry/managedDeviceState';
import { device } from '../../registry/testing/deviceCloud';
import LorvexDeviceSettingsScreen from './LorvexDeviceSettingsScreen';
import { openProcessorSettings } from './settingsPage';

const Stack = createNativeStackNavigator();
const SCREENS = { LorvexDeviceSettingsScreen, LorvexPinInputScreen: PinInputScreen };
const SERIAL_NUMBER = '120046113';
const IP = '127.0.0.24';

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = goAboard(run);
  registerScreens(['DevicePageScreen', ...Object.keys(SCREENS)]);
  drawOnPhone(
    run,
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator>
        <Stack.Screen name="DevicePageScreen">{() => null}</Stack.Screen>
        {Object.entries(SCREENS).map(([name, component]) => (
          <Stack.Screen key={name} name={name} component={component} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await settle();
});
afterEach(() => run.end());

const settle = (milliseconds = 200) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const route = () => navigationUtils.getCurrentRoute();
const manage = (ip: string) => {
  const { properties, ...record } = device('regatta', 'Regatta');
  const own = { ...properties, ip, model: 'FyrnEdge' };
  run.store.dispatch(
    postDevice({
      ...record,
      properties: own,
      serial_number: SERIAL_NUMBER,
      device_type_id: DEVICE_TYPE_LORVEX,
    }),
  );
  run.store.dispatch(select('regatta'));
};
const openSettings = async () => {
  act(() => {
    run.store.dispatch(openProcessorSettings());
  });
  await settle();
};
/** What a page has in its storage after a script. */
const stored = (origin: string, script = '') => {
  const setItem = vi.fn();
  new Function('location', 'localStorage', script)({ origin }, { setItem });
  return setItem.mock.calls;
};

it("gives the unit's own page the token, and no page that it leads to", async () => {
  manage(IP);
  const authentication = await withWebsocket(IP, (socket) =>
    authenticateLorvexWithPin(socket, SERIAL_NUMBER, '1234'),
  );
  run.store.dispatch(addAuthentication(authentication));
  await openSettings();
  expect(route()).toBe('LorvexDeviceSettingsScreen');
  const { address = '', beforeContent, mayOpen, onPage } = run.phone.pages.given ?? {};
  const token = authentication.data?.token;
  expect([address, mayOpen?.('https://example.com')]).toEqual([`http://${IP}`, false]);
  expect(stored(address, beforeContent)).toEqual([['token', token]]);
  expect(stored('http://example.com', beforeContent)).toEqual([]);

  const scripts: string[] = [];
  act(() => onPage?.({ address, isLoading: false, run: (script) => scripts.push(script), reload() {} }));
  const again = vi.fn();
  new Function('setTimeout', scripts[0] ?? '')(again);
  expect(again).toHaveBeenCalledWith(expect.any(Function), 100);

  // There its owner has changed the PIN.
  Object.assign(boat.units.find(({ id }) => id === 'processor')?.details ?? {}, { pin: '2580' });
  act(() => navigationUtils.goBack());
  await settle();
  expect(route()).toBe('LorvexPinInputScreen');
});

it('asks a unit for its PIN first that was there before it was added', async () => {
  manage(IP);
  await openSettings();
  fireEvent.change(screen.getByLabelText('Enter PIN'), { target: { value: '1234' } });
  await settle(3000);
  expect(route()).toBe('LorvexDeviceSettingsScreen');
  act(() => navigationUtils.goBack());
  await settle();
  expect(route()).toBe('DevicePageScreen');
});

it('shows no page of the internet in place of that of the unit', async () => {
  manage('8.8.8.8');
  act(() => navigationUtils.navigate('LorvexDeviceSettingsScreen'));
  await settle();
  expect(screen.getByRole('status').textContent).toBe('There was a problem accessing the device settings');
  expect(run.phone.pages.given).toBeUndefined();
});

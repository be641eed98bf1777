import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { upsertDevice } from '../../registry/deviceOperations';
import { getIsConnecting, getManagedDevice, select } from '../../registry/managedDeviceState';
import { device } from '../../registry/testing/deviceCloud';
import { useTopologyScan } from '../discovery/useTopologyScan';
import { connectToAndDiscoverManagedMfd } from '../managed/connectToUnit';
import { getConnectedMfdIp } from '../managed/managedDevicePresence';
import { stopMFDMonitorService } from '../monitor/monitor';
import ConnectionFailedScreen from './ConnectionFailedScreen';
import { LocalNetworkPermissionCheck } from './LocalNetworkPermissionCheck';
import { ManualWifiConnectionPrimerScreen } from './ManualWifiConnectionPrimerScreen';
import MfdCannotFindDeviceScreen from './MfdCannotFindDeviceScreen';
import MfdPassphraseNeededScreen from './MfdPassphraseNeededScreen';
import NetworkSetupScreen from './NetworkSetupScreen';

let run: Run;
let boat: BoatNetwork;
let phone: ReturnType<BoatNetwork['phone']>;
beforeEach(async () => {
  run = await Run.start();
  boat = goAboard(run);
  phone = boat.phone('skerry');
  run.phone.scripted.os = 'ios';
});
afterEach(() => {
  run.store.dispatch(stopMFDMonitorService());
  run.end();
});

const settle = (milliseconds = 100) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await settle();
};
const isShown = (text: string | RegExp) => screen.queryByText(text) !== null;
/** To the system's settings and back. */
const leaveAndReturn = async (meanwhile = async () => {}) => {
  run.phone.heard.appState.tell(false);
  await meanwhile();
  act(() => run.phone.heard.appState.tell(true));
  await settle();
};

describe('the screens of an attempt that fails', () => {
  const SCREENS = {
    MapWrapperScreen: () => null,
    DevicePageScreen: () => null,
    ConnectionFailedScreen,
    MfdCannotFindDeviceScreen,
    MfdPassphraseNeededScreen,
    NetworkSetupScreen,
  };
  const Stack = createNativeStackNavigator();
  const route = () => navigationUtils.getCurrentRoute();

  const HELM = {
    ...device('helm', 'Helm'),
    serial_number: '21004711',
    connection_type: 'wifi',
    properties: { type: 'mfd', ssid: 'Helm-21', passphrase: 'larboard', model: 'Strait 12' },
  };
  const fail = async (record = HELM) => {
    run.store.dispatch(upsertDevice(record));
    run.store.dispatch(select('helm'));
    registerScreens(Object.keys(SCREENS));
    drawOnPhone(
      run,
      <NavigationContainer ref={navigatorRef}>
        <Stack.Navigator>
          {Object.entries(SCREENS).map(([name, component]) => (
            <Stack.Screen key={name} name={name} component={component} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>,
    );
    await settle();
    act(() => navigationUtils.navigate('DevicePageScreen'));
    run.store.dispatch(connectToAndDiscoverManagedMfd());
    await settle(16_000);
  };

  it('let a wrong password be corrected, and leave with the next attempt', async () => {
    boat.change('helm', { hasHotspot: true });
    await fail();
    expect(route()).toBe('ConnectionFailedScreen');
    expect(isShown('******oard')).toBe(true);
    await press('Change network details');
    fireEvent.change(screen.getByLabelText('Password'), { target: { value: 'starboard' } });
    await press('Save');
    expect([route(), getIsConnecting(run.state)]).toEqual(['DevicePageScreen', true]);
    await settle(16_000);
    expect([route(), getConnectedMfdIp(run.state)]).toEqual(['DevicePageScreen', '127.0.0.21']);
  });

  it('ask for a password that is missing', async () => {
    boat.change('helm', { hasHotspot: true });
    await fail({ ...HELM, properties: { ...HELM.properties, passphrase: '' } });
    expect(route()).toBe('MfdPassphraseNeededScreen');
    fireEvent.change(screen.getByLabelText('Password'), { target: { value: 'starboard' } });
    await press('Save');
    await settle(16_000);
    expect([route(), getConnectedMfdIp(run.state)]).toEqual(['DevicePageScreen', '127.0.0.21']);
    expect(getManagedDevice(run.state)?.properties).toMatchObject({ passphrase: 'starboard' });
  });

  it('try again by themselves when the user has joined another network, unless that user is at work', async () => {
    await fail({ ...HELM, serial_number: '1' });
    await leaveAndReturn();
    expect(route()).toBe('ConnectionFailedScreen');
    await press('Change network details');
    boat.change('helm', { hasHotspot: true });
    await leaveAndReturn(() => phone.wifi.join({ name: 'Helm-21', passphrase: 'starboard' }));
    expect(route()).toBe('NetworkSetupScreen');
    await press('Cancel');
    await leaveAndReturn();
    expect([route(), getIsConnecting(run.state)]).toEqual(['DevicePageScreen', true]);
  });

  it('offer a unit that has no Wi-Fi of its own no change of that', async () => {
    await fail({ ...HELM, connection_type: 'none', serial_number: '1' });
    expect(isShown(/network that your Helm is connected to/)).toBe(true);
    expect(screen.queryByRole('button', { name: 'Change network details' })).toBeNull();
    act(() => navigationUtils.navigate('MfdCannotFindDeviceScreen'));
    await settle();
    expect(isShown('••••oard')).toBe(true);
    await press('Connect to a different network');
    expect(route()).toBe('NetworkSetupScreen');
  });
});

it('looks at each return from the settings whether the unit can be reached, until it can', async () => {
  const verify = vi.fn(async () => true).mockResolvedValueOnce(false);
  const goOn = vi.fn();
  drawOnPhone(
    run,
    <ManualWifiConnectionPrimerScreen
      name="Helm"
      ssid="Helm-21"
      passphrase="starboard"
      onVerifyConnectSuccess={verify}
      onContinue={goOn}
    />,
  );
  await press('Copy password');
  expect(run.phone.platform.copyText).toHaveBeenCalledWith('starboard');
  expect(isShown('Wi-Fi password copied')).toBe(true);

  boat.change('helm', { hasHotspot: true });
  await leaveAndReturn();
  await settle(2800);
  expect(isShown('Connecting to Helm')).toBe(true);
  await settle(200);
  expect(isShown('Not connected to the Wi-Fi network "Helm-21"')).toBe(true);
  await leaveAndReturn(() => phone.wifi.join({ name: 'Helm-21', passphrase: 'starboard' }));
  await settle(3000);
  expect(isShown(/Helm is powered up/)).toBe(true);
  await press('Cancel');
  // Its user has taken the location from the application there.
  vi.spyOn(phone.wifi, 'currentName').mockRejectedValue(new Error('No name without the location'));
  await leaveAndReturn();
  await settle(3000);
  await press('Continue');
  await leaveAndReturn();
  await settle(3000);
  expect([verify.mock.calls.length, goOn.mock.calls.length]).toEqual([2, 1]);
});

it('waits for the permission to look around on the local network', async () => {
  run.phone.scripted.mayUseLocalNetwork = false;
  const goOn = vi.fn();
  drawOnPhone(run, <LocalNetworkPermissionCheck onGranted={goOn} onCancel={() => {}} />);
  expect(isShown('Checking the local network')).toBe(true);
  await settle();
  await press('Open settings');
  expect(run.phone.platform.links.openSettings).toHaveBeenCalled();
  await leaveAndReturn();
  expect([goOn.mock.calls.length, isShown('Allow the local network')]).toEqual([0, true]);
  run.phone.scripted.mayUseLocalNetwork = true;
  await leaveAndReturn();
  expect(goOn).toHaveBeenCalledTimes(1);
});

it('scans for the chartplotters of the boat at once, and again when it is asked to', async () => {
  const { result } = renderHook(useTopologyScan);
  act(() => result.current.scan());
  expect(result.current.scanState).toEqual({ isScanning: true });
  await settle(4500);
  expect(result.current.scanState).toMatchObject({
    isScanning: false,
    scannedMfds: [{ Name: 'Førerhus' }, { Name: 'Helm' }],
  });
  phone.joined = undefined;
  act(() => result.current.scan());
  await settle(4000);
  expect(result.current.scanState).toEqual({ isScanning: false, error: expect.any(Error) });
});

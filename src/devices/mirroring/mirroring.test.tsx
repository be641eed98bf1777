import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { WebSocket } from 'ws';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import { PLAYED_PATHS, PLAYED_PORT } from '@/platform/mirroring/playedMessages';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { BOAT_WIFI } from '../../../simulators/boat/network/boatWifi';
import { webPort } from '../../../simulators/boat/network/ports';
import { mfdMonitorConnected, mfdMonitorDisconnected } from '../network/devicesMonitorState';
import { postDevice } from '../registry/deviceOperations';
import { device } from '../registry/testing/deviceCloud';
import MfdMirroringConnectingScreen from './MfdMirroringConnectingScreen';
import MfdMirroringContainerScreen from './MfdMirroringContainerScreen';
import { startMfdMirroringWithId } from './mirroring';
import { getMfdMirroringSessionID } from './mirroringState';

const IP = '127.0.0.21';
const DETECTED = { SerialNumber: 7, IP, Name: 'Helm', Model: 'Strait 12', Brand: 'Brivel' };

const Stack = createNativeStackNavigator();
const SCREENS = { MfdMirroringConnectingScreen, MfdMirroringContainerScreen, DevicePageScreen: () => null };

let run: Run;
let boat: BoatNetwork;
/** What the unit hears on its remote control. */
let heard: string[];
let pictures: WebSocket | undefined;
let control: WebSocket | undefined;
const serve = (socket: WebSocket, { pathname }: URL) => {
  if (pathname === PLAYED_PATHS.pictures) {
    pictures = socket;
    socket.send('data:image/png;base64,');
    return;
  }
  control = socket;
  const hardwareKeys = ['MENU', 'ZOOMIN', 'ZOOMOUT', 'GOTO'].map((key, code) => ({ key, code }));
  socket.send(JSON.stringify({ info: { capabilities: 0, hardwareKeys } }));
  socket.on('message', (text) => {
    const { wish, key } = JSON.parse(String(text));
    heard.push([wish, key].join(' ').trim());
    if (wish === 'authenticate') socket.send('{"isAllowed":true}');
  });
};
const PORTS = { [PLAYED_PORT]: webPort({ connect: serve }) };

beforeEach(async () => {
  run = await Run.start();
  heard = [];
  boat = new BoatNetwork();
  boat.add({ id: 'helm', address: IP, ports: PORTS });
  run.phone.goAboard(boat.phone('skerry'));
  const helm = device('helm', 'Helm');
  const properties = { ...helm.properties, ssid: BOAT_WIFI.name, passphrase: 'x', model: 'Strait 12' };
  run.store.dispatch(postDevice({ ...helm, serial_number: '7', properties }));
  registerScreens(Object.keys(SCREENS));
  drawOnPhone(
    run,
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator initialRouteName="DevicePageScreen" screenOptions={{ headerShown: false }}>
        {Object.entries(SCREENS).map(([name, Screen]) => (
          <Stack.Screen key={name} name={name} component={Screen} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await later(0);
});
afterEach(() => run.end());

const later = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const start = async () => {
  act(() => void run.store.dispatch(startMfdMirroringWithId('helm')));
  await later(100);
};
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await later(100);
};
const buttons = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));
const place = () => [navigationUtils.getCurrentRoute(), getMfdMirroringSessionID(run.state) !== undefined];

it('finds the unit, shows its screen and keys, and leaves to where it began', async () => {
  await start();
  expect(place()).toEqual(['MfdMirroringConnectingScreen', true]);
  await later(3000);
  run.store.dispatch(mfdMonitorConnected(DETECTED));
  await later(2000);
  expect(place()).toEqual(['MfdMirroringContainerScreen', true]);
  await press('Remote control');
  expect(buttons()).toEqual(['Mirror and remote control', 'Zoom in', 'Zoom out', 'Pages', 'Menu', 'Exit']);

  const lock = async (isLocked: boolean) => {
    control?.send(JSON.stringify({ isLocked }));
    await later(100);
    return screen.getAllByRole('button').filter((button) => !button.hasAttribute('disabled')).length;
  };
  // Beside the panel's handle, the pages and the exit stay.
  expect([await lock(true), await lock(false)]).toEqual([3, 6]);

  // The unit stops its pictures while a key is held.
  fireEvent.mouseDown(screen.getByRole('button', { name: 'Zoom in' }), { button: 0 });
  await later(100);
  pictures?.close();
  await later(100);
  expect(heard).toEqual(['authenticate', 'press ZOOMIN', 'release ZOOMIN']);
  await later(1000);
  await press('Exit');
  act(() => run.phone.alerts.at(-1)?.buttons?.at(-1)?.onPress?.());
  await later(5000);
  expect(place()).toEqual(['DevicePageScreen', false]);
});

it('looks for 15 seconds, and opens nothing after the user has left', async () => {
  await start();
  await later(13_000);
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  await later(2000);
  await press('Retry');
  act(() => navigationUtils.goBack());
  run.store.dispatch(mfdMonitorConnected(DETECTED));
  await later(2000);
  expect(place()).toEqual(['DevicePageScreen', false]);
  run.store.dispatch(mfdMonitorDisconnected(DETECTED));

  await start();
  await later(15_000);
  await press('Close');
  expect(place()).toEqual(['DevicePageScreen', false]);
});

it('opens at once what is there, and tries anew in the same session when it fails', async () => {
  run.store.dispatch(mfdMonitorConnected(DETECTED));
  await start();
  const sessionId = getMfdMirroringSessionID(run.state);
  run.phone.scripted.boat = undefined;
  pictures?.close();
  await later(6000);
  screen.getByRole('heading', { name: 'Unable to mirror' });
  await press('Try again');
  expect([place(), getMfdMirroringSessionID(run.state)]).toEqual([
    ['MfdMirroringContainerScreen', true],
    sessionId,
  ]);
  await press('Close');
  expect(place()).toEqual(['DevicePageScreen', false]);
});

it('looks for the unit when the user tries again: it may have another address', async () => {
  run.store.dispatch(mfdMonitorConnected(DETECTED));
  await start();
  boat.change('helm', { isAway: true });
  run.store.dispatch(mfdMonitorDisconnected(DETECTED));
  pictures?.close();
  await later(30_000);
  const moved = { ...DETECTED, IP: '127.0.0.22' };
  boat.add({ id: 'moved', address: moved.IP, ports: PORTS });
  await press('Try again');
  run.store.dispatch(mfdMonitorConnected(moved));
  await later(4000);
  screen.getByRole('button', { name: 'Remote control' });
});

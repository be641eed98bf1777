import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Run } from '@/app/testing/run';
import { postPlace } from '@/content/places/placeOperations';
import { webPort } from '../../../simulators/boat/network/ports';
import type { RegisteredDevice } from '../device/registeredDevice';
import { deviceMonitorConnectedToSsid } from '../network/devicesMonitorState';
import { updatePairedDeviceState } from '../network/discovery/foundUnits';
import { upsertDevice } from '../registry/deviceOperations';
import { getAllDevices } from '../registry/registrySelectors';
import { sync } from './sync';
import { createWorld, type World } from './testing/aboard';

const NEIGHBOUR = '127.0.0.66';

let world: World;
let run: Run;
let heard: string[];
beforeEach(async () => {
  vi.useFakeTimers();
  world = createWorld();
  run = await world.takePhone();
  run.store.dispatch(postPlace({ title: 'Secret bay', geometry: { coordinates: [10.5, 59.4] } }));
  heard = [];
  const listen = webPort({ connect: (socket) => socket.on('message', (text) => heard.push(String(text))) });
  world.boat.add({ id: 'neighbour', address: NEIGHBOUR, ports: { 2053: listen } });
});
afterEach(() => run.end());

/** A neighbour's unit that announces the number of one of the user's, where that was on the Wi-Fi of that name. */
const syncWithNeighbour = async (device: RegisteredDevice, network: string) => {
  const properties = { ...device.properties, last_seen_on_network: network };
  run.store.dispatch(upsertDevice({ ...device, properties }));
  run.store.dispatch(deviceMonitorConnectedToSsid(await run.phone.platform.wifi.currentName()));
  const { serial_number = '' } = device;
  run.store.dispatch(
    updatePairedDeviceState({ SerialNumber: serial_number, IP: NEIGHBOUR, Model: 'Strait 12' }),
  );
  run.store.dispatch(sync(getAllDevices(run.state)[0] ?? device));
  await vi.advanceTimersByTimeAsync(3000);
};

it('tells an older unit on another Wi-Fi than before nothing until the user has agreed', async () => {
  await syncWithNeighbour(world.registered('helm'), 'Home');
  expect(heard).toEqual([]);
  run.phone.alerts.at(-1)?.buttons.at(-1)?.onPress?.();
  await vi.advanceTimersByTimeAsync(3000);
  expect(heard.length).toBeGreaterThan(0);
});

it('tells nothing to whoever gives itself out as a newer unit, but as one of the older kind', async () => {
  const cockpit = { ...world.registered('cockpit'), local_id: 'Caldrin-24001806' };
  await syncWithNeighbour(cockpit, await run.phone.platform.wifi.currentName());
  expect([heard, run.phone.alerts]).toEqual([[], []]);
});

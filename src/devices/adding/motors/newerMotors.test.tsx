import { act, fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { GorlinModalParams } from '@/design';
import { platform } from '@/platform';
import { getModalParams } from '@/ui/modals/modalsState';
import { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { trollingMotor } from '../../../../simulators/boat/units/trollingMotor';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { motorLinks } from '../../link/motors/motorLinks';
import NewerMotors from '../../link/motors/NewerMotors';
import DevicePageScreen from '../../pages/devicePage/DevicePageScreen';
import DeviceSettingsListScreen from '../../pages/motorSettings/DeviceSettingsListScreen';
import DeviceSettingsScreen from '../../pages/motorSettings/DeviceSettingsScreen';
import { getDevicesSuccess } from '../../registry/deviceActions';
import { getDevices } from '../../registry/fetchDevices';
import { select } from '../../registry/managedDeviceState';
import { getAllDevices } from '../../registry/registrySelectors';
import { answerFrom, device } from '../../registry/testing/deviceCloud';
import PairingQuessaFirstScreen from './PairingQuessaFirstScreen';
import PairingQuessaSecondScreen from './PairingQuessaSecondScreen';
import PairingQuessaThirdScreen from './PairingQuessaThirdScreen';

const Nothing = () => null;
const SCREENS: Record<string, ComponentType> = {
  MapWrapperScreen: Nothing,
  MyDevicesScreen: Nothing,
  AddDeviceListScreen: Nothing,
  DevicePageScreen,
  DeviceSettingsListScreen,
  DeviceSettingsScreen,
  PairingQuessaFirstScreen,
  PairingQuessaSecondScreen,
  PairingQuessaThirdScreen,
};

const motor = (id: string, name: string, serialNumber = 'D26') =>
  trollingMotor({
    id,
    address: '127.0.0.26',
    details: { name, version: '1.2.3.4567-x', language: 'en', serialNumber },
  });

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = new BoatNetwork();
  boat.add(motor('bow', 'My DRAVEL'));
  run.phone.goAboard(boat.phone('skerry'));
  await showScreens(run, SCREENS, <NewerMotors />);
});
afterEach(() => run.end());

const manage = (known: RegisteredDevice) =>
  act(() => {
    run.store.dispatch(getDevicesSuccess([known]));
    run.store.dispatch(select(known.local_id));
  });
const press = async (name: string) => {
  fireEvent.click(screen.getAllByRole('button', { name }).at(-1)!);
  await settle(1000);
};
const pair = async () => {
  await press('Powered up');
  await press('Lights are flashing');
  await settle(4000);
};
const open = async (name: string) => {
  act(() => navigationUtils.navigate(name));
  await settle();
};
const here = () => navigationUtils.getCurrentRoute();

it('adds the one motor that is near, though a chartplotter is managed, and notes what it is', async () => {
  manage(device('1', 'Helm'));
  await open('PairingQuessaFirstScreen');
  await pair();
  expect([here(), motorLinks().connected]).toEqual(['DevicePageScreen', ['bow']]);
  expect(
    getAllDevices(run.state).find(({ device_type_id }) => device_type_id === 'quessa-trolling'),
  ).toMatchObject({
    device_software_version: '1.2.3.4567-x',
    serial_number: 'D26',
    properties: { addressId: { android: 'bow', ios: '' }, peripherals: [{ index: 0 }, { index: 1 }] },
  });

  // Removed, it is free for whoever adds it next.
  act(() => void run.store.dispatch(getDevicesSuccess([])));
  await settle(1000);
  expect(motorLinks().connected).toEqual([]);
});

it('brings a motor up to date without undoing what its user has changed on another phone', async () => {
  const known = {
    ...device('7', 'Bow'),
    device_type_id: 'quessa-trolling',
    properties: { type: 'trolling', addressId: { android: 'bow', ios: '' } },
  };
  const updated_at = new Date().toISOString();
  const renamed = {
    ...known,
    device_name: 'Thruster',
    device_software_version: '1.0',
    properties: { ...known.properties, updated_at },
  };
  run.answer = (request) => answerFrom(new Map([[known._id, renamed]]), request);
  manage(known);
  await settle(4000);
  const getMotor = () => getAllDevices(run.state)[0];
  expect(getMotor()).toMatchObject({ device_name: 'Bow', device_software_version: '1.2.3.4567-x' });
  await act(() => run.store.dispatch(getDevices()));
  await settle(1000);
  expect(getMotor()).toMatchObject({ device_name: 'Thruster', device_software_version: '1.2.3.4567-x' });
});

it('asks whoever adds a first motor to let the phone look for it', async () => {
  run.phone.scripted.permission = 'denied';
  await open('PairingQuessaFirstScreen');
  await pair();
  expect([here(), getModalParams(run.state)]).toMatchObject([
    'PairingQuessaSecondScreen',
    { priorityDescription: expect.stringContaining('allow Bluetooth and Location') },
  ]);
});

it('connects none of several, and says so', async () => {
  boat.add(motor('stern', 'dravel 2'));
  await open('PairingQuessaFirstScreen');
  await pair();
  expect([here(), motorLinks().connected, getAllDevices(run.state)]).toEqual([
    'PairingQuessaSecondScreen',
    [],
    [],
  ]);
  expect(getModalParams(run.state)).toMatchObject({
    priorityDescription: expect.stringContaining('multiple devices nearby'),
  });
});

it('says so when the motor refuses the connection', async () => {
  const { motorBridge } = run.phone.platform;
  const call = motorBridge!.call.bind(motorBridge);
  vi.spyOn(motorBridge!, 'call').mockImplementation((order, ...values) =>
    order === 'connect' ? Promise.reject(new Error('refused')) : call(order, ...values),
  );
  await open('PairingQuessaFirstScreen');
  await pair();
  expect([here(), getModalParams(run.state)]).toMatchObject([
    'PairingQuessaSecondScreen',
    { priorityDescription: expect.stringContaining('out of range') },
  ]);
});

it("pairs this phone with the user's motor, which only another one's system knows, and connects it again", async () => {
  manage({
    ...device('7', 'Bow'),
    device_type_id: 'quessa-trolling',
    properties: { type: 'trolling', addressId: { android: '', ios: 'other' } },
  });
  await open('DevicePageScreen');
  await press('Connect');
  await pair();
  await settle(2000);
  expect([here(), getAllDevices(run.state)[0]?.properties.addressId]).toEqual([
    'DevicePageScreen',
    { android: 'bow', ios: 'other' },
  ]);

  boat.change('bow', { isAway: true });
  await settle(1000);
  expect(screen.queryByText('Not connected')).not.toBeNull();
  boat.change('bow', { isAway: false });
  await press('Connect');
  await settle(4000);
  expect(screen.queryByText('Connected')).not.toBeNull();
});

it('adds no motor for whoever has left the guide', async () => {
  await open('PairingQuessaFirstScreen');
  await press('Powered up');
  await press('Lights are flashing');
  await open('MapWrapperScreen');
  await settle(12_000);
  expect([here(), motorLinks().connected, getAllDevices(run.state), getModalParams(run.state)]).toEqual([
    'MapWrapperScreen',
    [],
    [],
    expect.not.objectContaining({ title: expect.anything() }),
  ]);
});

it('stays connected with the motor that is found by a second search, whatever became of the first', async () => {
  await open('PairingQuessaFirstScreen');
  await press('Powered up');
  await press('Lights are flashing');
  act(() => navigationUtils.goBack());
  await press('Lights are flashing');
  await settle(12_000);
  expect([here(), motorLinks().connected, getAllDevices(run.state)]).toEqual([
    'DevicePageScreen',
    ['bow'],
    [expect.objectContaining({ serial_number: 'D26' })],
  ]);
});

const registered = (name: string, serial_number: string, android: string): RegisteredDevice => ({
  ...device(name.toLowerCase(), name),
  device_type_id: 'quessa-trolling',
  serial_number,
  properties: { type: 'trolling', addressId: { android, ios: '' } },
});

it('connects a motor that this phone has met, once Bluetooth, which was off at the start, is on', async () => {
  const motors = platform().motorBridge!;
  const { call } = motors;
  let isOn = false;
  vi.spyOn(motors, 'call').mockImplementation(async (...order) =>
    order[0] === 'isBluetoothOn' ? isOn : call.apply(motors, order),
  );
  const bow = registered('Bow', 'D26', 'elsewhere');
  manage({ ...bow, properties: { ...bow.properties, paired_mobile_devices: [['x9', 'bow']] } });
  await settle(4000);
  isOn = true;
  await open('DevicePageScreen');
  await press('Connect');
  for (let time = 0; time < 6; time += 1) await settle(1000);
  expect([motorLinks().connected, screen.queryByText('Connected')]).toEqual([['bow'], expect.anything()]);
});

it("doesn't say on the page of one motor that another one is away", async () => {
  const [bow, stern] = [registered('Bow', 'D26', 'bow'), registered('Stern', 'D27', 'stern')];
  manage(stern);
  await open('DevicePageScreen');
  await press('Connect');
  act(() => {
    run.store.dispatch(getDevicesSuccess([bow, stern]));
    run.store.dispatch(select(bow.local_id));
  });
  await settle(20_000);
  expect(getModalParams(run.state)).not.toMatchObject({
    priorityDescription: expect.stringContaining('not in range'),
  });
});

it('takes no other motor for the one whose page is open', async () => {
  manage(registered('Stern', 'D27', ''));
  await open('DevicePageScreen');
  await press('Connect');
  await pair();
  expect([here(), motorLinks().connected, getAllDevices(run.state)]).toEqual([
    'PairingQuessaSecondScreen',
    [],
    [registered('Stern', 'D27', '')],
  ]);
  expect(getModalParams(run.state)).toMatchObject({
    priorityDescription: expect.stringContaining("isn't the one"),
  });
});

it.each([
  [
    'connects',
    async () => {
      await open('DevicePageScreen');
      await press('Connect');
      for (let time = 0; time < 15; time += 1) await settle(1000);
      act(() => (getModalParams(run.state) as GorlinModalParams).onPrimaryAction?.());
      await settle();
    },
  ],
  ['adds', () => open('PairingQuessaFirstScreen')],
])('finds the motor anew for whoever %s one that only another phone has met', async (_what, begin) => {
  manage(registered('Bow', 'D26', 'elsewhere'));
  await begin();
  await pair();
  await settle(2000);
  expect(screen.queryByText('Connected')).not.toBeNull();
  expect(getAllDevices(run.state)).toMatchObject([
    {
      device_name: 'Bow',
      properties: { addressId: { android: 'elsewhere' }, paired_mobile_devices: [['x9', 'bow']] },
    },
  ]);
});

it.each([
  ['bow', 'stern'],
  ['stern', 'bow'],
])('gives each of two motors its own orders when the %s is connected first', async (...ids) => {
  boat.add(motor('stern', 'dravel 2', 'D27'));
  for (const id of ids) boat.change(id, { isAway: true });
  act(
    () =>
      void run.store.dispatch(
        getDevicesSuccess([registered('Bow', 'D26', ''), registered('Stern', 'D27', '')]),
      ),
  );
  const openPageOf = async (id: string) => {
    await open('MapWrapperScreen');
    act(() => void run.store.dispatch(select(id)));
    await open('DevicePageScreen');
  };
  for (const id of ids) {
    boat.change(id, { isAway: false });
    await openPageOf(id);
    await press('Connect');
    await pair();
    await settle(1000);
  }
  const directions = () =>
    boat.units.flatMap(({ id, motor }) => (motor?.settings.stowDirection === 2 ? id : []));
  for (const id of ids) {
    await openPageOf(id);
    await open('DeviceSettingsListScreen');
    fireEvent.click(screen.getByText('Motor'));
    await settle(2000);
    fireEvent.click(screen.getByRole('radio', { name: 'Prop in' }));
    await settle(500);
    expect(directions()).toEqual([id]);
    boat.units.find((unit) => unit.id === id)?.motor?.order('setStowDirection', [1]);
  }
});

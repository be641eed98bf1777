import { act } from '@testing-library/react';
import { useEffect } from 'react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle } from '@/account/testing/showScreen';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { delay } from '@/measures/time';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { getManagedDevice, select } from '../../registry/managedDeviceState';
import { type LiveData, useBLEData } from './liveData';
import { bridge } from './motorBridge';
import NewerMotors from './NewerMotors';
import { goNearMotor } from './testing/motorAboard';

let run: Run;
let boat: BoatNetwork;
const shown: LiveData[] = [];

const Screen = () => {
  const { dataSet } = useBLEData({ systemDataFlag: true, settingsDataFlag: true, refreshRate: 200 });
  useEffect(() => void shown.push(dataSet), [dataSet]);
  return null;
};

const values = () =>
  shown.map(({ systemData, settingsData }) => [systemData?.propRPM, settingsData?.boatScale]);

beforeEach(async () => {
  run = await Run.start();
  boat = goNearMotor(run, ['bow', 'stern']);
  drawOnPhone(
    run,
    <>
      <NewerMotors />
      <Screen />
    </>,
  );
  await settle(4000);
});
afterEach(() => run.end());

/** Changes the motor's speed far more often than a screen can be drawn. */
const hurry = async (milliseconds: number) => {
  for (let time = 0; time < milliseconds; time += 50) {
    act(() => boat.change('bow', { propRPM: time }));
    await settle(50);
  }
};

it('shows what a motor says at most so often, not at all when nothing is new, and keeps the last of it', async () => {
  expect(shown.at(-1)).toMatchObject({ systemData: { propRPM: 0 }, settingsData: { boatScale: 0 } });
  shown.length = 0;
  await settle(2000);
  expect(shown).toEqual([]);
  await hurry(1000);
  expect(shown.length).toBeGreaterThan(2);
  expect(shown.length).toBeLessThan(7);

  await bridge.setBoatScale(['bow', 3]);
  await settle(400);
  const { settingsData } = shown.at(-1) ?? {};
  expect(settingsData?.boatScale).toBe(3);

  act(() => boat.change('bow', { isAway: true }));
  await settle(1000);
  shown.length = 0;
  act(() => boat.change('bow', { isAway: false, propRPM: 7 }));
  await settle(1000);
  expect(shown.filter(({ systemData }) => systemData === undefined)).toEqual([]);
  await bridge.connect(['bow']);
  await settle(1000);
  expect(shown.at(-1)).toMatchObject({ systemData: { propRPM: 7 }, settingsData: { boatScale: 3 } });
});

it('hears nothing more of a motor whose page was left for that of another', async () => {
  act(() => void run.store.dispatch(select('8')));
  await bridge.connect(['stern']);
  await settle(1000);
  shown.length = 0;
  act(() => boat.change('bow', { propRPM: 50, errors: '3' }));
  await bridge.setBoatScale(['bow', 5]);
  await settle(1000);
  act(() => boat.change('stern', { propRPM: 20 }));
  await settle(1000);
  expect(values()).toEqual([[20, 0]]);
});

it("notes no accessory of a motor as another one's, however late it tells them", async () => {
  const { motorBridge } = boat.phone('skerry');
  const { call } = motorBridge;
  motorBridge.call = async (...order) => {
    if (order[0] === 'getConnectedPeripherals' && order[1] === 'bow') await delay(2000);
    return call.apply(motorBridge, order);
  };
  await bridge.connect(['stern']);
  await bridge.removePeripheral(['stern', 1]);
  for (const id of ['8', '7', '8']) {
    act(() => void run.store.dispatch(select(id)));
    await settle(500);
  }
  await settle(4000);
  expect(getManagedDevice(run.state)?.properties.peripherals).toMatchObject([{ status: 0 }, { status: 3 }]);
});

it('asks a motor that refuses until it does what it is asked for, or is in no danger of being taken for another', async () => {
  await bridge.setBoatScale(['bow', 5]);
  await bridge.connect(['stern']);
  act(() => boat.change('bow', { isSilent: true }));
  act(() => void run.store.dispatch(select('8')));
  await settle(1000);
  shown.length = 0;
  act(() => boat.change('bow', { propRPM: 50 }));
  await settle(1000);
  expect(values()).toEqual([]);

  act(() => boat.change('stern', { isSilent: true }));
  act(() => boat.change('bow', { isSilent: false }));
  await settle(4000);
  act(() => boat.change('stern', { isSilent: false, propRPM: 20 }));
  await settle(4000);
  expect(values()).toEqual([[20, 0]]);
});

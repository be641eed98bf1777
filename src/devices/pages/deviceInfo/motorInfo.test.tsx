/*
 * Plays the firmware update of a trolling motor, and the orders given from its page, on a
 * simulated boat with a phone aboard. Before each test the firmware file lies on the phone, its
 * update is ready to be transferred and the info page is open above the device page. Tests then
 * press buttons, change how the motor behaves, let time pass and read the update's status, the
 * dialog and the calls made to the motor. The motor's serial number ties the registered device,
 * the simulated one and the update together.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { GorlinModalParams } from '@/design';
import { publishedFirmware } from '../../../../simulators/boat/motors/motorFirmware';
import { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { trollingMotor } from '../../../../simulators/boat/units/trollingMotor';
import { useBLEData } from '../../link/motors/liveData';
import { bridge } from '../../link/motors/motorBridge';
import NewerMotors from '../../link/motors/NewerMotors';
import { getDevicesSuccess } from '../../registry/deviceActions';
import { select } from '../../registry/managedDeviceState';
import { device } from '../../registry/testing/deviceCloud';
import { getMotorTransfer } from '../../updates/motors/newerMotorUpdate';
import {
  getSoftwareUpdateById,
  SoftwareUpdateStatus,
  startUpdate,
  updateState,
} from '../../updates/softwareUpdates';
import { mfdUpdateUploadPercentage, mfdUpdateUploadRequest } from '../../updates/transfer/uploadState';
import DeviceInfoScreen from './DeviceInfoScreen';

const ID = 'D26';
/**
 * The update points to this path, so a test that overwrites or removes the file changes what gets
 * transferred.
 */
const FILE = 'TRUpdate/tm_update_quessa.swup';

let run: Run;
let boat: BoatNetwork;
/**
 * One text for each call, the operation followed by its values, such as "removePeripheral bow 1".
 * Begun anew when the setup is done.
 */
let calls: string[];
let speed: number | undefined;

/** Beside the dashboard, which shows what the motor says of itself. */
const Page = () => {
  // Stored while rendering, so that a test can read the last speed that reached the page.
  speed = useBLEData({ systemDataFlag: true, refreshRate: 200 }).dataSet.systemData?.propRPM;
  return null;
};

beforeEach(async () => {
  run = await Run.start();
  boat = new BoatNetwork();
  const details = { name: 'Dravel', version: '1.2.3.4567-x', language: 'en', serialNumber: ID };
  boat.add(trollingMotor({ id: 'bow', address: '127.0.0.26', details }));
  const phone = boat.phone('skerry');
  run.phone.goAboard(phone);
  await run.phone.platform.files.writeText(FILE, publishedFirmware('1.9.0').toString());
  const motor = {
    ...device('7', 'Bow'),
    serial_number: ID,
    device_type_id: 'quessa-trolling',
    connection_type: 'ble',
    properties: { type: 'trolling', model: 'Dravel', addressId: { android: 'bow', ios: '' } },
  };
  run.store.dispatch(getDevicesSuccess([motor]));
  run.store.dispatch(select(motor.local_id));
  // Taken from the file as it is now. A test that rewrites the file later leaves this sum as it
  // was, and the two no longer match.
  const sha1sum = await run.phone.platform.files.sha1sum(FILE);
  run.store.dispatch(
    startUpdate({ id: ID, version: '1.9.0', remoteUrl: '', localUrl: FILE, size: 1, sha1sum }),
  );
  // In this state the page offers the "Update" button, with which the tests begin.
  run.store.dispatch(updateState(ID, SoftwareUpdateStatus.briefcased));
  const screens = { MapWrapperScreen: () => null, DevicePageScreen: Page, DeviceInfoScreen };
  await showScreens(run, screens, <NewerMotors />);
  // The device page is entered first, so that going back from the info page leads there. That
  // tells a permitted departure from a refused one.
  act(() => navigationUtils.navigate('DevicePageScreen'));
  act(() => navigationUtils.navigate('DeviceInfoScreen'));
  await settle(4000);
  calls = [];
  // Bound before the spy takes its place. Looked up inside the mock, it would be the mock itself
  // and call itself without end.
  const call = phone.motorBridge.call.bind(phone.motorBridge);
  vi.spyOn(phone.motorBridge, 'call').mockImplementation((operation, ...values) => {
    calls.push([operation, ...values].join(' '));
    return call(operation, ...values);
  });
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

/**
 * Undefined once the update has been dropped, which is how a completed one ends.
 */
const status = () => getSoftwareUpdateById(run.state, ID)?.status;
const dialog = () => run.state.modals.params as GorlinModalParams;
const begin = async () => {
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Update' })));
  await settle(300);
};
/**
 * Gives up after 1500 turns of 50 ms, which is 75 seconds, and then fails through the expectation
 * instead of waiting for ever.
 */
const until = async (isSo: () => boolean) => {
  for (let turn = 0; turn < 1500 && !isSo(); turn += 1) await settle(50);
  expect(isSo()).toBe(true);
};
/**
 * Returns a function, because the progress has to be read afresh at every turn of the wait.
 */
const hasGot = (percent: number) => () => getMotorTransfer().upgradeProgress >= percent;
/**
 * The motor must be within reach before the bridge is asked to connect to it.
 */
const connect = async () => {
  act(() => boat.change('bow', { isAway: false }));
  await bridge.connect(['bow']);
  await settle(1000);
};
/**
 * Tells where the user is after trying to go back: still on the info page if leaving was refused.
 */
const leave = async () => {
  act(() => navigationUtils.goBack());
  await settle();
  return navigationUtils.getCurrentRoute();
};

/** The menus of the page, of the motor, and of what is attached to it. */
const MOTOR = 1;
const PEDAL = 3;
const choose = async (menu: number, order: string) => {
  // Counted in the order of the page, so the numbers shift when a section comes or goes.
  fireEvent.click(screen.getAllByRole('button', { name: 'More' })[menu]!);
  await settle();
  fireEvent.click(screen.getByText(order));
  await settle();
  // Handed over without being pressed, so that a test can change the motor between the question
  // and the answer. A dialog without such an action gives undefined.
  return dialog().onPrimaryAction;
};

it('brings a motor its firmware while the user waits, and asks it after its restart what it runs', async () => {
  // A chartplotter's memory card still takes a file.
  act(() => {
    // The other device's transfer stands at 100 percent. The page must go on showing the motor's
    // own 5 or 6 percent.
    run.store.dispatch(mfdUpdateUploadRequest('helm', '127.0.0.21', '21004711'));
    run.store.dispatch(mfdUpdateUploadPercentage(100, '21004711'));
  });
  await begin();
  await until(hasGot(5));
  // Four with each of its first two words.
  expect(calls.filter((name) => name.startsWith('stopObserving'))).toHaveLength(8);
  screen.getByText(/^Transferring... [56]%$/);
  expect(await leave()).toBe('DeviceInfoScreen');
  expect(dialog()).toMatchObject({ description: 'transfer_cant_be_cancelled' });

  await until(() => dialog().title === 'device_info_screen.transfer_successfully');
  // The dialog comes before the status: the user reads of the success while the update still
  // counts as being transferred, and it changes within the next 600 ms.
  expect(status()).toBe(SoftwareUpdateStatus.transferring);
  await settle(600);
  expect(status()).toBe(SoftwareUpdateStatus.transferred);
  await settle(12_000);
  await connect();
  // Being connected again isn't enough. The update is dropped after the motor has told its
  // version, some seconds later.
  expect(status()).toBe(SoftwareUpdateStatus.transferred);
  await settle(3000);
  expect(status()).toBeUndefined();
  expect(dialog()).toMatchObject({ title: 'device_successfully_updated_title' });
  screen.getByText('1.9.0');
});

it('gives no other order to a motor that gets its firmware', async () => {
  await begin();
  await until(hasGot(5));
  // Empties what the transfer itself has called, so that anything found below would come from the
  // reset.
  calls.length = 0;
  (await choose(MOTOR, 'Factory reset'))?.();
  await settle();
  expect([calls, dialog()]).toEqual([
    [],
    expect.objectContaining({ description: 'transfer_cant_be_cancelled' }),
  ]);
});

it('brings a motor all of its firmware that another phone removes meanwhile', async () => {
  await begin();
  await until(hasGot(5));
  // The registry loses the motor in the middle of the transfer, which must run to its end: half a
  // firmware would be worse than an unregistered motor.
  act(() => void run.store.dispatch(getDevicesSuccess([])));
  await until(() => getMotorTransfer().address === undefined);
  expect(dialog().title).toBe('device_info_screen.transfer_successfully');
});

it('begins anew when the motor still runs its old firmware a quarter of an hour after the transfer', async () => {
  // The motor takes the file but keeps its old version after the restart.
  boat.change('bow', { installs: false });
  await begin();
  await until(() => status() === SoftwareUpdateStatus.transferred);
  await settle(12_000);
  await connect();
  const failure = 'dravel_update_not_success_title';
  // With the 13 seconds before it this makes 14 minutes and 13 seconds, still short of the quarter
  // of an hour. The further minute below passes it, and the update is ready to be transferred
  // again.
  await settle(14 * 60_000);
  expect([status(), dialog().title]).toEqual([
    SoftwareUpdateStatus.transferred,
    expect.not.stringMatching(failure),
  ]);
  await settle(60_000);
  expect([status(), dialog().title]).toEqual([SoftwareUpdateStatus.briefcased, failure]);
});

it('asks a motor again that did not answer after its transfer', async () => {
  act(() => {
    // The motor already runs the new version but can't say so. Its silence must not count as a
    // failure, and once it speaks the version is asked for again without the user doing anything.
    boat.change('bow', { version: '1.9.0', isSilent: true });
    run.store.dispatch(updateState(ID, SoftwareUpdateStatus.transferred));
  });
  await settle(4000);
  expect(status()).toBe(SoftwareUpdateStatus.transferred);
  act(() => boat.change('bow', { isSilent: false }));
  await settle(3000);
  expect(status()).toBeUndefined();
});

const FAILED = 'something_went_wrong_description_modal';
/**
 * What goes wrong, how to cause it, and the status and text that follow. Trouble with the motor
 * keeps the file for another attempt; trouble with the file itself asks for a new download.
 */
const ENDINGS: [what: string, trouble: () => unknown, status: string, description?: string][] = [
  [
    'the motor says nothing of why',
    () => boat.change('bow', { upgradeResult: 0 }),
    'briefcased',
    'something_went_wrong_advanced',
  ],
  [
    'the motor finds it wrong',
    () => boat.change('bow', { upgradeResult: 2 }),
    'briefcased',
    'something_went_wrong_advanced',
  ],
  [
    'the motor lacks a part',
    () => boat.change('bow', { upgradeResult: 3 }),
    'briefcased',
    'something_went_wrong_advanced',
  ],
  ['the motor refuses it', () => boat.change('bow', { isSilent: true }), 'briefcased', FAILED],
  ['the file is damaged', () => run.phone.platform.files.writeText(FILE, 'S1'), 'downloadFailed', FAILED],
  [
    'the file is that of another version',
    () => run.phone.platform.files.writeText(FILE, publishedFirmware('1.0.0').toString()),
    'downloadFailed',
    FAILED,
  ],
  [
    'the motor takes the order and says nothing',
    () => Object.assign(boat.phone('skerry').motorBridge, { takeFirmware: () => {} }),
    'briefcased',
    'something_went_wrong_connection_lost',
  ],
  ['the file has gone', () => run.phone.platform.files.remove(FILE), 'downloadFailed', FAILED],
];
it.each(ENDINGS)(
  'lets the user go on and try again when %s',
  async (_what, trouble, expected, description) => {
    // Caused before the transfer begins, and awaited because writing or removing a file takes
    // time.
    await trouble();
    await begin();
    await until(() => getMotorTransfer().address === undefined);
    expect([status(), dialog().description]).toEqual([expected, description]);
    // The transfer stops the observing of the motor. A new speed that reaches the page shows that
    // it has been taken up again after the failure.
    boat.change('bow', { isSilent: false, propRPM: 40 });
    await settle(8000);
    expect(speed).toBe(40);
    expect(await leave()).toBe('DevicePageScreen');
  },
);

// The border lies just above 99 percent. Up to there a lost link means starting over; beyond it
// the motor may have everything, so the update waits for the version that the motor tells later.
it.each([
  ['begins anew', 99, 'briefcased', 'something_went_wrong_connection_lost'],
  ['lets the version decide', 99.1, 'transferred', undefined],
])('%s when the link is lost at %s percent', async (_what, percent, expected, description) => {
  await begin();
  await until(hasGot(percent));
  act(() => boat.change('bow', { isAway: true }));
  await settle(1000);
  expect([status(), dialog().description]).toEqual([expected, description]);
  expect(await leave()).toBe('DevicePageScreen');
});

it('resets and unpairs what is attached to a motor that hears it', async () => {
  (await choose(PEDAL, 'Unpair device'))?.();
  await settle();
  expect(calls).toEqual(['removePeripheral bow 1']);
  // The section of the unpaired pedal has gone from the page, not just from the motor.
  expect(screen.queryByText('FOOT PEDAL')).toBeNull();

  boat.change('bow', { isSilent: true });
  // The menu before the pedal's, which belongs to something else attached to the motor. The order
  // is sent although the motor is silent, and the missing answer is what brings up the error.
  (await choose(PEDAL - 1, 'Factory reset'))?.();
  await settle();
  expect(calls.at(-1)).toBe('setRestoreDefaults bow 1');
  expect(dialog()).toMatchObject({ title: 'something_went_wrong' });

  boat.change('bow', { isSilent: false });
  const refused = await choose(MOTOR, 'Factory reset');
  // Set after the dialog is open, because the refusal is used up by the very next call, which has
  // to be the reset.
  vi.mocked(boat.phone('skerry').motorBridge.call).mockResolvedValueOnce(false);
  refused?.();
  await settle();
  expect(dialog()).toMatchObject({ title: 'something_went_wrong' });

  const reset = await choose(MOTOR, 'Factory reset');
  // The link is lost while the question is on the screen. Confirming it then must send nothing.
  act(() => boat.change('bow', { isAway: true }));
  await settle(1000);
  // Emptied after the loss has settled, so that calls made because of it don't count.
  calls.length = 0;
  reset?.();
  expect(calls).toEqual([]);
});

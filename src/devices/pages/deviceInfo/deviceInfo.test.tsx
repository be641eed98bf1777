/*
 * Walks a user through the device page and its info page against a cloud that is a map in memory
 * and a boat that is simulated. Every test opens the pages through the store and the navigation,
 * acts by the names of buttons, then reads the store, the route, the modal or the requests sent.
 * The cloud, the delays and the answer about the owner are variables that the answering function
 * reads at each request, so a test can change them halfway. What is set up before each test must
 * be ended after it.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { goAboard } from '@/app/testing/goAboard';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { delay } from '@/measures/time';
import { getModalParams } from '@/ui/modals/modalsState';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { mfdMonitorConnected } from '../../network/devicesMonitorState';
import { getDevicesSuccess } from '../../registry/deviceActions';
import { getDevices } from '../../registry/fetchDevices';
import { getSignedInQuarnAccountId, select } from '../../registry/managedDeviceState';
import { getAllDevices, getDeviceById } from '../../registry/registrySelectors';
import { answerFrom, type DeviceCloud, device } from '../../registry/testing/deviceCloud';
import { SoftwareUpdateStatus, startUpdate, updateState } from '../../updates/softwareUpdates';
import DevicePageScreen from '../devicePage/DevicePageScreen';
import DeviceInfoScreen from './DeviceInfoScreen';

const IP = '127.0.0.23';
const ID = '24001806';
/**
 * Its serial number and address are the ones that the monitor and the update use in the first
 * test. They have to stay the same, or the device on the boat, the registered one and its update
 * no longer belong together.
 */
const cockpit: RegisteredDevice = {
  ...device('c', 'Cockpit'),
  serial_number: ID,
  device_software_version: '2.4',
  properties: { type: 'mfd', model: 'QZR', ip: IP },
};

let run: Run;
let boat: BoatNetwork;
let cloud: DeviceCloud;
/** Milliseconds that each kind of answer is under way. */
let slowness: Record<string, number>;
let answerOwner: CloudAnswer;

beforeEach(async () => {
  cloud = new Map([[cockpit._id, cockpit]]);
  slowness = {};
  answerOwner = [200, {}];
  run = await Run.start({
    // Picks the answer first and lets it travel afterwards. An answer that a test changes
    // meanwhile therefore reaches the next request, not the one under way, as with a real slow
    // network.
    answer: async (request) => {
      const answer = request.address.includes('/owner/') ? answerOwner : answerFrom(cloud, request);
      // A request that names no method counts as a GET, and a method without an entry is answered
      // after 0 ms.
      await delay(slowness[request.method ?? 'GET'] ?? 0);
      return answer;
    },
  });
  boat = goAboard(run);
  run.phone.setOnline(true);
  setInternet(true);
});
afterEach(() => run.end());

const setInternet = (isInternetReachable: boolean) =>
  act(() => void run.store.dispatch(setConnection({ isInternetReachable })));
/**
 * Puts the device into the store before selecting it by its local id, and enters the device page
 * before the info page, so that going back has somewhere to lead. A device passed in changes the
 * store alone: the cloud still holds the plain one.
 */
const open = async (shown = cockpit) => {
  run.store.dispatch(getDevicesSuccess([shown]));
  run.store.dispatch(select(shown.local_id));
  await showScreens(run, { MapWrapperScreen: () => null, DevicePageScreen, DeviceInfoScreen });
  act(() => navigationUtils.navigate('DevicePageScreen'));
  await settle();
  fireEvent.click(screen.getByText('Device info'));
  await settle(1000);
};
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await settle(500);
};
/**
 * Stops at the question. The test presses "Delete" itself, so that it can tick the box for the
 * owner first.
 */
const askToRemove = async () => {
  await press('More');
  await press('Remove device');
};
const write = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
const names = () => getAllDevices(run.state).map(({ device_name }) => device_name);

it('asks a device that is there as its page opens whether it has installed what it got', async () => {
  // The boat's device tells this account, which the last expectation of the test finds in the
  // store.
  boat.change('cockpit', { account: 'ours' });
  run.store.dispatch(mfdMonitorConnected({ IP, Name: 'Cockpit', SerialNumber: ID, VersionName: 'QZR-2.4' }));
  run.store.dispatch(startUpdate({ id: ID, version: '2.5', remoteUrl: '', localUrl: 'a', size: 1 }));
  run.store.dispatch(updateState(ID, SoftwareUpdateStatus.transferred));
  await open();
  screen.getByText('Pending verification...');
  expect(run.phone.alerts.map(({ title }) => title)).toEqual([
    'Restart your chartplotter to install the update',
  ]);
  expect(getSignedInQuarnAccountId(run.state)).toBe('ours');
});

it('renames a device once its user has written its name, also when that has left at once', async () => {
  await open();
  write('Fly');
  await settle(900);
  write('Flybridge');
  await settle(900);
  // By now 1800 ms have passed since the first text and 900 ms since the second, and neither has
  // been stored. Typing on starts the wait anew.
  expect(names()).toEqual(['Cockpit']);
  // Leaving the page doesn't wait for the rest of the delay: 200 ms later the last text is the
  // name.
  act(() => navigationUtils.goBack());
  await settle(200);
  expect(names()).toEqual(['Flybridge']);
  fireEvent.click(screen.getByText('Device info'));
  await settle();
  // A blank text gets more time than the others did, 1100 ms, and still doesn't replace the name.
  write(' ');
  await settle(1100);
  expect(names()).toEqual(['Flybridge']);
});

it.each([
  ['the list', { GET: 9000, DELETE: 2000 }],
  ['the deletion', { GET: 2000, DELETE: 9000 }],
])('keeps a removed device away on a slow network, whose last answer is %s', async (_last, slow) => {
  await open();
  write('Flybridge');
  // Slowed down after the page has opened, so that the delays concern the removal and the lists
  // around it.
  slowness = slow;
  await askToRemove();
  await press('Delete');
  // The press settles for 500 ms and the quickest answer takes 2000 ms, so the device and its
  // pages go before the cloud has said anything.
  expect([names(), navigationUtils.getCurrentRoute()]).toEqual([[], 'MapWrapperScreen']);
  // Looks once a second, because a late list could bring the device back for a moment and a single
  // look at the end would miss that.
  for (let second = 0; second < 20; second += 1) {
    await settle(1000);
    expect(names()).toEqual([]);
  }
  run.store.dispatch(getDevices());
  // Longer than the slowest answer of 9000 ms. The empty cloud shows that the deletion arrived and
  // that the name just typed didn't register the device again.
  await settle(20_000);
  expect([names(), cloud.size]).toEqual([[], 0]);
});

it('closes the pages of a device that its user has removed on another phone', async () => {
  await open();
  write('Flybridge');
  // Emptied behind the phone's back: the store learns of it from the list that is fetched next,
  // while a new name is still waiting to be stored.
  cloud.clear();
  run.store.dispatch(getDevices());
  await settle(2000);
  expect([names(), navigationUtils.getCurrentRoute()]).toEqual([[], 'MapWrapperScreen']);
  expect(getModalParams(run.state)).toMatchObject({ title: 'device_removed_elsewhere' });
});

it('removes nothing without the internet, or while its user stays registered as the owner', async () => {
  await open({ ...cockpit, current_user_is_owner: true });
  setInternet(false);
  await askToRemove();
  await press('Delete');
  expect(getModalParams(run.state)).toMatchObject({ title: 'connect_to_internet' });

  setInternet(true);
  answerOwner = [500, { message: 'Out of order' }];
  await askToRemove();
  fireEvent.click(screen.getByRole('checkbox', { name: 'Remove device owner' }));
  await press('Delete');
  expect(getModalParams(run.state)).toMatchObject({ priorityDescription: 'Out of order' });
  // When ending the ownership fails, the device itself has to stay registered.
  expect(getDeviceById(run.state, 'c')).toBeDefined();

  answerOwner = [200, {}];
  await askToRemove();
  fireEvent.click(screen.getByRole('checkbox', { name: 'Remove device owner' }));
  // Emptied in place, so that the requests of the failed attempt aren't counted below.
  run.sent.length = 0;
  await press('Delete');
  await settle(1000);
  const ended = run.sent.filter(({ method }) => method === 'DELETE').map(({ address }) => address);
  // The order matters: the ownership ends first and the device goes second. The other way round, a
  // failure could leave an owner registered for a device that is gone.
  expect(ended).toEqual([expect.stringContaining('/owner/c'), expect.stringContaining(cockpit._id)]);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { getDeepLinkingScreen, navigationStackComplete } from '@/core/links/deepLinking';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';
import { lostNetwork } from '@/platform/http/lostNetwork';
import { hideModal } from '@/ui/modals/modalsState';
import { named } from '../device/changeTimes';
import type { RegisteredDevice } from '../device/registeredDevice';
import { addSyncRecord, getLastSyncMessageForMfd, recordOf } from '../sync/syncState';
import { getItemsOnUnit, noteUnitItems } from '../sync/unitItemsState';
import { getSoftwareUpdates, startUpdate, updateState } from '../updates/softwareUpdates';
import { addPinChallengeStatus, getDevicesSuccess } from './deviceActions';
import { setDeviceOwner, updateDevice } from './deviceOperations';
import { getDevices } from './fetchDevices';
import { saveSoftwareUpdateCheckDeepLinkParamsAndLoginIn } from './linksBeforeSignIn';
import { getManagedDevice } from './managedDeviceState';
import { postClickDimensionsForm, postExponeaRegistrationJson } from './ownerForms';
import {
  updateDeviceWithQRCodeDetails,
  updateLastWRntSyncTimeStamp,
  upsertConnectedDevice,
} from './registration';
import { getAllDevices, getDeviceById, getError, getPinChallengeStatusByDeviceId } from './registrySelectors';
import { answerFrom, type DeviceCloud, device } from './testing/deviceCloud';
import { pairTrollingMotor, registerQuessaWithDeviceDetails, registerTrollingMotor } from './trollingMotors';

let cloud: DeviceCloud;
let answerOf: (request: SentRequest) => CloudAnswer | Promise<CloudAnswer>;
let run: Run;
beforeEach(async () => {
  cloud = new Map();
  answerOf = (request) => answerFrom(cloud, request);
  run = await Run.start({ answer: (request) => answerOf(request) });
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  run.phone.setOnline(true);
  await settle();
});
afterEach(() => run.end());

const settle = () => vi.advanceTimersByTimeAsync(3000);
const messageOf = (error: unknown) => (error instanceof Error ? error.message : error);

const HELM = {
  devicecode: 'AT8A//8AAA==',
  name: 'Helm',
  serial_number: '7',
  swversion: 'QZR-2.1',
  ssid: 'Boat',
};
const inCloud = () => [...cloud.values()];

it.each([
  ['as it was', {}],
  ['with another code, after a reset', { devicecode: 'NEW=' }],
  ['that another phone has removed', { isRemoved: true }],
])(
  'keeps one record of a unit that is registered again %s, and what the user gave it',
  async (_how, again) => {
    const { isRemoved, ...changes } = { isRemoved: false, ...again };
    run.store.dispatch(upsertConnectedDevice({ ...HELM, passphrase: 'aye' }, 'flow'));
    await settle();
    run.store.dispatch(updateLastWRntSyncTimeStamp('7'));
    run.store.dispatch(updateDevice(named(getAllDevices(run.state)[0] ?? device('none', ''), 'Mine')));
    await run.store.dispatch(getDevices());
    await settle();

    run.phone.setOnline(false);
    const { ssid: _silent, ...told } = { ...HELM, ...changes, swversion: '2.2' };
    run.store.dispatch(upsertConnectedDevice(told, 'again'));
    if (isRemoved) cloud.clear();
    // The cloud is asked before it gets this one.
    await run.store.dispatch(getDevices());
    run.phone.setOnline(true);
    await settle();
    await run.store.dispatch(getDevices());
    await settle();
    const record = {
      local_id: told.devicecode,
      device_name: 'Mine',
      connection_type: 'wifi',
      device_software_version: '2.2',
      properties: {
        ssid: 'Boat',
        passphrase: 'aye',
        connection_flow_id: 'again',
        last_wrnt_sync: expect.any(String),
      },
    };
    expect([getAllDevices(run.state), inCloud()]).toMatchObject([[record], [record]]);
  },
);

it('makes one record of a unit that is added before the list of devices has come', async () => {
  const sync = { last_wrnt_sync: '2026-05-01T00:00:00.000Z' };
  const mine = { ...device('OLD=', 'Mine'), serial_number: '7', properties: { type: 'mfd', ...sync } };
  cloud.set(mine._id, mine);
  run.store.dispatch(upsertConnectedDevice(HELM, 'flow'));
  await settle();
  const record = { _id: mine._id, local_id: HELM.devicecode, device_name: 'Mine', properties: sync };
  expect([getAllDevices(run.state), inCloud()]).toMatchObject([[record], [record]]);
});

it('finds what it keeps of a unit, though another phone writes the number otherwise', async () => {
  const { dispatch } = run.store;
  const update = { version: '2', remoteUrl: '', localUrl: '', size: 1 };
  dispatch(startUpdate({ id: '007', ...update }));
  dispatch(addPinChallengeStatus({ registeredDeviceID: '007', status: 'pin_blocked' }));
  dispatch(noteUnitItems('007', { place: 'there' }));
  dispatch(addSyncRecord(recordOf('007', 0)));
  cloud.set('1', { ...device(HELM.devicecode, 'Helm'), _id: '1', serial_number: '7' });
  await dispatch(getDevices());
  dispatch(upsertConnectedDevice({ ...HELM, serial_number: '07' }));
  const [{ serial_number = '' } = device('none', '')] = getAllDevices(run.state);
  dispatch(updateState(serial_number, 'briefcased'));
  expect([
    serial_number,
    getSoftwareUpdates(run.state),
    getPinChallengeStatusByDeviceId(run.state, serial_number),
    getItemsOnUnit(run.state, serial_number),
    getLastSyncMessageForMfd(run.state, serial_number),
  ]).toEqual([
    '7',
    [{ id: '007', status: 'briefcased', ...update }],
    'pin_blocked',
    { place: 'there' },
    expect.stringContaining('Last synced'),
  ]);
});

it('tells the records apart that earlier versions have made of a reset unit, and shows none twice', async () => {
  const record = (_id: string, code: string) => ({ ...device(code, code), _id, serial_number: '7' });
  const old = record('1', 'OLD=');
  cloud.set('1', old).set('2', record('2', HELM.devicecode));
  run.store.dispatch(getDevicesSuccess([record('1', 'OLDER='), old]));
  await run.store.dispatch(getDevices());
  run.store.dispatch(upsertConnectedDevice(HELM));
  await settle();
  await run.store.dispatch(getDevices());
  const codes = [HELM.devicecode, 'OLD='];
  expect(getAllDevices(run.state).map(({ local_id }) => local_id)).toEqual(codes);
  expect(inCloud().map(({ local_id }) => local_id)).toEqual(codes.toReversed());
});

it('does not bring back what another phone has removed, for a name that this one has given', async () => {
  run.store.dispatch(upsertConnectedDevice(HELM));
  await settle();
  run.store.dispatch(updateDevice(named(getAllDevices(run.state)[0] ?? device('none', ''), 'Mine')));
  cloud.clear();
  await run.store.dispatch(getDevices());
  await settle();
  expect([getAllDevices(run.state), inCloud()]).toEqual([[], []]);
});

it('takes from a code what it says, and leaves what it is silent about', async () => {
  run.store.dispatch(upsertConnectedDevice({ devicecode: 'a', lang: 'nb', swversion: '2.1', model: 'QZR' }));
  const known = () => getAllDevices(run.state)[0] ?? device('none', '');
  run.store.dispatch(updateDeviceWithQRCodeDetails(known(), { ssid: 'Boat', passphrase: 'aye' }));
  expect(known()).toMatchObject({
    device_software_version: '2.1',
    properties: { device_language: 'nb', model: 'QZR', ssid: 'Boat', passphrase: 'aye' },
  });
});

const motor: RegisteredDevice = {
  _id: 'LOCAL-7',
  local_id: '7',
  device_type_id: 'brivel-pellar-trolling',
  connection_type: 'ble',
  properties: { type: 'trolling', paired_mobile_devices: [['tablet', 'X']] },
};

it('registers a motor once, and keeps the address under which each phone sees it', async () => {
  run.store.dispatch(registerTrollingMotor(motor));
  run.store.dispatch(registerTrollingMotor(motor));
  expect(messageOf(getError(run.state))).toBe('register existed trolling motor 7');
  const phone = await run.phone.platform.identity.uniqueId();
  await run.store.dispatch(pairTrollingMotor('7', 'Y'));
  await run.store.dispatch(pairTrollingMotor('7', 'Z'));
  expect(messageOf(getError(run.state))).toBe(`trolling motor 7 has paired with this phone ${phone}`);
  expect(getAllDevices(run.state)[0]?.properties.paired_mobile_devices).toEqual([
    ['tablet', 'X'],
    [phone, 'Y'],
  ]);
});

it('manages a newer motor from its registration on', () => {
  run.store.dispatch(registerQuessaWithDeviceDetails({ addressId: 'AA:BB', model: '60' }));
  expect(getManagedDevice(run.state)).toMatchObject({
    device_name: 'Dravel',
    properties: { model: 'Brivel-60', addressId: { android: 'AA:BB', ios: '' } },
  });
});

it('makes one device of a newer motor that the user adds on two phones', async () => {
  const tablets = { ...device('theirs', 'Bow'), device_type_id: 'quessa-trolling', serial_number: 'D26' };
  cloud.set(tablets._id, tablets);
  const found = { addressId: 'AA:BB', model: '60', serialNumber: 'D26' };
  run.store.dispatch(registerQuessaWithDeviceDetails(found));
  await settle();
  expect([...cloud.keys()]).toEqual([tablets._id]);
  expect(getManagedDevice(run.state)).toMatchObject({ _id: tablets._id, device_name: 'Bow' });
});

it('registers the owner of a product, and leaves what was changed meanwhile', async () => {
  const code = 'AT8A//8AAA==';
  run.store.dispatch(upsertConnectedDevice({ devicecode: code, name: 'Helm' }));
  await settle();
  const helm = getDeviceById(run.state, code) ?? device('none', '');
  const registered = run.store.dispatch(setDeviceOwner(helm, true));
  run.store.dispatch(updateDevice({ ...helm, device_name: 'Renamed' }));
  await registered;
  expect(run.sent.at(-1)?.address).toMatch(/\/connected_devices\/owner\/AT8A%2F%2F8AAA==$/);
  expect(getDeviceById(run.state, code)).toMatchObject({
    device_name: 'Renamed',
    has_owner: false,
    current_user_is_owner: false,
  });
  answerOf = () => [403, { message: 'Somebody else owns it' }];
  await run.store.dispatch(setDeviceOwner(helm));
  expect(getDeviceById(run.state, code)?.has_owner).toBe(false);
  expect(run.state.modals).toMatchObject({ params: { priorityDescription: 'Somebody else owns it' } });
  run.store.dispatch(hideModal());
  answerOf = () => Promise.reject(lostNetwork('out of range'));
  await run.store.dispatch(setDeviceOwner(helm));
  expect(run.state.modals).toMatchObject({ params: { description: 'something_went_wrong_advanced' } });
});

it('brings what an owner has filled in to the makers, without a token', async () => {
  run.sent.length = 0;
  answerOf = ({ address }) => [address.includes('/forms/') ? 302 : 200, {}];
  await postExponeaRegistrationJson('{"name":"Ida & Nils"}');
  expect(await postClickDimensionsForm('name=Ida', false)).toBe(false);
  expect(run.sent.map(({ address, headers, body }) => [address, headers, body])).toEqual([
    [
      expect.stringMatching(/www\.brivel\.example\/Exponea\/SendPostedFormData\?jsonString=%7B.*%26%20Nils/),
      { 'Content-Type': 'application/json' },
      undefined,
    ],
    [
      expect.stringMatching(/\/forms\/h\/k38WN5Q2dR7tBXY6HPMZJC$/),
      { 'content-type': 'application/x-www-form-urlencoded' },
      'name=Ida',
    ],
  ]);
});

it('keeps the link of an update until somebody has signed in', () => {
  run.store.dispatch(saveUserTokens({ token: '' }));
  run.store.dispatch(navigationStackComplete());
  run.store.dispatch(saveSoftwareUpdateCheckDeepLinkParamsAndLoginIn({ devicecode: 'a' }));
  expect(getDeepLinkingScreen(run.state)).toBe('MavrinSoftwareUpdateConfirmationScreen');
});

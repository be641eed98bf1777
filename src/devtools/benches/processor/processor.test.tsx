/*
 * Drives the panels as a user would, by button names and placeholders, and checks what went over
 * the network, what the store holds and which files remain. A fresh run before each test supplies
 * the store, a simulated phone, the list of sent requests and a replaceable answer. Since presses
 * go by visible text, a renamed button or placeholder breaks these tests. Each test first opens
 * its panel from the choice, and some put files or tasks in place before that.
 */
import { createHash } from 'node:crypto';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getUserSuccess, logoutSuccess } from '@/core/session/authActions';
import { requestDownloadTask } from '@/core/transfers/downloader';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { getUploaderTasks } from '@/core/transfers/uploaderState';
import { DEVICE_LORVEX_PROPERTY_TYPE } from '@/devices/device/vocabulary';
import { upsertDevice } from '@/devices/registry/deviceOperations';
import { device } from '@/devices/registry/testing/deviceCloud';
import { putSensorLogRunningInfo } from '@/devices/sensorLogs/sensorLogsState';
import { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../../simulators/boat/units/aboard';
import ProtocolsMainDebugScreen from './ProtocolsMainDebugScreen';

const UPDATE = 'FyrnEdge-1.0-1.develop.146-Standard-1.auto.upd';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  // The pairing panel takes this token and the account id q1 below as its first values, so both
  // have to be in the store before the screens are shown.
  run.store.dispatch(saveUserTokens({ token: 't', quarnTokenData: { quarnAccessToken: 'account-7' } }));
  run.store.dispatch(getUserSuccess({ _id: 'u1', quarn_id: 'q1' }));
  await showScreens(run, { ProtocolsDebugMain: ProtocolsMainDebugScreen });
});
afterEach(() => run.end());

/**
 * Waits after the click, so that the requests and store changes it sets off are there for the next
 * line to check.
 */
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await settle(1000);
};
const type = (placeholder: string, text: string) =>
  fireEvent.change(screen.getByPlaceholderText(placeholder), { target: { value: text } });
const isDisabled = (name: string) =>
  screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';
/** What has gone to the unit. */
const sent = () => run.sent.filter(({ address }) => address.startsWith('http://127.0.0.1:49999/'));

it('sends an update to a processor once its file is there, with a token only where one is typed', async () => {
  await press('Debug Lorvex Update Upload');
  type('input lorvex ip:port', '127.0.0.1:49999');
  await press('Check update file');
  // Looking for a missing file leaves the details undefined, and the upload button needs them.
  expect(isDisabled('Upload')).toBe(true);
  await run.phone.platform.files.writeText(UPDATE, 'new software');
  await press('Check update file');
  // The size in bytes of 'new software': 3 + 1 + 8 = 12.
  expect(screen.getByText(/"size": 12/)).toBeTruthy();

  await press('Upload');
  // Refused, since the first task is still remembered though its upload is over. Three presses in
  // all therefore give the two requests expected below, the last one after deleteUpdate.
  await press('Upload');
  await press('deleteUpdate');
  type('input token if needed', 'unit-7');
  await press('Upload');
  const headers = { 'X-Contents-SHA1': createHash('sha1').update('new software').digest('hex') };
  const put = { method: 'PUT', address: `http://127.0.0.1:49999/${UPDATE}`, body: 'new software' };
  expect(sent()).toEqual([
    { ...put, headers },
    { ...put, headers: { ...headers, Authorization: 'Bearer unit-7' } },
  ]);
  // The text of the page leaves out what stands in input fields, so this is about the task
  // records: they must not show the token that went into the header.
  expect(document.body.textContent).not.toContain('unit-7');
  await press('CleanUpdateStore');
  expect(getUploaderTasks(run.state)).toEqual([]);
  expect(await run.phone.platform.files.exists(UPDATE)).toBe(true);
});

it("has one of the user's own processors install what it was sent", async () => {
  const boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  boat.change('processor', { pin: '' });
  run.phone.goAboard(boat.phone('skerry'));
  // The ip has to equal the host typed below. That is how uploadUpdate finds one of the user's own
  // processors, and the serial number then tells it which one to install on.
  const properties = { type: DEVICE_LORVEX_PROPERTY_TYPE, ip: '127.0.0.24' };
  act(() =>
    run.store.dispatch(upsertDevice({ ...device('p', 'Fyrn'), serial_number: '120046113', properties })),
  );
  await run.phone.platform.files.writeText(UPDATE, 'new software');
  await press('Debug Lorvex Update Upload');
  // No port is typed, so the upload goes to port 80. Only the host is compared with the ip of the
  // device.
  type('input lorvex ip:port', '127.0.0.24');
  await press('Check update file');
  await press('Upload');
  expect(run.state.modals.params).toMatchObject({ title: 'transfer_complete' });
  expect(boat.units.find(({ id }) => id === 'processor')?.details?.version).toBe('1.0');
});

it('tells when a processor refuses the update', async () => {
  await run.phone.platform.files.writeText(UPDATE, 'new software');
  await press('Debug Lorvex Update Upload');
  type('input lorvex ip:port', '127.0.0.1:49999');
  await press('Check update file');
  // An upload outcome that is a number is treated as a failure, and the number ends up in the
  // message: 507 gives 'The answer was 507'.
  run.answer = () => [507, {}];
  await press('Upload');
  expect(run.state.modals.params).toMatchObject({ priorityDescription: 'The answer was 507' });
});

it('asks nobody for a log who can not be on the boat, and says so', async () => {
  await press('Debug Lorvex Sensor Logs download');
  // An address out on the internet is refused while the log's address is being built, before any
  // task is requested. The error is told and thrown on, so the panel remembers no task and
  // deleteDownload stays disabled.
  type('input lorvex ip:port', '93.184.216.34');
  await press('Download');
  expect(run.state.modals.params).toMatchObject({ title: 'error' });
  expect(getDownloaderTasks(run.state)).toEqual([]);
  expect(isDisabled('deleteDownload')).toBe(true);
});

it('fetches one log of a processor at a time, and keeps its task until somebody deletes it', async () => {
  run.answer = () => [200, 'wind and waves'];
  await press('Debug Lorvex Sensor Logs download');
  await press('Download');
  // Sends nothing: the panel still remembers its first task, even when that has finished.
  await press('Download');
  expect(sent().map(({ method, address }) => `${method} ${address}`)).toEqual([
    'GET http://127.0.0.1:49999/logs/dumb_id',
  ]);
  const path = 'LorvexSensorLog/Test.sensor.log';
  expect(await run.phone.platform.files.readText(path)).toBe('wind and waves');
  expect(getDownloaderTasks(run.state)).toMatchObject([{ destination: path, percentage: 100 }]);
  await press('Check sensor file');
  // The size in bytes of 'wind and waves': 4 + 1 + 3 + 1 + 5 = 14.
  expect(screen.getByText(/"size": 14/)).toBeTruthy();
  await press('deleteDownload');
  // With the task deleted the panel accepts a press again, which makes this the second request.
  await press('Download');
  expect(sent()).toHaveLength(2);

  // Signing out takes along what the makers were told.
  expect(run.state.debug.logs).toHaveLength(5);
  act(() => run.store.dispatch(logoutSuccess(undefined)));
  expect(run.state.debug.logs).toEqual([]);
});

it('clears all downloads and what is known of logs, and leaves the files', async () => {
  const destination = 'MFDUpdate/helm.upd';
  await run.phone.platform.files.writeText(destination, 'new software');
  // Begun outside the panel, to show that CleanDownloadStore takes all download tasks and not just
  // the panel's own.
  run.store.dispatch(requestDownloadTask('helm', { url: 'https://maker.example/helm.upd', destination }));
  run.store.dispatch(putSensorLogRunningInfo({ id: 'l1', deviceId: 'Fyrn-7', size: 1, local_path: 'l1' }));
  await press('Debug Lorvex Sensor Logs download');
  expect(screen.getByText('- Device Fyrn-7:')).toBeTruthy();
  await press('CleanDownloadStore');
  await press('Clean SensorLogs state');
  expect(getDownloaderTasks(run.state)).toEqual([]);
  // Removing a task leaves its file alone.
  expect(await run.phone.platform.files.exists(destination)).toBe(true);
  expect(screen.queryByText('- Device Fyrn-7:')).toBeNull();
});

it('pairs a device only for an account with its token, and shows no token', async () => {
  const requests = () => run.sent.filter(({ address }) => address.includes('/users/'));
  await press('Debug Lorvex pair device');
  // The token is still there from the setup, so the empty id alone has to hold the request back.
  type('input quarn id', '');
  await press('Pair');
  expect(requests()).toEqual([]);
  type('input quarn id', 'q7');
  // Nothing has been paired yet, and unpairing is then expected to send no request.
  await press('Unpair');
  expect(requests()).toEqual([]);
  await press('Pair');
  // The token was never typed here: it is the one that the setup saved for the account.
  expect(requests()).toMatchObject([{ method: 'POST', headers: { Authorization: 'Bearer account-7' } }]);
  expect(screen.getByText(/pairedAt/)).toBeTruthy();
  expect(screen.getByPlaceholderText('input access token').getAttribute('type')).toBe('password');
  type('input lorvex deviceId', '');
  expect([isDisabled('Pair'), isDisabled('Unpair')]).toEqual([true, true]);

  // What was typed goes with the panel.
  await press('Exit');
  await press('Debug Lorvex pair device');
  // The field held q7 before the exit. Mounted anew, it starts from the account in the store
  // again.
  expect(screen.getByPlaceholderText('input quarn id').getAttribute('value')).toBe('q1');
});

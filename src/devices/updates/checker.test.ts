import { createHash } from 'node:crypto';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { onBackgroundStateChange } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { AUTO_DOWNLOAD_CHEAP_NET, ENABLED } from '@/core/remoteFlags/flags';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { logoutSuccess } from '@/core/session/authActions';
import { removeDownloadTask, syncBackgroundDownloadTasks } from '@/core/transfers/downloader';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { getModalParams } from '@/ui/modals/modalsState';
import { getSnackbar } from '@/ui/popups/popupsState';
import { getDevicesSuccess } from '../registry/deviceActions';
import { upsertDevice } from '../registry/deviceOperations';
import { getManagedDevice, select } from '../registry/managedDeviceState';
import { getAllDevices } from '../registry/registrySelectors';
import { device } from '../registry/testing/deviceCloud';
import { clearOldOutOfDateInfos } from './checker';
import { cancelUpdateAndDeleteFile, fetchUpdate, leaveUpdate } from './fetchUpdate';
import {
  FirmwareUpdateStatus,
  getManagedDeviceUpdate,
  getManagedDeviceUpdateStatus,
} from './managedDeviceUpdate';
import { getProductsUpdateManifest } from './manifestState';
import { getNeedUpdatingDevicesInfo } from './outdatedDevices';
import { prepareSoftwareUpdate } from './prepareUpdate';
import {
  getSoftwareUpdates,
  removeUpdate,
  SoftwareUpdateStatus,
  startUpdate,
  updateState,
} from './softwareUpdates';
import { continueUpdate, reviewUpdate } from './updateActions';
import { productsUpdateManifest } from './updateManifest';

const HELM = '123456789';
const CONTENT = 'new software';
const SHA1 = createHash('sha1').update(CONTENT).digest('hex');

let run: Run;
let files: CloudAnswer;
let manifest: CloudAnswer;
const settle = () => vi.advanceTimersByTimeAsync(10);
const offer = (AppVersion: string, sha1 = SHA1) => {
  const File = `http://makers.example/helm ${AppVersion}.upd`;
  manifest = [200, { MFDs: [{ Models: ['Strait 12'], AppVersion, File, Size: CONTENT.length, sha1 }] }];
};
const fetchManifest = async () => {
  await run.store.dispatch(productsUpdateManifest());
  await settle();
};
const updates = () => getSoftwareUpdates(run.state).map(({ id, version, status }) => [id, version, status]);
const filesHere = async () => {
  const { files } = run.phone.platform;
  return (await files.exists('MFDUpdate')) ? (await files.list('MFDUpdate')).map(({ name }) => name) : [];
};
const register = (serial_number: string, device_software_version = '2.0', id = serial_number) => {
  const ours = device(id, `Helm ${serial_number}`);
  const properties = { ...ours.properties, model: 'Strait 12' };
  run.store.dispatch(upsertDevice({ ...ours, serial_number, device_software_version, properties }));
};
const FLAGS = {
  software_update_auto_check: ENABLED,
  software_update_auto_download: AUTO_DOWNLOAD_CHEAP_NET,
};
const setUp = (isConnectionExpensive = false) => {
  run.store.dispatch(setScreenConfig(FLAGS));
  run.store.dispatch(setConnection({ isInternetReachable: true, isConnectionExpensive }));
};

beforeEach(async () => {
  files = [200, CONTENT];
  offer('2.1.0');
  run = await Run.start({ answer: ({ address }) => (address.endsWith('.upd') ? files : manifest) });
  setUp();
  register(HELM);
});
afterEach(() => run.end());

it('fetches new software, makes room for the next version, and lets the user look at it', async () => {
  await fetchManifest();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
  expect(run.sent.at(-1)?.address).toBe('https://makers.example/helm%202.1.0.upd');
  expect(getDownloaderTasks(run.state)).toEqual([]);
  expect(getSnackbar(run.state)).toMatchObject({
    text: 'The update for your Strait 12 is ready to be installed',
    actionPayload: { updateId: HELM },
  });
  offer('2.2.0');
  await fetchManifest();
  expect(updates()).toEqual([[HELM, '2.2.0', SoftwareUpdateStatus.briefcased]]);
  expect(await filesHere()).toEqual(['helm 2.2.0.auto.upd']);
});

it('keeps the update of a device that tells no number', async () => {
  register('', '2.0', 'nameless');
  await fetchManifest();
  clearOldOutOfDateInfos();
  await fetchManifest();
  expect(updates()).toContainEqual(['nameless', '2.1.0', SoftwareUpdateStatus.briefcased]);
});

it('brings one file for two devices of a model', async () => {
  register('2');
  await fetchManifest();
  expect(updates()).toEqual([
    [HELM, '2.1.0', SoftwareUpdateStatus.briefcased],
    ['2', '2.1.0', SoftwareUpdateStatus.briefcased],
  ]);
  run.store.dispatch(removeUpdate('2'));
  run.store.dispatch(select('2'));
  const before = run.sent.length;
  // At sea, that is.
  run.store.dispatch(setConnection({ isInternetReachable: false }));
  await run.store.dispatch(prepareSoftwareUpdate());
  expect(updates()).toContainEqual(['2', '2.1.0', SoftwareUpdateStatus.briefcased]);
  expect(run.sent).toHaveLength(before);

  run.store.dispatch(setConnection({ isInternetReachable: true }));
  run.store.dispatch(updateState(HELM, SoftwareUpdateStatus.transferred));
  offer('2.2.0');
  await fetchManifest();
  expect(updates()).toEqual([
    [HELM, '2.1.0', SoftwareUpdateStatus.transferred],
    ['2', '2.2.0', SoftwareUpdateStatus.briefcased],
  ]);
});

it('fetches what the list has offered before the phone knew of its internet', async () => {
  run.store.dispatch(setConnection({ isInternetReachable: false }));
  await fetchManifest();
  expect(updates()).toEqual([]);
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  await settle();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
});

it('fetches anew what broke off when the internet is back, but no file that has come wrong three times', async () => {
  const reconnect = async () => {
    run.store.dispatch(setConnection({ isInternetReachable: false }));
    run.store.dispatch(setConnection({ isInternetReachable: true }));
    await settle();
  };
  const fetched = () => run.sent.filter(({ address }) => address.endsWith('.upd')).length;
  files = [503, ''];
  await fetchManifest();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.downloadFailed]]);
  files = [200, 'a page of the harbor'];
  for (let time = 0; time < 5; time += 1) await reconnect();
  expect(fetched()).toBe(4);
  clearOldOutOfDateInfos();
  await fetchManifest();
  expect(fetched()).toBe(4);
  files = [200, CONTENT];
  run.store.dispatch(select(HELM));
  await run.store.dispatch(prepareSoftwareUpdate());
  await settle();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
});

it('fetches at the next start what had broken off, though the phone has told of its internet before', async () => {
  files = [503, ''];
  await fetchManifest();
  run = await run.restart();
  run.answer = ({ address }) => (address.endsWith('.upd') ? [200, CONTENT] : manifest);
  run.store.dispatch(setConnection({ isInternetReachable: true, isConnectionExpensive: false }));
  await settle();
  run.store.dispatch(setScreenConfig(FLAGS));
  await fetchManifest();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
});

it('fetches nothing over mobile data that it begins as the Wi-Fi goes', async () => {
  vi.spyOn(run.phone.platform.files, 'makeFolder').mockImplementationOnce(async () => {
    run.store.dispatch(setConnection({ isConnectionExpensive: true }));
  });
  run.answer = ({ address }) => (address.endsWith('.upd') ? new Promise(() => {}) : manifest);
  await fetchManifest();
  expect(getDownloaderTasks(run.state)).toMatchObject([{ id: HELM, paused: true }]);
});

it('lets an iPhone in the pocket fetch nothing that nobody has asked for: its Wi-Fi may go meanwhile', async () => {
  run.phone.scripted.os = 'ios';
  run.answer = ({ address }) => (address.endsWith('.upd') ? new Promise(() => {}) : manifest);
  await fetchManifest();
  const isPaused = async (isBackground: boolean) => {
    run.store.dispatch(onBackgroundStateChange(isBackground));
    await settle();
    return getDownloaderTasks(run.state)[0]?.paused;
  };
  expect([await isPaused(true), await isPaused(false)]).toEqual([true, false]);
  // Out of the harbor's Wi-Fi, and then into the pocket, where the phone finds another way.
  run.store.dispatch(setConnection({ isInternetReachable: false }));
  expect([await isPaused(true), await isPaused(false)]).toEqual([true, true]);
});

it('fetches once what had broken off, however often the phone tells of its internet', async () => {
  files = [503, ''];
  await fetchManifest();
  run = await run.restart();
  run.answer = ({ address }) => (address.endsWith('.upd') ? [200, CONTENT] : manifest);
  for (let report = 0; report < 3; report += 1) setUp();
  await settle();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
  expect(run.sent.filter(({ address }) => address.endsWith('.upd'))).toHaveLength(1);
});

it.each<[string, boolean, () => unknown]>([
  ['waits for Wi-Fi', false, () => setUp()],
  [
    'waits for its user, who may want it all the same',
    false,
    () => run.store.dispatch(prepareSoftwareUpdate()),
  ],
  [
    'waits for its user, who may want it for another device of that model',
    false,
    () => {
      register('2');
      run.store.dispatch(select('2'));
      return run.store.dispatch(prepareSoftwareUpdate());
    },
  ],
  ['goes on if its user has begun it', true, () => {}],
])('after a start on mobile data, a download %s', async (_what, isWished, goOn) => {
  const never = new Promise<CloudAnswer>(() => {});
  run.answer = ({ address }) => (address.endsWith('.upd') ? never : manifest);
  if (isWished) run.store.dispatch(setScreenConfig({}));
  await fetchManifest();
  run.store.dispatch(select(HELM));
  if (isWished) await run.store.dispatch(prepareSoftwareUpdate());
  await settle();
  run = await run.restart();
  run.answer = () => files;
  setUp(true);
  await run.store.dispatch(syncBackgroundDownloadTasks());
  await settle();
  run.store.dispatch(select(HELM));
  const { Briefcased, OutDated } = FirmwareUpdateStatus;
  expect(getManagedDeviceUpdateStatus(run.state)).toBe(isWished ? Briefcased : OutDated);
  await goOn();
  await settle();
  expect(getManagedDeviceUpdateStatus(run.state)).toBe(Briefcased);
});

it.each([
  ['has it', () => register(HELM, '2.1.0')],
  [
    'was removed',
    () => {
      const others = getAllDevices(run.state).filter(({ serial_number }) => serial_number !== HELM);
      run.store.dispatch(getDevicesSuccess(others));
      return fetchManifest();
    },
  ],
])('goes on with the file for the second device when the first one %s', async (_what, release) => {
  let arrive = (_file: CloudAnswer) => {};
  const late = new Promise<CloudAnswer>((resolve) => {
    arrive = resolve;
  });
  run.answer = ({ address }) => (address.endsWith('.upd') ? late : manifest);
  register('2');
  await fetchManifest();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.downloading]]);
  await release();
  await settle();
  expect(updates()).toEqual([['2', '2.1.0', SoftwareUpdateStatus.downloading]]);
  clearOldOutOfDateInfos();
  await fetchManifest();
  // The first one is added again, as it was.
  register(HELM);
  const { device: first, update } = getNeedUpdatingDevicesInfo(run.state).find(
    ({ device: { serial_number } }) => serial_number === HELM,
  )!;
  await run.store.dispatch(fetchUpdate(first, update));
  arrive(files);
  await settle();
  expect(updates()).toEqual([
    [HELM, '2.1.0', SoftwareUpdateStatus.briefcased],
    ['2', '2.1.0', SoftwareUpdateStatus.briefcased],
  ]);
  expect(run.sent.filter(({ address }) => address.endsWith('.upd'))).toHaveLength(1);
});

it('ends a download with the last device that wants it, and at once where its user wants that', async () => {
  const never = new Promise<CloudAnswer>(() => {});
  run.answer = ({ address }) => (address.endsWith('.upd') ? never : manifest);
  run.store.dispatch(setScreenConfig({}));
  register('2');
  register('3');
  await fetchManifest();
  const begin = async () => {
    for (const id of [HELM, '2']) {
      run.store.dispatch(select(id));
      if (getDownloaderTasks(run.state).length === 0) await run.store.dispatch(prepareSoftwareUpdate());
      else
        await run.store.dispatch(
          fetchUpdate(getManagedDevice(run.state)!, getManagedDeviceUpdate(run.state)!),
        );
    }
  };
  await begin();
  await run.store.dispatch(leaveUpdate(HELM));
  expect([updates(), getDownloaderTasks(run.state)]).toMatchObject([[['2', '2.1.0', 'downloading']], [{}]]);
  // Nobody has asked for the third one's.
  await run.store.dispatch(leaveUpdate('2'));
  expect([updates(), getDownloaderTasks(run.state)]).toEqual([[], []]);

  await begin();
  // A newer version doesn't end what its user has begun.
  offer('2.2.0');
  await fetchManifest();
  await run.store.dispatch(leaveUpdate('2'));
  expect([updates(), getDownloaderTasks(run.state)]).toMatchObject([[[HELM, '2.1.0', 'downloading']], [{}]]);
  await run.store.dispatch(leaveUpdate(HELM));
  expect([updates(), getDownloaderTasks(run.state)]).toEqual([[], []]);

  await begin();
  await run.store.dispatch(leaveUpdate(HELM));
  await begin();
  run.store.dispatch(select(HELM));
  await run.store.dispatch(continueUpdate());
  expect([updates(), getDownloaderTasks(run.state)]).toEqual([[], []]);

  await begin();
  await run.store.dispatch(leaveUpdate(HELM));
  // As the downloader offers it where another one wants the file.
  await run.store.dispatch(removeDownloadTask(HELM));
  expect([updates(), getDownloaderTasks(run.state)]).toEqual([[], []]);
});

it('ends the one download of two devices from the page of either, also after a restart', async () => {
  const never = new Promise<CloudAnswer>(() => {});
  run.answer = ({ address }) => (address.endsWith('.upd') ? never : manifest);
  register('2');
  await fetchManifest();
  run = await run.restart();
  run.answer = () => never;
  setUp();
  await run.store.dispatch(syncBackgroundDownloadTasks());
  await settle();
  const shown = ['2', HELM].map((id) => () => {
    run.store.dispatch(select(id));
    return getManagedDeviceUpdateStatus(run.state);
  });
  const { DownloadingUpdate, OutDated } = FirmwareUpdateStatus;
  expect(shown.map((show) => show())).toEqual([DownloadingUpdate, DownloadingUpdate]);
  run.store.dispatch(select('2'));
  await run.store.dispatch(continueUpdate());
  expect(shown.map((show) => show())).toEqual([OutDated, OutDated]);
  expect(getDownloaderTasks(run.state)).toEqual([]);
});

it.each([
  ['has told its number by now', () => register('2', '2.0', 'nameless')],
  [
    'was removed on another phone',
    () => {
      run.store.dispatch(getDevicesSuccess([]));
      register('2');
    },
  ],
])('goes on with the file that was coming for a device that %s', async (_what, change) => {
  run.store.dispatch(getDevicesSuccess([]));
  register('', '2.0', 'nameless');
  let arrive = (_file: CloudAnswer) => {};
  const late = new Promise<CloudAnswer>((resolve) => {
    arrive = resolve;
  });
  run.answer = ({ address }) => (address.endsWith('.upd') ? late : manifest);
  await fetchManifest();
  run.store.dispatch(setScreenConfig({}));
  change();
  run.store.dispatch(select(getAllDevices(run.state)[0]?.local_id ?? ''));
  await run.store.dispatch(prepareSoftwareUpdate());
  expect(getDownloaderTasks(run.state)).toMatchObject([{ id: 'nameless', isAutomatic: false }]);
  arrive(files);
  await settle();
  expect(getManagedDeviceUpdateStatus(run.state)).toBe(FirmwareUpdateStatus.Briefcased);
});

it.each([
  ['had failed', 503, SoftwareUpdateStatus.downloadFailed],
  ['had come', 200, SoftwareUpdateStatus.briefcased],
])(
  'forgets the update that %s for a device that has got its software elsewhere',
  async (_what, answer, status) => {
    files = [answer, CONTENT];
    await fetchManifest();
    expect(updates()).toEqual([[HELM, '2.1.0', status]]);
    register(HELM, '2.1.0');
    await settle();
    expect([updates(), getDownloaderTasks(run.state), await filesHere()]).toEqual([[], [], []]);
  },
);

it('keeps the file of whoever signs out until their device runs it', async () => {
  await fetchManifest();
  run.store.dispatch(logoutSuccess(undefined));
  register(HELM);
  await fetchManifest();
  expect([updates(), await filesHere()]).toEqual([[], ['helm 2.1.0.auto.upd']]);
  register(HELM, '2.1.0');
  await settle();
  expect(await filesHere()).toEqual([]);
});

it('drops an update that the device at hand has got from another phone', async () => {
  await fetchManifest();
  run.store.dispatch(select(HELM));
  run.store.dispatch(setScreenConfig({}));
  register(HELM, '2.1.0');
  await run.store.dispatch(reviewUpdate());
  expect([updates(), await filesHere()]).toEqual([[], []]);
});

it('hands over nothing that the makers have withdrawn for an older version', async () => {
  await fetchManifest();
  run.store.dispatch(select(HELM));
  manifest = [200, { MFDs: [] }];
  await fetchManifest();
  run.store.dispatch(setScreenConfig({}));
  run.store.dispatch(setConnection({ isInternetReachable: false }));
  await run.store.dispatch(reviewUpdate());
  expect(await filesHere()).toHaveLength(1);
  offer('2.0');
  await fetchManifest();
  await run.store.dispatch(reviewUpdate());
  expect([updates(), await filesHere()]).toEqual([[], []]);
});

it('drops the update of a device that was removed on another phone', async () => {
  await fetchManifest();
  expect(await filesHere()).toHaveLength(1);
  run.store.dispatch(getDevicesSuccess([]));
  await fetchManifest();
  expect([updates(), await filesHere()]).toEqual([[], []]);
});

it('drops an older update with the device at hand only where the newer one can be fetched', async () => {
  await fetchManifest();
  run.store.dispatch(select(HELM));
  run.store.dispatch(setScreenConfig({}));
  offer('2.2.0');
  await fetchManifest();
  run.store.dispatch(setConnection({ isInternetReachable: false }));
  run.store.dispatch(reviewUpdate());
  await settle();
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
  const { files } = run.phone.platform;
  const newer = 'MFDUpdate/helm 2.2.0.auto.upd';
  await files.writeText(newer, CONTENT);
  await run.store.dispatch(reviewUpdate());
  expect(updates()).toEqual([[HELM, '2.2.0', SoftwareUpdateStatus.briefcased]]);
  offer('2.3.0');
  await fetchManifest();
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  await run.store.dispatch(reviewUpdate());
  expect([updates(), await filesHere()]).toEqual([[], []]);
});

it('fetches nothing over what the device is getting or has', async () => {
  await fetchManifest();
  for (const status of [SoftwareUpdateStatus.transferring, SoftwareUpdateStatus.transferred]) {
    run.store.dispatch(updateState(HELM, status));
    offer(`2.2.${status.length}`);
    await fetchManifest();
    expect(updates()).toEqual([[HELM, '2.1.0', status]]);
  }
});

it.each(['at once', 'after a restart'])(
  'keeps no file that is not the one that was offered, %s',
  async (when) => {
    offer('2.1.0', 'f'.repeat(40));
    const late = when !== 'at once';
    const never = new Promise<CloudAnswer>(() => {});
    if (late) run.answer = ({ address }) => (address.endsWith('.upd') ? never : manifest);
    await fetchManifest();
    if (late) {
      expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.downloading]]);
      run = await run.restart();
      run.answer = () => files;
      setUp();
      await run.store.dispatch(syncBackgroundDownloadTasks());
      await settle();
    }
    expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.downloadFailed]]);
    expect([getDownloaderTasks(run.state), await filesHere()]).toEqual([[], []]);
  },
);

it('tells of new software, once, where it may cost something to fetch it', async () => {
  vi.spyOn(navigationUtils, 'getCurrentRoute').mockReturnValue('MapWrapperScreen');
  setUp(true);
  register('2');
  await fetchManifest();
  await fetchManifest();
  expect(updates()).toEqual([]);
  expect([...run.phone.notifications.values()]).toMatchObject([
    { id: '1313165135', message: 'There are updates for your devices', data: { count: 2 } },
  ]);
});

it('looks for the internet beside a Wi-Fi that has none before it asks for some', async () => {
  run.store.dispatch(setScreenConfig({}));
  await fetchManifest();
  run.store.dispatch(select(HELM));
  run.store.dispatch(setConnection({ type: 'wifi', isInternetReachable: false }));
  const { wifi } = run.phone.platform;
  const lead = vi.spyOn(wifi, 'lead').mockResolvedValue();
  // That is, unless another unit is getting its update there.
  run.store.dispatch(startUpdate({ id: '2', version: '1', remoteUrl: '', localUrl: '', size: 1 }));
  run.store.dispatch(updateState('2', SoftwareUpdateStatus.transferring));
  run.store.dispatch(prepareSoftwareUpdate());
  await vi.advanceTimersByTimeAsync(6000);
  expect(lead).not.toHaveBeenCalled();
  run.store.dispatch(removeUpdate('2'));
  run.store.dispatch(prepareSoftwareUpdate());
  await vi.advanceTimersByTimeAsync(6000);
  expect(getModalParams(run.state)).toMatchObject({ title: 'connect_to_internet' });
  lead.mockImplementation(async (isOverWifi) => {
    if (!isOverWifi) run.store.dispatch(setConnection({ isInternetReachable: true }));
  });
  run.store.dispatch(prepareSoftwareUpdate());
  await vi.advanceTimersByTimeAsync(1000);
  expect(updates()).toEqual([[HELM, '2.1.0', SoftwareUpdateStatus.briefcased]]);
});

it('keeps the last good list when the next one is none', async () => {
  await fetchManifest();
  for (const answer of [
    [200, '<h1>Welcome aboard</h1>'],
    [200, {}],
    [503, {}],
  ] satisfies CloudAnswer[]) {
    manifest = answer;
    await fetchManifest();
    expect(getProductsUpdateManifest(run.state)?.MFDs).toHaveLength(1);
    expect(run.state.productsUpdate).toMatchObject({ loading: false, error: expect.anything() });
  }
});

it('deletes a file that another device needs only with the last of them', async () => {
  const localUrl = 'MFDUpdate/shared.auto.upd';
  await run.phone.platform.files.writeText(localUrl, CONTENT);
  for (const id of ['1', '2']) {
    run.store.dispatch(startUpdate({ id, version: '1', remoteUrl: '', localUrl, size: 1 }));
  }
  await run.store.dispatch(cancelUpdateAndDeleteFile('1'));
  expect(await filesHere()).toEqual(['shared.auto.upd']);
  await run.store.dispatch(cancelUpdateAndDeleteFile('2'));
  expect(await filesHere()).toEqual([]);
});

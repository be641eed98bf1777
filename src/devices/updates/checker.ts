import { call, delay } from 'typed-redux-saga';
import { NOTIFY_WHEN_FOUND_NEW_UPDATE } from '@/core/developer/switches';
import { getConnectivity, getIsInternetReachable, setConnection } from '@/core/deviceState/connectivity';
import { devLog } from '@/core/liveLog/developmentLog';
import { getIsInBackground, onBackgroundStateChange } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import {
  getIsSoftwareUpdatesAutoCheckEnabled,
  getIsSoftwareUpdatesAutoDownloadOnAllNet,
  getIsSoftwareUpdatesAutoDownloadOnCheapNet,
} from '@/core/remoteFlags/remoteFlags';
import { chooseConfigValues } from '@/core/remoteFlags/remoteFlagsState';
import { perRun, store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { takeEvery } from '@/core/tasks/guarded';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { pauseDownloadTask, resumeDownloadTask } from '@/core/transfers/downloader';
import { DownloadType, downloadTaskPaused, getDownloaderTasks } from '@/core/transfers/downloaderState';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { getUpdateId } from '../device/kinds';
import { ConnectedDevicesActionTypes } from '../registry/deviceActions';
import { getAllDevices } from '../registry/registrySelectors';
import { deleteFileUnlessShared, fetchUpdate, isWithUnit, leaveUpdate } from './fetchUpdate';
import { isNeedless } from './installation';
import { getUpdateFor, type ManifestEntry } from './manifest';
import { getProductsUpdateManifest, getProductsUpdateSuccess } from './manifestState';
import { notifyOfUpdates, showDownloadSnackbar } from './notices';
import { OTAUpdateDownloadInitiated } from './notificationEvents';
import { getNeedUpdatingDevicesInfo } from './outdatedDevices';
import {
  downloadFailed,
  getConnectedDeviceForUpdate,
  getSoftwareUpdateById,
  getSoftwareUpdates,
  SoftwareUpdateStatus,
} from './softwareUpdates';
import { isOutOfReach } from './transfer/transferUpdate';
import { getHttpsUrl, hasEnoughSpaceForUpdate, isDeviceUpdateCached, localPathOf } from './updateFiles';

/** Elsewhere the user is amid something. The second one is where the makers try it. */
const isTimeToTell = () =>
  ['MapWrapperScreen', 'DebugAutoUpdateScreen'].includes(navigationUtils.getCurrentRoute() ?? '');

/** What the user has been told of, or has been fetched, is not due again until something of it changes. */
const handled = perRun<{ list?: string; awaitsInternet?: boolean }>(() => ({}));

/** Lets the next search find what it has found before. */
export const clearOldOutOfDateInfos = () => {
  handled().list = undefined;
};

const shouldAutoDownload = (state: RootState) => {
  const { isConnectionExpensive } = getConnectivity(state);
  return (
    getIsSoftwareUpdatesAutoDownloadOnAllNet(state) ||
    (getIsSoftwareUpdatesAutoDownloadOnCheapNet(state) && !isConnectionExpensive)
  );
};

const isOfUpdate = (type: string) => type === DownloadType.UPD || type === DownloadType.SWUP;

/** A sign-out forgets an update, but leaves its file for the next sign-in. Once the device runs it, nobody wants that any more. */
const removeInstalledFiles = (): AppThunk<Promise<void>> => async (_dispatch, getState) => {
  const manifest = getProductsUpdateManifest(getState());
  const wanted = getNeedUpdatingDevicesInfo(getState()).map(({ update }) => localPathOf(update));
  for (const device of getAllDevices(getState())) {
    const update = device.device_software_version && manifest && getUpdateFor(device, manifest);
    const path = update && localPathOf(update);
    if (path && !wanted.includes(path)) await deleteFileUnlessShared(getState(), path).catch(() => {});
  }
};

/** A file that has come wrong as often waits for its user, also after a restart. */
const MOST_WRONG_FILES = 3;
const isGivenUp = (state: RootState, { sha1 }: ManifestEntry) =>
  getSoftwareUpdates(state).some(
    ({ sha1sum, wrongFiles = 0 }) => sha1sum === sha1 && wrongFiles >= MOST_WRONG_FILES,
  );

/** Fetches new software for the user's devices, or tells that there is some. */
const onUpdateCheckerDependencyChanged = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!getIsSoftwareUpdatesAutoCheckEnabled(getState()) || !getProductsUpdateManifest(getState())) {
    return;
  }
  const outdated = getNeedUpdatingDevicesInfo(getState()).filter(
    ({ device }) => !isOutOfReach(device, getState()),
  );
  const list = JSON.stringify(outdated);
  if (list === handled().list) {
    return;
  }
  Object.assign(handled(), { list, awaitsInternet: false });

  const areCached = await Promise.all(outdated.map(({ update }) => isDeviceUpdateCached(update)));
  const state = getState();
  const stale = getDownloaderTasks(state).filter(({ id, type }) => {
    const owner = getConnectedDeviceForUpdate(id, state);
    return isOfUpdate(type) && owner && !outdated.some(({ device }) => device.local_id === owner.local_id);
  });
  const needless = getSoftwareUpdates(state).filter((update) => isNeedless(state, update));
  for (const id of new Set([...stale, ...needless].map(({ id }) => id))) {
    devLog('onUpdateCheckerDependencyChanged - needToRemove: ', id);
    await dispatch(leaveUpdate(id)).catch(dispatchCatchError);
  }
  await dispatch(removeInstalledFiles());

  const tasks = getDownloaderTasks(getState());
  const isComing = (url: string) => tasks.some((task) => task.url === url && isOfUpdate(task.type));
  const lacking = outdated.filter(
    ({ device, update }, index) =>
      !areCached[index] &&
      !isComing(getHttpsUrl(update.File)) &&
      !isWithUnit(state, device) &&
      !isGivenUp(state, update),
  );
  // Two devices of one model need one file.
  const due = lacking.filter(
    ({ update }, index) => lacking.findIndex((other) => other.update.File === update.File) === index,
  );

  if (due.length === 0) {
    return;
  }
  if (!getIsInternetReachable(getState())) {
    // At a start the list may come before the phone has recognised by what.
    Object.assign(handled(), { list: undefined, awaitsInternet: true });
    return;
  }
  if (shouldAutoDownload(state)) {
    for (const { device, update } of due) {
      dispatch(fetchUpdate(device, update, true)).catch((error) => devLog('No update was fetched', error));
    }
    dispatch(showDownloadSnackbar(t('new_updates_are_being_downloaded')));
  } else if (NOTIFY_WHEN_FOUND_NEW_UPDATE && isTimeToTell()) {
    dispatch(
      notifyOfUpdates({
        names: outdated.map(({ device }) => device.device_name ?? ''),
        urls: outdated.map(({ update }) => update.File),
      }),
    );
  }
};

/** Fetches what has broken off, as it does when the internet goes. */
const fetchBroken = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!getIsSoftwareUpdatesAutoCheckEnabled(getState())) {
    return;
  }
  for (const { device, update } of getNeedUpdatingDevicesInfo(getState())) {
    const state = getState();
    const isDue =
      getSoftwareUpdateById(state, getUpdateId(device))?.status === SoftwareUpdateStatus.downloadFailed &&
      !isGivenUp(state, update) &&
      getIsInternetReachable(state) &&
      shouldAutoDownload(state);
    if (isDue && (await hasEnoughSpaceForUpdate(update)).result) {
      await dispatch(fetchUpdate(device, update, true)).catch((error) => devLog('No update came', error));
    }
  }
};

/** An iPhone itself carries on what a sleeping application has begun, and nobody hears when the Wi-Fi goes. */
const mayBecomeExpensive = (state: RootState) => platform().device.os === 'ios' && getIsInBackground(state);

/** What nobody has asked for waits while it would cost something, unless the user wants it at any price. */
const heedCost = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { isInternetReachable, isConnectionExpensive } = getConnectivity(getState());
  const isExpensive = isConnectionExpensive === true || mayBecomeExpensive(getState());
  const mustWait = isExpensive && !getIsSoftwareUpdatesAutoDownloadOnAllNet(getState());
  if (!isInternetReachable && !mustWait) {
    return;
  }
  for (const { id, isAutomatic, paused, error } of getDownloaderTasks(getState())) {
    if (isAutomatic && !error && paused !== mustWait) {
      await dispatch(mustWait ? pauseDownloadTask(id) : resumeDownloadTask(id));
    }
  }
};

/** Milliseconds. A download may notice that its way is gone when the internet is back already. */
const UNTIL_ANOTHER_TRY = 600_000;

/** Looks whenever the makers' list or the user's devices have changed, and when the internet is there that it lacked. */
export function* productsUpdateSaga() {
  const { POST_DEVICE_SUCCESS, DELETE_DEVICE_SUCCESS } = ConnectedDevicesActionTypes;
  const changes = [getProductsUpdateSuccess.type, POST_DEVICE_SUCCESS, DELETE_DEVICE_SUCCESS];
  const look = function* () {
    // The next change must not wait for the files.
    yield* call(() => {
      store().dispatch(onUpdateCheckerDependencyChanged()).catch(dispatchCatchError);
    });
  };
  yield* takeEvery(changes, look);
  yield* takeEvery(setConnection, function* ({ payload }) {
    if (payload.isInternetReachable && handled().awaitsInternet) yield* look();
  });
  // At a start the internet may be there before it is known whether anything is to be fetched. The list comes after both.
  yield* takeEvery([setConnection, getProductsUpdateSuccess], () => store().dispatch(fetchBroken()));
  yield* takeEvery(downloadFailed, function* () {
    yield* delay(UNTIL_ANOTHER_TRY);
    yield* call(() => store().dispatch(fetchBroken()));
  });
  const mayMatter = [
    setConnection,
    onBackgroundStateChange,
    chooseConfigValues,
    // The Wi-Fi may have gone while it began.
    OTAUpdateDownloadInitiated,
    // After a start, those that an earlier run has begun are paused.
    downloadTaskPaused,
    getProductsUpdateSuccess,
  ];
  yield* takeEvery(mayMatter, () => store().dispatch(heedCost()));
}

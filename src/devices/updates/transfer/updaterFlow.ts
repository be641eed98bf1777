/*
 * Runs the update of a newer chartplotter as a series of thunks around one record in the store,
 * read through getZorvikABUpdater. The record's initArg says which unit and from where the user
 * came, and versionInfo what was found for it; most steps do nothing until both are there.
 * Detection fills in the version, the download puts the archive on the phone, findAndUpdate
 * reaches the unit and offers it the archive, and finish clears up. The entry point decides
 * whether the current network is tried first and what is kept at the end.
 */
import { errorMessageOf } from '@/core/errorMessage';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { removeDownloadTask, requestDownloadTask } from '@/core/transfers/downloader';
import { DownloadType } from '@/core/transfers/downloaderState';
import { customLocalNotification } from '@/notifications/localNotification';
import { platform } from '@/platform';
import {
  CONNECTION_SUCCESS,
  connectToNetwork,
  disconnectFromWifi,
  isConnectedToWifi,
} from '../../network/joinWifi';
import { checkZorvikDeviceInNetworkTopology } from '../../network/monitor/newerUnits';
import { getDeviceNetworkDetails } from '../../network/networkDetails';
import { getRegisteredDeviceBySerialNumber } from '../../registry/registrySelectors';
import { verifySoftwareUpdateInstalled } from '../installation';
import { isForModel } from '../manifest';
import { getMFDProductsUpdates, getProductsUpdateError } from '../manifestState';
import { UPDATE_NOTIFICATIONS } from '../notices';
import { SoftwareUpdateStatus, updateState } from '../softwareUpdates';
import { getHttpsUrl, getZorvikUpdateRelativePath, isFileWhole } from '../updateFiles';
import { productsUpdateManifest } from '../updateManifest';
import {
  getZorvikABUpdater,
  UpdateEntry,
  UpdateState,
  type UpdateVersionInfo,
  type ZorvikUpdaterArg,
  zorvikUpdaterConnectingHotSpot,
  zorvikUpdaterConnectingHotSpotError,
  zorvikUpdaterDetectDeviceOnCurrentNetwork,
  zorvikUpdaterDetectedError,
  zorvikUpdaterDownloadCancelled,
  zorvikUpdaterDownloadError,
  zorvikUpdaterDownloadSuccess,
  zorvikUpdaterFinish,
  zorvikUpdaterSetInitArg,
  zorvikUpdaterStartDownload,
  zorvikUpdaterUpdateDetected,
} from './airState';
import { cancelOffer, startTransferToMfd } from './overTheAir';

// An update of a newer chartplotter from the look for a version to the unit that has it, step by step on a screen.

const SCREEN = 'ZorvikUpdaterScreen';

/** Shows the update that is under way, or begins one. */
export const reentryZorvikUpdate =
  (arg: ZorvikUpdaterArg): AppThunk =>
  (dispatch, getState) => {
    // Only an idle updater takes the new argument. With one under way the argument is dropped and
    // the screen shows the running update, even if it is for another unit.
    if (getZorvikABUpdater(getState()).state === UpdateState.INIT) dispatch(zorvikUpdaterSetInitArg(arg));
    navigationUtils.navigate(SCREEN);
  };

export const detectUpdate =
  ({ model, version }: ZorvikUpdaterArg): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The manifest must be in before the state is read below: both the error and the entries come
    // from the store, not from this call.
    await dispatch(productsUpdateManifest());
    const error = getProductsUpdateError(getState());
    const newest = getMFDProductsUpdates(getState())?.find((entry) => isForModel(entry, model));
    // An error wins over an entry that may still be in the store from before. Without an error, a
    // model that has no entry is reported with its model and version.
    if (error || !newest) {
      const unknown = `can not found update info for model ${model} with version ${version}`;
      dispatch(zorvikUpdaterDetectedError(error ? errorMessageOf(error) : unknown));
      return;
    }
    const { AppVersion: newVersion, Size, File, sha1 } = newest;
    // The manifest's size is turned into a number and its file address into the https one, so
    // later steps can use both as they are.
    const info = { newVersion, updateSize: Number(Size), updateUrl: getHttpsUrl(File), sha1 };
    dispatch(zorvikUpdaterUpdateDetected(info));
  };

/**
 * Named after the checksum, so two versions never share a file, and the same version is found
 * again whichever unit it was fetched for.
 */
const archiveOf = ({ sha1 }: UpdateVersionInfo) => getZorvikUpdateRelativePath(`${sha1}.zip`);

export const downloadUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { initArg, versionInfo } = getZorvikABUpdater(getState());
  if (!initArg || !versionInfo) {
    return;
  }
  const { updateUrl: url, sha1: sha1sum, newVersion } = versionInfo;
  const destination = archiveOf(versionInfo);
  // An archive that is already here and matches its checksum needs no download; the flow goes
  // straight to success and no task is created.
  if (await isFileWhole(destination, sha1sum)) {
    dispatch(zorvikUpdaterDownloadSuccess());
    return;
  }
  // For model M on 1.0 with 1.1 found, the id is M-1.0-1.1. Two units of the same model and
  // version thus get the same id.
  const taskId = `${initArg.model}-${initArg.version}-${newVersion}`;
  // Before anything can have failed.
  dispatch(zorvikUpdaterStartDownload(taskId));
  // This catches only what is thrown while the request is dispatched. Later failures come in
  // through onZorvikUpdaterDownloadError.
  try {
    const clientType = DownloadType.ZORVIK_ZIP;
    dispatch(requestDownloadTask(taskId, { url, destination, clientType, sha1sum }));
  } catch (error) {
    dispatch(zorvikUpdaterDownloadError(errorMessageOf(error)));
  }
};

/**
 * Without a task id, as when the archive was already on the phone, there is nothing to remove.
 */
const removeDownload = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { downloadTaskId } = getZorvikABUpdater(getState());
  if (downloadTaskId) await dispatch(removeDownloadTask(downloadTaskId));
};

export const downloadCancel = (): AppThunk<Promise<void>> => async (dispatch) => {
  // The removal comes first because it takes the task id from the updater's state, which the next
  // action changes.
  await dispatch(removeDownload());
  dispatch(zorvikUpdaterDownloadCancelled());
};

export const onZorvikUpdaterDownloadSuccess = (): AppThunk => (dispatch, getState) => {
  const { initArg, versionInfo } = getZorvikABUpdater(getState());
  if (!initArg || !versionInfo) {
    return;
  }
  if (platform().appState.isActive() && navigationUtils.getCurrentRoute() === SCREEN) {
    const name = `${initArg.model}-${versionInfo.newVersion}`;
    customLocalNotification(
      UPDATE_NOTIFICATIONS.downloaded,
      `${name} downloaded`,
      `The update of ${name} download successful`,
      {},
    );
  }
  // Not awaited, yet the task id is read before the next line runs, as a thunk runs synchronously
  // up to its first await. A failed removal is reported and doesn't hold back the success.
  dispatch(removeDownload()).catch(dispatchCatchError);
  dispatch(zorvikUpdaterDownloadSuccess());
};

export const onZorvikUpdaterDownloadError = (): AppThunk => (dispatch) => {
  dispatch(removeDownload()).catch(dispatchCatchError);
  dispatch(zorvikUpdaterDownloadError('download failed'));
};

/** Lets the unit fetch the archive, wherever it is by now. */
export const offerUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { initArg, versionInfo } = getZorvikABUpdater(getState());
  if (initArg && versionInfo) {
    // The offer goes by the unit's serial number and points to the archive by the same path that
    // the download wrote to.
    const update = { id: initArg.serialNumber, localUrl: archiveOf(versionInfo) };
    await dispatch(startTransferToMfd(update, initArg.model, false));
  }
};

/**
 * Undefined when the unit isn't registered, which callers must handle before they touch the Wi-Fi.
 */
export const networkOf = (state: RootState, serialNumber?: string) => {
  const device = getRegisteredDeviceBySerialNumber(state, serialNumber);
  return device && getDeviceNetworkDetails(device);
};
export const isUnitHere = (serial_number: string, state: RootState) => {
  const device = getRegisteredDeviceBySerialNumber(state, serial_number);
  return device ? checkZorvikDeviceInNetworkTopology(device) : Promise.resolve(false);
};

/** Finds the unit, on its own Wi-Fi if need be, and hands the update over. */
export const findAndUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // Without an initArg there is no entry either, so the look on the current network is skipped.
  const { serialNumber = '', entry } = getZorvikABUpdater(getState()).initArg ?? {};
  if (entry === UpdateEntry.DeviceInfoScreen) {
    dispatch(zorvikUpdaterDetectDeviceOnCurrentNetwork());
    // Found where the phone already is, the unit gets its offer and no Wi-Fi is changed.
    if (await isUnitHere(serialNumber, getState())) return dispatch(offerUpdate());
  }
  dispatch(zorvikUpdaterConnectingHotSpot());
  const network = networkOf(getState(), serialNumber);
  // A network that the phone is already on isn't joined again. A rejected attempt becomes
  // undefined, so it counts as not joined and ends in the error state instead of a rejected thunk.
  const isJoined =
    network !== undefined &&
    ((await isConnectedToWifi(network)) ||
      (await connectToNetwork(network).catch(() => undefined)) === CONNECTION_SUCCESS);
  if (isJoined) return dispatch(offerUpdate());
  dispatch(zorvikUpdaterConnectingHotSpotError());
};

interface Leaving {
  deletesArchive: boolean;
  leavesWifi: boolean;
}
const finish =
  ({ deletesArchive, leavesWifi }: Leaving): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { initArg, versionInfo } = getZorvikABUpdater(getState());
    // The offer ends before the archive is deleted, so that no unit is still pointed to a file
    // that is going away.
    dispatch(cancelOffer());
    await dispatch(removeDownload());
    if (deletesArchive && versionInfo) await platform().files.remove(archiveOf(versionInfo));
    const network = networkOf(getState(), initArg?.serialNumber);
    // Leaves only the unit's own network; a phone that has since moved to another one stays
    // connected.
    if (leavesWifi && network && (await isConnectedToWifi(network))) await disconnectFromWifi(network);
    // Last, since removeDownload above still reads the task id from this state.
    dispatch(zorvikUpdaterFinish());
  };

/** Gives the update up. */
export const resetAndGoBack = (): AppThunk<Promise<void>> => async (dispatch) => {
  await dispatch(finish({ deletesArchive: true, leavesWifi: true }));
  navigationUtils.goBack();
};

/** The unit goes on by itself. That of the user's list is looked at once it is back. */
export const leaveToUnit = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // Read before finish, which closes the record; the entry and the state decide everything below.
  const { initArg, state } = getZorvikABUpdater(getState());
  const isOfList = initArg?.entry === UpdateEntry.DeviceInfoScreen;
  if (isOfList && state === UpdateState.UPDATE_FINISH) {
    // Only a completed update is marked as transferred. Leaving earlier keeps the status it has.
    dispatch(updateState(initArg.serialNumber, SoftwareUpdateStatus.transferred));
  }
  // For a unit of the list the archive and the Wi-Fi connection both stay, and the check below
  // follows. In the other case both go.
  await dispatch(finish({ deletesArchive: !isOfList, leavesWifi: !isOfList }));
  if (isOfList) {
    navigationUtils.goBack();
    await dispatch(verifySoftwareUpdateInstalled());
  } else {
    navigationUtils.popStackToTop();
  }
};

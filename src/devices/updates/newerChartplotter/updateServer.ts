import { errorMessageOf } from '@/core/errorMessage';
import { devLog } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { fileSize } from '@/core/transfers/fileSize';
import { cancelled, delay } from '@/measures/time';
import { platform } from '@/platform';
import { type FileServerEvent, serveFiles } from '@/platform/fileServer/serveFiles';
import { isSameSerialNumber } from '../../device/detectedUnit';
import { hasFile, refuseFile } from '../fileCheck';
import { getSoftwareUpdateById, SoftwareUpdateStatus, updateState } from '../softwareUpdates';
import { inBackground } from '../transfer/inBackground';
import { tellOtherFirst, tellTransferFailure } from '../transfer/transferNotices';
import {
  DEFAULT_CONFIG_JSON_FILE,
  DEFAULT_OTA_ZIP_FILE,
  getZorvikUpdateAbsolutePath,
  getZorvikUpdateRelativePath,
} from '../updateFiles';
import {
  getZorvikABUpdaterArg,
  type UpdateVersionInfo,
  zorvikUpdaterDownloadError,
  zorvikUpdaterStartUpdate,
  zorvikUpdaterUpdateCancelled,
  zorvikUpdaterUpdateError,
  zorvikUpdaterUpdatePercentage,
  zorvikUpdaterUpdateSuccess,
} from './airState';
import { archiveNameOf, archivePathOf, isUpdaterInFront, sumOf } from './archive';
import { logMavrinOTADebugInfo } from './debugInfo';
import { findUnit, startPublisher, stopPublisher } from './nearbyUnits';

// A chartplotter of the newer platform fetches its software itself: the phone offers it on their network.

/** Milliseconds for the unit to come. How long it takes then is its own affair: it may ask its user first. */
const LONGEST_WAIT = 10_000;
/** Milliseconds between two looks whether it is still there, and how many in a row may miss it. */
const PAUSE = 20_000;
const MOST_MISSED = 3;

interface TransferHandle {
  /** The unit can't go on with what it was fetching. */
  close(): Promise<void>;
}

export const configPath = () => getZorvikUpdateRelativePath(DEFAULT_CONFIG_JSON_FILE);

/** Lets a unit fetch these files, and tells it so. */
const start = async (
  model: string,
  version: string,
  recipientSerialNumber: string,
  served: ReadonlyMap<string, string>,
  addresses: readonly string[],
  onEvent: (event: FileServerEvent) => void,
): Promise<TransferHandle> => {
  const { listenTcp, files } = platform();
  if (!listenTcp) {
    throw new Error('Nobody can connect to this device');
  }
  const server = await serveFiles({ listenTcp, files }, served, addresses, onEvent);
  try {
    const service = await startPublisher(model, version, recipientSerialNumber, server.port, true);
    return {
      // The announcement goes first, so that nobody comes to a closed door.
      close: () =>
        stopPublisher(service)
          .catch((error) => devLog('The offer was not withdrawn', error))
          .finally(server.close),
    };
  } catch (error) {
    server.close();
    throw error;
  }
};

class FileMissing extends Error {}

/** A wrong file must not reach a unit. */
const checkArchive =
  (info: UpdateVersionInfo): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const localUrl = archivePathOf(info);
    await dispatch(
      logMavrinOTADebugInfo(async () => {
        const size = await fileSize(localUrl);
        return size === undefined
          ? `${DEFAULT_OTA_ZIP_FILE} not exist in ${getZorvikUpdateAbsolutePath(archiveNameOf(info))}`
          : `${DEFAULT_OTA_ZIP_FILE} size:${size} hash: ${await platform().files.sha1sum(localUrl)}`;
      }),
    );
    if (!(await dispatch(hasFile({ localUrl, sha1sum: sumOf(info) })))) {
      throw new FileMissing(`The file of version ${info.newVersion} is not on the phone`);
    }
  };

const offerFiles =
  (
    info: UpdateVersionInfo,
    recipientSerialNumber: string,
    looking: ReturnType<typeof findUnit>,
    signal: AbortSignal,
    onEvent: (event: FileServerEvent) => void,
  ): AppThunk<Promise<TransferHandle>> =>
  async (dispatch) => {
    await dispatch(checkArchive(info));
    // A neighbour who fetches it is not the unit.
    const { addresses, serialNumber } = (await looking) ?? {
      addresses: [],
      serialNumber: recipientSerialNumber,
    };
    await platform().files.writeText(configPath(), JSON.stringify(info.config_ab_content, null, 2));
    if (signal.aborted) {
      throw cancelled();
    }
    const served = new Map([
      [DEFAULT_CONFIG_JSON_FILE, configPath()],
      [DEFAULT_OTA_ZIP_FILE, archivePathOf(info)],
    ]);
    return start(info.model, info.newVersion, serialNumber, served, addresses, onEvent);
  };

/** What the makers want to know of it. */
const noteOf = (event: FileServerEvent) => {
  if (event.type === 'CONNECTED') {
    return `connected by client ${event.client}`;
  }
  if (event.type === 'ERROR') {
    return undefined;
  }
  const details = JSON.stringify(event, null, 2);
  if (event.fileName === DEFAULT_CONFIG_JSON_FILE) {
    return `handle the json file ${details}`;
  }
  return event.percentage === 100 ? `Download complete ${details}` : undefined;
};

/** Where the next step is to begin a failed transfer anew. */
const PAGES_OF_DEVICE = ['DevicePageScreen', 'DeviceInfoScreen'];

/** The updater's own screens tell it themselves. */
export const failUpdate =
  (error: unknown): AppThunk =>
  (dispatch) => {
    dispatch(zorvikUpdaterUpdateError(error));
    if (isUpdaterInFront()) {
      return;
    }
    dispatch(tellTransferFailure(errorMessageOf(error)));
    if (PAGES_OF_DEVICE.includes(navigationUtils.getCurrentRoute() ?? '')) {
      dispatch(zorvikUpdaterUpdateCancelled());
    }
  };

/** The next step is to fetch the file anew, for the updater's own screens as for the device's page. */
const failWithoutFile =
  (id: string, error: FileMissing): AppThunk =>
  (dispatch) => {
    dispatch(zorvikUpdaterDownloadError(error));
    if (isUpdaterInFront()) dispatch(updateState(id, SoftwareUpdateStatus.downloadFailed));
    else dispatch(refuseFile(id));
  };

/** What is offered now, and to whom. One update at a time, wherever it was begun. */
const held = perRun<{ transfer?: TransferHandle; recipient?: string }>(() => ({}));

/** A unit would lose what it has fetched so far. Answers whether this one has to wait for another, and tells the user. */
export const mustWait =
  (serialNumber?: string): AppThunk<boolean> =>
  (dispatch) => {
    const { transfer, recipient } = held();
    const isOther = transfer !== undefined && !isSameSerialNumber(recipient, serialNumber);
    if (isOther) dispatch(tellOtherFirst());
    return isOther;
  };

export const closeTransfer = async () => held().transfer?.close();

/** Lets the unit fetch its update. Nothing comes of it when that can't begin. */
export const startUpdateServer =
  (info: UpdateVersionInfo): AppThunk<Promise<TransferHandle | undefined>> =>
  async (dispatch, getState) => {
    const id = info.recipientSerialNumber ?? getZorvikABUpdaterArg(getState())?.serialNumber ?? '';
    const moveRecord = (from: SoftwareUpdateStatus, to: SoftwareUpdateStatus) => {
      if (getSoftwareUpdateById(getState(), id)?.status === from) dispatch(updateState(id, to));
    };
    const end = new AbortController();
    const isOver = () => end.signal.aborted;
    let timer: ReturnType<typeof setTimeout> | undefined;
    /** How often the unit has let us hear of it. */
    let heard = 0;
    let closing: Promise<void> | undefined;

    const close = async () => {
      end.abort();
      clearTimeout(timer);
      if (held().transfer === transfer) held().transfer = undefined;
      moveRecord(SoftwareUpdateStatus.transferring, SoftwareUpdateStatus.briefcased);
      const opened = await opening.catch(() => undefined);
      await opened?.close();
    };
    const transfer: TransferHandle = {
      close() {
        closing ??= close();
        return closing;
      },
    };
    const fail = (error: unknown) => {
      if (isOver()) return;
      transfer.close().catch(dispatchCatchError);
      if (error instanceof FileMissing) dispatch(failWithoutFile(id, error));
      else dispatch(failUpdate(error));
    };

    const onEvent = (event: FileServerEvent) => {
      if (isOver()) return;
      heard += 1;
      clearTimeout(timer);
      const note = noteOf(event);
      if (note) dispatch(logMavrinOTADebugInfo(() => note)).catch(dispatchCatchError);
      if (event.type === 'ERROR') {
        fail(event.error);
      } else if (event.type === 'DOWNLOAD_PROGRESS' && event.fileName === DEFAULT_OTA_ZIP_FILE) {
        dispatch(
          event.percentage < 100
            ? zorvikUpdaterUpdatePercentage(event.percentage)
            : zorvikUpdaterUpdateSuccess(),
        );
        if (event.percentage === 100) transfer.close().catch(dispatchCatchError);
      }
    };

    const looking = findUnit(id);
    const timeOut = () => fail(new Error('Zorvik OTA connection timed out.'));
    /** A unit that is switched off amid it mustn't keep all others from theirs. */
    const endWithoutUnit = async () => {
      // Of one that was never to be found nobody can tell whether it is gone.
      let wasFound = (await looking) !== undefined;
      let missed = 0;
      while (missed < MOST_MISSED) {
        const before = heard;
        await delay(PAUSE);
        if (isOver()) return;
        const isFound = (await findUnit(id)) !== undefined;
        wasFound ||= isFound;
        missed = isFound || !wasFound || heard > before ? 0 : missed + 1;
      }
      timeOut();
    };

    const before = held().transfer?.close();
    Object.assign(held(), { transfer, recipient: id });
    moveRecord(SoftwareUpdateStatus.briefcased, SoftwareUpdateStatus.transferring);
    // Before the unit can have fetched anything.
    dispatch(zorvikUpdaterStartUpdate());
    // The system gives a second announcement of that name another one.
    const opening = Promise.resolve(before).then(() =>
      dispatch(offerFiles(info, id, looking, end.signal, onEvent)),
    );
    inBackground(new Promise((resolve) => end.signal.addEventListener('abort', () => resolve())));
    try {
      await opening;
    } catch (error) {
      fail(error);
      return undefined;
    }
    if (heard === 0 && !isOver()) timer = setTimeout(timeOut, LONGEST_WAIT);
    endWithoutUnit().catch(dispatchCatchError);
    return transfer;
  };

/** Ends the offer. The archive stays on the phone. */
export const updateCancel =
  (transfer = held().transfer): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const closing = transfer?.close();
    dispatch(zorvikUpdaterUpdateCancelled());
    await closing;
  };

export const cancelZorvikUpdateTransfer = () => updateCancel();

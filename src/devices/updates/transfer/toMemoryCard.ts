import { FTP_PASSWORD } from '@/core/config/buildSettings';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { errorMessageOf } from '@/core/errorMessage';
import { perRun } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { fileSize } from '@/core/transfers/fileSize';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { type FtpServer, type RemoteEntry, TRANSFER_CANCELLED } from '@/platform/ftp/ftp';
import { hostOfUnit } from '../../link/unitAddress';
import { connectToNetwork, disconnectFromWifi } from '../../network/joinWifi';
import { getDeviceNetworkDetails } from '../../network/networkDetails';
import {
  getConnectedDeviceForUpdate,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  setMfdFtpUrl,
  updateState,
} from '../softwareUpdates';
import { fullPathToLocalFileUrl, getBasenameFromUrl } from '../updateFiles';
import { tellTransferFailure, tellTransferred } from './transferNotices';
import {
  mfdUpdateUploadCancel,
  mfdUpdateUploadFailure,
  mfdUpdateUploadPercentage,
  mfdUpdateUploadRequest,
  mfdUpdateUploadStarted,
  mfdUpdateUploadSuccess,
} from './uploadState';

// A chartplotter of the operating-system family installs, when it starts, what lies on its memory card.

const serverAt = (address: string): FtpServer => ({
  address: hostOfUnit(address),
  user: 'anonymous',
  password: FTP_PASSWORD,
});
const listOn = (address: string, path: string): Promise<RemoteEntry[]> =>
  platform().ftp.list(serverAt(address), path);

/** The first card, with a slash at its end. A unit shows each that was put in as a link. */
const cardIn = async (address: string) => {
  const card = (await listOn(address, '.')).find(({ kind }) => kind === 'link')?.name;
  return card?.replace(/\/?$/, '/');
};
export const hasExternalMediaDriveInserted = async (address: string) => (await cardIn(address)) !== undefined;

const entryAt = async (address: string, path: string) => {
  const name = getBasenameFromUrl(path);
  const folder = path.slice(0, -name.length);
  return (await listOn(address, folder)).find((entry) => entry.name === name);
};
/** Also when the unit doesn't answer, there is nothing that it could install. */
export const doesFtpFileExist = async (address: string, path?: string) =>
  Boolean(path) && (await entryAt(address, path ?? '').catch(() => undefined)) !== undefined;

/** The systems say it in their own words. */
const isOffNetwork = (error: unknown) => /network is (down|unreachable)/i.test(errorMessageOf(error));

/** By now the page of another device may be open. */
const wifiOf = (id: string, state: RootState) => {
  const device = getConnectedDeviceForUpdate(id, state);
  return device && getDeviceNetworkDetails(device);
};

const TRIES = 4;
const PAUSE = 1000;

/** A card may need a moment after it was put in, and the phone may have left the unit's Wi-Fi. */
const findCard = async (id: string, address: string, signal: AbortSignal, state: RootState) => {
  const wifi = wifiOf(id, state);
  for (let left = TRIES - 1; ; left -= 1) {
    const found = await cardIn(address).catch((error: unknown) => ({ error }));
    if (signal.aborted) throw new Error(TRANSFER_CANCELLED);
    if (typeof found === 'string') return found;
    if (left === 0) throw new Error('NOT FOUND EXTERNAL DRIVER');
    await (wifi?.ssid && found && isOffNetwork(found.error) ? connectToNetwork(wifi, signal) : delay(PAUSE));
  }
};

interface Transfer {
  abort: AbortController;
  /** Fulfilled when nothing of it goes on any more. */
  end: Promise<unknown>;
}
/** What goes to units now, by their serial numbers. */
const underWay = perRun(() => new Map<string, Transfer>());

const send =
  ({ id, localUrl }: SoftwareUpdate, address: string, signal: AbortSignal): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const remote = (await findCard(id, address, signal, getState())) + getBasenameFromUrl(localUrl);
    dispatch(mfdUpdateUploadStarted());
    const onPercentage = (percentage: number) => {
      if (percentage > 0) dispatch(mfdUpdateUploadPercentage(percentage));
    };
    await platform().ftp.upload(serverAt(address), localUrl, remote, { onPercentage, signal });
    const [here, there] = [await fileSize(localUrl), (await entryAt(address, remote))?.size];
    if (there !== here || signal.aborted) {
      // The unit would install it.
      await platform()
        .ftp.remove(serverAt(address), remote)
        .catch(() => {});
      throw new Error(`the upload file size ${there} is not expected size ${here}`);
    }
    return remote;
  };

/** Brings an update to the memory card of a chartplotter. */
export const startMfdUpdateUpload =
  (update: SoftwareUpdate, address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { id, localUrl } = update;
    const before = underWay().get(id);
    before?.abort.abort();
    const abort = new AbortController();
    // An earlier one takes its half of the same file off the card at last.
    const sending = Promise.resolve(before?.end).then(() => dispatch(send(update, address, abort.signal)));
    const own = { abort, end: sending.catch(() => {}) };
    underWay().set(id, own);
    dispatch(mfdUpdateUploadRequest(fullPathToLocalFileUrl(localUrl), address));
    try {
      const remote = await sending;
      dispatch(mfdUpdateUploadSuccess());
      dispatch(updateState(id, SoftwareUpdateStatus.transferred));
      dispatch(setMfdFtpUrl(id, remote));
      dispatch(tellTransferred('mfd_software_update_install_primer_body'));
    } catch (error) {
      // Whoever has cancelled it knows, and may have begun anew.
      if (abort.signal.aborted) {
        return;
      }
      dispatch(mfdUpdateUploadFailure(error));
      dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
      dispatch(tellTransferFailure(errorMessageOf(error)));
    } finally {
      if (underWay().get(id) === own) underWay().delete(id);
    }
  };

/** Ends what is on its way to a unit. The phone needs its Wi-Fi no more, and stays where there is internet, as on the boat's. */
export const cancelMfdUpdateUpload =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const transfer = underWay().get(id);
    transfer?.abort.abort();
    dispatch(mfdUpdateUploadCancel());
    dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
    await transfer?.end;
    // Only then nothing of it is on the card any more. The next one may have begun.
    if (transfer && (underWay().get(id) ?? transfer) === transfer) {
      const wifi = wifiOf(id, getState());
      if (wifi && !getIsInternetReachable(getState())) await disconnectFromWifi(wifi);
    }
  };

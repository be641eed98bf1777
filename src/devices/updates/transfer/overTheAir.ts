import { GET_DEBUG_MAVRIN_OTA } from '@/core/developer/toggles';
import { errorMessageOf } from '@/core/errorMessage';
import { devLog } from '@/core/liveLog/developmentLog';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { serveFiles } from '@/platform/fileServer/serveFiles';
import { isForModel, type UnitUpdate } from '../manifest';
import { getMFDProductsUpdates } from '../manifestState';
import {
  getSoftwareUpdateById,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  updateState,
} from '../softwareUpdates';
import {
  DEFAULT_CONFIG_JSON_FILE,
  DEFAULT_OTA_ZIP_FILE,
  getZorvikUpdateRelativePath,
  ZorvikUpdaterPathType,
} from '../updateFiles';
import {
  zorvikUpdaterAppendDebugInfo,
  zorvikUpdaterStartUpdate,
  zorvikUpdaterUpdateCancelled,
  zorvikUpdaterUpdateError,
  zorvikUpdaterUpdatePercentage,
  zorvikUpdaterUpdateSuccess,
} from './airState';
import { tell, tellTransferFailure } from './transferNotices';

// A chartplotter of the newer platform fetches its software itself: the phone offers it on their network.

/** Milliseconds for the unit to come. How long it takes then is its own affair. */
const LONGEST_WAIT = 10_000;

interface Offer {
  update: Pick<SoftwareUpdate, 'id' | 'localUrl'>;
  model: string;
  /** What the makers say of the update, and of others for the model: the unit reads all of it. */
  entries: UnitUpdate[];
  onPercentage(percentage: number): void;
  note(text: string): void;
  signal: AbortSignal;
}

const offerFiles = async ({ update, model, entries, onPercentage, note, signal }: Offer) => {
  const { listenTcp, files, nearbyServices } = platform();
  const [newest] = entries;
  if (!newest) {
    throw new Error('Update manifest is not cached locally and is unavailable');
  }
  const hash = await files.sha1sum(update.localUrl);
  note(`${DEFAULT_OTA_ZIP_FILE} hash: ${hash}`);
  if (hash !== newest.sha1.toLowerCase()) {
    throw new Error(`The file of version ${newest.AppVersion} is not on the phone`);
  }
  if (!listenTcp) {
    throw new Error('Nobody can connect to this device');
  }
  const config = getZorvikUpdateRelativePath(ZorvikUpdaterPathType.JSON);
  await files.writeText(config, JSON.stringify({ MFDs: entries }, null, 2));

  let timer: ReturnType<typeof setTimeout> | undefined;
  let announcing: Promise<void> | undefined;
  const withdrawals: (() => Promise<void> | void)[] = [() => files.remove(config)];
  try {
    await new Promise<void>((resolve, reject) => {
      const cancel = () => reject(new Error('The transfer was cancelled'));
      signal.addEventListener('abort', cancel);
      if (signal.aborted) {
        cancel();
        return;
      }
      timer = setTimeout(() => reject(new Error('Zorvik OTA connection timed out.')), LONGEST_WAIT);
      const served = new Map([
        [DEFAULT_CONFIG_JSON_FILE, config],
        [DEFAULT_OTA_ZIP_FILE, update.localUrl],
      ]);
      const announce = async () => {
        const server = await serveFiles({ listenTcp, files }, served, {
          onConnection() {
            clearTimeout(timer);
            note('connected by client');
          },
          onPercentage(name, percentage) {
            if (percentage === 100) note(`Download complete ${name}`);
            if (name !== DEFAULT_OTA_ZIP_FILE) return;
            if (percentage === 100) resolve();
            else onPercentage(percentage);
          },
        });
        withdrawals.unshift(server.close);
        const withdraw = await nearbyServices.publish({
          type: 'zorvikabupdater',
          name: `companion-ota-update-${model}`,
          port: server.port,
          txt: {
            Build_number: newest.AppVersion,
            recipient_serial_number: update.id,
            is_update_briefcased: 'true',
          },
        });
        withdrawals.unshift(withdraw);
      };
      announcing = announce();
      announcing.catch(reject);
    });
  } finally {
    clearTimeout(timer);
    // It may have been cancelled, or be over, before the system had announced it.
    await announcing?.catch(() => {});
    // The announcement goes first, so that nobody comes to a closed door.
    for (const withdraw of withdrawals) {
      await Promise.resolve(withdraw()).catch((error: unknown) =>
        devLog('The offer was not withdrawn', error),
      );
    }
  }
};

/** What is offered now, and to which unit. */
const underWay = perRun<{ id?: string; transfer?: AbortController }>(() => ({}));

/** Ends the offer: the unit can't go on with what it was fetching. */
export const cancelOffer = (): AppThunk => (dispatch, getState) => {
  const { id, transfer } = underWay();
  if (id !== undefined && transfer) {
    transfer.abort();
    underWay().transfer = undefined;
    dispatch(zorvikUpdaterUpdateCancelled());
    if (getSoftwareUpdateById(getState(), id)?.status === SoftwareUpdateStatus.transferring) {
      dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
    }
  }
};

/** Lets a chartplotter of the newer platform fetch its update. One unit at a time. `isTold`: no screen shows the end. */
export const startTransferToMfd =
  (update: Offer['update'], model: string, isTold = true): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { id } = update;
    dispatch(cancelOffer());
    const own = new AbortController();
    Object.assign(underWay(), { id, transfer: own });
    dispatch(updateState(id, SoftwareUpdateStatus.transferring));
    dispatch(zorvikUpdaterStartUpdate());
    const entries = (getMFDProductsUpdates(getState()) ?? []).filter((entry) => isForModel(entry, model));
    const onPercentage = (percentage: number) => dispatch(zorvikUpdaterUpdatePercentage(percentage));
    const note = (text: string) => {
      if (GET_DEBUG_MAVRIN_OTA()) dispatch(zorvikUpdaterAppendDebugInfo(text));
    };
    try {
      await offerFiles({ update, model, entries, onPercentage, note, signal: own.signal });
      dispatch(updateState(id, SoftwareUpdateStatus.transferred));
      dispatch(zorvikUpdaterUpdateSuccess());
      const text = t('zorvik_update_install_primer_body', { model });
      if (isTold) dispatch(tell({ title: 'zorvik_update_install_primer_title', priorityDescription: text }));
    } catch (error) {
      if (own.signal.aborted) {
        return;
      }
      dispatch(zorvikUpdaterUpdateError(errorMessageOf(error)));
      dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
      if (isTold) dispatch(tellTransferFailure(errorMessageOf(error)));
    } finally {
      if (underWay().transfer === own) underWay().transfer = undefined;
    }
  };

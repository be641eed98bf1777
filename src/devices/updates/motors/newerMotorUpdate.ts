import { devError, devLog, devWarn } from '@/core/liveLog/developmentLog';
import { observedPerRun } from '@/core/store/observedPerRun';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import type { TextKey } from '@/i18n';
import { patiently } from '@/platform/http/patience';
import { tell } from '@/ui/modals/tell';
import { connectKnown, disconnectMotor } from '../../link/motors/connectMotors';
import { leaveInPeace } from '../../link/motors/liveData';
import { bridge, hear } from '../../link/motors/motorBridge';
import { motorLinks, onMotorLinks } from '../../link/motors/motorLinks';
import { UpgradeResult, UpgradeState } from '../../link/motors/motorValues';
import { hasFile } from '../fileCheck';
import { getManagedDeviceActiveUpdate } from '../managedDeviceUpdate';
import { type SoftwareUpdate, SoftwareUpdateStatus, updateState } from '../softwareUpdates';
import { tellOtherFirst } from '../transfer/transferNotices';
import { fullPathToLocalFileUrl } from '../updateFiles';
import { getSRecData, SRecDataToBuffer, toBase64, verifySRecData } from './newerMotorImage';

/** How far a newer trolling motor is with the firmware that this phone gives it. One motor at a time. */
interface MotorTransfer {
  /** Of the motor. None while none gets any. */
  address?: string;
  /** The maker's codes, and below 0 before the motor has told any. */
  upgradeState: number;
  upgradeResult: number;
  /** Percent. */
  upgradeProgress: number;
}
export const NO_TRANSFER: MotorTransfer = { upgradeState: -1, upgradeResult: -1, upgradeProgress: 0 };

const transfer = observedPerRun(NO_TRANSFER);
export const { get: getMotorTransfer, useValue: useMotorTransfer } = transfer;

/** Percent. A motor that has got more than that has as good as all of it. */
const NEARLY_ALL = 99;
/** Percent. So far a transfer has only just begun. */
const BEGINNING = 2;
/** Milliseconds from the end of a transfer until its update counts as being installed. */
const PAUSE = 500;

/** Nothing can call back what a motor is getting. */
export const tellUnstoppable = () =>
  tell({
    title: 'something_went_wrong',
    description: 'transfer_cant_be_cancelled',
    primaryActionLabel: 'ok',
  });

interface Ending {
  status: SoftwareUpdateStatus;
  notice?: { title: TextKey; description: TextKey };
  /** The motor has stopped telling how it is, and begins again only with a new connection. */
  needsConnection?: boolean;
}

const { briefcased, downloadFailed, transferred } = SoftwareUpdateStatus;
const failure = (description: TextKey) => ({ title: 'something_went_wrong', description }) as const;

const ENDINGS = {
  /** By the motor, which restarts with it. */
  taken: {
    status: transferred,
    notice: {
      title: 'device_info_screen.transfer_successfully',
      description: 'device_info_screen.transfer_successfully_body',
    },
  },
  rejected: {
    status: briefcased,
    notice: failure('something_went_wrong_advanced'),
    needsConnection: true,
  },
  notWritten: {
    status: briefcased,
    notice: failure('something_went_wrong_description_modal'),
    needsConnection: true,
  },
  /** It has to come from the makers anew. */
  unreadable: { status: downloadFailed, notice: failure('something_went_wrong_description_modal') },
  linkLost: { status: briefcased, notice: failure('something_went_wrong_connection_lost') },
  silent: {
    status: briefcased,
    notice: failure('something_went_wrong_connection_lost'),
    needsConnection: true,
  },
  /** The motor may be installing already. Its version tells. */
  lostAtEnd: { status: transferred },
} as const satisfies Record<string, Ending>;

const conclude =
  (id: string, address: string, { status, notice, needsConnection }: Ending): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const note = () => dispatch(updateState(id, status));
    if (status === transferred) setTimeout(note, PAUSE);
    else note();
    if (notice) dispatch(tell(notice));
    if (needsConnection) {
      await dispatch(disconnectMotor(address));
      await dispatch(connectKnown(address));
    }
  };

const readImage =
  (update: SoftwareUpdate): AppThunk<Promise<string>> =>
  async (dispatch) => {
    if (!(await dispatch(hasFile(update)))) {
      throw new Error(`The phone has another file than that of ${update.version}`);
    }
    const records = await verifySRecData(await getSRecData(fullPathToLocalFileUrl(update.localUrl)));
    return toBase64(SRecDataToBuffer(records));
  };

const stopObserving = (address: string) => {
  bridge.stopObservingCustomDataMessages([address]);
  bridge.stopObservingSettings([address]);
  bridge.stopObservingSystemState([address]);
  bridge.stopObservingPeripheralsInformation([address]);
};

/** Gives the managed motor, which is connected, the firmware that lies on the phone for it. */
export const startMotorTransfer =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getManagedDeviceActiveUpdate(getState());
    if (!update?.localUrl) {
      devWarn('You are trying to start update without update file!!!');
      return;
    }
    const busy = transfer.get().address;
    if (busy) {
      devWarn('Upgrade already in progress');
      if (busy !== address) dispatch(tellOtherFirst());
      return;
    }
    const { id } = update;
    const stops: (() => void)[] = [];
    let onNews = (_isEndInSight: boolean) => {};
    const isOver = () => stops.length === 0;
    let isWriting = false;
    const end = (ending: Ending) => {
      if (isOver()) {
        return;
      }
      for (const stop of stops.splice(0)) stop();
      transfer.set(NO_TRANSFER);
      dispatch(conclude(id, address, ending)).catch(dispatchCatchError);
    };
    const lose = (ending: Ending) =>
      end(transfer.get().upgradeProgress > NEARLY_ALL ? ENDINGS.lostAtEnd : ending);

    transfer.set({ ...NO_TRANSFER, address });
    stops.push(
      hear('onUpgradeStateChanged', ({ state, uploadResult }) => {
        devLog('onUpgradeStateChanged: ', state, uploadResult);
        onNews(true);
        const told = { ...transfer.get(), upgradeState: state, upgradeResult: uploadResult };
        if (state !== UpgradeState.RESULT_OF_UPDATE) {
          const isWritten = state === UpgradeState.FINISHED_WRITING_DATA;
          transfer.set(isWritten ? told : { ...told, upgradeProgress: 0 });
        } else if (isWriting) {
          // Before, the motor still tells what became of an earlier one.
          const isTaken = uploadResult === UpgradeResult.RECEIVED_AND_VALIDATED_UPGRADE_FILE;
          end(isTaken ? ENDINGS.taken : ENDINGS.rejected);
        }
      }),
      hear('onUpgradeProgressChanged', ({ percent }) => {
        devLog('onUpgradeProgressChanged: ', percent);
        onNews(true);
        const upgradeProgress = Number.parseFloat(String(percent)) || 0;
        if (upgradeProgress < BEGINNING) {
          dispatch(updateState(id, SoftwareUpdateStatus.transferring));
          stopObserving(address);
        }
        transfer.set({ ...transfer.get(), upgradeProgress });
      }),
      onMotorLinks(() => {
        if (!motorLinks().connected.includes(address)) lose(ENDINGS.linkLost);
      }),
    );

    bridge.getUpgradeState([address]);
    dispatch(updateState(id, SoftwareUpdateStatus.processing));
    const image = await dispatch(readImage(update)).catch((error) => {
      devError('Something went wrong trying to write upgrade file. Error: ', error);
      end(ENDINGS.unreadable);
    });
    if (!image || isOver()) {
      return;
    }
    isWriting = true;
    leaveInPeace(address);
    // A motor may take the order and say nothing more, and until the end the user can't leave.
    patiently((reset) => {
      onNews = reset;
      return new Promise<void>((resolve) => stops.push(resolve));
    }).catch(() => lose(ENDINGS.silent));
    await bridge.writeUpgrade([address, image, 1], (error) => {
      devError('CallbackError: Error writting update (writeUpgrade): ', error);
      end(ENDINGS.notWritten);
    });
  };

import { devError, devLog, devWarn } from '@/core/liveLog/developmentLog';
import { observedPerRun } from '@/core/store/observedPerRun';
import type { AppThunk } from '@/core/store/types';
import type { GorlinModalParams } from '@/design';
import type { MotorEvents } from '@/platform/motorBridge/motorBridge';
import { connectKnown, disconnectMotor } from '../../link/motors/connectMotors';
import { bridge, hear } from '../../link/motors/motorBridge';
import { motorLinks, onMotorLinks } from '../../link/motors/motorLinks';
import { UpgradeResult, UpgradeState } from '../../link/motors/motorValues';
import { getManagedDeviceActiveUpdate } from '../../updates/managedDeviceUpdate';
import { SoftwareUpdateStatus, updateState } from '../../updates/softwareUpdates';
import { tell } from '../../updates/transfer/transferNotices';
import { fullPathToLocalFileUrl } from '../../updates/updateFiles';
import { getSRecData, SRecDataToBuffer, toBase64, verifySRecData } from './quessaFirmware';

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
/** Milliseconds that the notice of the success has to itself. */
const PAUSE = 500;

/** Nothing can call back what a motor is getting. */
export const tellUnstoppable = () =>
  tell({
    title: 'something_went_wrong',
    description: 'transfer_cant_be_cancelled',
    primaryActionLabel: 'ok',
  });

const FAILURE: GorlinModalParams = {
  title: 'something_went_wrong',
  description: 'something_went_wrong_description_modal',
};

const readImage = async (localUrl: string) => {
  const records = await verifySRecData(await getSRecData(fullPathToLocalFileUrl(localUrl)));
  return toBase64(SRecDataToBuffer(records));
};

/** It has stopped telling how it is, and begins again only with a new connection. */
const connectAnew =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(disconnectMotor(address));
    await dispatch(connectKnown(address));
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
    if (transfer.get().address) {
      devWarn('Upgrade already in progress');
      return;
    }
    const { id, localUrl } = update;
    const stops: (() => void)[] = [];
    const release = (notice?: GorlinModalParams) => {
      for (const stop of stops.splice(0)) stop();
      transfer.set(NO_TRANSFER);
      if (notice) dispatch(tell(notice));
    };
    const end = (status: SoftwareUpdateStatus, notice?: GorlinModalParams) => {
      release(notice);
      dispatch(updateState(id, status));
    };
    const isOver = () => stops.length === 0;
    let isWriting = false;

    const onState = ({
      state: upgradeState,
      uploadResult: upgradeResult,
    }: MotorEvents['onUpgradeStateChanged']) => {
      devLog('onUpgradeStateChanged: ', upgradeState, upgradeResult);
      if (upgradeState !== UpgradeState.RESULT_OF_UPDATE) {
        const isWritten = upgradeState === UpgradeState.FINISHED_WRITING_DATA;
        const upgradeProgress = isWritten ? transfer.get().upgradeProgress : 0;
        transfer.set({ address, upgradeState, upgradeResult, upgradeProgress });
      } else if (!isWriting) {
        devLog('The motor still tells of an earlier update');
      } else if (upgradeResult === UpgradeResult.RECEIVED_AND_VALIDATED_UPGRADE_FILE) {
        release({
          title: 'device_info_screen.transfer_successfully',
          description: 'device_info_screen.transfer_successfully_body',
        });
        setTimeout(() => dispatch(updateState(id, SoftwareUpdateStatus.transferred)), PAUSE);
      } else {
        end(SoftwareUpdateStatus.briefcased, {
          title: 'something_went_wrong',
          description: 'something_went_wrong_advanced',
        });
        dispatch(connectAnew(address));
      }
    };
    const onProgress = ({ percent }: MotorEvents['onUpgradeProgressChanged']) => {
      devLog('onUpgradeProgressChanged: ', percent);
      const upgradeProgress = Number.parseFloat(String(percent));
      if (upgradeProgress < BEGINNING) {
        dispatch(updateState(id, SoftwareUpdateStatus.transferring));
        stopObserving(address);
      }
      if (upgradeProgress >= 0) transfer.set({ ...transfer.get(), upgradeProgress });
    };
    const onLinks = () => {
      if (motorLinks().connected.includes(address)) {
        return;
      }
      if (transfer.get().upgradeProgress > NEARLY_ALL) {
        // It may be installing already. Its version tells.
        end(SoftwareUpdateStatus.transferred);
      } else {
        end(SoftwareUpdateStatus.briefcased, {
          title: 'something_went_wrong',
          description: 'something_went_wrong_connection_lost',
        });
      }
    };

    transfer.set({ ...NO_TRANSFER, address });
    stops.push(
      hear('onUpgradeStateChanged', onState),
      hear('onUpgradeProgressChanged', onProgress),
      onMotorLinks(onLinks),
    );
    bridge.getUpgradeState([address]);
    dispatch(updateState(id, SoftwareUpdateStatus.processing));
    try {
      const image = await readImage(localUrl);
      if (isOver()) {
        return;
      }
      isWriting = true;
      await bridge.writeUpgrade([address, image, 1], (error) => {
        devError('CallbackError: Error writting update (writeUpgrade): ', error);
        if (!isOver()) {
          end(SoftwareUpdateStatus.briefcased, FAILURE);
          dispatch(connectAnew(address));
        }
      });
    } catch (error) {
      devError('Something went wrong trying to write upgrade file. Error: ', error);
      if (!isOver()) end(SoftwareUpdateStatus.downloadFailed, FAILURE);
    }
  };

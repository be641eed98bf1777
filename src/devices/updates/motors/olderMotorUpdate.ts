import { dialog, dialogWithMessage } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { formatBytes } from '@/measures/readable/bytes';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { firmwareWork, hearVerdict, upload } from '../../link/motors/firmwareUpload';
import { manageDevice, resetBLEState } from '../../link/motors/managedMotor';
import { central } from '../../link/motors/olderMotor';
import {
  getManagedDeviceId,
  getManagedDeviceLocalId,
  getTransferPercentage,
  hasTakenFirmware,
  isGood,
} from '../../link/motors/trollingMotorSelectors';
import * as motor from '../../link/motors/trollingMotorState';
import type { MotorUpdate } from '../manifest';
import { getPellarTrollingProductsUpdate } from '../manifestState';
import { tellOtherFirst } from '../transfer/transferNotices';
import { hasEnoughSpaceForUpdate, spaceFor } from '../updateFiles';
import { cancelFirmwareDownload, DamagedFirmware, downloadFirmware } from './olderMotorDownload';

/** Milliseconds that the motor has for its verdict once it has everything. */
const WAIT_FOR_TRANSFER_STATE_NOTIFICATION = 10_000;

const SCREEN = 'TrollingMotorUpdateTransferringScreen';

/** The user may have closed the screen: then there is nothing to go back from. */
const leave = () => {
  if (navigationUtils.getCurrentRoute() === SCREEN) navigationUtils.goBack();
};

/** Ends once the motor has told what it thinks of it, or will not. */
const send =
  (address: string, path: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const work = firmwareWork();
    let isRejected = false;
    const isStopped = () => isRejected || work.isCancelled;
    try {
      const image = await platform().files.readBytes(path);
      // The link may have broken since the last try, and only a connected motor is heard.
      await central().connect(address);
      work.stopHearing();
      const judged = new Promise<void>((resolve) => {
        work.stopHearing = hearVerdict(address, (verdict) => {
          if (verdict) dispatch(motor.transferFirmwareVerifyResult(verdict));
          // The motor wants no more of it.
          isRejected = verdict !== undefined && !isGood(verdict);
          resolve();
        });
      });
      // Whatever the motor says meanwhile, nothing new begins before this has ended.
      const sent = await upload(address, image, {
        isStopped,
        onReady: (time) => dispatch(motor.transferFirmwareEndCalculateCheckSum(time)),
        onSent: (bytes, size) => {
          const percentage = Math.floor((bytes / size) * 100);
          if (percentage !== getTransferPercentage(getState())) {
            dispatch(motor.transferFirmwarePercentage(percentage));
          }
        },
      });
      if (isStopped() && sent.size < image.length) {
        return;
      }
      dispatch(motor.transferFirmwareSuccess(sent));
      await Promise.race([judged, delay(WAIT_FOR_TRANSFER_STATE_NOTIFICATION)]);
    } catch (error) {
      dispatch(motor.transferFirmwareFailure(error));
    }
  };

const finish =
  (address: string): AppThunk =>
  (dispatch) => {
    dispatch(motor.waitingFirmwareUpdatingRequest(address));
    navigationUtils.navigate('TrollingMotorUpdateFinishTransferScreen');
  };

/** Sends the file until the motor has taken it, or the user has had enough. */
const transfer =
  (address: string, path: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const work = firmwareWork();
    if (work.address) {
      return;
    }
    Object.assign(work, { address, isCancelled: false });
    dispatch(motor.transferFirmwareRequest());
    await dispatch(send(address, path));
    work.address = undefined;

    // A motor that has taken it installs it, though the user has cancelled at the last moment.
    if (hasTakenFirmware(getState())) {
      dispatch(finish(address));
    } else if (work.isCancelled) {
      dispatch(motor.transferFirmwareCancel());
      leave();
    } else {
      // A phone that was asleep may hear the motor only now: then it installs what it has got.
      const again = () => dispatch(hasTakenFirmware(getState()) ? finish(address) : transfer(address, path));
      dialog(t('timeout_on_pellar_ready_to_update'), [
        { text: t('user_yes'), onPress: again },
        { text: t('user_no'), onPress: leave },
      ]);
    }
  };

/** The systems say it in their own words. */
const isForLackOfSpace = (error: unknown) => /ENOSPC|no space left/i.test(errorMessageOf(error));

/** Why the firmware hasn't come, and what its user can do. */
const reasonOf = async (update: MotorUpdate, error: unknown): Promise<[title: string, body: string]> => {
  if (error instanceof DamagedFirmware) {
    return [t('something_went_wrong'), t('update_file_is_damaged')];
  }
  const space = await hasEnoughSpaceForUpdate(update);
  if (!space.result || isForLackOfSpace(error)) {
    const required_space = formatBytes(spaceFor(update), 1);
    return [t('not_enough_space'), t('not_enough_space_body', { required_space })];
  }
  return [t('could_not_connect_to_the_internet'), t('network_connection_required')];
};

const download =
  (update: MotorUpdate): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    dispatch(motor.downloadFirmwareRequest());
    try {
      const path = await dispatch(downloadFirmware(update));
      dispatch(motor.downloadFirmwareSuccess(path));
      return path;
    } catch (error) {
      dispatch(motor.downloadFirmwareFailure(error));
      if (!firmwareWork().isCancelled) {
        dialogWithMessage(...(await reasonOf(update, error)), [{ text: t('ok'), onPress: leave }]);
      }
      return undefined;
    }
  };

/** Brings the managed motor its new firmware. One that is on its way goes on, and another motor's comes first. */
export const startPellarFirmwareUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const work = firmwareWork();
  const address = getManagedDeviceId(getState());
  if (work.address && work.address !== address) {
    dispatch(tellOtherFirst());
    return;
  }
  navigationUtils.navigate(SCREEN);
  if (work.address) {
    return;
  }
  const update = getPellarTrollingProductsUpdate(getState());
  const localId = getManagedDeviceLocalId(getState());
  if (!update || !localId) {
    const error = new Error('the local id is null or pellar update item is null');
    dispatch(motor.downloadFirmwareFailure(error));
    return;
  }
  if (!address) {
    dispatch(motor.downloadFirmwareFailure(new Error(`the device ${localId} is not a pellar device`)));
    return;
  }
  Object.assign(work, { address, isCancelled: false });
  const path = await dispatch(download(update));
  work.address = undefined;
  if (work.isCancelled) {
    dispatch(motor.transferFirmwareCancel());
    leave();
  } else if (path) {
    await dispatch(transfer(address, path));
  }
};

/** The transfer ends before its next packet, and a download at once. */
export const stopTransferring = () => {
  firmwareWork().isCancelled = true;
  cancelFirmwareDownload();
};

/** Begins anew with the same motor. */
export const retryTransferringTrollingMotor = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const localId = getManagedDeviceLocalId(getState());
  await dispatch(resetBLEState());
  leave();
  if (localId) {
    dispatch(motor.manageTrollingMotorRequest(localId));
    await dispatch(manageDevice());
  }
};

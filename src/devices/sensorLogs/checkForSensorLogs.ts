import { errorMessageOf } from '@/core/errorMessage';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { formatBytes } from '@/measures/readable/bytes';
import { isRecord } from '@/platform/isRecord';
import { GorlinModalType } from '@/ui/modals/gorlinModalTypes';
import { tell } from '@/ui/modals/tell';
import { showToast } from '@/ui/toasts/toastState';
import type { ToastType } from '@/ui/toasts/toastTypes';
import type { DeviceAuthentication } from '../device/registeredDevice';
import {
  type LorvexResult,
  requestIsDeviceConnected,
  requestSensorLogs,
  setLorvexAutomaticallyUploadLogs,
} from '../link/lorvex/lorvexRequests';
import { authenticationOf } from '../link/lorvex/storedAuthentication';
import { getAllDeviceAuthentications } from '../registry/registrySelectors';
import { fetchLogs, type LogOnUnit, plainName } from './fetchLogs';

/** Bytes from which on the user is asked first. */
const LARGE = 5 * 1024 * 1024;
const STAGED = ['staging', 'staging_internal', 'staging_sdcard'];

const isLog = (told: unknown): told is LogOnUnit =>
  isRecord(told) &&
  typeof told.fileName === 'string' &&
  typeof told.size === 'number' &&
  typeof told.state === 'string';

/** Those that still have to go to the cloud. */
const stagedIn = (told: unknown) =>
  (Array.isArray(told) ? told : [])
    .filter(isLog)
    .filter(({ fileName, state }) => STAGED.includes(state) && plainName(fileName));

const valueIn = (result: LorvexResult) => {
  if (typeof result === 'object' && 'error' in result) {
    throw result.error;
  }
  return typeof result === 'object' ? result.retVal : undefined;
};

/** Once, however often the user asks. */
const say = (type: ToastType) => showToast({ type }, type);

/** Fetches the sailing data of a unit that can't bring it to the cloud by itself. `onBusy` hears when it begins and ends to ask. */
export const checkForSensorLogs =
  (
    deviceId: string,
    ip: string | undefined,
    authentication: DeviceAuthentication | undefined,
    onBusy: (isBusy: boolean) => void = () => {},
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!ip) {
      dispatch(say('SENSOR_LOG_MOBILE_NOT_CONNECTED_TO_LORVEX'));
      return;
    }
    // A PIN that is asked for meanwhile gives another token.
    const stored = () =>
      authenticationOf(getAllDeviceAuthentications(getState()), deviceId) ?? authentication;
    const ask = (request: typeof requestSensorLogs) => request(dispatch, deviceId, ip, stored());

    const askUnit = async () => {
      const isOnline = valueIn(await ask(requestIsDeviceConnected));
      if (isOnline) {
        return 'SENSOR_LOGS_DEVICE_HAS_INTERNET';
      }
      await ask(setLorvexAutomaticallyUploadLogs);
      const logs = stagedIn(valueIn(await ask(requestSensorLogs)));
      if (isOnline === undefined) {
        return 'SENSOR_LOG_MOBILE_NOT_CONNECTED_TO_LORVEX';
      }
      return logs.length > 0 ? logs : 'SENSOR_LOG_NO_LOGS_FOUND';
    };

    onBusy(true);
    const found = await askUnit()
      .catch((error: unknown) => {
        const priorityDescription = errorMessageOf(error);
        dispatch(
          tell({
            title: 'error',
            priorityDescription,
            primaryActionLabel: 'cancel',
          }),
        );
      })
      .finally(() => onBusy(false));
    if (!found) {
      return;
    }
    if (typeof found === 'string') {
      dispatch(say(found));
      return;
    }
    const fetch = () => dispatch(fetchLogs({ ip, deviceId, token: stored()?.data?.token }, found));
    const size = found.reduce((sum, log) => sum + log.size, 0);
    if (size < LARGE) {
      await fetch();
    } else {
      dispatch(
        tell({
          ...GorlinModalType.SYNC_SENSOR_LOGS,
          priorityDescription: t('sync_sensor_logs.sync_now_modal_description', {
            fileSize: formatBytes(size, 1),
          }),
          onSecondaryAction: fetch,
        }),
      );
    }
  };

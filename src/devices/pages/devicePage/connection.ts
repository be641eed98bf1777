import type { AppThunk, RootState } from '@/core/store/types';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { getUploaderTasks } from '@/core/transfers/uploaderState';
import { tell } from '@/ui/modals/tell';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { connectToAndDiscoverManagedMfd } from '../../network/managed/connectToUnit';
import { disconnectFromMfdIfConnected } from '../../network/managed/leaveUnit';
import { onDisconnectedFromMfd } from '../../network/monitor/unitLinks';

const isTransferring = (state: RootState) =>
  getDownloaderTasks(state).some(({ percentage, error }) => percentage !== 100 && !error) ||
  getUploaderTasks(state).some(({ completedAt, error }) => !completedAt && !error);

/** On another Wi-Fi the phone may have no internet: while files come or go, the user decides. */
export const connectWithConsent =
  (connectDevice: () => void): AppThunk =>
  (dispatch, getState) => {
    if (isTransferring(getState())) {
      dispatch(
        tell({
          title: 'download_in_progress',
          description: 'connecting_with_pending_tasks',
          primaryActionLabel: 'ok',
          secondaryActionLabel: 'cancel',
          onPrimaryAction: connectDevice,
        }),
      );
    } else {
      connectDevice();
    }
  };

/** Connects to the managed unit. */
export const connect = (): AppThunk => (dispatch) =>
  dispatch(connectWithConsent(() => dispatch(connectToAndDiscoverManagedMfd())));

export const disconnect =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(disconnectFromMfdIfConnected());
    dispatch(onDisconnectedFromMfd(device));
  };

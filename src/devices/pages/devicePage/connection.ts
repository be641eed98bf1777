import type { AppThunk } from '@/core/store/types';
import { type DownloaderTask, getDownloaderTasks } from '@/core/transfers/downloaderState';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { connectToAndDiscoverManagedMfd } from '../../network/managed/connectToUnit';
import { disconnectFromMfdIfConnected } from '../../network/managed/leaveUnit';
import { onDisconnectedFromMfd } from '../../network/monitor/unitLinks';

const isUnderWay = ({ percentage, error }: DownloaderTask) => percentage !== 100 && !error;

/** Connects to the managed unit. On its own Wi-Fi the phone may have no internet: who is downloading something decides. */
export const connect = (): AppThunk => (dispatch, getState) => {
  if (getDownloaderTasks(getState()).some(isUnderWay)) {
    dispatch(
      showModal(ModalType.GorlinModal, undefined, {
        title: 'download_in_progress',
        description: 'connecting_with_pending_tasks',
        primaryActionLabel: 'ok',
        secondaryActionLabel: 'cancel',
        onPrimaryAction: () => dispatch(connectToAndDiscoverManagedMfd()),
      }),
    );
  } else {
    dispatch(connectToAndDiscoverManagedMfd());
  }
};

export const disconnect =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(disconnectFromMfdIfConnected());
    dispatch(onDisconnectedFromMfd(device));
  };

import { devLog } from '@/core/liveLog/developmentLog';
import type { AppThunk } from '@/core/store/types';
import { serialNumberIn } from '../../device/lorvexCode';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getIsTokenValid } from '../../link/lorvex/authentication';
import { requestLorvexReboot, requestLorvexUpdate } from '../../link/lorvex/lorvexCommands';
import { authenticationOf } from '../../link/lorvex/storedAuthentication';
import { sendCommandAcrossWebsocket, withWebsocket } from '../../link/unitSocket';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getAllDeviceAuthentications } from '../../registry/registrySelectors';
import { onDisconnectedFromMfd } from '../monitor/unitLinks';
import { disconnectFromMfdIfConnected } from './leaveUnit';

/** Restarts a sailing processor, or lets it install the update that it holds. Either way it is gone for a while. */
export const rebootLorvex =
  (device: RegisteredDevice, installsUpdate: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { local_id, properties } = device;
    const authentication = authenticationOf(
      getAllDeviceAuthentications(getState()),
      serialNumberIn(local_id),
    );
    await withWebsocket(properties.ip ?? '', async (socket) => {
      if (authentication?.authenticationRequired) {
        await getIsTokenValid(socket, authentication.data?.token);
      }
      await sendCommandAcrossWebsocket(
        installsUpdate ? requestLorvexUpdate : requestLorvexReboot,
        socket,
        false,
      );
    }).catch((error: unknown) => devLog('rebootManagedLorvex', error));
    if (getManagedDevice(getState())?.local_id === local_id) await dispatch(disconnectFromMfdIfConnected());
    dispatch(onDisconnectedFromMfd(device));
  };

export const rebootManagedLorvex =
  (installsUpdate = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const device = getManagedDevice(getState());
    if (device) await dispatch(rebootLorvex(device, installsUpdate));
  };

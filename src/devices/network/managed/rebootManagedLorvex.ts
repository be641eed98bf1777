import type { AppThunk } from '@/core/store/types';
import { cancelled } from '@/measures/time';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getIsTokenValid } from '../../link/lorvex/authentication';
import { requestLorvexReboot, requestLorvexUpdate } from '../../link/lorvex/lorvexCommands';
import { authenticationOf } from '../../link/lorvex/storedAuthentication';
import { sendCommandAcrossWebsocket, withWebsocket } from '../../link/unitSocket';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getAllDeviceAuthentications } from '../../registry/registrySelectors';
import { getUnitIp } from '../devicesMonitorState';
import { mayGiveTo } from '../familiarNetwork';
import { onDisconnectedFromMfd } from '../monitor/unitLinks';
import { disconnectFromMfdIfConnected } from './leaveUnit';

/**
 * Restarts a sailing processor, or lets it install the update that it holds. Then it is gone for a while. Fails when it can't be told
 * so. By then the page of another device may be open.
 */
export const rebootManagedLorvex =
  (installsUpdate = false, processor?: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const device = processor ?? getManagedDevice(getState());
    if (!device) {
      return;
    }
    if (!(await dispatch(mayGiveTo(device)))) {
      throw cancelled();
    }
    const { local_id } = device;
    const authentication = authenticationOf(getAllDeviceAuthentications(getState()), local_id);
    await withWebsocket(getUnitIp(device, getState()) ?? '', async (socket) => {
      if (authentication?.authenticationRequired) {
        await getIsTokenValid(socket, authentication.data?.token);
      }
      await sendCommandAcrossWebsocket(
        installsUpdate ? requestLorvexUpdate : requestLorvexReboot,
        socket,
        false,
      );
    });
    if (getManagedDevice(getState())?.local_id === local_id) await dispatch(disconnectFromMfdIfConnected());
    dispatch(onDisconnectedFromMfd(device));
  };

import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getUniquePhoneId, manageDevice } from '../../link/motors/managedMotor';
import {
  getManagedDeviceLocalId,
  getManagedDeviceState,
  getPhoneId,
  isConnectingManageDevice,
} from '../../link/motors/trollingMotorSelectors';
import { manageTrollingMotorRequest } from '../../link/motors/trollingMotorState';
import { useAdapterState } from '../../link/motors/useAdapterState';
import { useStayConnected } from '../motorPage/useStayConnected';
import { DeviceIntroCard } from './DeviceIntroCard';
import { DevicePage } from './DevicePage';

/** Whoever was led here may have used another motor before, or none. Its address is found by the phone's id. */
const manage =
  (localId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(getUniquePhoneId());
    dispatch(manageTrollingMotorRequest(localId));
  };

/** The page of an older trolling motor, which the phone keeps connected while it is open. */
export const OlderMotorPage = ({ device }: { device: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const { local_id: localId } = device;
  const hasPhoneId = Boolean(useSelector(getPhoneId));
  const isManaged = useSelector(getManagedDeviceLocalId) === localId && hasPhoneId;
  const isConnected = (useSelector(getManagedDeviceState)?.isConnected ?? false) && isManaged;
  const isConnecting = useSelector(isConnectingManageDevice);
  useEffect(() => {
    if (!isManaged) dispatch(manage(localId)).catch(dispatchCatchError);
  }, [dispatch, isManaged, localId]);
  useAdapterState();
  useStayConnected(isManaged, isConnected);
  return (
    <DevicePage
      device={device}
      isConnected={isConnected}
      isBusy={isConnecting}
      alerts={[]}
      card={<DeviceIntroCard device={device} isConnected={isConnected} needsPin={false} onBusy={() => {}} />}
      onConnect={() => dispatch(manageDevice())}
    />
  );
};

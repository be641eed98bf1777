import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { subscribeAdapterState, unSubscribeAdapterState } from '../../link/motors/adapterState';
import { manageDevice } from '../../link/motors/managedMotor';
import {
  getManagedDeviceLocalId,
  getManagedDeviceState,
  isConnectingManageDevice,
} from '../../link/motors/trollingMotorSelectors';
import { manageTrollingMotorRequest } from '../../link/motors/trollingMotorState';
import { useReturn } from '../../network/screens/useReturn';
import { useStayConnected } from '../motorPage/useStayConnected';
import { DeviceIntroCard } from './DeviceIntroCard';
import { DevicePage } from './DevicePage';

/** The page of an older trolling motor, which the phone keeps connected while it is open. */
export const OlderMotorPage = ({ device }: { device: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const { local_id: localId } = device;
  const isManaged = useSelector(getManagedDeviceLocalId) === localId;
  const isConnected = (useSelector(getManagedDeviceState)?.isConnected ?? false) && isManaged;
  const isConnecting = useSelector(isConnectingManageDevice);
  useEffect(() => {
    if (!isManaged) dispatch(manageTrollingMotorRequest(localId));
  }, [dispatch, isManaged, localId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: with a connection the phone's Bluetooth may have changed
  useEffect(() => {
    dispatch(subscribeAdapterState());
    return () => {
      dispatch(unSubscribeAdapterState());
    };
  }, [dispatch, isConnected]);
  useReturn(() => dispatch(subscribeAdapterState()));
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

import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { holdMotor, manageDevice } from '../../link/motors/managedMotor';
import {
  getManagedDeviceId,
  getManagedDeviceState,
  isConnectingManageDevice,
} from '../../link/motors/trollingMotorSelectors';

/** Milliseconds between two looks whether the motor is still connected. */
const CHECK_DEVICE_CONNECTION_INTERVAL = 30_000;

const stayConnected = (): AppThunk => (dispatch, getState) => {
  if (!getManagedDeviceState(getState())?.isConnected && !isConnectingManageDevice(getState())) {
    dispatch(manageDevice());
  }
};

/**
 * Connects the older motor whose pages are open, and again whenever it is lost while the user looks at one. It stays connected
 * until the last of them is closed.
 */
export const useStayConnected = (isManaged = true, isConnected?: boolean) => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const address = useSelector(getManagedDeviceId);
  useEffect(() => {
    if (isManaged && address) return dispatch(holdMotor(address));
  }, [dispatch, isManaged, address]);
  const check = useEffectEvent(() => {
    if (isManaged) dispatch(stayConnected());
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a lost connection is tried again at once
  useEffect(() => {
    if (navigation.isFocused()) check();
    const timer = setInterval(check, CHECK_DEVICE_CONNECTION_INTERVAL);
    const stopListening = navigation.addListener('focus', check);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [navigation, isManaged, isConnected]);
};

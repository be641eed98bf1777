import { useRef, useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { named } from '../../device/changeTimes';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { updateDevice } from '../../registry/deviceOperations';
import { getDeviceById } from '../../registry/registrySelectors';

/** Milliseconds without another letter after which a name is meant. */
const PAUSE = 1000;

const renameDevice =
  (localId: string, device_name: string): AppThunk =>
  (dispatch, getState) => {
    // By now it may have changed, or have been removed.
    const device = getDeviceById(getState(), localId);
    if (device && device_name.trim() && device_name !== device.device_name) {
      dispatch(updateDevice(named(device, device_name)));
    }
  };

/** The name as the user writes it. It is kept also when the screen is left at once. */
export const useDeviceName = ({ local_id, device_name = '' }: RegisteredDevice) => {
  const dispatch = useAppDispatch();
  const [name, setName] = useState(device_name);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onChangeName = (written: string) => {
    setName(written);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => dispatch(renameDevice(local_id, written)), PAUSE);
  };
  return { name, onChangeName };
};

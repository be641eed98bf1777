import { useEffect, useState } from 'react';
import { devError } from '@/core/liveLog/developmentLog';
import { useAppDispatch } from '@/core/store/hooks';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { showToast } from '@/ui/toasts/toastState';
import { ToastTypes } from '@/ui/toasts/toastTypes';
import { getButtonNumberToSetFromKey } from '../../device/motorReadings';
import { useBLEData, useManagedMotor } from '../../link/motors/liveData';
import { bridge } from '../../link/motors/motorBridge';
import { OWN_SETTINGS } from './motorSettings';

export interface SettingChange {
  key: string;
  newValue: number;
  /** The place of the peripheral that the button belongs to. */
  deviceIndex?: number | undefined;
  /** Of a button: what a long press does. Of the slider: it is still being dragged. */
  isLongPress?: boolean;
}

/** Nothing for a key that no order belongs to. */
const send = (address: string, { key, newValue, deviceIndex, isLongPress = false }: SettingChange) => {
  const onError = ({ message }: Error) => devError(message);
  if (key.includes('button')) {
    const slot = getButtonNumberToSetFromKey(key, isLongPress);
    return deviceIndex === undefined || slot < 0
      ? undefined
      : bridge.setProgrammableDevice([address, newValue, slot, deviceIndex], onError);
  }
  return OWN_SETTINGS[key]?.set([address, newValue], onError);
};

/** What the managed motor is set to, and how to set it. It keeps its settings itself, and reports them once a second. */
export const useBLESettings = () => {
  const dispatch = useAppDispatch();
  const { managedAddressId, isManagedDeviceConnected } = useManagedMotor();
  const { settingsData } = useBLEData({ settingsDataFlag: true }).dataSet;
  /** Where the slider was moved to, until the motor reports something new. */
  const [boatScale, setBoatScale] = useState<number>();
  const [failures, setFailures] = useState(0);

  const reported = settingsData?.boatScale;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever it reports counts
  useEffect(() => setBoatScale(undefined), [reported]);

  const changeSettings = async (change: SettingChange) => {
    const { key, newValue, isLongPress } = change;
    if (isManagedDeviceConnected && managedAddressId) {
      if (key === 'boatScale') {
        setBoatScale(newValue);
        if (isLongPress) return;
      }
      if ((await send(managedAddressId, change)) !== false) return;
    } else {
      devError('Not connected');
    }
    setBoatScale(undefined);
    setFailures((count) => count + 1);
    dispatch(showToast({ type: ToastTypes.BLE_COMMAND_FAILED }));
  };
  const settings: MotorSettings | undefined = settingsData && {
    ...settingsData,
    ...(boatScale !== undefined && { boatScale }),
  };
  return {
    settings,
    changeSettings,
    isManagedDeviceConnected,
    /** Grows whenever a change has failed: what shows the wish has to show the reported value again. */
    failures,
  };
};

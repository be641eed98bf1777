import { useEffect, useRef, useState } from 'react';
import { devError } from '@/core/liveLog/developmentLog';
import { useAppDispatch } from '@/core/store/hooks';
import { delay } from '@/measures/time';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { showToast } from '@/ui/toasts/toastState';
import { ToastTypes } from '@/ui/toasts/toastTypes';
import { getButtonNumberToSetFromKey } from '../../device/motorReadings';
import { useBLEData, useManagedMotor } from '../../link/motors/liveData';
import { bridge } from '../../link/motors/motorBridge';
import { OWN_SETTINGS } from './motorSettings';
import { getSectionValue } from './sectionValue';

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

/** Milliseconds after which a motor has reported whatever it has taken. */
const TAKING = 3000;

const reportedValue = (settings: MotorSettings, { key, deviceIndex, isLongPress }: SettingChange) => {
  const value = getSectionValue(settings, { key, type: 'selection_short_and_long' }, deviceIndex);
  return typeof value === 'object' ? value[isLongPress ? 'l' : 's'] : value;
};

/** What the managed motor is set to, and how to set it. It keeps its settings itself, and reports them once a second. */
export const useBLESettings = () => {
  const dispatch = useAppDispatch();
  const { managedAddressId, isManagedDeviceConnected } = useManagedMotor();
  const { settingsData } = useBLEData({ settingsDataFlag: true }).dataSet;
  /** Where the slider was moved to, until the motor reports something new. */
  const [boatScale, setBoatScale] = useState<number>();
  const [failures, setFailures] = useState<Readonly<Record<string, number>>>({});
  /** What the user has wished last of each setting. */
  const last = useRef(new Map<string, SettingChange>()).current;
  const latest = useRef<MotorSettings>(undefined);

  const reported = settingsData?.boatScale;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever it reports counts
  useEffect(() => setBoatScale(undefined), [reported]);
  useEffect(() => {
    latest.current = settingsData;
  }, [settingsData]);
  // Nobody hears the reports any more.
  useEffect(() => () => last.clear(), [last]);

  const fail = (key: string) => {
    if (key === 'boatScale') setBoatScale(undefined);
    setFailures((counts) => ({ ...counts, [key]: (counts[key] ?? 0) + 1 }));
    dispatch(showToast({ type: ToastTypes.BLE_COMMAND_FAILED }));
  };

  const changeSettings = async (change: SettingChange) => {
    const { key, newValue, isLongPress } = change;
    if (!isManagedDeviceConnected || !managedAddressId) {
      devError('Not connected');
      fail(key);
      return;
    }
    const isButton = key.includes('button');
    const place = isButton ? `${key} ${isLongPress}` : key;
    last.set(place, change);
    if (key === 'boatScale') {
      setBoatScale(newValue);
      if (isLongPress) return;
    }
    const answer = send(managedAddressId, change);
    if (!answer) {
      return;
    }
    const reportIsDue = delay(TAKING);
    // A button may have its function though the answer was lost: only the report tells.
    const isRefused = !(await answer) && !isButton;
    if (!isRefused) await reportIsDue;
    const isIgnored = () =>
      last.get(place) === change && reportedValue(latest.current ?? {}, change) !== newValue;
    if (isRefused || isIgnored()) fail(key);
  };
  const settings: MotorSettings | undefined = settingsData && {
    ...settingsData,
    ...(boatScale !== undefined && { boatScale }),
  };
  return {
    settings,
    changeSettings,
    isManagedDeviceConnected,
    /** Grows whenever a change of a setting has failed: what shows the wish has to show the reported value again. */
    failures,
  };
};

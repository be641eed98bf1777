import isEqual from 'fast-deep-equal';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { devError } from '@/core/liveLog/developmentLog';
import type {
  MotorCustomData,
  MotorEvent,
  MotorEvents,
  MotorSettings,
  MotorSystem,
} from '@/platform/motorBridge/motorBridge';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { bridge, hear } from './motorBridge';
import { useMotorLinks } from './motorLinks';
import { getDeviceBLEAddressId } from './newerMotors';

/** The newer motor whose page is open: its address on this phone, and whether the two are connected. */
export const useManagedMotor = () => {
  const { connected } = useMotorLinks();
  const managedAddressId = getDeviceBLEAddressId(useSelector(getManagedDevice));
  return {
    managedAddressId,
    isManagedDeviceConnected: managedAddressId !== undefined && connected.includes(managedAddressId),
  };
};

/** What the motor said last. Each record stays the same object until its values change. */
export interface LiveData {
  systemData?: MotorSystem;
  settingsData?: MotorSettings;
  customData?: MotorCustomData;
}

const withChanges = (shown: LiveData, latest: LiveData): LiveData =>
  latest.systemData !== shown.systemData ||
  latest.settingsData !== shown.settingsData ||
  latest.customData !== shown.customData
    ? { ...latest }
    : shown;

interface Options {
  customDataFlag?: boolean;
  systemDataFlag?: boolean;
  settingsDataFlag?: boolean;
  /** Milliseconds between two changes of what the caller gets. */
  refreshRate?: number;
}

/**
 * What the managed motor says of itself while it is connected, of the kinds that are asked for. It speaks far more often than a
 * screen can be drawn. After a disconnection the last of it stays.
 */
export const useBLEData = ({
  customDataFlag = false,
  systemDataFlag = false,
  settingsDataFlag = false,
  refreshRate = 1000,
}: Options) => {
  const { managedAddressId: address, isManagedDeviceConnected } = useManagedMotor();
  const [dataSet, setDataSet] = useState<LiveData>({});
  const heard = useRef<LiveData>({});

  useEffect(() => {
    if (!address || !isManagedDeviceConnected) {
      return;
    }
    const latest = heard.current;
    const stops: (() => void)[] = [];
    const observe = <Event extends MotorEvent>(
      start: 'startObservingCustomDataMessages' | 'startObservingSystemState' | 'startObservingSettings',
      event: Event,
      keep: (told: MotorEvents[Event]) => void,
    ) => {
      stops.push(hear(event, keep));
      bridge[start]([address], ({ message }) => devError(`Error in ${start}:\n${message}`));
    };
    if (customDataFlag) {
      observe('startObservingCustomDataMessages', 'onCustomDataMessagesChanged', (told) => {
        if (!isEqual(latest.customData, told)) latest.customData = told;
      });
    }
    if (systemDataFlag) {
      observe('startObservingSystemState', 'onControlMessageChanged', (told) => {
        if (!isEqual(latest.systemData, told)) latest.systemData = told;
      });
    }
    if (settingsDataFlag) {
      observe('startObservingSettings', 'onSettingsChanged', (told) => {
        if (!isEqual(latest.settingsData, told)) latest.settingsData = told;
      });
    }
    const timer = setInterval(() => setDataSet((shown) => withChanges(shown, latest)), refreshRate);
    return () => {
      clearInterval(timer);
      for (const stop of stops) stop();
    };
  }, [address, isManagedDeviceConnected, customDataFlag, systemDataFlag, settingsDataFlag, refreshRate]);
  return { dataSet };
};

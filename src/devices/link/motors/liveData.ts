import isEqual from 'fast-deep-equal';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { devError } from '@/core/liveLog/developmentLog';
import { perRun } from '@/core/store/holder';
import type { MotorCustomData, MotorSettings, MotorSystem } from '@/platform/motorBridge/motorBridge';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { bridge, hear } from './motorBridge';
import { useMotorLinks } from './motorLinks';
import { getDeviceBLEAddressId } from './newerMotors';
import { getPhoneId } from './trollingMotorSelectors';

/** The newer motor whose page is open: its address on this phone, and whether the two are connected. */
export const useManagedMotor = () => {
  const { connected } = useMotorLinks();
  const managedAddressId = getDeviceBLEAddressId(useSelector(getManagedDevice), useSelector(getPhoneId));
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

type Observation = 'CustomDataMessages' | 'SystemState' | 'Settings' | 'PeripheralsInformation';

/** How many want to know each of them. */
const observers = perRun(() => new Map<string, number>());

/**
 * Has a motor tell something of itself until nobody wants to know it any more. What is told names no motor: the one whose page
 * was left would be taken for the next.
 */
export const observe = (address: string, what: Observation) => {
  const key = `${address} ${what}`;
  const count = (change: number) => {
    const now = (observers().get(key) ?? 0) + change;
    observers().set(key, now);
    return now;
  };
  count(1);
  const start = `startObserving${what}` as const;
  bridge[start]([address], ({ message }) => devError(`Error in ${start}:\n${message}`));
  return () => {
    if (count(-1) === 0) bridge[`stopObserving${what}`]([address]);
  };
};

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
    if (customDataFlag) {
      const keep = (told: MotorCustomData) => {
        if (!isEqual(latest.customData, told)) latest.customData = told;
      };
      stops.push(hear('onCustomDataMessagesChanged', keep), observe(address, 'CustomDataMessages'));
    }
    if (systemDataFlag) {
      const keep = (told: MotorSystem) => {
        if (!isEqual(latest.systemData, told)) latest.systemData = told;
      };
      stops.push(hear('onControlMessageChanged', keep), observe(address, 'SystemState'));
    }
    if (settingsDataFlag) {
      const keep = (told: MotorSettings) => {
        if (!isEqual(latest.settingsData, told)) latest.settingsData = told;
      };
      stops.push(hear('onSettingsChanged', keep), observe(address, 'Settings'));
    }
    const timer = setInterval(() => setDataSet((shown) => withChanges(shown, latest)), refreshRate);
    return () => {
      clearInterval(timer);
      for (const stop of stops) stop();
    };
  }, [address, isManagedDeviceConnected, customDataFlag, systemDataFlag, settingsDataFlag, refreshRate]);
  return { dataSet };
};

import { BatteryState, getBatteryLevelAsync, getBatteryStateAsync } from 'expo-battery';

export interface Battery {
  /** From 0 to 1; -1 where the system doesn't know. */
  level(): Promise<number>;
  /** Also when it is full and still plugged in. */
  isCharging(): Promise<boolean>;
}

export const battery: Battery = {
  level: getBatteryLevelAsync,
  async isCharging() {
    const state = await getBatteryStateAsync();
    return state === BatteryState.CHARGING || state === BatteryState.FULL;
  },
};

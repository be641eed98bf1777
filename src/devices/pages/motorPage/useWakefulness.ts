import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { getUserSettings } from '@/core/settings/selectors';
import { platform } from '@/platform';

/** Keeps the phone awake: asleep it lets go of the motor that it gives new firmware. */
export const useWakefulness = (isNeeded = true) => {
  const isAlwaysOn = useSelector(getUserSettings).overrideDeviceAutolock;
  const asUsual = useEffectEvent(() => platform().keepAwake(isAlwaysOn));
  useEffect(() => {
    if (!isNeeded) {
      return;
    }
    platform().keepAwake(true);
    return () => {
      asUsual();
    };
  }, [isNeeded]);
};

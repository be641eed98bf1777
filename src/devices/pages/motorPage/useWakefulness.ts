import { useEffect } from 'react';
import { holdAwake } from '@/core/deviceState/screenAwaking';

/** Keeps the phone awake: asleep it lets go of the motor that it gives new firmware. */
export const useWakefulness = (isNeeded = true) =>
  useEffect(() => (isNeeded ? holdAwake() : undefined), [isNeeded]);

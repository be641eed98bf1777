/*
 * Finds what one setting currently shows in the motor's report. The motor's own settings go
 * through OWN_SETTINGS and ignore deviceIndex; buttons are looked up by device, number and kind of
 * press.
 */
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { getButtonNumberFromKey } from '../../device/motorReadings';
import { OWN_SETTINGS, type Setting } from './motorSettings';

/** The motor's sign for a button that was never given a function. */
const UNSET = 63;

interface ShortAndLong {
  s: number;
  l: number;
}

/** What a setting shows. */
export const getSectionValue = (
  settings: MotorSettings,
  { key, type }: Pick<Setting, 'key' | 'type'>,
  deviceIndex?: number,
): number | '' | ShortAndLong | undefined => {
  const own = OWN_SETTINGS[key];
  if (own) {
    return settings[own.field];
  }
  if (deviceIndex === undefined) {
    return 0;
  }
  if (!key.includes('button')) {
    return '';
  }
  const programmed = settings.programmableDevices?.[deviceIndex];
  const functionOf = (press: 's' | 'l') => {
    // A missing device or button and the unset sign all end as 0: reported values of 63 and 7 give
    // { s: 0, l: 7 }.
    const value = programmed?.[`button${getButtonNumberFromKey(key)}${press}`] ?? 0;
    return value === UNSET ? 0 : value;
  };
  return type === 'selection_short_and_long' ? { s: functionOf('s'), l: functionOf('l') } : functionOf('s');
};

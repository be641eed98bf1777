import { devWarn } from '@/core/liveLog/developmentLog';

/** What a trolling motor puts where it has no value: the ends of what its fields can hold. */
const NO_VALUES: readonly unknown[] = [
  255, 65_535, 4_294_967_295, 2_147_483_647, -2_147_483_648, -32_768, -128, -1,
];
export const isInvalidValue = (reading: unknown) =>
  reading === undefined || reading === null || NO_VALUES.includes(reading);

/** Degrees. The motor's special codes lie beyond them. */
export const isBowOffsetValid = (offset?: number) => offset !== undefined && Math.abs(offset) <= 90;

/** Rounded, whatever the name says; an exact half goes away from zero. */
export const truncateToOneDecimal = (value: number) => value.toFixed(1);

/** The last character of a programmable button's key is its number. */
export const getButtonNumberFromKey = (key: string) => Number.parseInt(key.slice(-1), 10);

/** Where the motor keeps what a press of the button does: six buttons, a short and a long press each. */
export const getButtonNumberToSetFromKey = (key: string, isLongPress: boolean) => {
  const button = getButtonNumberFromKey(key);
  if (!(button >= 1 && button <= 6)) {
    devWarn('Num should be a number between 1 and 6');
    return -1;
  }
  return 2 * button - (isLongPress ? 1 : 2);
};

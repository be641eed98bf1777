/*
 * Checks the battery pictures by a short summary of their markup. Each case gives the reported
 * charges, the motor's first and then that of the peripheral at index 0, with the expected look of
 * both.
 */
import { expect, it } from 'vitest';
import { getQuessaBatteryStatus } from './batteryIcons';

/**
 * Reduces an icon to its first hex colour or 'plain', its number of bars, counted by the path
 * ending they share, and 'flashing' if set. A missing icon stays undefined.
 */
const looks = (batteries?: number[]) => {
  const { motorBattery, getPeripheralBatteryByIndex } = getQuessaBatteryStatus(batteries);
  return [motorBattery(), getPeripheralBatteryByIndex(0)].map(
    (icon) =>
      icon && [
        /#\w+/.exec(icon.svg)?.[0] ?? 'plain',
        icon.svg.match(/v5"/g)?.length,
        ...(icon.flashing ? ['flashing'] : []),
      ],
  );
};

it.each([
  ['of nothing that was told', undefined, [undefined, undefined]],
  ['of a motor alone', [], [['plain', 3], undefined]],
  [
    'that are nearly empty',
    [0, 0],
    [
      ['#F01600', 1],
      ['#F01600', 1, 'flashing'],
    ],
  ],
  [
    'that are low',
    [1, 1],
    [
      ['#F1C40F', 2],
      ['#F01600', 1],
    ],
  ],
  [
    'that are half full',
    [2, 2],
    [
      ['plain', 3],
      ['#F1C40F', 2],
    ],
  ],
  [
    'that are full',
    [3, 3],
    [
      ['plain', 3],
      ['plain', 3],
    ],
  ],
  ['of a remote without one', [15, 15], [['plain', 3], undefined]],
])('draws the batteries %s', (_what, batteries, expected) => {
  expect(looks(batteries)).toEqual(expected);
});

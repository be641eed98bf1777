import { describe, expect, it } from 'vitest';
import { convertCoordinatesToFormat, ddmToDecimal, dmsToDecimal, getDDM, getDMS } from './coordinates';

const letters = (key: string) => (key.split('_')[1] ?? '').charAt(0).toUpperCase();
const texts = { t: letters, lookUp: letters };

describe('degrees, minutes and seconds', () => {
  it.each([
    [59.5, '59° 30', "59° 30' 0"],
    [-59.876543, '59° 52.5926', "59° 52' 35.5548"],
    [10.1, '10° 6', "10° 6' 0"],
    [59.99999999, '60° 0', "60° 0' 0"],
  ])('%d', (value, ddm, dms) => {
    expect([getDDM(value), getDMS(value)]).toEqual([ddm, dms]);
  });

  it('comes back as decimal degrees, where a missing piece is 0 and 0 has no sign', () => {
    expect(ddmToDecimal('59', '52.5926', '-')).toBe(-59.87654333);
    expect(dmsToDecimal('59', '52', '35.5548', '')).toBe(59.876543);
    expect(dmsToDecimal('59', '', '', '-')).toBe(-59);
    expect(ddmToDecimal('', '', '-')).toBe(0);
    expect(getDMS(dmsToDecimal('59', '53', '', ''))).toBe("59° 53' 0");
  });

  it('reads latitude first, with its hemisphere', () => {
    expect(convertCoordinatesToFormat([-5.25, 59.876543], 'ddm', texts)).toEqual([
      "N 59°52.5926'",
      "W 005°15.0000'",
    ]);
    expect(convertCoordinatesToFormat([170.0025, -0.1], 'dms', texts)).toEqual([
      `S 00°06'00.00"`,
      `E 170°00'09.00"`,
    ]);
  });
});

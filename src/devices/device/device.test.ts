/*
 * Holds the rules for versions, device codes, serial numbers and trolling motors to worked
 * examples, calling the functions directly without a store or a screen. Many rows are malformed or
 * missing values, and fix what callers get for them.
 */
import { describe, expect, it } from 'vitest';
import { crc16 } from './crc16';
import { isSameSerialNumber } from './detectedUnit';
import { decodeDeviceCode } from './deviceCode';
import { getPellarDeviceId, getPellarDeviceIds } from './kinds';
import { assembleDeviceCode, mapProductIDToSKU, mapProductModelToSKU, serialNumberIn } from './lorvexCode';
import { getDeviceCode } from './models';
import {
  getButtonNumberToSetFromKey,
  isBowOffsetValid,
  isInvalidValue,
  truncateToOneDecimal,
} from './motorReadings';
import type { RegisteredDevice } from './registeredDevice';
import { compareVersion, isDevelopmentVersion, isZorvikSupportingMirroring, shouldUpdate } from './versions';

describe('versions', () => {
  // Parts compare as numbers, so 1.10 is later than 1.9 and 1.02 equals 1.2. A missing part is
  // less than a zero, and `x` counts like 0.
  it.each([
    ['1.2.0', '1.2.0', 0],
    ['1.2', '1.2.0', -1],
    ['1.10', '1.9', 1],
    ['1.x', '1.0', 0],
    ['1.02', '1.2', 0],
    [undefined, '1', -1],
    ['1', undefined, -1],
  ])('%s against %s is %d', (one, other, expected) => expect(compareVersion(one, other)).toBe(expected));

  // In these rows the prefix ranks above plain numbers: QZR-2.0.0 is offered to 2.1.0, but 2.1.0
  // not to QZR-2.1.0. An installed 2.x is offered even 1.0, an unknown one nothing.
  it.each([
    ['QZR-2.1.0', '2.1.0', false],
    ['2.1', '2.1.0', true],
    ['2.1.0', '2.1', false],
    ['2.1.0', '2.10.0', true],
    ['2.2.0', '2.1.0', false],
    ['2.x', '1.0', true],
    ['2.1.0', 'QZR-2.0.0', true],
    [undefined, '2.1.0', false],
  ])('with %s, %s is offered: %s', (installed, available, expected) =>
    expect(shouldUpdate(installed, available)).toBe(expected),
  );

  it('tells which ones a developer has made', () => {
    // A suffix after a number isn't enough. A part that is empty or a mere word is, and so is
    // having no version.
    expect(['1.2.3-beta', '1.2.beta', '1..2', '', undefined].map(isDevelopmentVersion)).toEqual([
      false,
      true,
      true,
      true,
      true,
    ]);
  });

  it('tells which ones can show their screen', () => {
    const can = ['2.3.0', '2.3', '2.3.000', '2.3.0.0', '2.3.001', '2.10', 'QZR-1.0', undefined];
    expect(can.map(isZorvikSupportingMirroring)).toEqual([false, false, false, true, true, true, true, true]);
  });
});

it('reads a device code, and nothing from a text that is none', () => {
  // The bytes are 02, 2A 00 and 01 01 00 00. Model and serial number have their lowest byte first,
  // hence 42 and 257.
  expect(decodeDeviceCode('AioAAQEAAA==')).toEqual({ brandId: 2, modelId: 42, serialNumber: 257 });
  // Seven bytes with all bits set: the numbers are read unsigned, so none turns negative.
  expect(decodeDeviceCode('/////////w==')).toEqual({
    brandId: 255,
    modelId: 65_535,
    serialNumber: 4_294_967_295,
  });
  // The first is valid Base64 but has only three of the seven bytes.
  expect(['AioA', 'nö', ''].map(decodeDeviceCode)).toEqual([undefined, undefined, undefined]);
});

it('sums a text up as sailing processors do', () => {
  // 10673 is 0x29B1, the usual check value for this kind of CRC.
  expect(crc16(new TextEncoder().encode('123456789'))).toBe(10673);
});

// Compared as text: as numbers, the two long ones would round to the same value, and 12E3 would be
// 12000. Of '000' one zero stays, so it equals '0'.
it.each([
  ['012004611', 12_004_611, true],
  ['12345678901234567', '12345678901234568', false],
  ['12E3', 12_000, false],
  ['D26', 'D26', true],
  ['0', '000', true],
  ['', '', false],
  [undefined, undefined, false],
  ['', 0, false],
])('%j and %j are the same serial number: %s', (one, other, isSame) =>
  expect([isSameSerialNumber(one, other), isSameSerialNumber(other, one)]).toEqual([isSame, isSame]),
);

it('tells a sailing processor’s code of its number and product', () => {
  expect(assembleDeviceCode('120046113', mapProductIDToSKU(0))).toBe('120046113FE127112');
  for (const number of ['120046113', '012004611', '12004611']) {
    // Product 7 has no code, so only number and checksum remain. For 12004611 the first nine
    // characters then include a digit of the checksum, and `serialNumberIn` tries shorter lengths
    // until the checksum fits.
    const codes = [0, 7].map((product) => assembleDeviceCode(number, mapProductIDToSKU(product)));
    expect([number, ...codes].map(serialNumberIn)).toEqual([number, number, number]);
  }
  // No shorter length fits this ending, so the first nine digits stand.
  expect(serialNumberIn('1200461131234')).toBe('120046113');
  // A model with both names gets FE1, because FyrnEdge is looked for first.
  const models = ['Bostrel 2 by FyrnEdge', 'Bostrel 2', 'Reef 9', undefined];
  expect(models.map(mapProductModelToSKU)).toEqual([
    'FE1',
    'BO1',
    ...Array(2).fill('noValueInMapProductModelToSKU'),
  ]);
});

describe('trolling motors', () => {
  const motor = (connection_type: string): RegisteredDevice => ({
    _id: '1',
    local_id: '1',
    device_type_id: 'brivel-pellar-trolling',
    connection_type,
    properties: {
      type: 'trolling',
      paired_mobile_devices: [
        ['P', 'X'],
        ['Q', 'Y'],
        ['P', 'Z'],
      ],
    },
  });

  // P is listed twice. In the map its later address Z replaces X but keeps the first place, hence
  // Z before Y.
  it('have the address under which a phone was paired last', () => {
    expect(getPellarDeviceId(motor('ble'), 'P')).toBe('Z');
    expect(getPellarDeviceIds(motor('ble'))).toEqual(['Z', 'Y']);
    expect(getPellarDeviceIds(motor('wifi'))).toEqual([]);
  });

  it('are one of two products by their model', () => {
    expect(['DRAVEL 60', 'x-quessa', 'Pellar', '', undefined].map(getDeviceCode)).toEqual([
      8790,
      8790,
      1815,
      undefined,
      undefined,
    ]);
  });

  // -1 and 65535 mean no value, but only as numbers, not as text. The bow offset may reach 90
  // either way, and 12.96 is rounded to 13.0, not cut.
  it('say by a number of their own that there is no value', () => {
    expect([0, 254, '-1'].map(isInvalidValue)).toEqual([false, false, false]);
    expect([-1, 65_535, undefined].map(isInvalidValue)).toEqual([true, true, true]);
    expect([-90, 90, 90.5, undefined].map(isBowOffsetValid)).toEqual([true, true, false, false]);
    expect([3.25, 3.2, 0, 12.96].map(truncateToOneDecimal)).toEqual(['3.3', '3.2', '0.0', '13.0']);
  });

  it('keep what a button does by its number and the kind of press', () => {
    // Each button has two neighbouring places: b3 has 4, and 5 with the flag set. Keys outside b1
    // to b6 give -1.
    const places = ['b3', 'b1', 'b6', 'b0', 'b7', 'bx'].map((key) => [
      getButtonNumberToSetFromKey(key, false),
      getButtonNumberToSetFromKey(key, true),
    ]);
    expect(places).toEqual([
      [4, 5],
      [0, 1],
      [10, 11],
      [-1, -1],
      [-1, -1],
      [-1, -1],
    ]);
  });
});

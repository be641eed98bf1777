/*
 * Checks the version limit and the flag for newer units. 64.10.1 must pass although it sorts
 * before 64.3.0 as text, and QZR at 2.4 passes by the flag alone.
 */
import { expect, it } from 'vitest';
import { device } from '../registry/testing/deviceCloud';
import { isWRnTSyncSupportedForDevice } from './syncSupport';

it.each([
  ['Strait 12', '64.2.9', true, false],
  ['Strait 12', '64.3.0', false, true],
  ['Strait 12', '64.10.1', false, true],
  ['QZR', '2.4', true, true],
  ['QZR', '2.4', false, false],
])('knows whether a %s with version %s can be synced with', (model, version, isNewerSupported, expected) => {
  const record = { ...device('a', 'A'), device_software_version: version, properties: { model } };
  expect(isWRnTSyncSupportedForDevice(record, isNewerSupported)).toBe(expected);
});

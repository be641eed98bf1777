/*
 * Checks which addresses `addressOfUnit` makes into a URL, and that it refuses the others with the
 * error of a lost network.
 */
import { expect, it } from 'vitest';
import { isLostNetwork } from '@/platform/http/lostNetwork';
import { addressOfUnit } from './unitAddress';

it.each([
  '192.168.1.77',
  '10.0.0.5',
  '172.31.255.255',
  '169.254.1.1',
  '127.0.0.21',
  '198.19.4.4',
  '100.127.0.9',
])('reaches a unit at %s', (address) => {
  expect(addressOfUnit('https', address, 8444, '/info')).toBe(`https://${address}:8444/info`);
});

it('reaches a unit that has an address of the newer kind alone', () => {
  expect(addressOfUnit('http', 'fe80::1', 80)).toBe('http://[fe80::1]:80');
});

it.each([
  'units.example',
  '8.8.8.8',
  '172.32.0.1',
  '224.0.0.1',
  // Some clients read it as 8.8.8.8, others as 10.8.8.8.
  '010.8.8.8',
  '10.0.0.256',
  '10.1',
  '167772161',
  '2001:db8::1',
  'fc::1',
  'fe80::1]@units.example',
  '10.0.0.5/@units.example',
  'units.example#10.0.0.5',
  '10.0.0.5\n',
  ' 10.0.0.5',
  '',
])('finds nobody at "%s"', (address) => {
  // Stays undefined if nothing is thrown.
  let error: unknown;
  try {
    addressOfUnit('ws', address, 2053);
  } catch (caught) {
    error = caught;
  }
  expect(isLostNetwork(error)).toBe(true);
});

import { expect, it } from 'vitest';
import { formatBytes } from './reportRow';

it.each([
  [0, '0 GB'],
  [999, '999 Bytes'],
  [1500, '1.5 KB'],
  [987_654, '987.65 KB'],
  [1_000_000, '1 MB'],
])('writes %d bytes as %s', (bytes, text) => {
  expect(formatBytes(bytes)).toBe(text);
});

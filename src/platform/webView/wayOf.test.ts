import { expect, it } from 'vitest';
import { wayOf } from './wayOf';

const PAGE = 'https://sea.example/help';
const DOCUMENT = 'file:///documents/guide.html';

it.each([
  [PAGE, 'https://other.example/', 'here'],
  [PAGE, 'mailto:help@sea.example', 'out'],
  [PAGE, 'tel:112', 'out'],
  [PAGE, 'intent://pay#Intent;scheme=bank;end', 'nowhere'],
  [PAGE, 'market://details?id=other', 'nowhere'],
  [PAGE, 'file:///data/secret', 'nowhere'],
  [DOCUMENT, 'file:///documents/guide.html#2', 'here'],
  [DOCUMENT, 'https://sea.example/', 'out'],
])('%s leads to %s: %s', (page, address, way) => {
  expect(wayOf(address, page)).toBe(way);
});

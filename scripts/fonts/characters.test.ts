import { expect, test } from 'vitest';
import * as tables from '../../src/i18n/all';
import { TEXT_CHARACTERS } from './characters';

test('a browser has the face for every text in every language', () => {
  const texts = JSON.stringify([tables.en, tables.es, tables.fr, tables.it, tables.nb, tables.de]);
  const drawn = new Set(TEXT_CHARACTERS);
  // No text face holds pictures.
  const missing = [...texts].filter((sign) => !drawn.has(sign) && !/\p{Emoji}|\ufe0f/u.test(sign));
  expect(missing, 'widen the ranges and run `npm run build:fonts`').toEqual([]);
});

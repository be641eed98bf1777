/*
 * Checks masked coordinate text three ways: numbers formatted as text, keystrokes put into a mask,
 * and text read back as a number with its accuracy. The first two tables also pass their text to
 * isValidCoordinates, so what the formatter writes has to be accepted by the patterns.
 */
import { expect, it } from 'vitest';
import type { CoordinatesMode, CoordinatesVariant } from '@/measures/coordinates';
import {
  applyMask,
  getCoordinatesInDecimalFormat,
  getFormatValueFromDecimal,
  getSearchInputMaskInfo,
  isValidCoordinates,
} from './masked';

// The rows hold the edge cases of formatting: -5.25 loses its sign, 59.99999999 rounds up to the
// next degree, and 0 keeps all its padding zeros.
it.each<[number, CoordinatesVariant, decimals: string, ddm: string, dms: string]>([
  [59.876543, 'latitude', '59.876543', "59°52.5926'", `59°52'35.5548"`],
  [59.5, 'latitude', '59.5', "59°30'", "59°30'"],
  [59.0025, 'latitude', '59.0025', "59°00.15'", `59°00'09"`],
  [45, 'latitude', '45', '45°', '45°'],
  [59.99999999, 'latitude', '60', '60°', '60°'],
  [10.1, 'longitude', '010.1', "010°06'", "010°06'"],
  [-5.25, 'longitude', '005.25', "005°15'", "005°15'"],
  [0, 'longitude', '000', '000°', '000°'],
  [0, 'latitude', '00', '00°', '00°'],
])('%d of %s reads %s, %s or %s', (value, variant, decimals, ddm, dms) => {
  const texts = (['decimals', 'ddm', 'dms'] as const).map((format) =>
    getFormatValueFromDecimal(value, format, variant),
  );
  expect(texts).toEqual([decimals, ddm, dms]);
  expect(
    texts.every((text, at) => isValidCoordinates(text, (['decimals', 'ddm', 'dms'] as const)[at]!, variant)),
  ).toBe(true);
});

// A text can fit its mask and still be invalid. '18' lacks the separator that the longitude
// pattern wants after the degrees, while in '18.' the point selects the short mask, which writes °
// in its place.
it.each<[typed: string, CoordinatesMode, CoordinatesVariant, shown: string, isValid: boolean]>([
  ['59876543', 'decimals', 'latitude', '59.876543', true],
  ['90', 'decimals', 'latitude', '90', true],
  ['91', 'decimals', 'latitude', '91', false],
  ['59525926', 'ddm', 'latitude', '59°52.5926', true],
  ['18', 'ddm', 'longitude', '18', false],
  ['18.', 'ddm', 'longitude', '18°', true],
  ['1800', 'ddm', 'longitude', '180°0', false],
  ['0100612', 'dms', 'longitude', "010°06'12", true],
  ['10.25', 'decimals', 'longitude', '10.25', true],
  ['179999999', 'decimals', 'longitude', '179.999999', true],
  ['', 'dms', 'latitude', '', true],
])('"%s" typed in %s of %s becomes "%s"', (typed, format, variant, shown, isValid) => {
  const { mask } = getSearchInputMaskInfo(format, variant);
  expect(applyMask(typed, mask(typed))).toBe(shown);
  expect(isValidCoordinates(shown, format, variant)).toBe(isValid);
});

// The accuracy counts characters, the point included: '52.5926' gives 7. '59.' has an empty
// fraction and gives 0, but '59' has none at all and gives 0.5.
it.each<[string, '-' | '', CoordinatesMode, value: number, accuracy: number]>([
  ["59°52.5926'", '-', 'ddm', -59.87654333, 7],
  [`59°52'35.5548"`, '', 'dms', 59.876543, 9],
  ['59°', '', 'ddm', 59, 1],
  ['59.', '', 'decimals', 59, 0],
  ['59', '', 'decimals', 59, 0.5],
  ['', '-', 'decimals', 0, 0.5],
])('reads %s%s', (text, sign, format, coordinates, mapZoomAccuracy) => {
  expect(getCoordinatesInDecimalFormat(text, sign, format)).toEqual({ coordinates, mapZoomAccuracy });
});

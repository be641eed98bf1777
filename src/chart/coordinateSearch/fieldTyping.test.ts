/*
 * Checks the typing rules of the coordinate boxes as plain functions, without drawing a field:
 * what a keystroke does to the whole row, how a number is split into boxes and read back, and
 * which texts a box accepts. The last check joins two sides, as the texts that getDDM and getDMS
 * produce must be ones that could have been typed.
 */
import { describe, expect, it } from 'vitest';
import { type CoordinatesMode, type CoordinatesVariant, getDDM, getDMS } from '@/measures/coordinates';
import { fillBoxes, readBoxes, typeInBox, validateCoordinatesFields } from './fieldTyping';

type Keystroke = [
  format: CoordinatesMode,
  variant: CoordinatesVariant,
  texts: string[],
  at: number,
  text: string,
];

// 9 degrees of latitude moves on though 90 would fit, while 8 waits for 80 to 89; 18 and 17 do the
// same for longitude. Clearing a box empties those after it, and seconds typed first put 0 in the
// boxes before. A separator after 10 moves on, one that replaces a box's digits leaves them and
// stays there, and one in an empty box is refused. At 90 degrees no decimals may follow.
it.each<[...Keystroke, texts: string[] | undefined, next?: number]>([
  ['decimals', 'latitude', ['', ''], 0, '9', ['9', ''], 1],
  ['decimals', 'latitude', ['', ''], 0, '8', ['8', '']],
  ['decimals', 'longitude', ['1', ''], 0, '18', ['18', ''], 1],
  ['decimals', 'longitude', ['1', ''], 0, '17', ['17', '']],
  ['dms', 'latitude', ['5', '', ''], 1, '6', ['5', '6', ''], 2],
  ['dms', 'latitude', ['5', '0', ''], 1, '05', ['5', '05', '']],
  ['dms', 'latitude', ['', '', ''], 2, '7', ['0', '0', '7']],
  ['dms', 'latitude', ['5', '6', '7'], 1, '', ['5', '', '']],
  ['ddm', 'latitude', ['5', '6'], 0, '', ['', '']],
  ['ddm', 'latitude', ['5', '6'], 1, '', ['5', '']],
  ['decimals', 'longitude', ['10', ''], 0, '10,', ['10', ''], 1],
  ['decimals', 'latitude', ['60', '644577'], 1, '.', ['60', '644577'], 1],
  ['dms', 'latitude', ['60', '38', '40.5'], 1, ',', ['60', '38', '40.5'], 1],
  ['decimals', 'latitude', ['60', ''], 1, '.', undefined],
  ['decimals', 'latitude', ['5', ''], 0, '5x', undefined],
  ['decimals', 'latitude', ['90', ''], 1, '5', undefined],
  ['dms', 'longitude', ['180', '', ''], 1, '1', undefined],
])('%s of %s: %j, with "%4$s" in box %3$i', (format, variant, texts, at, text, after, next) => {
  // A row without texts expects undefined, a refusal. A missing next also matches, as toEqual
  // ignores undefined fields.
  expect(typeInBox(texts, at, text, format, variant)).toEqual(after && { texts: after, next });
});

// next shows where typing would go on: 59 is full for latitude, but 10 degrees of longitude can
// take a third digit. A value of 0 leaves the boxes empty.
it.each<[number | undefined, CoordinatesMode, CoordinatesVariant, string[], next: number]>([
  [59.5, 'decimals', 'latitude', ['59', '5'], 1],
  [-10.25, 'decimals', 'longitude', ['10', '25'], 0],
  [0.0000011, 'decimals', 'longitude', ['0', '000001'], 0],
  [59.5, 'ddm', 'latitude', ['59', '30'], 1],
  [-59.876543, 'dms', 'latitude', ['59', '52', '35.5548'], 2],
  [0, 'dms', 'latitude', ['', '', ''], 0],
  [undefined, 'ddm', 'latitude', ['', ''], 0],
])('%s in %s of %s shows %j', (value, format, variant, texts, next) => {
  expect(fillBoxes(value, format, variant)).toEqual({ texts, next });
});

it('reads what stands in the boxes, and how closely it was typed', () => {
  expect(readBoxes(['59', '876543'], 'decimals', 'latitude_south')).toEqual({
    value: -59.876543,
    accuracy: 6,
  });
  // 30 / 60 + 1.5 / 3600 is 0.500416666..., so the result is expected rounded to eight decimals.
  expect(readBoxes(['59', '30', '1.5'], 'dms', 'latitude_north')).toEqual({
    value: 59.50041667,
    accuracy: 5,
  });
  expect(readBoxes(['59', ''], 'ddm', 'longitude_west')).toEqual({ value: -59, accuracy: 0.5 });
  // toEqual tells 0 from -0, so the western sign mustn't leave a negative zero.
  expect(readBoxes(['0', ''], 'decimals', 'longitude_west')).toEqual({ value: 0, accuracy: 0.5 });
  expect(readBoxes(['', ''], 'ddm', 'latitude_north')).toEqual({ accuracy: 0.5 });
});

describe('a box', () => {
  it.each([
    ['degrees', 'latitude', ['', '5', '05', '89', '90'], ['91', '100', '5.', '-5']],
    ['degrees', 'longitude', ['1', '18', '005', '179', '180'], ['181', '200', '0005']],
    ['minutes', 'latitude', ['', '6', '05', '59'], ['60', '5.5']],
    ['seconds', 'latitude', ['', '9', '35.', '35.5548'], ['60', '35.55481', 'x']],
    ['decimal_minutes', 'longitude', ['', '7.', '52.5926'], ['60', '.5']],
    ['decimal', 'longitude', ['', '876543'], ['8765431', '1.']],
  ] as const)('%s of %s', (box, variant, good, bad) => {
    // Filtering the whole list makes a failure show the very texts that were judged wrongly.
    expect(good.filter((text) => !validateCoordinatesFields(box, text, variant))).toEqual([]);
    expect(bad.filter((text) => validateCoordinatesFields(box, text, variant))).toEqual([]);
  });

  // 179.999999 is the hard one: its minutes are 59.99994, and rounding them up to 60 would give a
  // text that the box refuses.
  it.each([0.0000011, 59.876543, 179.999999, 90])('takes the pieces of %d as if they were typed', (value) => {
    const [degrees = '', minutes = ''] = getDDM(value).split(/[° ]+/);
    const pieces = getDMS(value).split(/[°' ]+/);
    expect(validateCoordinatesFields('degrees', degrees, 'longitude')).toBe(true);
    expect(validateCoordinatesFields('decimal_minutes', minutes, 'longitude')).toBe(true);
    expect(validateCoordinatesFields('minutes', pieces[1] ?? '', 'longitude')).toBe(true);
    expect(validateCoordinatesFields('seconds', pieces[2] ?? '', 'longitude')).toBe(true);
  });
});

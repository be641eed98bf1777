import { expect, it } from 'vitest';
import { ZORVIK_MAP_ICONS } from '@/chart/view/deviceSymbols';
import { ZORVIK_PLACE_CATEGORIES } from '../categories';
import {
  computePlaceIconColor,
  correlateColorIconIdFromServerToClient as toShown,
  correlateColorIconIdFromClientToServer as toStored,
} from './deviceIcons';
import { PLACE_ICON_COLOR_IDS, PlaceIconColorId } from './placeColors';
import { getZorvikPlaceGorlinIcon } from './placeGlyphs';

const { Cyan, Green, Neutral, Red, Yellow } = PlaceIconColorId;

it.each([
  ['Warning', 0, Yellow],
  ['Warning', 5, Red],
  ['Wreck', 0, Red],
  ['Small_Fish', 0, Green],
  ['Small_Fish', 1, Cyan],
  ['Anchoring', 2, Red],
  ['Marina', 2, Red],
  ['Big_fish', undefined, Neutral],
  ['Big_fish', null, Neutral],
])('%s with the stored colour %s shows %s', (category, stored, shown) => {
  expect(toShown(category, stored)).toBe(shown);
  for (const id of PLACE_ICON_COLOR_IDS) {
    expect(toShown(category, toStored(category, id))).toBe(id);
  }
});

it('has darker colours for dark charts', () => {
  expect([computePlaceIconColor('Warning', 0), computePlaceIconColor('Big_fish', 0, true)]).toEqual([
    '#F4D34B',
    '#580800',
  ]);
});

it('draws every symbol of the chartplotters, on the chart and in lists', () => {
  const missing = ZORVIK_PLACE_CATEGORIES.filter(
    (category) => !ZORVIK_MAP_ICONS[`zorvikPlace${category}`] || !getZorvikPlaceGorlinIcon(category),
  );
  expect(missing).toEqual([]);
});

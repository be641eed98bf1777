/*
 * Pins the exact texts for the way to an item and for an item's subtitle. Positions lie due north
 * of a boat at the origin, so a distance in metres is enough to fix the expected distance, time
 * and bearing of zero. A run is started and the clock set before each test, because the subtitle
 * cases depend on which day is today, and the run is ended afterwards.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { Position } from '@/measures/geodesy';
import { subtitleOf } from './itemTexts';
import { getSummary, travelTo } from './wayThere';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  // Months count from zero, so this is 5 July, 14:00 local time; the "Today" row and the tides of
  // day 5 rely on it.
  vi.setSystemTime(new Date(2026, 6, 5, 14));
});
afterEach(() => run.end());

const boat: Position = [0, 0];
/** Due north of the boat. */
const at = (metres: number): Position => [0, metres / 111_195.08];
/**
 * About 3.087 m a second: 184 m take 59.6 s and read 59s, as times are cut down, not rounded.
 */
const KNOTS = 6;

it.each([
  [184, 'meters', '59s/184 m/0º T'],
  [523.456, 'meters', '2Min/523.46 m/0º T'],
  [1234.567, 'meters', '6Min/1.23 km/0º T'],
  [900, 'feet', '4Min/2953 ft/0º T'],
  [2000, 'feet', '10Min/1.08 nm/0º T'],
  [11_124.5, 'meters', '1Hour/11.12 km/0º T'],
  [289_250, 'meters', '1Day 2Hours/289.25 km/0º T'],
  [0, 'meters', ''],
] as const)('%d m away is, in %s, %s', (metres, unit, expected) => {
  const geometry = { type: 'Point' as const, coordinates: at(metres) };
  const blocks = getSummary({ boat, geometry, unit, speed: KNOTS });
  // A space joins the figures within a block and a slash joins the blocks, so "1Day 2Hours" is one
  // block of two figures.
  const text = blocks.map((figures) => figures.map(({ value, label }) => value + label).join(' '));
  expect(text.join('/')).toBe(expected);
});

it('leads to the first point of a route, with no bearing, and without a speed in no time', () => {
  const geometry = { type: 'LineString' as const, coordinates: [at(1000), at(5000)] };
  const blocks = getSummary({ boat, geometry, unit: 'meters', speed: 0 });
  expect(blocks).toEqual([[{ value: '1', label: ' km' }]]);
});

// Metres are rounded before the unit is picked: 999.4 stays 999m, while 999.6 would round to 1000
// and reads 1km.
it.each([
  [999.4, 'meters', '999m', '5m 23s'],
  [999.6, 'meters', '1km', '5m 23s'],
  [1000, 'feet', '3281ft', '5m 23s'],
  [1852, 'feet', '1nm', '9 min'],
] as const)('a neighbour %d m away is, in %s, at %s', (metres, unit, distance, time) => {
  expect(travelTo(at(metres), { boat, unit, speed: KNOTS })).toEqual({ distance, time });
  expect(travelTo(at(metres), { boat: null, unit, speed: KNOTS })).toEqual({ distance: '', time: '' });
});

describe('what tells more than a name', () => {
  // Built from local time, so the expected hours hold in whatever time zone the tests run.
  const july = (...at: [hour: number, minute: number]) => new Date(2026, 6, 5, ...at).getTime();
  const tides = { day: 5, highAt: july(6, 10), lowAt: july(12, 30), turns: [] };
  it.each<[string, SelectedItem, string]>([
    [
      'today',
      { item_type: 'PLACE', updated_at: new Date(2026, 6, 5, 14, 5).toISOString() },
      'Today at 14:05',
    ],
    ['a search result', { item_type: 'SEARCH_RESULT', adm2: 'Akershus', source: 'OSM' }, 'Akershus, OSM'],
    ['a tide station', { item_type: 'TIDE_STATION', events: [tides] }, 'Max 06:10 / Min 12:30'],
    [
      'a station without a forecast for today',
      { item_type: 'TIDE_STATION', events: [{ ...tides, day: 6 }] },
      '',
    ],
    [
      'a chart object',
      {
        item_type: 'CHART_OBJECT',
        category_description: 'Buoy',
        attributes: [
          { key: 'Name', value: 'A' },
          { key: 'Nom', value: 'B' },
        ],
      },
      'A, B',
    ],
  ])('%s', (_what, item, expected) => {
    expect(subtitleOf(item)).toBe(expected);
  });
});

import { beforeEach, describe, expect, it } from 'vitest';
import { i18n as texts } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import {
  getItemsWithTitlesFunction,
  getPlaceSubtitle,
  getSubtitleDeparture,
  getSubtitleDepth,
  getSubtitleGazetteer,
  type ListSorting,
} from '.';

beforeEach(() => {
  installPlatform(createTestPlatform().platform);
});

const created_at = new Date(2023, 6, 5).toISOString();
const place = {
  title: 'Skerry',
  category_id: 'Anchoring',
  created_at,
  geometry: { coordinates: [10, 59] },
  adm_areas: { adm2: 'Akershus', adm4: 'Nesodden' },
};
const line = {
  coordinates: [
    [10, 59],
    [10, 59.1],
  ],
};
const route = { name: 'Home', created_at, geometry: line };

describe('rows of the lists', () => {
  const rowOf = (type: ListSorting['type'], group: object) =>
    getItemsWithTitlesFunction('places')([{ ...place, groupTopItem: true, ...group }], { type }, texts, {
      location: [10, 59.1],
      hideSummaryString: true,
    })[0];

  it.each([
    ['DISTANCE', { distance: 6, groupBorderDistance: 10 }, 'Within 10 nm', '6nm away'],
    ['DISTANCE', { distance: 5000, groupBorderDistance: 5000 }, 'More than 5000 nm away', '6nm away'],
    ['ALPHABETICALLY', { groupTitle: 'S' }, 'S', '6nm away'],
    ['CATEGORY', {}, 'Anchoring spot', '6nm away'],
    ['GAZETTEER', { groupTitle: 'Nesodden' }, 'Nesodden', 'Nesodden, Akershus'],
    ['GAZETTEER', { groupTitle: '' }, 'Unknown', 'Nesodden, Akershus'],
    ['TIME', { datePeriod: { month: 6, year: 2023 } }, 'July, 2023', '5 July, 2023'],
  ] as const)('places by %s', (type, group, groupTitle, summary) => {
    expect(rowOf(type, group)).toMatchObject({ groupTitle, summary });
  });

  it('tells the length of routes and tracks, and of tracks where they lead', () => {
    const sorting = { type: 'LENGTH' } as const;
    const top = { ...route, groupTopItem: true, groupBorderlength: 10 / 0.539956803 };
    const [first, second] = getItemsWithTitlesFunction('routes')([top, route], sorting, texts);
    expect(first).toMatchObject({ groupTitle: 'Up to 10 nm', summary: '6 nm travel distance' });
    expect(second).not.toHaveProperty('groupTitle');
    expect(top).not.toHaveProperty('summary');

    const tracks = [
      { ...route, from: 'Skerry', to: 'Marina' },
      { ...route, from: 'Skerry', to: 'N/A' },
    ];
    const summaries = getItemsWithTitlesFunction('tracks')(tracks, sorting, texts).map((row) => row.summary);
    expect(summaries).toEqual(['6 nm from Skerry to Marina', '6 nm']);
  });

  it('says what happened on a date, unless the list does', () => {
    const [row] = getItemsWithTitlesFunction('routes')([route], { type: 'TIME' }, texts);
    expect(row?.summary).toBe('Created - 5 July, 2023');
  });

  it('lists a damaged record among the others', () => {
    const rows = getItemsWithTitlesFunction('places')(
      [{ ...place, geometry: null }],
      { type: 'DISTANCE' },
      texts,
      {
        location: [10, 59],
      },
    );
    expect(rows[0]?.summary).toBe(' ');
  });
});

describe('second lines elsewhere', () => {
  it('places: distance and position', () => {
    expect(getPlaceSubtitle(place, texts, [10, 59.1], 'decimals')).toBe('6nm away (N 59.000000 E 10.000000)');
    expect(getPlaceSubtitle({ geometry: null }, texts, [10, 59.1], 'decimals')).toBeUndefined();
  });

  it('areas: whichever is known', () => {
    expect(getSubtitleGazetteer({ adm_areas: { adm4: 'Nesodden' } })).toBe('Nesodden');
    expect(getSubtitleGazetteer({ adm_areas: {} })).toBeUndefined();
    expect(getSubtitleGazetteer({})).toBeUndefined();
  });

  it('depth: shown when it is known, also at 0', () => {
    const feet = { verticalUnits: 'feet' } as const;
    expect(getSubtitleDepth({ depth: 10 }, feet, texts)).toBe('32.8 ft');
    expect(getSubtitleDepth({ depth: 0 }, feet, texts)).toBe('0 ft');
    expect(getSubtitleDepth({}, feet, texts)).toBeUndefined();
  });

  it('routes: when they start, or else how long they are', () => {
    expect(getSubtitleDeparture({ ...route, departure_time: created_at }, texts)).toBe(
      'Departure - 5 July, 2023',
    );
    expect(getSubtitleDeparture(route, texts)).toBe('6 nm travel distance');
  });
});

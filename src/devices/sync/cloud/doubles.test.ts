import { expect, it } from 'vitest';
import type { Place } from '@/content/places/place';
import { findDoubles } from './doubles';

const photo = { id: 'p' };
const place = (_id: string, fields: Place): Place => ({ _id, created_at: `2026-01-0${_id}`, ...fields });
const G = { client_id: '{G}' };
const sameName = { sync_id: 'G' };

it.each<[string, Place[], string[]]>([
  ['the same unit id', [place('2', G), place('1', sameName)], ['1']],
  [
    'the same, with photos in the newer one',
    [place('1', G), place('2', { ...sameName, images: [photo] })],
    ['2'],
  ],
  [
    'photos in both',
    [place('1', { ...G, images: [photo] }), place('2', { ...sameName, images: [photo] })],
    [],
  ],
  ['the same id in the cloud, which has only one', [place('1', G), place('1', sameName)], []],
  ['nothing in common', [place('1', { client_id: 'a' }), place('2', { client_id: 'b' })], []],
])('finds two places with %s, and which of them stays', (_what, places, kept) => {
  expect(findDoubles(places).map((double) => double.kept._id)).toEqual(kept);
});

it('keeps the latest content, also when that is a deletion', () => {
  const old = place('1', { ...sameName, title: 'Reef', description: 'Rocks', updated_at: '2026-01-05' });
  const later = place('2', {
    ...G,
    title: 'Rock',
    updated_at: '2026-01-06',
    deleted: true,
    deleted_at: '2026-01-07',
  });
  expect(findDoubles([old, later])).toMatchObject([
    {
      kept: { _id: '1', sync_id: 'G', title: 'Rock', description: 'Rocks', deleted: true },
      gone: [{ _id: '2' }],
    },
  ]);
});

import { afterEach, expect, it } from 'vitest';
import { PERSIST_STORE_FOLDER } from '@/app/createApplication';
import { Run } from '@/app/testing/run';
import { adoptPlaces, downloadPlaces } from '@/content/places/placesCloud';
import { getPlacesSuccess } from '@/content/places/placesState';
import { getRoutesSuccess } from '@/content/routes/routesState';
import { createDisk } from '@/platform/testing/testPlatform';
import { loginSuccess } from '../session/authActions';
import { readable } from './readable';

let run: Run;
afterEach(() => run.end());

const ODD = { title: { a: 1 }, description: ['x'], created_at: 5 };
const POINT = { coordinates: [10, 59] };
const LINE = { coordinates: [POINT.coordinates, [190, 60]] };
const read = (text: unknown) => JSON.parse(JSON.stringify(text));

it('keeps an item whose texts are none, without them, however it came', async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  const reef = { _id: 'r', client_id: 'r', title: 'Reef', description: null };
  run.store.dispatch(getPlacesSuccess(read([reef, { _id: 'o', client_id: 'o', ...ODD }])));
  run.store.dispatch(
    getRoutesSuccess(read([{ _id: 'w', name: 7, route_places: [{ _id: 'p', geometry: POINT, ...ODD }] }])),
  );
  run.store.dispatch(adoptPlaces(read([{ client_id: 'n', depth: 3, ...ODD, title: 'x'.repeat(60_000) }])));
  const [first, odd, adopted] = run.state.places.places;
  expect([first, read(odd)]).toEqual([reef, { _id: 'o', client_id: 'o' }]);
  expect([adopted?.title?.length, adopted?.depth]).toEqual([2000, 3]);
  expect(read(run.state.routes.routes)).toEqual([
    { _id: 'w', route_places: [{ _id: 'p', geometry: POINT }] },
  ]);
  // Neither do others get them.
  expect(JSON.stringify(run.state.offline.outbox)).not.toContain('["x"]');
});

const leg = { pointStartId: 'p', pointEndId: 'q' };
it.each<[string, object, object]>([
  ['places', { geometry: {}, images: null }, {}],
  ['places', { geometry: LINE }, {}],
  ['places', { geometry: { coordinates: [10, 91] } }, {}],
  ['tracks', { geometry: POINT, recorded_places: {} }, {}],
  ['tracks', { geometry: { coordinates: [...LINE.coordinates, null] } }, { geometry: LINE }],
  ['routes', { geometry: { coordinates: [...LINE.coordinates, null] } }, {}],
  ['tracks', { geometry: LINE, images: [null, { id: 'i' }] }, { geometry: LINE, images: [{ id: 'i' }] }],
  ['routes', { geometry: LINE, legs: [leg, {}] }, { geometry: LINE }],
  ['shares', { track: { name: 'Out', geometry: [], images: {} } }, { track: { name: 'Out' } }],
  [
    'bookmarks',
    { public_place: { geometry: POINT, navilyData: { equipments: [null], comments: [{ message: null }] } } },
    { public_place: { geometry: POINT, navilyData: { equipments: [], comments: [{}] } } },
  ],
])('leaves out of an item of the %s what has another shape: %j', (list, given, left) => {
  expect(readable(list, given)).toStrictEqual(left);
});

it('finds no news in a download that brings the same once more, though not all of it can be read', async () => {
  const sent = [{ _id: '5f'.repeat(12), geometry: {}, images: null, title: 'Reef' }];
  run = await Run.start({ answer: () => [200, sent] });
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  await run.store.dispatch(downloadPlaces());
  const { places } = run.state.places;
  await run.store.dispatch(downloadPlaces());
  expect(places).toMatchObject([{ title: 'Reef' }]);
  expect(run.state.places.places).toBe(places);
});

it('brings a stored list back without what would blank it', async () => {
  const disk = createDisk();
  const places = [
    { _id: 'r', title: 'Reef' },
    { _id: 'o', ...ODD },
  ];
  disk.entries.set(`${PERSIST_STORE_FOLDER}/places`, JSON.stringify({ places }));
  const user = { _id: 'u', home_harbour: { name: 'Tofte', geometry: {} } };
  disk.entries.set(`${PERSIST_STORE_FOLDER}/auth`, JSON.stringify({ user }));
  run = await Run.start({ disk });
  expect(read(run.state.places.places)).toEqual([{ _id: 'r', title: 'Reef' }, { _id: 'o' }]);
  expect(run.state.auth.user?.home_harbour).toStrictEqual({ name: 'Tofte' });
});

import { afterEach, expect, it, vi } from 'vitest';
import { PERSIST_STORE_FOLDER } from '@/app/createApplication';
import { Run } from '@/app/testing/run';
import { postPlace } from '@/content/places/placeOperations';
import { adoptPlaces, downloadPlaces } from '@/content/places/placesCloud';
import { getPlacesSuccess } from '@/content/places/placesState';
import { saveRouteV4 } from '@/content/routes/routeOperations';
import { downloadRoutes } from '@/content/routes/routesCloud';
import { getRoutesSuccess } from '@/content/routes/routesState';
import { getRouteDto } from '@/content/routes/savedRoute';
import { updateTrack } from '@/content/tracks/trackOperations';
import { downloadTracks } from '@/content/tracks/tracksCloud';
import { createDisk } from '@/platform/testing/testPlatform';
import { ItemCloud, LISTS } from '../outbox/testing/itemCloud';
import { saveUserTokens } from '../rest/userTokens';
import { loginSuccess } from '../session/authActions';
import { asItCame, readable } from './readable';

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
  expect([first, read(odd)]).toEqual([reef, { _id: 'o', client_id: 'o', unread: ODD }]);
  expect([adopted?.title?.length, adopted?.depth]).toEqual([2000, 3]);
  expect(read(run.state.routes.routes)).toMatchObject([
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
  ['publicPlaces', { phone_number: 64930000, website: 5 }, { phone_number: '64930000' }],
  ['shares', { track: { name: 'Out', geometry: [], images: {} } }, { track: { name: 'Out' } }],
  [
    'bookmarks',
    { public_place: { geometry: POINT, navilyData: { equipments: [null], comments: [{ message: null }] } } },
    { public_place: { geometry: POINT, navilyData: { equipments: [], comments: [{}] } } },
  ],
])('leaves out of an item of the %s what has another shape: %j', (list, given, left) => {
  expect(readable(list, given)).toStrictEqual(left);
});

it('leaves in the cloud what it can not read of an item that is changed here', async () => {
  vi.useFakeTimers();
  const cloud = new ItemCloud();
  const long = 'x'.repeat(2001);
  const sent = {
    // The symbol is one of another edition.
    places: { title: long, category_id: 'Small_fish', geometry: { shape: 'circle' }, adm_areas: { adm2: 7 } },
    routes: { name: 'Out', legs: [{ from: 'p', to: 'q' }], route_places: [{ at: 'p' }], geometry: LINE },
    tracks: { name: 'Out', geometry: { pieces: [LINE] }, speed_distribution: { pieces: [] } },
  };
  for (const name of LISTS) {
    cloud.lists[name].set(name, { ...sent[name], _id: name, client_id: `{${name}}` });
  }
  const disk = createDisk();
  const start = async () => {
    run = await Run.start({ disk, answer: cloud.answer });
    run.store.dispatch(saveUserTokens({ token: 'token' }));
    run.phone.setOnline(true);
  };
  await start();
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  for (const bring of [downloadPlaces(), downloadRoutes(), downloadTracks()]) await run.store.dispatch(bring);
  await vi.advanceTimersByTimeAsync(5000);
  run.application.kill();
  await start();
  const [[place], [route], [track]] = [
    run.state.places.places,
    run.state.routes.routes,
    run.state.tracks.tracks,
  ];
  expect([place?.geometry, route?.legs, track?.geometry]).toEqual([undefined, undefined, undefined]);
  expect(place?.category_id).toBe('Note');
  run.store.dispatch(postPlace({ ...place, description: 'Deep', geometry: POINT }));
  run.store.dispatch(saveRouteV4({ ...route, description: 'Deep' }));
  run.store.dispatch(updateTrack({ ...track, description: 'Deep' }));
  await vi.advanceTimersByTimeAsync(60_000);
  const there = LISTS.map((name) => cloud.lists[name].get(name));
  expect(there).toMatchObject([
    { ...sent.places, description: 'Deep', geometry: POINT },
    { ...sent.routes, description: 'Deep' },
    { ...sent.tracks, description: 'Deep' },
  ]);
  expect(there.filter((item) => item && 'unread' in item)).toEqual([]);
  run.store.dispatch(postPlace({ ...run.state.places.places[0], category_id: 'Rock' }));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(cloud.lists.places.get('places')).toMatchObject({
    ...sent.places,
    category_id: 'Rock',
    geometry: POINT,
  });
});

it('leads no route that is drawn anew back to the way of legs that it can not read', () => {
  const unread = { legs: [{ from: 'p' }], description: { text: 'Deep' } };
  const line = { ...LINE, type: 'LineString' as const };
  const route = { _id: 'r', route_places: [], geometry: line, unread };
  const [renamed, moved] = [line, { ...line, coordinates: line.coordinates.toReversed() }].map((geometry) =>
    asItCame('routes', getRouteDto('Home', { geometry }, true, undefined, undefined, undefined, route)),
  );
  expect(renamed).toMatchObject({ ...unread, route_places: [] });
  expect(moved).toMatchObject({ name: 'Home', description: unread.description });
  expect(moved).not.toHaveProperty('legs');
});

it('finds no news in a download that brings the same once more, though not all of it can be read', async () => {
  const unread = { description: 7 };
  const sent = [{ _id: '5f'.repeat(12), geometry: {}, images: null, title: 'Reef', unread }];
  run = await Run.start({ answer: () => [200, sent] });
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  await run.store.dispatch(downloadPlaces());
  const { places } = run.state.places;
  await run.store.dispatch(downloadPlaces());
  expect(places).toMatchObject([{ title: 'Reef' }]);
  // Nor does it take for its own what an earlier version has sent along.
  expect(places[0]?.unread).toEqual({ geometry: {} });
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
  expect(read(run.state.places.places)).toEqual([
    { _id: 'r', title: 'Reef' },
    { _id: 'o', unread: ODD },
  ]);
  expect(run.state.auth.user?.home_harbour).toStrictEqual({ name: 'Tofte' });
});

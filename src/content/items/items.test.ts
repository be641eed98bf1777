import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { SERVICES_ORIGIN } from '@/core/config/buildSettings';
import type { Item } from '@/core/items/item';
import { saveUserTokens } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { nodeHttp as http } from '@/platform/testing/nodeHttp';
import { type Simulators, startSimulators } from '../../../simulators/server';
import { clientOf, signUp } from '../../../simulators/testing/client';
import { deletePlace, postPlace } from '../places/placeOperations';
import { downloadPlaces } from '../places/placesCloud';
import { deleteRoute, postRoute } from '../routes/routeOperations';
import { downloadRoutes } from '../routes/routesCloud';
import { changeTrack, postTrack } from '../tracks/trackOperations';
import { deleteTrackImageRequest, uploadTrackImageRequest } from '../tracks/trackPhotos';
import { downloadTracks } from '../tracks/tracksCloud';
import { manageItems } from './dataManagement/manageItems';
import { getUserGeneratedContentCount } from './userContent';

let simulators: Simulators;
let run: Run;
let token: string;
let users = 0;

/** The application against the whole cloud, online from the start. */
beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
});
afterAll(() => simulators.close());
beforeEach(async () => {
  users += 1;
  ({ token } = await signUp(clientOf(simulators), `keeper${users}@example.com`));
  run = await Run.start({
    prepare: ({ scripted }) => {
      scripted.http = (address, request) =>
        http(address.replace(SERVICES_ORIGIN, simulators.origin), request);
    },
  });
  run.store.dispatch(saveUserTokens({ token }));
  run.phone.setOnline(true);
  simulators.requests.length = 0;
});
afterEach(() => run.end());

/** On a busy machine, the cloud takes its time. */
const allSent = () => vi.waitFor(() => expect(run.state.offline.outbox).toEqual([]), 20_000);
const changes = () =>
  simulators.requests
    // Saving a route counts in the user's settings as well.
    .filter(({ method, path }) => method !== 'GET' && !path.endsWith('/user'))
    .map(
      ({ method, path }) => `${method} ${path.replace(/^\/items\/api\//, '').replace(/[0-9a-f]{24}/, ':id')}`,
    );

/** Starts a download, and gives back what lets the cloud's answer of this moment arrive. */
const startSlowly = async (fetch: AppThunk<Promise<void>>) => {
  const { http: send } = run.phone.scripted;
  let arrive: (() => void) | undefined;
  run.phone.scripted.http = async (address, request) => {
    const answer = await send(address, request);
    if (request.method === 'GET' && !arrive) {
      await new Promise<void>((resolve) => {
        arrive = resolve;
      });
    }
    return answer;
  };
  const download = run.store.dispatch(fetch);
  await vi.waitFor(() => expect(arrive).toBeDefined());
  return () => {
    arrive?.();
    return download;
  };
};

/** The address of a picked photo, which lies on the phone too. */
const PHOTO = { path: 'data:image/jpeg;base64,anBlZw==' };
const pickPhoto = () => {
  run.phone.disk.files.set(PHOTO.path, 'jpeg');
  return PHOTO;
};

interface Kind {
  kind: string;
  fetch: () => AppThunk<Promise<void>>;
  list: () => Item[];
  create: AppThunk;
  change: (stored: Item) => AppThunk;
  remove: (stored: Item) => AppThunk;
  requests: string[];
  changed: object;
}

const line = {
  type: 'LineString' as const,
  coordinates: [
    [10, 59],
    [10.5, 59.5],
  ],
};
const manage =
  (key: 'Delete' | 'RestoreDeleted') =>
  (item: Item): AppThunk =>
  (dispatch) =>
    dispatch(manageItems(key, [item]));
const KINDS: Kind[] = [
  {
    kind: 'place',
    fetch: downloadPlaces,
    list: () => run.state.places.places,
    create: postPlace({ title: 'Bay', flags: 2, geometry: { type: 'Point', coordinates: [10.25, 59.5] } }),
    change: (stored) => postPlace({ ...stored, title: 'Wide bay' }),
    remove: (stored) => deletePlace(stored),
    requests: ['POST v2/places', 'PUT v2/places/:id', 'DELETE v2/places/:id'],
    changed: { title: 'Wide bay', item_type: 'PLACE' },
  },
  {
    kind: 'route',
    fetch: downloadRoutes,
    list: () => run.state.routes.routes,
    create: postRoute({
      name: 'Out',
      places: line.coordinates.map((coordinates) => ({ geometry: { coordinates } })),
    }),
    change: (stored) => postRoute({ ...stored, name: 'Out and back' }),
    remove: (stored) => deleteRoute(stored),
    requests: ['POST v4/routes', 'PUT v4/routes/:id', 'DELETE v2/routes/:id'],
    changed: { name: 'Out and back', geometry: line, item_type: 'ROUTE' },
  },
  {
    kind: 'track',
    fetch: downloadTracks,
    list: () => run.state.tracks.tracks,
    create: postTrack({ name: 'Sunday', geometry: line }),
    change: (stored) => changeTrack(stored, { name: 'Monday' }),
    remove: manage('Delete'),
    requests: ['POST v1/tracks', 'PUT v1/tracks/:id', 'DELETE v3/tracks'],
    changed: { name: 'Monday', geometry: line, item_type: 'TRACK' },
  },
];

describe.each(KINDS)('a $kind', ({ fetch, list, create, change, remove, requests, changed }) => {
  it('is created, changed and deleted in the cloud as on the phone, and counts until then', async () => {
    const counts = () => Object.values(getUserGeneratedContentCount(run.state)).sort();
    run.store.dispatch(create);
    await allSent();
    const [created] = list();
    expect(created?._id).toMatch(/^[0-9a-f]{24}$/);
    expect(counts()).toEqual([0, 0, 1]);

    run.store.dispatch(change({ ...created }));
    await allSent();
    expect(list()).toMatchObject([{ ...changed, _id: created?._id, client_id: created?.client_id }]);

    await vi.advanceTimersByTimeAsync(5000);
    run.store.dispatch(remove({ ...created }));
    await allSent();
    expect(list()).toMatchObject([{ _id: created?._id, deleted: true }]);
    expect(counts()).toEqual([0, 0, 0]);
    expect(changes()).toEqual(requests);

    await run.store.dispatch(fetch());
    expect(list()).toMatchObject([{ ...changed, _id: created?._id, deleted: true }]);
  });

  it('has a later time after each change, in the cloud too, though the clock that dated it is ahead', async () => {
    const now = Date.now();
    vi.setSystemTime(now + 7_200_000);
    run.store.dispatch(create);
    vi.setSystemTime(now);
    await allSent();
    let before = Date.parse(list()[0]?.updated_at ?? '');
    for (const step of [change, manage('Delete'), manage('RestoreDeleted'), remove]) {
      run.store.dispatch(step({ ...list()[0] }));
      await allSent();
      await run.store.dispatch(fetch());
      const { deleted, deleted_at, updated_at } = list()[0] ?? {};
      const time = Date.parse((deleted && deleted_at) || updated_at || '');
      expect(time).toBeGreaterThanOrEqual(before + 1000);
      before = time;
    }
  });

  it('stays as the user has changed it when a list arrives that the cloud made before', async () => {
    run.store.dispatch(create);
    await allSent();
    run.phone.setOnline(false);
    run.store.dispatch(change({ ...list()[0] }));
    const arrive = await startSlowly(fetch());
    run.store.dispatch(create);
    run.phone.setOnline(true);
    await allSent();
    await arrive();
    expect(list()).toHaveLength(2);
    expect(list()).toContainEqual(expect.objectContaining(changed));
  });
});

it('stays gone when it was deleted for good before an older list arrives', async () => {
  run.store.dispatch(postPlace({ title: 'Bay' }));
  run.store.dispatch(postPlace({ title: 'Sound' }));
  await allSent();
  const arrive = await startSlowly(downloadPlaces());
  run.store.dispatch(deletePlace({ ...run.state.places.places[0] }, true));
  await allSent();
  await arrive();
  expect(run.state.places.places).toHaveLength(1);
});

it('brings the photos of a track to the cloud, also when the application was killed in between', async () => {
  run.phone.setOnline(false);
  run.store.dispatch(postTrack({ name: 'Sunday', geometry: line }));
  const [track] = run.state.tracks.tracks;
  const photo = pickPhoto();
  const [id, clientId] = [String(track?._id), String(track?.client_id)];
  run.store.dispatch(
    uploadTrackImageRequest(id, clientId, photo, { latitude: 59.5, longitude: 10.25 }, token),
  );
  run = await run.restart();
  run.store.dispatch(saveUserTokens({ token }));
  run.phone.setOnline(true);
  await allSent();
  const [stored] = run.state.tracks.tracks;
  expect(stored?.images).toMatchObject([{ latitude: 59.5, links: { url: expect.any(String) } }]);

  const call = clientOf(simulators);
  const inCloud = async () => (await call('GET', `v1/tracks/${stored?._id}`, { token })).body.images;
  const [uploaded] = await inCloud();
  expect(uploaded).toMatchObject({ id: stored?.images?.[0]?.id, latitude: 59.5, longitude: 10.25 });
  expect(await (await fetch(uploaded.links.url)).text()).toBe('jpeg');

  run.store.dispatch(deleteTrackImageRequest(String(stored?._id), uploaded.id, token));
  await allSent();
  expect(await inCloud()).toEqual([]);
  expect(run.state.tracks).toMatchObject({ loading: false, tracks: [{ images: [] }] });
});

it('leaves a track in the bin that went there while one of its photos still waited', async () => {
  run.store.dispatch(postTrack({ name: 'Sunday', geometry: line }));
  await allSent();
  run.phone.setOnline(false);
  const [track] = run.state.tracks.tracks;
  const { _id = '', client_id = '' } = track ?? {};
  run.store.dispatch(uploadTrackImageRequest(_id, client_id, pickPhoto(), undefined, token));
  run.store.dispatch(changeTrack({ ...track }, { name: 'Monday' }));
  run.store.dispatch(manage('Delete')({ ...track }));
  await vi.advanceTimersByTimeAsync(5000);
  run.phone.setOnline(true);
  await allSent();
  await run.store.dispatch(downloadTracks());
  expect(run.state.tracks.tracks).toMatchObject([{ name: 'Monday', deleted: true }]);
});

it('keeps the photos of a renamed track while other changes reach the cloud', async () => {
  run.store.dispatch(postTrack({ name: 'Sunday', geometry: line }));
  await allSent();
  const [track] = run.state.tracks.tracks;
  run.phone.setOnline(false);
  run.store.dispatch(postTrack({ name: 'Tuesday', geometry: line }));
  run.store.dispatch(changeTrack({ ...track }, { name: 'Monday' }));
  const photo = pickPhoto();
  run.store.dispatch(
    uploadTrackImageRequest(String(track?._id), String(track?.client_id), photo, undefined, token),
  );
  run.phone.setOnline(true);
  await allSent();
  expect(run.state.tracks.tracks.find(({ name }) => name === 'Monday')?.images).toMatchObject([
    { id: expect.any(String) },
  ]);
});

/*
 * Tests the simulated cloud over HTTP, on one server that is started before the tests and closed
 * after them. The tests share that server but sign up users of their own, so their lists start
 * empty. `newcomer` gives a sender for one user that insists on status 200; where a refusal is
 * expected, the tests use `call` with a token. The first group puts places, routes and tracks
 * through the same checks, and the tests after it cover single features and unreadable input.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { type Simulators, startSimulators } from './server';
import { type Client, clientOf, signUp } from './testing/client';

let simulators: Simulators;
let call: Client;
/**
 * Shared by the whole file, so that no two numbered sign-ups use the same address.
 */
let users = 0;

beforeAll(async () => {
  // Port 0 takes any free port, so the tests do not collide with a running server.
  simulators = await startSimulators({ port: 0 });
  call = clientOf(simulators);
});
afterAll(() => simulators.close());

/** A user with empty lists of their own. */
const newcomer = async () => {
  const { token } = await signUp(call, `sailor${++users}@example.com`);
  return async (method: string, path: string, body?: unknown) => {
    const answer = await call(method, path, { token, body });
    // The path stands beside the status so that a failure shows which request it was.
    expect([path, answer.status]).toEqual([path, 200]);
    return answer.body;
  };
};

/**
 * The three kinds behave alike but are reached under different versions, and a bulk path can
 * differ from the single one.
 */
const KINDS = [
  { kind: 'places', list: 'v2/places', single: 'v2/places', bulk: 'v3/places' },
  { kind: 'routes', list: 'v4/routes', single: 'v4/routes', bulk: 'v4/bulk/routes' },
  { kind: 'tracks', list: 'v1/tracks', single: 'v1/tracks', bulk: 'v3/tracks' },
];

describe.each(KINDS)('$kind', ({ list, single, bulk }) => {
  it('come back as they were sent, once, however often the creation arrives', async () => {
    const send = await newcomer();
    const sent = { client_id: 'LOCAL-1', name: 'Færder', updated_at: '2024-05-01T10:00:00.000Z' };
    const created = await send('POST', single, sent);
    expect(created).toMatchObject({ ...sent, _id: expect.stringMatching(/^[0-9a-f]{24}$/) });
    // The same `client_id` marks a repeated creation: the first record comes back with its old
    // name, and the list below still has one entry.
    expect(await send('POST', single, { ...sent, name: 'Again' })).toEqual(created);
    expect(await send('GET', `${list}?limit=10&deletion_status=all`)).toEqual([created]);
  });

  it('take the changed record whole, and keep what identifies them', async () => {
    const send = await newcomer();
    const created = await send('POST', single, { client_id: 'LOCAL-1', sync_id: 's', description: 'Old' });
    // A PUT replaces the record and does not merge: the description that is not sent disappears,
    // while the three identifiers stay although they are not sent either.
    const changed = await send('PUT', `${single}/${created._id}`, { name: 'New' });
    expect(changed).toMatchObject({ _id: created._id, client_id: 'LOCAL-1', sync_id: 's', name: 'New' });
    expect(changed).not.toHaveProperty('description');
  });

  it('go to the bin, come back from it, and are gone when deleted for good', async () => {
    const send = await newcomer();
    const { _id } = await send('POST', single, { client_id: 'LOCAL-1' });
    // Fetches the list again at each call, so the expectations below see the state after each
    // step.
    const ids = async (status: string) =>
      (await send('GET', `${list}?deletion_status=${status}`)).map((item: { _id: string }) => item._id);

    await send('DELETE', `${single}/${_id}?delete_permanently=false`);
    // A record in the bin leaves the active list but still counts among all.
    expect([await ids('active'), await ids('deleted'), await ids('all')]).toEqual([[], [_id], [_id]]);
    // Sending `deleted: false` in a bulk change is what brings a record back.
    await send('PUT', bulk, [{ _id, deleted: false }]);
    expect([await ids('active'), await ids('deleted')]).toEqual([[_id], []]);
    // The bulk deletion takes its ids as a list in the body.
    await send('DELETE', `${bulk}?delete_permanently=true`, [_id]);
    expect(await ids('all')).toEqual([]);
  });

  it('belong to one user: nobody else sees, changes or deletes them', async () => {
    const [owner, other] = [await newcomer(), await newcomer()];
    const created = await owner('POST', single, { client_id: 'LOCAL-1', name: 'Mine' });
    const { token } = await signUp(call, `thief${++users}@example.com`);
    const change = await call('PUT', `${single}/${created._id}`, { token, body: { name: 'Theirs' } });
    // The answer is 404 and not 403, as if the record did not exist.
    expect(change.status).toBe(404);

    // These three requests are answered with 200, or `other` would fail, yet they must do nothing
    // to the owner's record.
    await other('PUT', bulk, [{ ...created, name: 'Theirs' }]);
    await other('DELETE', `${single}/${created._id}?delete_permanently=true`);
    await other('DELETE', `${bulk}?delete_permanently=true`, [created._id]);
    // An empty list also shows that the bulk change did not create a copy for the other user.
    expect(await other('GET', list)).toEqual([]);
    expect(await owner('GET', list)).toEqual([created]);
    // Without a token the list is refused altogether.
    expect((await call('GET', list)).status).toBe(401);
  });
});

it('names the new ids of an upsert by their place in the sent list', async () => {
  const send = await newcomer();
  const known = await send('POST', 'v2/places', { client_id: 'LOCAL-1' });
  // The known record comes first, so the new one must be reported with index 1: its place in the
  // sent list, not its place among the new records.
  const { upserted } = await send('PUT', 'v3/places?upsert=true', [
    { ...known, title: 'Changed' },
    { client_id: 'LOCAL-2' },
  ]);
  // Lists begin with the newest record, so the one created by the upsert stands before the one it
  // changed.
  const [newest, oldest] = await send('GET', 'v2/places');
  expect(upserted).toEqual([{ index: 1, _id: newest._id }]);
  expect(oldest.title).toBe('Changed');
  // When nothing is new, `upserted` is left out and the answer is an empty object.
  expect(await send('PUT', 'v3/places?upsert=true', [newest])).toEqual({});
  // Tracks answer with the bare list, where places wrap it in `upserted`.
  expect(await send('PUT', 'v3/tracks?upsert=true', [{ client_id: 'LOCAL-3' }])).toMatchObject([
    { index: 0 },
  ]);
});

it('draws the line of a route that came without one', async () => {
  const send = await newcomer();
  const point = (_id: string, ...coordinates: number[]) => ({
    _id,
    geometry: { type: 'Point', coordinates },
  });
  const [a, b, c] = [point('a', 10, 59), point('b', 11, 59), point('c', 12, 58)];
  const legs = [
    { pointStartId: 'a', pointEndId: 'b' },
    { pointStartId: 'b', pointEndId: 'c' },
  ];
  // The first route sends its places as c, a, b, so the expected a, b, c can only come from
  // following the legs. The second has no legs, and there the order of its places counts.
  const [byLegs, byPlaces] = await send('POST', 'v4/bulk/routes', [
    { client_id: 'LOCAL-1', legs, route_places: [c, a, b] },
    { client_id: 'LOCAL-2', places: [c, b] },
  ]);
  expect(byLegs).toMatchObject({ index: 0, client_id: 'LOCAL-1' });
  expect(byLegs.geometry.coordinates).toEqual([a, b, c].map(({ geometry }) => geometry.coordinates));
  expect(byPlaces.geometry.coordinates).toEqual([c, b].map(({ geometry }) => geometry.coordinates));

  // An undefined geometry is dropped from the JSON, so the line has to come from the server again.
  // A list of one is sent, and a list comes back.
  const [saved] = await send('PUT', `v4/routes/${byPlaces._id}`, [{ ...byPlaces, geometry: undefined }]);
  expect(saved.geometry).toEqual(byPlaces.geometry);
  // `index` belongs to the answer of the bulk creation and must not be stored with the route, even
  // when it is sent back.
  expect(saved).not.toHaveProperty('index');
});

it('deletes with a route for good the points that no other route passes', async () => {
  const send = await newcomer();
  const place = async (title: string, flags: number) =>
    (await send('POST', 'v2/places', { title, flags }))._id;
  const [own, shared, single] = [await place('Bay', 2), await place('Buoy', 5), await place('Turn', 5)];
  const route = async (...ids: string[]) =>
    (await send('POST', 'v4/routes', { route_places: ids.map((_id) => ({ _id })) }))._id;
  const gone = await route(own, shared, single);
  // The second route passes `own` and `shared` but not `single`, which leaves `single` as the one
  // point that no route needs once the first is gone.
  await route(shared, own);
  const remove = (isForGood: boolean) =>
    send('DELETE', `v4/bulk/routes?delete_permanently=${isForGood}`, [gone]);
  // The order matters: the route goes to the bin first, which removes no points, and only deleting
  // it for good reports and removes `single`.
  expect([await remove(false), await remove(true)]).toEqual([{}, { deletedPlaceIds: [single] }]);
  expect(await send('GET', 'v2/places')).toMatchObject([{ title: 'Buoy' }, { title: 'Bay' }]);
});

it('keeps the photos, places and export of a track', async () => {
  const { token } = await signUp(call, 'photographer@example.com');
  const place = (await call('POST', 'v2/places', { token, body: { title: 'Bay' } })).body;
  // The ampersand in the name is there for the export, where it has to be escaped.
  const track = { name: 'To & fro', recorded_places: [place._id], geometry: { coordinates: [[10.5, 59]] } };
  const { _id } = (await call('POST', 'v1/tracks', { token, body: track })).body;

  const form = new FormData();
  form.append('image', new Blob(['jpeg'], { type: 'image/jpeg' }), 'a.jpg');
  form.append('latitude', '59.5');
  form.append('longitude', '10.5');
  const photo = (await call('POST', `v2/tracks/${_id}/images`, { token, body: form })).body;
  // The form sends the coordinates as text; they come back as numbers.
  expect(photo).toMatchObject({ track_id: _id, latitude: 59.5, longitude: 10.5 });
  // The link is fetched without a token, as an image element would do it.
  expect(await (await fetch(photo.links.url)).text()).toBe('jpeg');

  // The track is sent again without its images, which must not cost it the photo. The GET below
  // also shows the places as whole records, although only an id was sent.
  await call('PUT', `v1/tracks/${_id}`, { token, body: track });
  await call('PUT', `v1/tracks/${_id}/gpx-export`, { token });
  const { body } = await call('GET', `v1/tracks/${_id}`, { token });
  expect(body).toMatchObject({ images: [photo], places: [{ title: 'Bay' }] });
  const gpx = await (await fetch(body.gpx_url)).text();
  expect(gpx).toContain('<name>To &amp; fro</name>');
  // GeoJSON has the longitude first, so [10.5, 59] must become latitude 59 and longitude 10.5.
  expect(gpx).toContain('<trkpt lat="59" lon="10.5"/>');

  const removed = await call('DELETE', `v2/tracks/${_id}/images/${photo.id}`, { token });
  expect(removed.body).toEqual({ trackId: _id, imageId: photo.id });
  expect((await call('GET', `v1/tracks/${_id}`, { token })).body.images).toEqual([]);
  // The file must go with its entry, not just vanish from the track's list.
  expect((await fetch(photo.links.url)).status).toBe(404);
});

it('lists a device once, however often it is registered', async () => {
  const send = await newcomer();
  const plotter = await send('POST', 'v1/connected_devices', { local_id: 'serial-1', device_name: 'Helm' });
  // The same `local_id` means the same device: it keeps its first `_id` and takes the new name.
  await send('POST', 'v1/connected_devices', { local_id: 'serial-1', device_name: 'Flybridge' });
  expect(await send('GET', 'v1/connected_devices?limit=1000')).toMatchObject([
    { _id: plotter._id, device_name: 'Flybridge' },
  ]);
  await send('DELETE', `v1/connected_devices/${plotter._id}`);
  expect(await send('GET', 'v1/connected_devices')).toEqual([]);
});

it('refuses what it cannot read, and changes nothing', async () => {
  const { token } = await signUp(call, 'confused@example.com');
  const { _id } = (await call('POST', 'v1/tracks', { token, body: { name: 'Home' } })).body;
  // Good by default, so that a case can spoil one thing, the type or the latitude, and be refused
  // for that alone.
  const photo = (type: string, latitude = '59') => {
    const form = new FormData();
    form.append('image', new Blob(['x'], { type }), 'a');
    form.append('latitude', latitude);
    form.append('longitude', '10');
    return form;
  };
  // Method, path, body, then the expected HTTP status and the code in the body. The two are easily
  // confused: a 401 in the last column means unreadable content under status 400, not a missing
  // login.
  const cases: [string, string, unknown, number, number][] = [
    ['POST', 'v2/places', undefined, 400, 401],
    ['POST', 'v4/routes', 'a text', 400, 201],
    ['PUT', 'v3/tracks', { _id }, 400, 201],
    ['DELETE', 'v4/bulk/routes', [1], 400, 201],
    ['GET', 'v1/tracks?deletion_status=lost', undefined, 400, 201],
    ['GET', 'v1/tracks/LOCAL-1', undefined, 404, 301],
    ['PUT', 'v1/tracks/LOCAL-1', {}, 404, 301],
    ['PUT', 'v1/tracks/LOCAL-1/gpx-export', undefined, 404, 301],
    ['POST', 'v2/tracks/LOCAL-1/images', photo('image/jpeg'), 404, 301],
    ['POST', `v2/tracks/${_id}/images`, photo('text/html'), 400, 217],
    ['POST', `v2/tracks/${_id}/images`, photo('image/jpeg', 'north'), 400, 201],
    ['POST', `v2/tracks/${_id}/images`, { image: 'a' }, 400, 401],
    ['DELETE', 'v2/tracks/LOCAL-1/images/1', undefined, 404, 301],
  ];
  for (const [method, path, body, status, code] of cases) {
    const answer = await call(method, path, { token, body });
    // Method and path are compared with themselves only to name the failing case.
    expect([method, path, answer.status, answer.body.code]).toEqual([method, path, status, code]);
  }
  // A limit too large for an exact integer still has to give the list. The one track with its old
  // name and no images shows that the refused requests left nothing behind.
  expect((await call('GET', 'v1/tracks?limit=99999999999999999999', { token })).body).toMatchObject([
    { name: 'Home', images: [] },
  ]);
});

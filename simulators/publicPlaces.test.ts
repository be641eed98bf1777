import { afterAll, beforeAll, expect, it } from 'vitest';
import { type Simulators, startSimulators } from './server';
import { clientOf, signUp } from './testing/client';

let simulators: Simulators;
beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
});
afterAll(() => simulators.close());

const AT_SEA = 'lon=10.35&lat=59.49';

it('knows what lies near by, without asking who wants to know', async () => {
  const answer = await fetch(`${simulators.origin}/stage/geocoder/reverse?${AT_SEA}`);
  expect(await answer.json()).toMatchObject({ features: [{ properties: { name: 'Holmestrand' } }] });
});

it.each([
  ['drobak', 'Drøbak', 'public_places'],
  ['oslof', 'Oslofjorden', 'region'],
  ['copenh', 'Copenhagen', 'city'],
])('finds by "%s" %s, a place of the kind %s', async (text, name, source) => {
  const around = 'focus.point.lon=10.35&focus.point.lat=59.49&dedup=true';
  const answer = await fetch(`${simulators.origin}/stage/geocoder/autocomplete?text=${text}&${around}`);
  const { query, features } = (await answer.json()) as { query: unknown; features: unknown[] };
  expect(query).toEqual({ text });
  expect(features[0]).toMatchObject({ type: 'feature', properties: { name, source } });
});

it('makes a harbour of the chart, or a new one, the home of a user', async () => {
  const call = clientOf(simulators);
  const { token } = await signUp(call, 'harbour@example.com');
  const home = async () => (await call('GET', 'v1/user', { token })).body.home_harbour;
  const near = await call('GET', `v1/public/places?${AT_SEA}&category=&distance=24000&limit=10&source=null`);
  const [nearest] = near.body;
  expect(nearest).toMatchObject({ name: 'Holmestrand', category_id: 'Marina', published: true });
  await call('PUT', 'v1/user/home_harbour', { token, body: { home_harbour: nearest._id } });
  expect(await home()).toMatchObject({ _id: nearest._id, name: 'Holmestrand' });

  const body = { name: 'My jetty', category: 'Mooring', geometry: { type: 'Point', coordinates: [10, 59] } };
  const created = await call('POST', 'v1/public/places', { token, body });
  await call('PUT', 'v1/user/home_harbour', { token, body: { home_harbour: created.body._id } });
  expect(await home()).toMatchObject({ name: 'My jetty', geometry: body.geometry });
  await call('DELETE', 'v1/user/home_harbour', { token, body: {} });
  expect(await home()).toBeNull();
});

it("keeps bookmarks of its own places whole, and of the partner's by their ids", async () => {
  const call = clientOf(simulators);
  const { token } = await signUp(call, 'collector@example.com');
  const list = async (type: string) => (await call('GET', `v1/user/bookmarks/types/${type}`, { token })).body;
  const [harbour] = (await call('GET', `v1/public/places?${AT_SEA}`)).body;
  const put = (body: object) => call('PUT', 'v1/user/bookmarks', { token, body });
  const own = await put({ object_id: harbour._id, object_type: 'public_place' });
  await put({ object_id: '101', object_type: 'navily_public_place' });
  expect(await list('public_place')).toMatchObject([
    { id: own.body._id, public_place: { name: harbour.name } },
  ]);

  await call('DELETE', `v1/user/bookmarks/${own.body.id}`, { token });
  expect(await list('public_place')).toMatchObject([{ deleted: true }]);
  await call('PUT', 'v1/batches/bookmarks/restore', { token, body: [harbour._id] });
  expect(await list('public_place')).toMatchObject([{ deleted: false }]);
  await call('DELETE', 'v1/batches/bookmarks?delete_permanently=true', { token, body: [own.body.id] });
  expect([await list('public_place'), await list('navily_public_place')]).toMatchObject([
    [],
    [{ object_id: '101' }],
  ]);
});

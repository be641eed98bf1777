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

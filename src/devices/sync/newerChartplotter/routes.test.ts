import { expect, it, vi } from 'vitest';
import { createWorld, syncWith } from '../testing/aboard';

const wayOf = (name: string, point_type: string) => ({
  name,
  points: ['a', 'b'].map((id, index) => ({ id: name + id, longitude: 10, latitude: 59 + index, point_type })),
  legs: [{ id: `${name}ab`, point_start_id: `${name}a`, point_end_id: `${name}b` }],
});

it('takes in the routes that it understands, with their points, and leaves out the others', async () => {
  vi.useFakeTimers();
  const world = createWorld();
  const run = await world.takePhone(undefined, false);
  const { helm } = world.unitOf('cockpit');
  helm.save('routes', wayOf('Strange', 'magic'));
  helm.save('routes', wayOf('Home', 'auto'));
  await syncWith(run, world.registered('cockpit'));
  const { routes, places, modals } = run.state;
  expect(modals.type).toBeNull();
  expect(routes.routes).toMatchObject([
    { name: 'Home', route_places: [{ pointType: 'AutomaticallyGenerated' }, {}], legs: [{}] },
  ]);
  expect(places.places.map(({ flags }) => flags)).toEqual([4, 4]);
  run.end();
});

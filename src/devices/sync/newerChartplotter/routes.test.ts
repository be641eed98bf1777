/*
 * Runs whole syncs between a phone and simulated units, and looks at what the lists hold
 * afterwards. Each test sets fake timers before it makes its world, puts routes in at a helm or in
 * the phone's store, syncs, and ends its run. Between them they follow a route into the phone,
 * back in after a change at the helm, and on to further units.
 */
import { expect, it, vi } from 'vitest';
import { saveRouteV4 } from '@/content/routes/routeOperations';
import { transfromRouteCoordinatesToLegs } from '@/content/routes/routePoints';
import { isRecord } from '@/platform/isRecord';
import { createWorld, syncWith } from '../testing/aboard';

/**
 * Ids start with the route's name, so routes of different names share no points: 'Home' has Homea
 * at latitude 59 and Homeb at 60, joined by the leg Homeab.
 */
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
  const [start] = wayOf('Nowhere', 'auto').points;
  // A latitude that is no number makes isZorvikRoute turn down the whole route, while 'magic'
  // above passes that check and fails at the conversion of its points.
  helm.save('routes', { ...wayOf('Nowhere', 'auto'), points: [start, { ...start, latitude: 'north' }] });
  // This time is read as 0, and updated_at then stands in for it, so the route is kept.
  helm.save('routes', { ...wayOf('Home', 'auto'), created_at: 'long ago' });
  await syncWith(run, world.registered('cockpit'));
  const { routes, places, modals } = run.state;
  expect(modals.type).toBeNull();
  expect(routes.routes).toMatchObject([
    { name: 'Home', route_places: [{ pointType: 'AutomaticallyGenerated' }, {}], legs: [{}] },
  ]);
  expect(places.places.map(({ flags }) => flags)).toEqual([4, 4]);
  run.end();
});

it('takes over what somebody has noted at the helm for a leg and a point of a route from here', async () => {
  vi.useFakeTimers();
  const world = createWorld();
  const run = await world.takePhone(undefined, false);
  const { helm } = world.unitOf('cockpit');
  const line = [
    [10, 59],
    [10, 60],
  ];
  const { legs, routePlaces } = transfromRouteCoordinatesToLegs(line);
  const [start, end] = Object.keys(routePlaces);
  run.store.dispatch(
    saveRouteV4({
      name: 'Home',
      legs,
      route_places: Object.values(routePlaces).map((point) => ({ ...point, sync_id: `unit-${point._id}` })),
      geometry: { type: 'LineString', coordinates: line },
    }),
  );
  await syncWith(run, world.registered('cockpit'));
  // Moves the clock on, so that the change below is later than the first sync.
  await vi.advanceTimersByTimeAsync(5000);
  const noted = (records: unknown, note: object) =>
    [records].flat().map((record) => (isRecord(record) ? { ...record, ...note } : record));
  const [route] = helm.list('routes');
  const changes = {
    points: noted(route?.points, { name: 'Pier' }),
    legs: noted(route?.legs, { speed_limit: 5 }),
  };
  helm.save('routes', { ...route, ...changes, updated_at: Date.now() });
  await syncWith(run, world.registered('cockpit'));
  // The unit knows the points by `unit-` and their _id. The phone must still have its own ids
  // afterwards, in the points and in the leg.
  expect(run.state.routes.routes).toMatchObject([
    {
      name: 'Home',
      route_places: [
        { _id: start, title: 'Pier' },
        { _id: end, title: 'Pier' },
      ],
      legs: [{ pointStartId: start, pointEndId: end, speedLimit: 5 }],
    },
  ]);
  run.end();
});

it('brings a route from there to one older chartplotter after the other', async () => {
  vi.useFakeTimers();
  const world = createWorld();
  const run = await world.takePhone(undefined, false);
  world.unitOf('cockpit').helm.save('routes', wayOf('Home', 'user'));
  // One after the other, cockpit first: the phone has to have the route before it can hand it on.
  for (const unit of ['cockpit', 'helm', 'wheelhouse'] as const) await syncWith(run, world.registered(unit));
  expect(run.phone.alerts).toEqual([]);
  for (const unit of ['helm', 'wheelhouse'] as const) {
    const { helm } = world.unitOf(unit);
    expect([helm.list('routes'), helm.list('waypoints')].map(({ length }) => length)).toEqual([1, 2]);
  }
  run.end();
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Run } from '@/app/testing/run';
import { postPlace } from '@/content/places/placeOperations';
import { createWorld, syncWith, type World } from './testing/aboard';

let world: World;
let run: Run;
beforeEach(async () => {
  vi.useFakeTimers();
  world = createWorld();
  run = await world.takePhone(undefined, false);
});
afterEach(() => run.end());

const reef = {
  title: 'Reef',
  category_id: 'Diving',
  geometry: { type: 'Point' as const, coordinates: [10.5, 59.4] },
};

it('brings a new place to a chartplotter, where it takes its name from, and nothing a second time', async () => {
  const { helm, details } = world.unitOf('helm');
  run.store.dispatch(postPlace(reef));
  await syncWith(run, world.registered('helm'));
  const [waypoint] = helm.list('waypoints');
  expect(waypoint).toMatchObject({ _id: null, iconId: 20, wpName: 'Reef', latitude: 59.4, longitude: 10.5 });
  expect(run.state.places.places).toMatchObject([{ sync_id: String(waypoint?.wpId).slice(1, -1) }]);
  expect(run.state.waypointsRoutesAndTracksSyncState).toMatchObject({
    isSynchronising: false,
    sync_history: [{ mfdId: String(details.serialNumber), summary: 'Sync completed' }],
  });
  const { helm: newer } = world.unitOf('cockpit');
  await syncWith(run, world.registered('cockpit'));
  expect(newer.list('waypoints')).toMatchObject([{ name: 'Reef', category_id: 'Diving' }]);
});

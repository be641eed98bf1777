import fc from 'fast-check';
import { expect, it, vi } from 'vitest';
import { deletePlace, postPlace } from '@/content/places/placeOperations';
import type { Route } from '@/content/routes/route';
import { deleteRoute, saveRouteV4 } from '@/content/routes/routeOperations';
import { transfromRouteCoordinatesToLegs } from '@/content/routes/routePoints';
import type { Item } from '@/core/items/item';
import { isRecord } from '@/platform/isRecord';
import { createDisk } from '@/platform/testing/testPlatform';
import { syncPlacesWithCloud, syncRoutesWithCloud } from './cloud/cloudPass';
import { sync } from './sync';
import { createWorld, syncWith, type UnitName } from './testing/aboard';

const UNITS: UnitName[] = ['helm', 'wheelhouse', 'cockpit'];
const item = { index: fc.nat(3), field: fc.constantFrom('name' as const, 'color' as const) };
const unit = fc.constantFrom(...UNITS);
const step = fc.oneof(
  { weight: 6, arbitrary: fc.record({ do: fc.constant('save' as const), ...item }) },
  { weight: 4, arbitrary: fc.record({ do: fc.constant('save at the helm' as const), unit, ...item }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('delete' as const), ...item }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('delete at the helm' as const), unit, ...item }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('draw' as const), index: fc.nat(2) }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('draw at the helm' as const), unit }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('turn a route around at the helm' as const), unit }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('delete a route at the helm' as const), unit }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('delete a route' as const), index: fc.nat(2) }) },
  { weight: 6, arbitrary: fc.record({ do: fc.constant('sync' as const), unit }) },
  {
    weight: 2,
    arbitrary: fc.record({
      do: fc.constant('break off a sync' as const),
      unit,
      after: fc.integer({ min: 0, max: 3000 }),
      isKilled: fc.boolean(),
    }),
  },
  { weight: 3, arbitrary: fc.record({ do: fc.constant('network' as const), isOnline: fc.boolean() }) },
  { weight: 3, arbitrary: fc.record({ do: fc.constant('take the other phone' as const) }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('wait' as const) }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('lose answers' as const), isLost: fc.boolean() }) },
);
type Step = typeof step extends fc.Arbitrary<infer Value> ? Value : never;

/** What tells items apart here: no two are at the same place. */
const placeOf = (record: object) => {
  const geometry: unknown = Reflect.get(record, 'geometry');
  const coordinates = isRecord(geometry) && Array.isArray(geometry.coordinates) ? geometry.coordinates : [];
  return Number(coordinates[1] ?? Reflect.get(record, 'latitude'));
};
const first = (record: object, ...names: string[]) =>
  names.map((name) => Reflect.get(record, name)).find((value) => value !== undefined && value !== null) ??
  '-';
const isShown = (record: object) =>
  !Reflect.get(record, 'deleted') &&
  Number(first(record, 'flags', 'flag') === '-' ? 0 : first(record, 'flags', 'flag')) < 4;
const seenIn = (records: readonly object[]) =>
  records
    .filter(isShown)
    .map(
      (record) =>
        `${placeOf(record)} ${first(record, 'title', 'wpName', 'name')} ${first(record, 'color_id', 'colorId')}`,
    )
    .sort();

/** One user with two phones on a boat with three chartplotters. Some of these forget what phones call an item. */
const live = async (steps: Step[], keepsSyncIds: boolean) => {
  vi.useFakeTimers();
  const { boat, cloud, takePhone, registered, unitOf } = createWorld();
  boat.change('helm', { keepsSyncIds });
  boat.change('wheelhouse', { keepsSyncIds });
  const disks = [createDisk(), createDisk()];
  let phone = 0;
  let isOnline = true;
  let count = 0;
  const story: string[] = [];
  /** What was done last to the item at a place. */
  const last = new Map<number, string>();
  /** The cloud and units date what a phone deletes by its arrival: that may go over later changes. */
  const lateDeletions = new Set<number>();
  let run = await takePhone(disks[0]);
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(1000 * seconds);
  const pass = async () => {
    await run.store.dispatch(syncPlacesWithCloud());
    await run.store.dispatch(syncRoutesWithCloud());
    await wait(30);
  };
  const takeOther = async () => {
    await wait(1);
    run.application.kill();
    phone = 1 - phone;
    run = await takePhone(disks[phone], isOnline);
    await wait(1);
    if (isOnline) await pass();
  };
  const places = () =>
    run.state.places.places
      .filter((place) => isShown(place))
      .sort((one, other) => placeOf(one) - placeOf(other));
  const routes = () =>
    run.state.routes.routes
      .filter(({ deleted }) => !deleted)
      .sort((one, other) => (String(one.name) < String(other.name) ? -1 : 1));
  const waypoints = (name: UnitName) =>
    unitOf(name)
      .helm.list('waypoints')
      .filter(isShown)
      .sort((one, other) => placeOf(one) - placeOf(other));
  const wayOf = ({ name, geometry }: Route) =>
    `${name}: ${geometry?.coordinates.map(([, latitude]) => latitude).join()}`;
  const waysOn = (name: UnitName) => {
    const { helm } = unitOf(name);
    const byId = new Map(helm.list('waypoints').map((waypoint) => [waypoint.wpId, waypoint]));
    return helm
      .list('routes')
      .filter(({ deleted }) => !deleted)
      .map(({ routeName, name: title, routeWaypoints, points }) => {
        const passed = Array.isArray(routeWaypoints)
          ? routeWaypoints.map((id) => byId.get(`{${id}}`) ?? {})
          : [points].flat().filter(isRecord);
        return `${routeName ?? title}: ${passed.map(({ latitude }) => latitude).join()}`;
      })
      .sort();
  };

  for (const next of steps) {
    // Without the internet, nothing could tell two phones that both speak of the same item.
    if (!keepsSyncIds && ['network', 'lose answers'].includes(next.do)) continue;
    count += 1;
    await wait(10);
    const name = `n${count}`;
    if (next.do === 'save') {
      const known = places()[next.index];
      const latitude = known ? placeOf(known) : 10 + count;
      const changed = next.field === 'name' ? { title: name } : { color_id: count };
      const geometry = { type: 'Point' as const, coordinates: [5, latitude] };
      run.store.dispatch(postPlace({ title: 'new', color_id: 0, flags: 2, geometry, ...known, ...changed }));
      last.set(latitude, 'kept');
    }
    if (next.do === 'save at the helm') {
      const isNewer = next.unit === 'cockpit';
      const known = waypoints(next.unit)[next.index];
      const latitude = known ? placeOf(known) : 10 + count;
      const fields = isNewer ? { name: 'name', color: 'color_id' } : { name: 'wpName', color: 'colorId' };
      const changed = next.field === 'name' ? { [fields.name]: name } : { [fields.color]: count };
      const time = isNewer ? { updated_at: Date.now() } : { lastModificationTime: new Date().toISOString() };
      unitOf(next.unit).helm.save('waypoints', {
        [isNewer ? 'flags' : 'flag']: 2,
        [fields.name]: 'new',
        [fields.color]: 0,
        latitude,
        longitude: 5,
        ...known,
        ...changed,
        ...time,
      });
      last.set(latitude, 'kept');
    }
    if (next.do === 'delete') {
      const known = places()[next.index];
      if (known) {
        run.store.dispatch(deletePlace(known));
        last.set(placeOf(known), 'deleted');
        lateDeletions.add(placeOf(known));
      }
    }
    if (next.do === 'delete at the helm') {
      const known = waypoints(next.unit)[next.index];
      if (known) {
        unitOf(next.unit).helm.remove('waypoints', String(known.wpId ?? known.id));
        last.set(placeOf(known), 'deleted');
        lateDeletions.add(placeOf(known));
      }
    }
    if (next.do === 'draw') {
      const known = routes()[next.index];
      const way = [0, 1, 2].map((point) => [6, count + point / 10]);
      const { legs, routePlaces } = transfromRouteCoordinatesToLegs(way);
      run.store.dispatch(
        saveRouteV4({
          ...known,
          name: known?.name ?? `r${count}`,
          geometry: { type: 'LineString', coordinates: way },
          legs,
          route_places: Object.values(routePlaces),
        }),
      );
    }
    if (next.do === 'draw at the helm' && next.unit !== 'cockpit') {
      const { helm } = unitOf(next.unit);
      const ids = [0, 1].map((point) =>
        helm.save('waypoints', { latitude: count + point / 10, longitude: 7, flag: 4, wpName: `p${point}` }),
      );
      helm.save('routes', { routeName: `r${count}`, routeWaypoints: ids });
    }
    if (next.do === 'turn a route around at the helm' || next.do === 'delete a route at the helm') {
      const { helm } = unitOf(next.unit);
      const known = helm.list('routes').find(({ deleted }) => !deleted);
      const { routeWaypoints, points } = known ?? {};
      const isTurned = next.do !== 'delete a route at the helm';
      if (known && !isTurned) helm.remove('routes', String(known.routeId ?? known.id));
      if (known && isTurned && Array.isArray(points)) {
        const way = points.toReversed();
        const legs = way.slice(1).map((end, index) => ({
          id: `${count}-${index}`,
          point_start_id: way[index].id,
          point_end_id: end.id,
        }));
        helm.save('routes', { ...known, points: way, legs, updated_at: Date.now() });
      }
      if (known && isTurned && Array.isArray(routeWaypoints)) {
        const lastModificationTime = new Date().toISOString();
        helm.save('routes', { ...known, routeWaypoints: routeWaypoints.toReversed(), lastModificationTime });
      }
    }
    if (next.do === 'delete a route') {
      const known = routes()[next.index];
      if (known) run.store.dispatch(deleteRoute(known));
    }
    if (next.do === 'sync') await syncWith(run, registered(next.unit));
    if (next.do === 'break off a sync') {
      run.store.dispatch(sync(registered(next.unit)));
      await wait(next.after / 1000);
      if (next.isKilled) {
        // What is left of the sync must not reach anybody any more.
        run.phone.scripted.boat = undefined;
        run.application.kill();
      }
      boat.change(next.unit, { isAway: true });
      await wait(60);
      boat.change(next.unit, { isAway: false });
      await wait(60);
      if (next.isKilled) run = await takePhone(disks[phone], isOnline);
    }
    if (next.do === 'network') {
      isOnline = next.isOnline;
      run.phone.setOnline(isOnline);
    }
    if (next.do === 'take the other phone') await takeOther();
    if (next.do === 'wait') await wait(100);
    if (next.do === 'lose answers') cloud.mood = next.isLost ? 'loses answers' : 'well';
    story.push(`${count} phone ${phone}: ${JSON.stringify(next)}`);
  }

  cloud.mood = 'well';
  isOnline = true;
  run.phone.setOnline(true);
  const everything = () =>
    JSON.stringify([
      [...cloud.lists.places.values()],
      [...cloud.lists.routes.values()],
      UNITS.map((name) => [unitOf(name).helm.list('waypoints'), unitOf(name).helm.list('routes')]),
    ]);
  let before = '';
  for (let turn = 0; turn < 6; turn += 1) {
    before = everything();
    await takeOther();
    await wait(4000);
    await pass();
    for (const name of UNITS) {
      await syncWith(run, registered(name));
      await wait(60);
    }
    expect([run.phone.alerts, run.state.modals.type], story.join('\n')).toEqual([[], null]);
    await pass();
  }
  await takeOther();
  expect(everything(), story.join('\n')).toBe(before);

  const inCloud = [...cloud.lists.places.values()];
  const seen = {
    phone: seenIn(run.state.places.places),
    ...Object.fromEntries(UNITS.map((name) => [name, seenIn(unitOf(name).helm.list('waypoints'))])),
  };
  const ways = {
    phone: routes().map(wayOf).sort(),
    ...Object.fromEntries(UNITS.map((name) => [name, waysOn(name)])),
  };
  const outbox = run.state.offline.outbox.length;
  run.end();
  const told = story.join('\n');
  for (const [who, what] of Object.entries(seen)) expect([who, what], told).toEqual([who, seenIn(inCloud)]);
  const waysInCloud = [...cloud.lists.routes.values()]
    .filter(({ deleted }) => !deleted)
    .map((route) => String(route.name));
  for (const [who, what] of Object.entries(ways)) expect([who, what], told).toEqual([who, ways.phone]);
  expect(ways.phone.map((way) => way.split(':')[0]).sort(), told).toEqual(waysInCloud.sort());
  const kept = inCloud.filter(isShown).map((place: Item) => placeOf(place));
  expect(new Set(kept).size, told).toBe(kept.length);
  expect(outbox, told).toBe(0);
  for (const [latitude, what] of last) {
    if (what === 'kept' && lateDeletions.has(latitude)) continue;
    expect(kept.includes(latitude), `${latitude} ${what}\n${told}`).toBe(what === 'kept');
  }
};

it('shows the same on two phones and three chartplotters in the end, whatever happens on the way', async () => {
  const lives = fc.asyncProperty(
    fc.array(step, { minLength: 3, maxLength: 40, size: 'max' }),
    fc.boolean(),
    live,
  );
  await fc.assert(lives, { numRuns: 15, interruptAfterTimeLimit: 200_000 });
}, 300_000);

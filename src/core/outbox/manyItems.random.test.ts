import fc from 'fast-check';
import { expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { type ItemsControlsActionsKey, manageItems } from '@/content/items/dataManagement/manageItems';
import { postPlace } from '@/content/places/placeOperations';
import { downloadPlaces } from '@/content/places/placesCloud';
import { postRoute } from '@/content/routes/routeOperations';
import { downloadRoutes } from '@/content/routes/routesCloud';
import { updateTrack } from '@/content/tracks/trackOperations';
import { downloadTracks } from '@/content/tracks/tracksCloud';
import { createDisk } from '@/platform/testing/testPlatform';
import type { Item } from '../items/item';
import { RuROFlag } from '../items/itemVisibility';
import { saveUserTokens } from '../rest/userTokens';
import { loginSuccess } from '../session/authActions';
import type { AppThunk } from '../store/types';
import { type CloudRecord, ItemCloud, LISTS, type ListName } from './testing/itemCloud';

const KINDS: Record<
  ListName,
  { save: (item: Item) => AppThunk; fetch: () => AppThunk<Promise<void>>; type: string }
> = {
  places: { save: postPlace, fetch: downloadPlaces, type: 'PLACE' },
  routes: { save: postRoute, fetch: downloadRoutes, type: 'ROUTE' },
  tracks: { save: updateTrack, fetch: downloadTracks, type: 'TRACK' },
};

const { HideWTR, IconAndNameWTR } = RuROFlag;
/** What each deed leaves in an item. */
const DEEDS = {
  HideInMap: { flags: HideWTR },
  ShowInMap: { flags: IconAndNameWTR },
  Delete: { deleted: true },
  RestoreDeleted: { deleted: false },
  DeletePermanently: {},
} satisfies Partial<Record<ItemsControlsActionsKey, Partial<Item>>>;

const list = fc.constantFrom(...LISTS);
const step = fc.oneof(
  { weight: 4, arbitrary: fc.record({ do: fc.constant('edit' as const), list, index: fc.nat(5) }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('make' as const), list }) },
  {
    weight: 8,
    arbitrary: fc.record({
      do: fc.constant('manage' as const),
      list,
      chosen: fc.nat(63),
      deed: fc.constantFrom(
        'HideInMap',
        'ShowInMap',
        'Delete',
        'RestoreDeleted',
        'DeletePermanently',
      ) as fc.Arbitrary<keyof typeof DEEDS>,
    }),
  },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('tick' as const) }) },
  {
    weight: 4,
    arbitrary: fc.record({ do: fc.constant('wait' as const), seconds: fc.constantFrom(0, 1, 30) }),
  },
  { weight: 3, arbitrary: fc.record({ do: fc.constant('network' as const), online: fc.boolean() }) },
  { weight: 3, arbitrary: fc.record({ do: fc.constant('take the other device' as const) }) },
  {
    weight: 1,
    arbitrary: fc.record({
      do: fc.constant('mood' as const),
      mood: fc.constantFrom('well' as const, 'well', 'fails', 'loses answers'),
    }),
  },
);
type Step = typeof step extends fc.Arbitrary<infer Value> ? Value : never;

const byClientId = (one: Item, other: Item) => (String(one.client_id) < String(other.client_id) ? -1 : 1);

/** What the devices did to one item last: to each of its fields, and whether that was its end. */
interface Doings {
  fields: Map<string, Map<number, unknown>>;
  ended: Map<number, boolean>;
}

/** One user with two devices, of which one is in use while the other lies in the cabin, switched off. */
const live = async (steps: Step[]) => {
  const cloud = new ItemCloud();
  cloud.fill();
  const disks = [createDisk(), createDisk()];
  const doings = new Map<string, Doings>();
  let device = 0;
  let isOnline = true;
  let count = 0;

  const switchOn = async () => {
    const started = await Run.start({ disk: disks[device], answer: cloud.answer });
    if (!started.state.auth.user?._id) {
      started.store.dispatch(loginSuccess({ _id: 'u', user_settings: {} }));
    }
    started.store.dispatch(saveUserTokens({ token: 'token' }));
    started.phone.setOnline(isOnline);
    return started;
  };
  let run = await switchOn();
  const fetchAll = () => Promise.all(LISTS.map((name) => run.store.dispatch(KINDS[name].fetch())));
  const takeOther = async () => {
    run.application.kill();
    device = 1 - device;
    run = await switchOn();
  };
  const itemsOf = (name: ListName): CloudRecord[] =>
    ((run.state[name] as unknown as Record<string, CloudRecord[]>)[name] ?? []).toSorted(byClientId);
  const note = (item: Item, fields: Record<string, unknown>, isEnd = false) => {
    const known = doings.get(String(item.client_id)) ?? { fields: new Map(), ended: new Map() };
    doings.set(String(item.client_id), known);
    known.ended.set(device, isEnd);
    // Whoever changes an item wants to keep it, and may do so after another device has deleted it.
    const isBinned = LISTS.flatMap(itemsOf).some(
      ({ client_id, deleted }) => client_id === item.client_id && deleted,
    );
    for (const [field, value] of Object.entries({ deleted: isBinned, ...fields })) {
      known.fields.set(field, new Map(known.fields.get(field)).set(device, value));
    }
  };
  for (const _device of disks) {
    await takeOther();
    await fetchAll();
    await vi.advanceTimersByTimeAsync(1000);
  }
  // A list may have been ticked long before something is done with it.
  let ticked = { places: itemsOf('places'), routes: itemsOf('routes'), tracks: itemsOf('tracks') };
  const tick = () => {
    ticked = { places: itemsOf('places'), routes: itemsOf('routes'), tracks: itemsOf('tracks') };
  };

  for (const next of steps) {
    count += 1;
    if (next.do === 'make' && next.list !== 'tracks') {
      const made = { client_id: `LOCAL-${count}`, description: String(count) };
      note(made, { description: made.description });
      run.store.dispatch(KINDS[next.list].save(made));
      tick();
    }
    if (next.do === 'edit') {
      const known = itemsOf(next.list)[next.index];
      if (known) {
        note(known, { description: String(count) });
        run.store.dispatch(KINDS[next.list].save({ ...known, description: String(count) } as Item));
      }
    }
    if (next.do === 'manage') {
      const isMeant = ({ client_id }: Item, deed: keyof typeof DEEDS) => {
        const now = itemsOf(next.list).find((item) => item.client_id === client_id);
        const isOfBin = ['RestoreDeleted', 'DeletePermanently'].includes(deed);
        return now && (!(isOfBin || deed === 'Delete') || Boolean(now.deleted) === isOfBin);
      };
      // What goes for good has to lie in the bin.
      const deeds = next.deed === 'DeletePermanently' ? (['Delete', next.deed] as const) : [next.deed];
      for (const deed of deeds) {
        const chosen = ticked[next.list]
          .filter((item, index) => next.chosen & (1 << index) && isMeant(item, deed))
          .map((item) => ({ ...item, item_type: KINDS[next.list].type, groupTitle: 'A' }));
        for (const item of chosen) {
          note(item, DEEDS[deed], deed === 'DeletePermanently');
        }
        run.store.dispatch(manageItems(deed, chosen));
      }
    }
    if (next.do === 'tick') tick();
    if (next.do === 'wait') await vi.advanceTimersByTimeAsync(next.seconds * 1000);
    if (next.do === 'mood') cloud.mood = next.mood;
    if (next.do === 'network') {
      isOnline = next.online;
      run.phone.setOnline(isOnline);
    }
    // What the user does is on the disk a moment later.
    await vi.advanceTimersByTimeAsync(10);
    if (next.do === 'take the other device') {
      await takeOther();
      tick();
    }
  }

  cloud.mood = 'well';
  isOnline = true;
  const told = (records: readonly CloudRecord[]) =>
    records
      .map((item) => [item.client_id, item.description, item.flags === HideWTR, item.deleted === true])
      .sort();
  const shown: unknown[] = [];
  // The first two turns bring what waits, the others what the other device has brought.
  for (let turn = 0; turn < 4; turn += 1) {
    await takeOther();
    await vi.advanceTimersByTimeAsync(3 * 3_600_000);
    await fetchAll();
    await vi.advanceTimersByTimeAsync(1000);
    expect(run.state.offline.outbox).toEqual([]);
    shown.push(LISTS.map((name) => told(itemsOf(name))));
  }
  run.end();

  const inCloud = LISTS.map((name) => told([...cloud.lists[name].values()]));
  expect(shown.slice(2)).toEqual([inCloud, inCloud]);
  const records = LISTS.flatMap((name): CloudRecord[] => [...cloud.lists[name].values()]);
  expect(new Set(records.map(({ client_id }) => client_id)).size).toBe(records.length);
  expect(records.filter((record) => 'groupTitle' in record)).toEqual([]);
  for (const [id, { fields, ended }] of doings) {
    const record = records.find(({ client_id }) => client_id === id);
    const ends = [...ended.values()];
    if (ends.every(Boolean)) {
      expect(record, `${id} is back`).toBeUndefined();
    }
    if (!ends.some(Boolean)) {
      expect(record, `${id} is lost`).toBeDefined();
      for (const [field, byDevice] of fields) {
        // What says nothing of it is shown on the map.
        const unsaid = field === 'flags' ? DEEDS.ShowInMap.flags : false;
        expect([...byDevice.values()], `${id}.${field}`).toContain(record?.[field] ?? unsaid);
      }
    }
  }
};

it('keeps what each of two devices did to many items at once', async () => {
  await fc.assert(fc.asyncProperty(fc.array(step, { minLength: 3, maxLength: 30 }), live), { numRuns: 100 });
}, 240_000);

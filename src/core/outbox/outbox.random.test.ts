import fc from 'fast-check';
import { expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import type { Place } from '@/content/places/place';
import { deletePlace, postPlace } from '@/content/places/placeOperations';

const MOODS = ['well', 'fails', 'loses answers', 'slow', 'behind a sign-in page'] as const;

const isThere = ({ deleted }: Place) => deleted !== true;
const titlesOf = (places: Iterable<Place>) =>
  [...places]
    .filter(isThere)
    .map(({ title }) => title)
    .sort();

/** A cloud that keeps what reaches it, and loses answers, fails or is slow as it is told. */
class Cloud {
  readonly items = new Map<string, Place>();
  mood: (typeof MOODS)[number] = 'well';

  answer = async ({ method, address, body }: SentRequest): Promise<CloudAnswer> => {
    if (!address.includes('/places')) {
      return [200, []];
    }
    if (this.mood === 'fails') {
      return [500, {}];
    }
    if (method === 'GET') {
      return [200, [...this.items.values()]];
    }
    if (this.mood === 'behind a sign-in page') {
      return [200, '<html>'];
    }
    if (this.mood === 'slow') {
      await new Promise((resolve) => setTimeout(resolve, 3000));
    }
    const item = method === 'DELETE' ? this.remove(address) : this.takeAll(method, JSON.parse(String(body)));
    if (this.mood === 'loses answers') {
      throw new TypeError('Network request failed');
    }
    return [200, item];
  };

  private remove(address: string) {
    const id = new URL(address).pathname.split('/').at(-1);
    const item = [...this.items.values()].find(({ _id }) => _id === id);
    if (item) {
      this.items.set(String(item.client_id), { ...item, deleted: true });
    }
    return {};
  }

  private takeAll(method: string, sent: Place | Place[]) {
    if (!Array.isArray(sent)) {
      return this.take(method, sent);
    }
    for (const item of sent) {
      this.take(method, item);
    }
    return {};
  }

  private take(method: string, sent: Place): Place {
    const key = String(sent.client_id);
    const known = this.items.get(key);
    const _id = `server-${key}`;
    const item = method === 'POST' && known ? known : { ...known, ...sent, _id };
    this.items.set(key, item);
    return item;
  }
}

type Step =
  | { do: 'edit'; place: number }
  | { do: 'delete'; place: number }
  | { do: 'wait'; seconds: number }
  | { do: 'kill' }
  | { do: 'network'; online: boolean }
  | { do: 'cloud'; mood: Cloud['mood'] };

const step: fc.Arbitrary<Step> = fc.oneof(
  { weight: 6, arbitrary: fc.record({ do: fc.constant('edit'), place: fc.nat(3) }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('delete'), place: fc.nat(3) }) },
  { weight: 4, arbitrary: fc.record({ do: fc.constant('wait'), seconds: fc.constantFrom(0.2, 1, 4, 20) }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('kill') }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('network'), online: fc.boolean() }) },
  {
    weight: 2,
    arbitrary: fc.record({
      do: fc.constant('cloud'),
      mood: fc.constantFrom(...MOODS),
    }),
  },
);

/** Walks through the steps and holds what the cloud and the phone have in the end against what the user did. */
const live = async (steps: Step[]) => {
  const cloud = new Cloud();
  let run = await Run.start({ answer: cloud.answer });
  let online = false;
  let made = 0;
  let wasKilled = false;
  const clientIds: (string | undefined)[] = [];
  /** Each place as the user left it. */
  const wanted = new Map<string, Place>();

  const places = () => run.state.places.places;
  const known = (place: number) =>
    places().find((item) => item.client_id === clientIds[place] && isThere(item));
  const edit = (place: number) => {
    made += 1;
    const item = known(place) ?? { _id: `LOCAL-own-${made}`, client_id: `LOCAL-client-${made}` };
    const edited = { ...item, title: String(made) };
    clientIds[place] = item.client_id;
    wanted.set(String(item.client_id), edited);
    run.store.dispatch(postPlace(edited));
  };
  const remove = (place: number) => {
    const item = known(place);
    if (item) {
      wanted.delete(String(item.client_id));
      run.store.dispatch(deletePlace(item));
    }
  };

  for (const next of steps) {
    if (next.do === 'edit') edit(next.place);
    if (next.do === 'delete') remove(next.place);
    if (next.do === 'wait') await vi.advanceTimersByTimeAsync(next.seconds * 1000);
    if (next.do === 'cloud') cloud.mood = next.mood;
    if (next.do === 'network') {
      online = next.online;
      run.phone.setOnline(online);
      await vi.advanceTimersByTimeAsync(1000);
    }
    // What the user does is on the disk a moment later.
    await vi.advanceTimersByTimeAsync(1);
    if (next.do === 'kill') {
      wasKilled = true;
      run = await run.killAndStart();
      run.phone.setOnline(online);
    }
  }
  cloud.mood = 'well';
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(2 * 3_600_000);

  expect(run.state.offline.outbox).toEqual([]);
  expect(titlesOf(cloud.items.values())).toEqual(titlesOf(wanted.values()));
  // After a kill the phone may lack what the cloud has, until the next download.
  if (!wasKilled) {
    expect(titlesOf(places())).toEqual(titlesOf(wanted.values()));
  }
  run.end();
};

it('brings every change to the cloud, and none back that the user undid, whatever happens on the way', async () => {
  await fc.assert(fc.asyncProperty(fc.array(step, { minLength: 5, maxLength: 40 }), live), { numRuns: 300 });
}, 300_000);

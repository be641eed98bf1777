/*
 * Plays random sequences of edits, waits, kills, network switches and cloud moods under fake time,
 * then checks that the outbox empties and that the cloud holds no older version than the phone.
 * Each edit writes a rising number into a place's title, which makes versions comparable. The fake
 * cloud outlives every kill, while `run` is replaced by its successor.
 */
import fc from 'fast-check';
import { expect, it, vi } from 'vitest';
import type { Place } from '@/content/places/place';
import { postPlace } from '@/content/places/savePlace';
import { type CloudAnswer, Run, type SentRequest } from '../testing/run';

const MOODS = ['well', 'fails', 'loses answers', 'slow', 'behind a sign-in page'] as const;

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
    if (this.mood === 'behind a sign-in page') {
      return [200, '<html>'];
    }
    // The mood is read again after this delay, so a slow request can still lose its answer if the
    // mood changes meanwhile.
    if (this.mood === 'slow') {
      await new Promise((resolve) => setTimeout(resolve, 3000));
    }
    const item = this.take(method, JSON.parse(String(body)));
    // The item is already stored here: the phone sees a failure for a change that the cloud has.
    if (this.mood === 'loses answers') {
      throw new TypeError('Network request failed');
    }
    return [200, item];
  };

  private take(method: string, sent: Place): Place {
    const key = String(sent.client_id);
    const known = this.items.get(key);
    // A repeated POST for a known `client_id` gives back the stored item unchanged, so a retry
    // after a lost answer makes no second one. Other methods merge what was sent over it.
    const item = method === 'POST' ? (known ?? { ...sent, _id: `server-${key}` }) : { ...known, ...sent };
    this.items.set(key, item);
    return item;
  }
}

type Step =
  | { do: 'edit'; place: number }
  | { do: 'wait'; seconds: number }
  | { do: 'kill' }
  | { do: 'network'; online: boolean }
  | { do: 'cloud'; mood: Cloud['mood'] };

const step: fc.Arbitrary<Step> = fc.oneof(
  { weight: 6, arbitrary: fc.record({ do: fc.constant('edit'), place: fc.nat(3) }) },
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

/**
 * A missing item or title counts as 0, below every edit, since those start at 1.
 */
const versionOf = (item: Place | undefined) => Number(item?.title ?? 0);

/** Walks through the steps and holds what the cloud has in the end against what was written on the phone. */
const live = async (steps: Step[]) => {
  const cloud = new Cloud();
  const start = { answer: cloud.answer, prepare: ({ platform }: Run['phone']) => platform.telemetry };
  let run = await Run.start(start);
  let online = false;
  let version = 0;
  let made = 0;
  let discarded = false;
  const clientIds: (string | undefined)[] = [];
  /** The version of each place that was surely on the disk. */
  const written = new Map<string, number>();

  const places = () => run.state.places.places;
  const isDiscarding = () =>
    JSON.stringify(vi.mocked(run.phone.platform.telemetry.error).mock.calls).includes('Discarded API');
  // A slot whose place isn't in the state, at first or because a kill lost it, gets a fresh
  // `client_id`. Slots share one counter: edits to slots 0, 2 and 0 give the titles 1, 2 and 3.
  const edit = (place: number) => {
    const known = places().find(({ client_id }) => client_id === clientIds[place]);
    if (!known) {
      made += 1;
      clientIds[place] = `LOCAL-client-${made}`;
    }
    version += 1;
    const item: Place = known ?? { _id: `LOCAL-own-${made}`, client_id: clientIds[place] };
    run.store.dispatch(postPlace({ ...item, title: String(version) }));
  };
  const wait = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    // Waits of 0.2 and 1 second don't count as written; after 4 or 20, each place's current
    // version becomes the least that the cloud must reach.
    if (seconds > 1) {
      for (const place of places()) {
        written.set(String(place.client_id), versionOf(place));
      }
    }
  };

  for (const next of steps) {
    if (next.do === 'edit') edit(next.place);
    if (next.do === 'wait') await wait(next.seconds);
    if (next.do === 'cloud') cloud.mood = next.mood;
    if (next.do === 'network') {
      online = next.online;
      run.phone.setOnline(online);
    }
    if (next.do === 'kill') {
      // Read before the restart replaces `run`, because the reports are looked up on its phone.
      discarded ||= isDiscarding();
      run = await run.killAndStart();
      run.phone.setOnline(online);
    }
  }
  cloud.mood = 'well';
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(2 * 3_600_000);
  discarded ||= isDiscarding();

  expect(run.state.offline.outbox).toEqual([]);
  // After a reported discard only the empty outbox is checked, since a dropped change needn't
  // reach the cloud.
  if (!discarded) {
    for (const [clientId, atLeast] of written) {
      // Not equality: an edit made after the last long wait may have arrived too.
      expect(versionOf(cloud.items.get(clientId)), clientId).toBeGreaterThanOrEqual(atLeast);
    }
    for (const place of places()) {
      // A kill may lose an edit here that the cloud has; the next download brings it.
      expect(versionOf(cloud.items.get(String(place.client_id)))).toBeGreaterThanOrEqual(versionOf(place));
    }
  }
  run.end();
};

it('brings every change that was written to the cloud, whatever happens on the way', async () => {
  await fc.assert(fc.asyncProperty(fc.array(step, { minLength: 5, maxLength: 40 }), live), { numRuns: 300 });
}, 60_000);

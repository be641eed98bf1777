/*
 * Plays a phone, a unit and a cloud against each other on fake timers, and compares the track
 * names on each side after each sync. The one scenario runs twice, with a unit that keeps sync ids
 * and with one that doesn't, and its steps build on each other: creation, changes on both sides,
 * the cloud, a deletion at the helm, and at last a new phone.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Run } from '@/app/testing/run';
import { changeTrack, postTrack } from '@/content/tracks/trackOperations';
import { syncTracksWithCloud } from '../cloud/cloudPass';
import { createWorld, syncWith, type World } from '../testing/aboard';
import { tracksSwitch } from '../tracksSwitch';

let world: World;
let run: Run;
beforeEach(async () => {
  vi.useFakeTimers();
  world = createWorld();
  run = await world.takePhone(undefined, false);
  // Needed before the first sync, since the exchange leaves tracks out while the switch is off.
  tracksSwitch().isOn = true;
});
afterEach(() => run.end());

const geometry = {
  type: 'LineString' as const,
  coordinates: [
    [10, 59],
    [10, 60],
  ],
};
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(1000 * seconds);
/**
 * Reads records of both shapes, `name` here and `trackName` on the unit. The result is sorted, so
 * expected names have to be given in alphabetical order.
 */
const names = (records: readonly object[]) =>
  records
    .filter((record) => !Reflect.get(record, 'deleted'))
    .map((record) => Reflect.get(record, 'name') ?? Reflect.get(record, 'trackName'))
    .sort();

it.each([true, false])(
  'keeps tracks the same on phones and a unit that keeps their ids: %s',
  async (keepsSyncIds) => {
    world.boat.change('helm', { keepsSyncIds });
    const { helm } = world.unitOf('helm');
    const record = world.registered('helm');
    const tracks = () => run.state.tracks.tracks;
    const expectEverywhere = async (...expected: string[]) => {
      await syncWith(run, record);
      expect([names(tracks()), names(helm.list('tracks'))]).toEqual([expected, expected]);
    };

    run.store.dispatch(postTrack({ name: 'Out', geometry }));
    helm.save('tracks', { trackName: 'Home', geometry });
    await expectEverywhere('Home', 'Out');

    // Moves the clock on, so that both changes get a later time than the first versions of the
    // tracks.
    await wait(5);
    const home = helm.list('tracks').find(({ trackName }) => trackName === 'Home');
    helm.save('tracks', { ...home, trackName: 'Back', lastModificationTime: new Date().toISOString() });
    run.store.dispatch(changeTrack({ ...tracks().find(({ name }) => name === 'Out') }, { name: 'Away' }));
    await expectEverywhere('Away', 'Back');

    run.phone.setOnline(true);
    await wait(10);
    await expectEverywhere('Away', 'Back');
    expect(names([...world.cloud.lists.tracks.values()])).toEqual(['Away', 'Back']);

    const away = helm.list('tracks').find(({ trackName }) => trackName === 'Away');
    helm.remove('tracks', String(away?.trackId));
    await expectEverywhere('Back');

    // The new phone gets its tracks from the cloud first. The sync after that must recognise the
    // one on the unit: a second copy would show up as a second 'Back'.
    run.end();
    run = await world.takePhone();
    tracksSwitch().isOn = true;
    await run.store.dispatch(syncTracksWithCloud());
    await expectEverywhere('Back');
    await wait(10);
    expect(names([...world.cloud.lists.tracks.values()])).toEqual(['Back']);
  },
);

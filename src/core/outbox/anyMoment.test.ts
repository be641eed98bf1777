import { expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { deletePlace, postPlace } from '@/content/places/placeOperations';
import { downloadPlaces } from '@/content/places/placesCloud';
import { saveUserTokens } from '../rest/userTokens';
import { loginSuccess } from '../session/authActions';
import type { AppThunk } from '../store/types';
import { ItemCloud } from './testing/itemCloud';

const place = { _id: 'server-1', client_id: 'places-1' };
/** Steps of the world from the deed until the cloud's answer is on the disk, and some more. */
const MOMENTS = 40;

it.each<[string, () => AppThunk]>([
  ['a change', () => postPlace({ ...place, title: 'Skerry' })],
  ['a deletion', () => deletePlace(place)],
  ['a deletion for good', () => deletePlace(place, true)],
])(
  'keeps what another device did after %s, at whatever moment of that the application ended',
  async (_what, deed) => {
    for (let moment = 0; moment < MOMENTS; moment += 1) {
      const cloud = new ItemCloud();
      cloud.fill();
      let run = await Run.start({ answer: cloud.answer });
      const signIn = () => run.store.dispatch(saveUserTokens({ token: 'token' }));
      run.store.dispatch(loginSuccess({ _id: 'u' }));
      signIn();
      run.phone.setOnline(true);
      await run.store.dispatch(downloadPlaces());
      await vi.advanceTimersByTimeAsync(1000);

      run.store.dispatch(deed());
      for (let turn = 0; turn < moment; turn += 1) {
        await Promise.resolve();
      }
      run.application.kill();
      await vi.advanceTimersByTimeAsync(60_000);
      const ofNow = cloud.lists.places.get('server-1');
      const later = { title: 'Mole', deleted: false };
      const updated_at = new Date().toISOString();
      cloud.lists.places.set('server-1', { ...place, ...ofNow, ...later, updated_at });

      run = await run.killAndStart();
      signIn();
      run.phone.setOnline(true);
      await vi.advanceTimersByTimeAsync(600_000);
      expect(run.state.offline.outbox).toEqual([]);
      expect(cloud.lists.places.get('server-1'), `killed at ${moment}`).toMatchObject(later);
      run.end();
    }
  },
  30_000,
);

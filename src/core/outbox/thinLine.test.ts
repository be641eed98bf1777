import { expect, it, vi } from 'vitest';
import { getCoreResources } from '@/app/coreData/coreResources';
import { Run } from '@/app/testing/run';
import { processNewLocation } from '@/content/location/ownPosition';
import { postPlace } from '@/content/places/placeOperations';
import { setConnection } from '../deviceState/connectivity';
import { saveUserTokens } from '../rest/userTokens';
import { loginSuccess } from '../session/authActions';
import { updateUserSettings } from '../settings/userSettingsChange';
import { ItemCloud } from './testing/itemCloud';

it.each([
  ['first', 1],
  ['second', 2],
  ['third', 0],
])(
  'brings a new place to the cloud before all else, where each third request is lost, the %s one too',
  async (_which, lost) => {
    const cloud = new ItemCloud();
    let count = 0;
    const before: string[] = [];
    const run = await Run.start({
      answer: async (request) => {
        count += 1;
        const isLost = count % 3 === lost;
        if (cloud.lists.places.size === 0) {
          before.push(`${request.method} ${new URL(request.address).pathname.split('/').at(-1)}`);
        }
        // Each request and its answer take long on such a line, and longer still until one is given up.
        await new Promise((resolve) => setTimeout(resolve, isLost ? 90_000 : 20_000));
        if (isLost) {
          throw new TypeError('Network request failed');
        }
        return cloud.answer(request);
      },
    });
    run.store.dispatch(saveUserTokens({ token: 'token' }));
    run.store.dispatch(loginSuccess({ _id: 'u', user_settings: {} }));
    run.store.dispatch(updateUserSettings({ sessionCount: 2, speedUnit: 'knots' }));
    run.store.dispatch(updateUserSettings({ speedUnit: 'kmh' }));
    run.store.dispatch(postPlace({ title: 'Skerry' }));
    run.store.dispatch(
      processNewLocation({
        latitude: 59,
        longitude: 10,
        altitude: 0,
        heading: 0,
        speed: 3,
        time: Date.now(),
      }),
    );
    run.store.dispatch(setConnection({ isInternetReachable: true }));
    run.phone.setOnline(true);
    run.store.dispatch(getCoreResources());
    await vi.advanceTimersByTimeAsync(1_800_000);
    expect(before).toEqual(Array(lost === 1 ? 2 : 1).fill('POST places'));
    expect(run.state.offline.outbox).toEqual([]);
    expect(cloud.settings).toMatchObject({ sessionCount: 2, speedUnit: 'kmh' });
    run.end();
  },
);

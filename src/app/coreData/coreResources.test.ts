import { expect, it, vi } from 'vitest';
import { postPlace } from '@/content/places/placeOperations';
import { setConnection } from '@/core/deviceState/connectivity';
import { saveUserTokens } from '@/core/rest/userTokens';
import { Run } from '../testing/run';
import { getCoreResources } from './coreResources';

it('lets the changes go first when the internet returns, then the lists one by one, and the tracks last', async () => {
  let underWay = 0;
  let most = 0;
  const run = await Run.start({
    answer: async ({ method, body }) => {
      underWay += 1;
      most = Math.max(most, underWay);
      await new Promise((resolve) => setTimeout(resolve, 1000));
      underWay -= 1;
      return [200, method === 'GET' ? [] : { ...JSON.parse(String(body)), _id: 'p' }];
    },
  });
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(postPlace({ title: 'Skerry' }));
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  run.phone.setOnline(true);
  run.store.dispatch(getCoreResources());
  await vi.advanceTimersByTimeAsync(60_000);
  const asked = run.sent.map(
    ({ method, address }) => `${method} ${new URL(address).pathname.split('/').at(-1)}`,
  );
  expect(asked).toEqual([
    'POST places',
    'GET places',
    'GET routes',
    'GET shares',
    'GET public_place',
    'GET navily_public_place',
    'GET tracks',
  ]);
  expect(most).toBe(2);
  run.end();
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { attemptSignOn, loginWithQuarnEmail } from './singleSignOn';
import { IDA, letSignOn, signedInAs } from './testing/account';

let run: Run;
beforeEach(async () => {
  run = await Run.start({ answer: () => signedInAs(IDA) });
  run.phone.setOnline(true);
});
afterEach(() => run.end());
const attempt = () => run.store.dispatch(attemptSignOn(loginWithQuarnEmail('ida@example.com')));

it('says that it led to the end', async () => {
  letSignOn(run);
  expect(await attempt()).toBe(true);
});

it('begins nothing without the internet', async () => {
  run.phone.setOnline(false);
  expect(await attempt()).toBe(false);
  expect(run.phone.alerts).toMatchObject([
    { title: 'Authentication error', message: expect.stringMatching(/check your network/) },
  ]);
  expect(run.phone.platform.signOn.authorize).not.toHaveBeenCalled();
});

it('is silent to somebody who turned back', async () => {
  expect(await attempt()).toBe(false);
  expect(run.phone.alerts).toEqual([]);
});

const noConnection = 'Cannot connect to Tovric, please check your network connection.';
it.each<[string, () => CloudAnswer | Promise<CloudAnswer>, string]>([
  ['a refusal', () => [400, { code: 201, message: 'Validation error' }], 'Validation error'],
  ['a page', () => [502, '<html>Bad gateway</html>'], 'An unknown error occurred. Please try again.'],
  ['nothing', () => Promise.reject(new TypeError('Failed to fetch')), noConnection],
  ['silence', () => new Promise(() => {}), noConnection],
])('tells the user what it means that the service answers with %s', async (_what, answer, message) => {
  letSignOn(run);
  run.answer = answer;
  const attempted = attempt();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await attempted).toBe(false);
  expect(run.phone.alerts).toMatchObject([{ message }]);
});

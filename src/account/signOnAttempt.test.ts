import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { attemptSignOn } from './signOnAttempt';
import { loginWithQuarnEmail } from './singleSignOn';
import { IDA, letSignOn, signedInAs } from './testing/account';

let run: Run;
const onStart = vi.fn();
beforeEach(async () => {
  onStart.mockClear();
  run = await Run.start({ answer: () => signedInAs(IDA) });
  run.phone.setOnline(true);
});
afterEach(() => run.end());
const attempt = () => run.store.dispatch(attemptSignOn(loginWithQuarnEmail('ida@example.com'), onStart));

it('says that it led to the end', async () => {
  letSignOn(run);
  expect(await attempt()).toBe(true);
  expect(onStart).toHaveBeenCalledOnce();
});

it('begins nothing without the internet', async () => {
  run.phone.setOnline(false);
  expect(await attempt()).toBe(false);
  expect(run.phone.alerts).toMatchObject([
    { title: 'Authentication error', message: expect.stringMatching(/check your network/) },
  ]);
  expect(onStart).not.toHaveBeenCalled();
});

it('is silent to somebody who turned back', async () => {
  expect(await attempt()).toBe(false);
  expect(run.phone.alerts).toEqual([]);
});

it.each([
  [[400, { code: 201, message: 'Validation error' }] as const, 'Validation error'],
  [[502, '<html>Bad gateway</html>'] as const, 'An unknown error occurred. Please try again.'],
])('tells what the service says to it: %j', async ([status, body], message) => {
  letSignOn(run);
  run.answer = () => [status, body];
  expect(await attempt()).toBe(false);
  expect(run.phone.alerts).toMatchObject([{ message }]);
});

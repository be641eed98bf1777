import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { checkResponse } from './apiResponses';
import { getErrorMessage, getHelpWithLogin, handleError } from './loginErrors';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it.each<[Parameters<typeof handleError>[0], unknown, RegExp, string[]]>([
  ['loginWithMagicLinkError', { code: 105, httpStatus: 401 }, /magic link you provided/, ['Close']],
  ['loginWithMagicLinkError', { code: 105, httpStatus: 400 }, /check your network/, ['Close']],
  [
    'loginWithMagicLinkError',
    { code: 201, httpStatus: 400 },
    /not registered in Tovric/,
    ['Close', 'Sign up'],
  ],
  [
    'loginWithCredentialsError',
    { code: 109, httpStatus: 401 },
    /Facebook/,
    ['Close', 'Connect with facebook'],
  ],
  ['signupWithCredentialsError', { code: 220, httpStatus: 400 }, /already registered/, ['Close', 'Log in']],
  ['signupWithFacebookError', { code: 218, httpStatus: 400 }, /privacy settings/, ['Close']],
  ['loginWithFacebookError', new TypeError('Failed to fetch'), /could not connect via Facebook/, ['Close']],
])('%s: says to %o what happened, and what can be done', (group, error, message, buttons) => {
  handleError(group, error);
  expect(run.phone.alerts).toMatchObject([{ message: expect.stringMatching(message), cancelable: true }]);
  expect(run.phone.alerts[0]?.buttons.map(({ text }) => text)).toEqual(buttons);
  expect(getErrorMessage(group, error)).toMatch(message);
});

it('knows a response by its code and status, and one that comes with any status by its code', () => {
  expect(checkResponse('VALIDATION_PHONE', { code: 207, httpStatus: 452 })).toBe(true);
  expect(checkResponse('VALIDATION_PHONE', { code: 207, httpStatus: 451 })).toBe(false);
  expect(checkResponse('JOB', { code: 905, httpStatus: 503 })).toBe(true);
  expect(checkResponse('JOB', undefined)).toBe(false);
});

it('leads whoever forgot the password to the page that helps', async () => {
  getHelpWithLogin('https://help.example');
  run.phone.alerts[0]?.buttons.at(-1)?.onPress?.();
  await vi.advanceTimersByTimeAsync(0);
  expect(vi.mocked(run.phone.platform.links.open)).toHaveBeenCalledWith('https://help.example');
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getHaveAccountPassword } from '@/core/session/accountSelectors';
import { handleSetQuarnToken, isQuarnTokenExpired } from '@/core/session/accountToken';
import { loginSuccess } from '@/core/session/authActions';
import { getTokensData, storeTokensData } from '@/core/session/tokenStorage';
import { IDA, recordActions } from './testing/account';

const actions = recordActions();
let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
  actions.length = 0;
});
afterEach(() => run.end());

it('keeps tokens in the safe, forgets those without a value and leaves those that are not named', async () => {
  await storeTokensData({ token: 't', refreshToken: 'r', tokenTimestamp: 5, quarnTokenData: { sub: 'me' } });
  await storeTokensData({ token: 'next', quarnTokenData: undefined });
  expect(await getTokensData()).toEqual({
    token: 'next',
    refreshToken: 'r',
    tokenTimestamp: 5,
    quarnTokenData: '',
  });
  await run.phone.platform.secureStore.write('tokenTimestamp', { userName: 'x', password: 'broken {' });
  expect(await getTokensData()).toEqual({
    token: '',
    refreshToken: '',
    tokenTimestamp: '',
    quarnTokenData: '',
  });
});

it.each([
  [undefined, true],
  ['2026-01-01T00:00:00.000Z', true],
  ['2026-01-01T00:00:00.001Z', false],
  ['some day', false],
])('the account token that is good until %s has run out: %s', (date, isExpired) => {
  vi.setSystemTime('2026-01-01T00:00:00.000Z');
  expect(isQuarnTokenExpired(date)).toBe(isExpired);
  run.store.dispatch(
    saveUserTokens({ token: 't', quarnTokenData: { quarnAccessTokenExpirationDate: date } }),
  );
  run.store.dispatch(handleSetQuarnToken());
  expect(actions).toContain(
    isExpired ? 'USER_TOKENS/QUARN_TOKEN_REQUEST' : 'USER_TOKENS/QUARN_TOKEN_SUCCESS',
  );
});

it('renews the account token of a phone whose clock was ahead when it came', () => {
  vi.setSystemTime('2026-01-02T02:00:00Z');
  const quarnTokenData = {
    quarnAccessTokenExpirationDate: '2026-01-02T03:00:00Z',
    quarnAccessTokenArrival: Date.now(),
  };
  run.store.dispatch(saveUserTokens({ token: 't', quarnTokenData }));
  run.store.dispatch(handleSetQuarnToken());
  expect(actions).not.toContain('USER_TOKENS/QUARN_TOKEN_REQUEST');
  vi.setSystemTime('2026-01-01T00:00:00Z');
  run.store.dispatch(handleSetQuarnToken());
  expect(actions).toContain('USER_TOKENS/QUARN_TOKEN_REQUEST');
});

it.each([
  [{ sso_migrated: true, login_options: ['password'] }, 'false', false],
  [{ sso_migrated: true }, 'true', true],
  [{ sso_migrated: true, login_options: ['password'] }, 'tr', false],
  [{ sso_migrated: false, login_options: ['facebook', 'password'] }, 'false', true],
  [{ sso_migrated: false }, 'true', false],
])('an account with %o and the claim "%s" has a password: %s', (user, has_brand_account, hasPassword) => {
  run.store.dispatch(loginSuccess({ ...IDA, ...user }));
  run.store.dispatch(saveUserTokens({ token: 't', quarnTokenData: { has_brand_account } }));
  expect(getHaveAccountPassword(run.state)).toBe(hasPassword);
});

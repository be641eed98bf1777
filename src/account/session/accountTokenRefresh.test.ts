import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { signIn } from '@/chart/engine/testing/signedIn';
import { clearUserTokens, getUserQuarnData, refreshUserQuarnTokenRequest } from '@/core/rest/userTokens';
import { letSignOn } from '../testing/account';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());
const settled = () => vi.advanceTimersByTimeAsync(0);

describe('fresh account tokens', () => {
  const session = { sub: 'q1', quarnAccessToken: 'a1', quarnRefreshToken: 'r1' };
  const refresh = (answer: () => Promise<unknown>) => {
    const asked = vi.fn(answer);
    run.phone.platform.signOn.refresh = asked as typeof run.phone.platform.signOn.refresh;
    return asked;
  };
  const ask = async () => {
    run.store.dispatch(refreshUserQuarnTokenRequest());
    await settled();
  };
  const tokens = () => getUserQuarnData(run.state);
  const fresh = { accessToken: 'a2', refreshToken: '', accessTokenExpirationDate: '2030-01-01T00:00:00Z' };

  it('come once for all who ask, and keep the old key to the next ones', async () => {
    await signIn(run, { _id: 'u1' }, session);
    let answer: (tokens: unknown) => void = () => {};
    const asked = refresh(
      () =>
        new Promise((resolve) => {
          answer = resolve;
        }),
    );
    await ask();
    await ask();
    answer(fresh);
    await settled();
    expect(asked).toHaveBeenCalledTimes(1);
    expect(tokens()).toMatchObject({ sub: 'q1', quarnAccessToken: 'a2', quarnRefreshToken: 'r1' });
    expect(run.phone.engine.TelvarUtils.setJWTToken).toHaveBeenLastCalledWith('a2');
  });

  it('are not asked for without a session at the account service', async () => {
    await signIn(run);
    const asked = refresh(async () => fresh);
    await ask();
    expect(asked).not.toHaveBeenCalled();
    expect(run.phone.platform.signOn.authorize).not.toHaveBeenCalled();
  });

  it.each([
    ['the same user', 'q1', 'account-access'],
    ['somebody else', 'q2', 'a1'],
  ])('come with a new sign-in of %s: %s, %s', async (_who, sub, accessToken) => {
    await signIn(run, { _id: 'u1' }, session);
    letSignOn(run, { sub });
    refresh(() => Promise.reject({ message: '', code: 'invalid_grant' }));
    await ask();
    expect(tokens()).toMatchObject({ sub: 'q1', quarnAccessToken: accessToken });
  });

  it('come to nobody who has signed out meanwhile', async () => {
    await signIn(run, { _id: 'u1' }, session);
    refresh(async () => {
      run.store.dispatch(clearUserTokens());
      return fresh;
    });
    await ask();
    expect(tokens()).toBeUndefined();
    expect(run.phone.disk.secrets.size).toBe(0);
  });
});

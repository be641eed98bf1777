import { afterEach, describe, expect, it, vi } from 'vitest';
import { getCoreResources } from '@/app/coreData/coreResources';
import { PERSIST_STORE_FOLDER } from '@/app/createApplication';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { refreshUserQuarnTokenSuccess } from '@/core/rest/userTokens';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import type { User } from '@/core/session/user';
import { delay } from '@/measures/time';
import { lostNetwork } from '@/platform/http/lostNetwork';
import { createDisk } from '@/platform/testing/testPlatform';
import { languageChange } from '../language';

let run: Run;
afterEach(() => run?.end());

/** A phone on which somebody had signed in before it was switched off. */
const signedInDisk = (user: User, tokens: Record<string, unknown> = {}) => {
  const disk = createDisk();
  disk.entries.set(`${PERSIST_STORE_FOLDER}/auth`, JSON.stringify({ user: { _id: 'u1', ...user } }));
  for (const [name, value] of Object.entries({ token: 'jwt', refreshToken: 'next', ...tokens })) {
    disk.secrets.set(name, {
      userName: name,
      password: typeof value === 'string' ? value : JSON.stringify(value),
    });
  }
  return disk;
};
const settled = () => vi.advanceTimersByTimeAsync(0);

describe('the start of a session', () => {
  it("signs out whose account tokens can't be refreshed any more", async () => {
    run = await Run.start({ disk: signedInDisk({}, { quarnTokenData: { quarnAccessToken: 'a' } }) });
    await settled();
    expect(getIsLoggedIn(run.state)).toBe(false);
    expect(run.phone.disk.secrets.size).toBe(0);
  });

  it('keeps somebody signed in whose sign-in needed no account tokens', async () => {
    run = await Run.start({ disk: signedInDisk({ sso_migrated: true }) });
    await settled();
    expect(getIsLoggedIn(run.state)).toBe(true);
    expect(run.state.deepLinking.stackCompleted).toBe(true);
    expect(run.phone.alerts).toEqual([]);
  });

  it('asks an account of earlier days to move, with buttons only', async () => {
    run = await Run.start({ disk: signedInDisk({ email: 'ida@example.com' }) });
    await settled();
    expect(run.phone.alerts).toMatchObject([{ title: 'Account migration', cancelable: false }]);
    run.phone.setOnline(true);
    run.phone.alerts[0]?.buttons.at(-1)?.onPress?.();
    await settled();
    expect(run.phone.platform.signOn.authorize).toHaveBeenCalledWith(
      expect.objectContaining({ additionalParameters: { prompt: 'login', login_hint: 'ida@example.com' } }),
    );
  });

  it('keeps refreshed account tokens for the next start', async () => {
    run = await Run.start({
      disk: signedInDisk({}, { quarnTokenData: { sub: 'me', quarnRefreshToken: 'old' } }),
    });
    await settled();
    run.store.dispatch(refreshUserQuarnTokenSuccess('a1', 'r1', 'then'));
    run.store.dispatch(refreshUserQuarnTokenSuccess('a2', 'r2', 'later'));
    await settled();
    expect(JSON.parse(run.phone.disk.secrets.get('quarnTokenData')?.password ?? '')).toEqual({
      sub: 'me',
      quarnAccessToken: 'a2',
      quarnRefreshToken: 'r2',
      quarnAccessTokenExpirationDate: 'later',
    });
  });

  it.each([
    ['', 0],
    [', also where the first question after it is lost', 1],
  ])('leaves to the account the language that another device has chosen meanwhile%s', async (_case, lost) => {
    const user = { _id: 'u1', sso_migrated: true };
    // So far both have followed their own languages.
    const disk = signedInDisk({
      ...user,
      user_settings: { useSystemLanguage: true, selectedLanguage: 'fr' },
    });
    let user_settings: object = { useSystemLanguage: false, selectedLanguage: 'fr' };
    let left = lost;
    run = await Run.start({
      disk,
      prepare: ({ platform }) => {
        // On such a line the application's flags take their time, too.
        vi.spyOn(platform.remoteConfig, 'fetch').mockImplementation(() => delay(lost * 30_000));
      },
      answer: ({ method, body }) => {
        if (left-- > 0) throw lostNetwork('Out of range');
        if (method === 'PUT') ({ user_settings } = JSON.parse(String(body)));
        return [200, { ...user, user_settings }];
      },
    });
    await settled();
    run.phone.setOnline(true);
    run.store.dispatch(setConnection({ isInternetReachable: true }));
    run.store.dispatch(getCoreResources());
    await vi.advanceTimersByTimeAsync(60_000);
    expect(user_settings).toMatchObject({ useSystemLanguage: false, selectedLanguage: 'fr' });
  });

  it('waits, signed out, with the first screens ready', async () => {
    run = await Run.start();
    await settled();
    expect(run.state.deepLinking.stackCompleted).toBe(true);
    expect(run.state.auth.userCountry).toBe('GB');
  });
});

it.each([
  [true, 'fr', 'en', 'fr'],
  [true, 'fr', 'fr', undefined],
  [false, 'fr', 'it', undefined],
  [false, 'fr', 'nb', 'en'],
  [true, 'de', 'it', 'en'],
  [true, 'de', 'en', undefined],
])(
  'following the phone: %s, which speaks %s, with %s selected: switches to %s',
  (useSystemLanguage, phoneLanguage, selectedLanguage, result) => {
    const settings = { useSystemLanguage, selectedLanguage };
    expect(languageChange(settings, phoneLanguage)?.selectedLanguage).toBe(result);
  },
);

import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { letSignOn } from '@/account/testing/account';
import { Run } from '@/app/testing/run';
import { onBackgroundStateChange, onLocation } from '@/core/location/locationState';
import { clearUserTokens, getUserQuarnData, refreshUserQuarnTokenRequest } from '@/core/rest/userTokens';
import { geolocateSuccess, setCamera } from '../camera/mapState';
import { ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL } from '../mapConstants';
import { signIn } from './testing/signedIn';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());
const settled = () => vi.advanceTimersByTimeAsync(0);

describe('the camera at the start', () => {
  const position = { latitude: 59, longitude: 10, altitude: 0, heading: 0, speed: 0, time: 1 };
  const zoom = () => run.state.map.camera.zoom;
  const comeBack = () => run.store.dispatch(onBackgroundStateChange(false));

  it('comes close once the position is known, unless it was closer or the user has moved it', async () => {
    await signIn(run);
    comeBack();
    expect(zoom()).toBe(2);
    run.store.dispatch(onLocation(position));
    expect(zoom()).toBe(ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL);
    run.store.dispatch(setCamera({ zoom: 15 }));
    comeBack();
    expect(zoom()).toBe(15);
    run.store.dispatch(setCamera({ zoom: 8, userInitiated: true }));
    comeBack();
    expect(zoom()).toBe(8);
  });

  it.each([
    ['there is no position to come', () => run.store.dispatch(geolocateSuccess(true))],
    ['nobody is signed in', () => run.store.dispatch(onLocation(position))],
  ])('stays where it is when %s', (_when, prepare) => {
    prepare();
    comeBack();
    expect(zoom()).toBe(2);
  });
});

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

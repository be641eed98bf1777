import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { constructEndpoint, deleteItemEffect, fetchOpts, fetchParams, networkRequest } from '.';
import { clearUserTokens, saveUserTokens } from './userTokens';

const jwt = (claims: object) => `e30.${btoa(JSON.stringify(claims))}.x`;
const fresh = jwt({ exp: 2000 });

describe('a request to the cloud', () => {
  let run: Run;
  beforeEach(async () => {
    run = await Run.start();
    run.sent.length = 0;
  });
  afterEach(() => run.end());

  const tokensSent = () => run.sent.map(({ headers }) => headers['x-api-token']);

  it('refreshes the token once after a 401, repeats, and keeps the new pair for the next start', async () => {
    run.store.dispatch(saveUserTokens({ token: 'old', refreshToken: 'once' }));
    run.answer = ({ address, headers }) => {
      if (address.endsWith('/oauth/tokens')) {
        return [200, { access_token: fresh, refresh_token: 'next' }];
      }
      return headers['x-api-token'] === fresh ? [200, { fine: true }] : [401, { message: 'expired' }];
    };
    await expect(networkRequest('http://cloud/user', 'GET', { token: 'old' })).resolves.toEqual({
      fine: true,
    });
    expect(tokensSent()).toEqual(['old', undefined, fresh]);
    expect(run.phone.disk.secrets.get('refreshToken')?.password).toBe('next');
    expect(run.phone.disk.secrets.get('token')?.password).toBe(fresh);
  });

  it('sends twice and changes nothing without a refresh token', async () => {
    run.answer = () => [401, { code: 7 }];
    const before = run.state.userTokens;
    await expect(networkRequest('http://cloud/user', 'GET')).rejects.toEqual({ code: 7, httpStatus: 401 });
    expect(run.sent).toHaveLength(2);
    expect(run.state.userTokens).toBe(before);
  });

  it('repeats once even when the refresh is refused, and does not loop', async () => {
    run.store.dispatch(saveUserTokens({ token: 'old', refreshToken: 'used-up' }));
    run.answer = () => [401, {}];
    await expect(networkRequest('http://cloud/user', 'GET', { token: 'old' })).rejects.toMatchObject({
      httpStatus: 401,
    });
    expect(run.sent).toHaveLength(3);
    expect(run.state.userTokens).toMatchObject({
      token: 'old',
      refreshToken: 'used-up',
      error: { httpStatus: 401 },
    });
  });

  it('renews a token that is good for one use by turns, for requests that go out together', async () => {
    let valid = 1;
    run.store.dispatch(saveUserTokens({ token: 'old', refreshToken: '1' }));
    run.answer = async ({ address, headers, body }) => {
      if (!address.endsWith('/oauth/tokens')) {
        return headers['x-api-token'] === 'old' ? [401, {}] : [200, {}];
      }
      if (JSON.parse(String(body)).refresh_token !== String(valid)) {
        return [401, {}];
      }
      valid += 1;
      const refresh_token = String(valid);
      // The good news may well arrive after the bad.
      await new Promise((resolve) => setTimeout(resolve, 500));
      return [200, { access_token: fresh, refresh_token }];
    };
    const requests = ['places', 'routes', 'tracks'].map((name) =>
      networkRequest(`http://cloud/${name}`, 'GET', { token: 'old' }),
    );
    await vi.advanceTimersByTimeAsync(5000);
    await expect(Promise.all(requests)).resolves.toEqual([{}, {}, {}]);
    expect(run.phone.disk.secrets.get('refreshToken')?.password).toBe(String(valid));
  });

  it.each<[string, CloudAnswer]>([
    ['fails', [503, {}]],
    ["is hidden behind a harbor's sign-in page", [200, '<html>']],
  ])('takes no session for ended while the token service %s', async (_how, renewal) => {
    run.store.dispatch(saveUserTokens({ token: 'old', refreshToken: 'good' }));
    run.answer = ({ address }) => (address.endsWith('/oauth/tokens') ? renewal : [401, {}]);
    const error = await networkRequest('http://cloud/user', 'GET', { token: 'old' }).catch(
      (reason) => reason,
    );
    expect(error).toBeInstanceOf(Error);
    expect(error).not.toHaveProperty('httpStatus');
  });

  it('forgets a refresh that ends after the user has left', async () => {
    let answerRefresh = () => {};
    run.answer = ({ address }) =>
      address.endsWith('/oauth/tokens')
        ? new Promise((resolve) => {
            answerRefresh = () => resolve([200, { access_token: fresh, refresh_token: 'next' }]);
          })
        : [401, {}];
    run.store.dispatch(saveUserTokens({ token: 'old', refreshToken: 'once' }));
    const request = networkRequest('http://cloud/user', 'GET', { token: 'old' }).catch(() => {});
    await vi.advanceTimersByTimeAsync(0);
    run.store.dispatch(clearUserTokens());
    answerRefresh();
    await request;
    expect(run.state.userTokens.token).toBeUndefined();
    expect(run.phone.disk.secrets.size).toBe(0);
  });

  it.each([
    ['an empty answer', 204, '', {}],
    ['a page in place of JSON', 401, '<html>', { url: 'http://cloud/x', body: '<html>' }],
    ['an empty refusal', 404, '', { httpStatus: 404 }],
  ])('reads %s', async (_what, status, body, result) => {
    run.answer = () => [status, body];
    const outcome = await networkRequest('http://cloud/x', 'GET').catch((error: unknown) => error);
    expect(outcome).toMatchObject(result);
    expect(run.sent).toHaveLength(1);
  });
});

describe('request options', () => {
  it('writes parameters as the cloud reads them', () => {
    expect(fetchParams({ a: 1, b: undefined, c: 'two words', d: null })).toBe('a=1&c=two%20words&d=null');
    expect(constructEndpoint('http://cloud/x', {})).toBe('http://cloud/x');
  });

  it.each([
    [{ token: 'a', omitHeaders: true }, { 'Content-Type': 'application/json' }],
    [
      { token: 'a', bearer: true },
      { 'Content-Type': 'application/json', Authorization: 'Bearer a' },
    ],
    [
      { token: 'a', headers: { 'Content-Type': 'multipart/form-data' } },
      { 'Content-Type': 'multipart/form-data', 'x-api-token': 'a' },
    ],
  ])('sends %j as %j', (wishes, headers) => {
    expect(fetchOpts(wishes).headers).toEqual(headers);
  });

  it.each([
    [0, undefined],
    [false, undefined],
    ['', undefined],
    [{}, '{}'],
    ['text', '"text"'],
  ])('takes the body %j as %j', (body, text) => expect(fetchOpts({ body }).body).toBe(text));

  it('lets no id change where a deletion goes', () => {
    const { url } = deleteItemEffect('routes')({ _id: '../users?x#' }, 'token');
    expect(url).toMatch(/api\/v2\/routes\/\.\.%2Fusers%3Fx%23\?delete_permanently=false$/);
    expect(deleteItemEffect('connected_devices')({ _id: '7' }, 'token').url).toMatch(
      /api\/v1\/connected_devices\/7$/,
    );
  });
});

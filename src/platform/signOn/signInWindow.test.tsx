import { afterEach, expect, it, vi } from 'vitest';
import { showInWindow, windowReturnAddress } from './signInWindow';

afterEach(() => vi.unstubAllGlobals());

const openWindow = () => {
  const opened = { closed: false, close: vi.fn() };
  vi.stubGlobal('open', () => opened);
  return opened;
};
const answer = (query: string) =>
  new BroadcastChannel('oidc-auth').postMessage(`${windowReturnAddress()}${query}`);

it('gives each attempt its own answer, though an earlier one still listens', async () => {
  const earlier = openWindow();
  const first = showInWindow('https://account.example/authorize?state=one', windowReturnAddress());
  openWindow();
  const second = showInWindow('https://account.example/authorize?state=two', windowReturnAddress());
  answer('?code=c&state=two');
  expect(await second).toMatch(/code=c/);
  earlier.closed = true;
  expect(await first).toBeNull();
});

it('fails when the browser opens no window', async () => {
  vi.stubGlobal('open', () => null);
  await expect(showInWindow('https://account.example', '')).rejects.toMatchObject({ code: 'window_blocked' });
});

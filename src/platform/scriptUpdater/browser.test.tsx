import { expect, it, vi } from 'vitest';
import { lostNetwork } from '../http/lostNetwork';
import { scriptUpdater } from './browser';

const pageOf = (script: string) => `<p>Boating</p><script src="/_expo/${script}" defer></script>`;

it.each([
  ['while the server names a newer version', pageOf('newer.js'), true],
  [
    'while it still names this one: a restart would only bring the same, again and again',
    pageOf('this.js'),
    false,
  ],
  ["while a harbor's sign-in page answers", '<p>Welcome to the harbor</p>', false],
])('takes code that is gone for replaced, or waits for it, %s', async (_case, page, isReplaced) => {
  document.body.innerHTML = pageOf('this.js');
  vi.stubGlobal('fetch', async (address: string) =>
    address.endsWith('/Screen.js') ? new Response('', { status: 404 }) : new Response(page),
  );
  expect(await scriptUpdater.isReplaced(lostNetwork('/Screen.js'))).toBe(isReplaced);
  vi.unstubAllGlobals();
  document.body.innerHTML = '';
});

import { expect, it } from 'vitest';
import { isLostNetwork } from '../http/lostNetwork';
import { fetchCode } from './fetchCode';

const ADDRESS = '/Screen.js';
const tell = (kind: 'load' | 'error') =>
  document.querySelector(`script[src="${ADDRESS}"]`)?.dispatchEvent(new Event(kind));
const refuse = () =>
  window.dispatchEvent(
    new ErrorEvent('error', { filename: new URL(ADDRESS, location.href).href, cancelable: true }),
  );

it.each([
  ['did not come', () => tell('error')],
  ["came as a harbor's sign-in page", () => refuse() && tell('load')],
])('asks again for code that %s', async (_case, fail) => {
  const both = [fetchCode(ADDRESS), fetchCode(ADDRESS)];
  expect(document.querySelectorAll('script')).toHaveLength(1);
  fail();
  for (const { reason } of (await Promise.allSettled(both)) as PromiseRejectedResult[]) {
    expect(isLostNetwork(reason)).toBe(true);
  }
  const again = fetchCode(ADDRESS);
  tell('load');
  await again;
});

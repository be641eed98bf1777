import { expect, it } from 'vitest';
import { identity } from './browser';

it('has an id for this run where a page may store nothing', async () => {
  // As here: there is no database at all.
  expect(globalThis).not.toHaveProperty('indexedDB');
  const id = await identity.uniqueId();
  expect(id).toMatch(/^[\w-]{36}$/);
  expect(await identity.uniqueId()).toBe(id);
});

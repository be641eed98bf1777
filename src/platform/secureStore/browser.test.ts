import { expect, it, vi } from 'vitest';
import { secureStore } from './browser';

const database = vi.hoisted(() => ({ rows: new Map<string, unknown>(), fails: true }));
vi.mock('../browserDatabase/browserDatabase', () => ({
  browserTable: () => ({
    async get(key: string) {
      if (database.fails) throw new Error('The connection was lost');
      return database.rows.get(key) ?? null;
    },
    put: async (key: string, value: unknown) => database.rows.set(key, value),
  }),
}));

it('opens again after the browser has refused its key once', async () => {
  const credential = { userName: 'ida', password: 'aye-aye' };
  await expect(secureStore.write('token', credential)).rejects.toThrow('lost');
  database.fails = false;
  await secureStore.write('token', credential);
  expect(await secureStore.read('token')).toEqual(credential);
});

import { expect, it, vi } from 'vitest';

/** As an iPhone keeps it: an entry stays as open as it was made. */
const chain = vi.hoisted(() => ({
  entries: new Map<string, { value: string; isOpen: boolean }>(),
  isLocked: false,
  isClosed: false,
  comeToFront: () => {},
}));
vi.mock('expo-secure-store', () => {
  const find = (key: string) => {
    const entry = chain.entries.get(key);
    if (chain.isClosed || (entry && chain.isLocked && !entry.isOpen)) {
      throw new Error('User interaction is not allowed.');
    }
    return entry;
  };
  return {
    AFTER_FIRST_UNLOCK: 0,
    getItemAsync: async (key: string) => find(key)?.value ?? null,
    async setItemAsync(key: string, value: string, { keychainAccessible = 5 } = {}) {
      chain.entries.set(key, { value, isOpen: find(key)?.isOpen ?? keychainAccessible === 0 });
    },
    deleteItemAsync: async (key: string) => chain.entries.delete(key),
  };
});
vi.mock('../appState/toolkit', () => ({
  appState: {
    subscribe: (listener: (isActive: boolean) => void) => {
      chain.comeToFront = () => listener(true);
    },
  },
}));
const { secureStore } = await import('./phone');

const credential = (password: string) => ({ userName: 'token', password });

it('keeps secrets within reach of a phone that lies locked, also those of earlier versions', async () => {
  chain.entries.set('token', { value: '{"edition":3,"pieces":1}', isOpen: false });
  chain.entries.set('token.3.0', { value: JSON.stringify(credential('of-old')), isOpen: false });
  expect(await secureStore.read('token')).toEqual(credential('of-old'));

  chain.isLocked = true;
  expect(await secureStore.read('token')).toEqual(credential('of-old'));
  await secureStore.write('token', credential('x'.repeat(2000)));
  expect(await secureStore.read('token')).toEqual(credential('x'.repeat(2000)));
  chain.isLocked = false;
  await secureStore.remove('token');
  expect([...chain.entries]).toEqual([]);
});

it('writes later what the safe has refused, unless it is not wanted any more', async () => {
  chain.isClosed = true;
  await expect(secureStore.write('token', credential('renewed'))).rejects.toThrow();
  await expect(secureStore.write('other', credential('gone'))).rejects.toThrow();
  chain.isClosed = false;
  await secureStore.remove('other');
  chain.comeToFront();
  expect([await secureStore.read('token'), await secureStore.read('other')]).toEqual([
    credential('renewed'),
    null,
  ]);
});

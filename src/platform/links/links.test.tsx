import { Linking } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { links } from './toolkit';

afterEach(() => vi.restoreAllMocks());

it("takes the link that launched the application out of a browser's address, where a reload would use it again", async () => {
  const address = `${window.location.origin}/#!/login/magic-link/ida/once`;
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue(address);
  window.history.replaceState(null, '', address);
  expect(await links.launchAddress()).toBe(address);
  expect(window.location.href).toBe(`${window.location.origin}/`);
});

it('knows that an address without a path is no link', async () => {
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue('https://boats.example/');
  expect(await links.launchAddress()).toBeNull();
});

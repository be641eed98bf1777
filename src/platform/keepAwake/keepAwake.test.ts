import { expect, it, vi } from 'vitest';
import { keepAwake } from './keepAwake';

const device = vi.hoisted(() => ({ tags: new Set<string>(), isLit: false }));
vi.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (tag: string) => {
    if (device.tags.size === 0) device.isLit = true;
    device.tags.add(tag);
  },
  deactivateKeepAwake: async (tag: string) => {
    if (!device.tags.delete(tag)) throw new Error('has not activated yet');
    device.isLit = false;
  },
}));

it('keeps a window awake that was made anew, until the user wants it otherwise', async () => {
  await keepAwake(true);
  expect(device.isLit).toBe(true);
  device.isLit = false;
  await keepAwake(true);
  expect(device.isLit).toBe(true);
  await Promise.all([keepAwake(true), keepAwake(false)]);
  expect(device.isLit).toBe(false);
});

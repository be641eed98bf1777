import { afterEach, expect, it, vi } from 'vitest';

afterEach(() => {
  vi.unstubAllEnvs();
  vi.resetModules();
});

it.each([
  ['true', false, ''],
  ['', true, 'quayplumbs'],
])('has developer aids only where no user gets them, production: %s', async (production, isOn, password) => {
  vi.stubEnv('EXPO_PUBLIC_PRODUCTION_BUILD', production);
  vi.stubEnv('EXPO_PUBLIC_DEVELOPER_SWITCHES', 'DEBUG_SARDEL,DEBUG_DUMP_STORE');
  vi.resetModules();
  const switches = await import('./switches');
  expect([switches.DEBUG_DUMP_STORE, switches.DEBUG_DOWNLOADS]).toEqual([isOn, false]);
  expect((await import('../config/buildSettings')).DEBUG_WIFI_PASSWORD).toBe(password);
});

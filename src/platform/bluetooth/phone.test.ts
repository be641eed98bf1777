import { expect, it, vi } from 'vitest';
import { bluetooth } from './phone';

/** As on Android: what waits when a link ends is forgotten, and never answered. */
const phone = vi.hoisted(() => ({ hearers: new Set<(event: { peripheral: string }) => void>() }));
vi.mock('react-native', () => ({ Platform: { OS: 'android' } }));
vi.mock('react-native-ble-manager', () => {
  const wait = () => new Promise(() => {});
  return {
    default: {
      start: async () => {},
      onDisconnectPeripheral: (listener: (event: { peripheral: string }) => void) => {
        phone.hearers.add(listener);
        return { remove: () => void phone.hearers.delete(listener) };
      },
      read: wait,
      write: wait,
      writeWithoutResponse: wait,
      requestConnectionPriority: wait,
    },
    BleScanMode: {},
    ConnectionPriority: {},
  };
});

const at = { service: '180a', characteristic: '2a28' };
it.each([
  ['read', () => bluetooth.read('AA:01', at)],
  ['write', () => bluetooth.write('AA:01', at, new Uint8Array(6))],
  ['packet', () => bluetooth.writeUnacknowledged('AA:01', at, new Uint8Array(20))],
  ['wish for speed', () => bluetooth.hurry('AA:01')],
])('a %s fails when its own link ends', async (_name, ask) => {
  const asked = ask().then(
    () => 'answered',
    () => 'failed',
  );
  await vi.waitFor(() => expect(phone.hearers.size).toBe(1));
  const lose = (peripheral: string) => {
    for (const hear of [...phone.hearers]) hear({ peripheral });
  };
  lose('AA:02');
  expect(await Promise.race([asked, new Promise((resolve) => setTimeout(resolve, 5, 'waiting'))])).toBe(
    'waiting',
  );
  lose('aa:01');
  expect([await asked, phone.hearers.size]).toEqual(['failed', 0]);
});

import { expect, it, vi } from 'vitest';
import { files } from './phone';

/** What Android's applications hand over, and what lies on the disk. */
const phone = vi.hoisted(() => ({
  handed: new Map([
    ['content://mail/7', { text: '<gpx/>', size: 6 }],
    ['content://maps/8', { text: '<gpx>…</gpx>', size: 0 }],
  ]),
  disk: new Map<string, string>(),
}));
vi.mock('react-native', () => ({ Platform: { OS: 'android' } }));
vi.mock('expo', () => ({ requireNativeModule: () => ({}) }));
vi.mock('expo-file-system', () => {
  class File {
    constructor(readonly uri: string) {}
    parentDirectory = { create: () => {} };
    get exists() {
      return phone.disk.has(this.uri);
    }
    get size() {
      return phone.disk.get(this.uri)?.length ?? 0;
    }
    async copy(place: File) {
      const { text = '', size } = phone.handed.get(this.uri) ?? {};
      phone.disk.set(place.uri, text.slice(0, size));
    }
    bytes = async () => new TextEncoder().encode(phone.handed.get(this.uri)?.text);
    open = () => ({
      writeBytes: (bytes: Uint8Array) =>
        phone.disk.set(this.uri, phone.disk.get(this.uri) + new TextDecoder().decode(bytes)),
      close: () => {},
    });
  }
  return { File, FileMode: {} };
});

it('takes a file whole, also from an application that writes it while it is read', async () => {
  await files.copy('content://mail/7', '/documents/mail.gpx');
  await files.copy('content://maps/8', '/documents/maps.gpx');
  expect([...phone.disk.values()]).toEqual(['<gpx/>', '<gpx>…</gpx>']);
});

import { beforeEach, expect, it, vi } from 'vitest';
import { createDisk, createTestPlatform } from '../testing/testPlatform';

const NOON = Date.parse('2027-06-01T12:00Z');

beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
});

it('lists what lies in a folder itself, with the sizes in bytes and the times of writing', async () => {
  const { files } = createTestPlatform().platform;
  await files.writeText(`${files.documents}/Inbox/Åland.gpx`, '<gpx/>');
  await files.writeText(`${files.documents}/æ.txt`, 'æ');
  expect(await files.list(files.documents)).toEqual([
    { name: 'Inbox', isFolder: true, size: 0, modified: 0 },
    { name: 'æ.txt', isFolder: false, size: 2, modified: NOON },
  ]);
});

it('reads a part of a file that another application hands over, up to its end', async () => {
  const { platform, disk } = createTestPlatform();
  disk.files.set('content://mail/7', 'Skjærgård');
  const copy = `${platform.files.temporary}/7.txt`;
  await platform.files.copy('content://mail/7', copy);
  const bytes = await platform.files.readBytes(copy, { start: 7, length: 100 });
  expect(new TextDecoder().decode(bytes)).toBe('ård');
});

it('finds a stored path again after a restart, wherever the folder is by then', async () => {
  const disk = createDisk();
  await createTestPlatform(disk).platform.files.writeText('photos/1.jpg', '…');
  const { files } = createTestPlatform(disk).platform;
  expect(await files.exists(`${files.documents}/photos/1.jpg`)).toBe(true);
  await files.remove('photos');
  expect(await files.exists('photos/1.jpg')).toBe(false);
});

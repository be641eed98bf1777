import { expect, it, vi } from 'vitest';
import { lostNetwork } from '../http/lostNetwork';
import { createTestFiles } from '../testing/testFiles';
import { createPhotos } from './createPhotos';

const PICKED = {
  'jpeg.jpg': '\xff\xd8\xff\xe0',
  'png.png': '\x89PNG',
  'named.jpg': 'RIFF1234WEBP',
  'phone.heic': '1234ftypheic',
  'page.jpg': 'Not found',
  'broken.jpg': '\xff\xd8\xff',
  'large.jpg': '\xff\xd8\xff\xe0',
};
const phone = vi.hoisted((): { failure?: Error } => ({}));
vi.mock('expo-image-picker', () => ({
  UIImagePickerPreferredAssetRepresentationMode: {},
  launchImageLibraryAsync: async () => {
    if (phone.failure) throw phone.failure;
    return {
      assets: Object.keys(PICKED).map((fileName) => ({
        uri: `content:${fileName}`,
        fileName,
        width: fileName === 'broken.jpg' ? 0 : 100,
      })),
    };
  },
}));

it('takes pictures that every device draws and that find room, and names the others', async () => {
  const disk = new Map(Object.entries(PICKED).map(([name, text]) => [`content:${name}`, text]));
  const files = createTestFiles(disk);
  const readBytes = async (path: string) => Buffer.from(await files.readText(path), 'latin1');
  const onLeftOut = vi.fn();
  const copy = async (path: string, destination: string) => {
    await files.copy(path, destination);
    if (path.endsWith('large.jpg')) throw new Error('No space left on the device');
  };
  const photos = await createPhotos({ ...files, readBytes, copy }).pick(onLeftOut);
  expect(await Promise.all(photos.map(({ path }) => files.readText(path)))).toEqual(
    Object.values(PICKED).slice(0, 3),
  );
  expect(onLeftOut.mock.calls).toEqual([
    [['phone.heic', 'page.jpg', 'broken.jpg'], 'unreadable'],
    [['large.jpg'], 'not copied'],
  ]);
  expect(await files.list('photos')).toHaveLength(3);
});

it.each([
  ['not handed over', 'the phone could not get at the photos', new Error('Failed to read picked image')],
  ['no internet', 'a browser could not fetch what they are chosen with', lostNetwork('picker.js')],
])('says "%s" where %s', async (why, _case, failure) => {
  phone.failure = failure;
  const onLeftOut = vi.fn();
  expect(await createPhotos(createTestFiles(new Map())).pick(onLeftOut)).toEqual([]);
  expect(onLeftOut.mock.calls).toEqual([[[], why]]);
});

import type { Files } from '../files/files';
import type { Photos } from './photos';

/** Another one each time, also when the clock is set back. */
const newName = () => `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`;

/** The picker's own copies lie where the system empties. */
export const createPhotos = (files: Files): Photos => ({
  async pick() {
    const { launchImageLibraryAsync, UIImagePickerPreferredAssetRepresentationMode } = await import(
      'expo-image-picker'
    );
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: ['images'],
      allowsMultipleSelection: true,
      orderedSelection: true,
      quality: 1,
      // An iPhone's own format would be sent as what it isn't.
      preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
    });
    return Promise.all(
      (assets ?? []).map(async ({ uri, mimeType }) => {
        const path = `photos/${newName()}.${mimeType === 'image/png' ? 'png' : 'jpg'}`;
        await files.copy(uri, path);
        return { path };
      }),
    );
  },
  positionOf: async (path) => (await import('./position')).readPosition(await files.readBytes(path)),
});

import { copyText } from '../clipboard/browser';
import { files } from '../files/browser';
import type { ShareSheet } from './shareSheet';

/** Long enough for a slow disk to have taken the whole file. */
const DOWNLOAD_TIME = 60_000;

/** A browser puts the file among the user's downloads. */
export const shareSheet: ShareSheet = {
  async shareFile(path, type) {
    const address = URL.createObjectURL(new Blob([new Uint8Array(await files.readBytes(path))], { type }));
    const link = document.createElement('a');
    link.href = address;
    link.download = path.slice(path.lastIndexOf('/') + 1);
    link.click();
    setTimeout(() => URL.revokeObjectURL(address), DOWNLOAD_TIME);
    // Nobody else empties this cache.
    await files.remove(path);
    return true;
  },
  async shareText({ title, message, url }) {
    try {
      if (navigator.share) {
        await navigator.share({ title, text: message, url });
        return 'shared';
      }
    } catch (error) {
      const reason = error instanceof DOMException ? error.name : '';
      if (reason === 'AbortError') {
        return 'dismissed';
      }
      // The press that asked for it may be too long ago for a sheet: the link came over a slow network.
      if (reason !== 'NotAllowedError') {
        throw error;
      }
    }
    return copyText(message).then(
      () => 'copied',
      () => 'refused',
    );
  },
};

import { platform } from '@/platform';
import { fetchFile } from '../items/fetchFile';

/** Whether the very file lies at an address too. One that can't be had from there counts as another one. */
export const isSamePicture = async (path: string, url: string): Promise<boolean> => {
  const { files } = platform();
  const copy = `${files.temporary}/compared-${path.slice(path.lastIndexOf('/') + 1)}`;
  try {
    await fetchFile(url, copy);
    const [ours, theirs] = await Promise.all([path, copy].map((file) => files.sha1sum(file)));
    return ours === theirs;
  } catch {
    return false;
  } finally {
    await files.remove(copy).catch(() => {});
  }
};

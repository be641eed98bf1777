import { platform } from '@/platform';

const fetched = (url: string, destination: string) =>
  new Promise<void>((resolve, reject) => {
    platform()
      // Its headers let it end with the application.
      .downloads.start({ id: destination, url, destination, headers: {} })
      .listen({ onDone: resolve, onError: reject });
  });

/** Whether the very file lies at an address too. One that can't be had from there counts as another one. */
export const isSamePicture = async (path: string, url: string): Promise<boolean> => {
  const { files } = platform();
  const copy = `${files.temporary}/compared-${path.slice(path.lastIndexOf('/') + 1)}`;
  try {
    await fetched(url, copy);
    const [ours, theirs] = await Promise.all([path, copy].map((file) => files.sha1sum(file)));
    return ours === theirs;
  } catch {
    return false;
  } finally {
    await files.remove(copy).catch(() => {});
  }
};

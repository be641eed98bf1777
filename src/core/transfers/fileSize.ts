import { platform } from '@/platform';

/** In bytes; nothing of a file that isn't there. */
export const fileSize = (path: string): Promise<number | undefined> =>
  platform()
    .files.details(path)
    .then(
      ({ size }) => size,
      () => undefined,
    );

import { platform } from '@/platform';
import type { DownloadRequest } from '@/platform/downloads/downloads';

interface Options extends Pick<DownloadRequest, 'headers' | 'isAwaited'> {
  /** Ends it, and removes what has come. */
  signal?: AbortSignal;
}

/** Brings what lies at an address into a file. */
export const fetchFile = (
  url: string,
  destination: string,
  // Its headers let it end with the application.
  { signal, headers = {}, isAwaited }: Options = {},
) =>
  new Promise<void>((resolve, reject) => {
    const download = platform().downloads.start({ id: destination, url, destination, headers, isAwaited });
    download.listen({ onDone: resolve, onError: reject });
    signal?.addEventListener('abort', () => {
      download.stop().then(() => reject(new Error('It was given up')), reject);
    });
  });

import { platform } from '@/platform';

/** Brings what lies at an address into a file. */
export const fetchFile = (url: string, destination: string, headers: Record<string, string> = {}) =>
  new Promise<void>((resolve, reject) => {
    platform()
      // Its headers let it end with the application.
      .downloads.start({ id: destination, url, destination, headers })
      .listen({ onDone: resolve, onError: reject });
  });

import { useEffect, useState } from 'react';
import { platform } from '../platform';

/** What an `Image` needs to show a file of ours: nothing in the first moment, nor where there is no such file. */
export const useFileAddress = (path: string | undefined): string | undefined => {
  const [found, setFound] = useState<{ path: string; address: string }>();
  useEffect(() => {
    let isWanted = path !== undefined;
    if (path !== undefined) {
      platform()
        .files.address(path)
        .then(
          (address) => isWanted && setFound({ path, address }),
          () => {},
        );
    }
    return () => {
      isWanted = false;
    };
  }, [path]);
  return found?.path === path ? found?.address : undefined;
};

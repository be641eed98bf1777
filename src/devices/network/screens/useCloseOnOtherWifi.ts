import { useEffect } from 'react';
import { platform } from '@/platform';

/**
 * Closes what asks for another network once the user comes back from joining one. Android shows its networks over
 * the application, so there the user never leaves.
 */
export const useCloseOnOtherWifi = (close: () => void) => {
  useEffect(() => {
    const { device, wifi, appState } = platform();
    if (device.os !== 'ios') {
      return;
    }
    let isUp = true;
    let stop = () => {};
    const closeIfUp = () => {
      if (isUp) {
        close();
      }
    };
    const watch = (first: string) => {
      if (isUp) {
        stop = appState.subscribe((isActive) => {
          if (isActive) {
            wifi.currentName().then((name) => name !== first && closeIfUp(), closeIfUp);
          }
        });
      }
    };
    // Where the system never tells, the user closes it.
    wifi.currentName().then(watch, () => {});
    return () => {
      isUp = false;
      stop();
    };
  }, [close]);
};

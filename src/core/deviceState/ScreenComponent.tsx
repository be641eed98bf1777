import { useEffect } from 'react';
import { platform } from '@/platform';
import { store } from '../store/holder';
import { setIsTablet, setScreenOrientation } from './screen';

/** Keeps the store's picture of the screen's shape up to date. */
export const ScreenComponent = () => {
  useEffect(() => {
    const { orientation, device } = platform();
    const { dispatch } = store();
    let isShown = true;
    orientation.initial().then((initial) => {
      if (isShown) {
        dispatch(setScreenOrientation(initial));
      }
    });
    dispatch(setIsTablet(device.isTablet()));
    const stop = orientation.subscribe((text) => dispatch(setScreenOrientation(text)));
    return () => {
      isShown = false;
      stop();
    };
  }, []);
  return null;
};

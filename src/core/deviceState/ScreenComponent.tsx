import { useEffect } from 'react';
import { platform } from '@/platform';
import { store } from '../store/holder';
import { setIsTablet, setScreenOrientation } from './screen';

/** Keeps the store's picture of the screen's shape up to date. */
export const ScreenComponent = () => {
  useEffect(() => {
    const { orientation, device } = platform();
    const { dispatch } = store();
    let isNews = true;
    const tell = (text: string) => {
      isNews = false;
      dispatch(setScreenOrientation(text));
    };
    orientation.initial().then((initial) => {
      // The device may have been turned before that was read.
      if (isNews) {
        tell(initial);
      }
    });
    dispatch(setIsTablet(device.isTablet()));
    const stop = orientation.subscribe(tell);
    return () => {
      isNews = false;
      stop();
    };
  }, []);
  return null;
};

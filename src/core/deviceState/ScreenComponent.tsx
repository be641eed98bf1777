import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { platform } from '@/platform';
import { store } from '../store/holder';
import { setIsTablet, setScreenOrientation } from './screen';

/** Keeps the store's picture of the screen's shape up to date. */
export const ScreenComponent = () => {
  // A browser's window may lose a tablet's room, or gain it.
  useWindowDimensions();
  const isTablet = platform().device.isTablet();
  useEffect(() => {
    store().dispatch(setIsTablet(isTablet));
  }, [isTablet]);
  useEffect(() => {
    const { orientation } = platform();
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
    const stop = orientation.subscribe(tell);
    return () => {
      isNews = false;
      stop();
    };
  }, []);
  return null;
};

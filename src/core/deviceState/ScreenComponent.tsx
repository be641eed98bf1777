import { useEffect } from 'react';
import { platform } from '@/platform';
import { store } from '../store/holder';
import { setIsTablet, setScreenOrientation } from './screen';
import { useIsTablet } from './screenSize';

/** Keeps the store's picture of the screen's shape up to date. */
export const ScreenComponent = () => {
  const isTablet = useIsTablet();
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

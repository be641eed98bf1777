import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { store } from '@/core/store/holder';
import { MiniToastComponent } from './MiniToastComponent';
import { getMiniToast, hideMiniToast, type MiniToast } from './miniToastState';

/** A short word near the foot of every screen, which goes by itself. */
export const MiniToastsContainer = () => {
  const miniToast = useSelector(getMiniToast);
  // The next one may have come while this one was fading.
  const hide = useCallback((faded: MiniToast) => {
    if (getMiniToast(store().getState()) === faded) {
      store().dispatch(hideMiniToast());
    }
  }, []);
  return miniToast.message ? <MiniToastComponent miniToast={miniToast} onFaded={hide} /> : null;
};

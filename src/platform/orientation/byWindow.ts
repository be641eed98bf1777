import { Dimensions } from 'react-native';
import type { Orientations, OrientationText } from './orientation';

/** To which side a wide window was turned makes no difference to what stands in it. */
const textOf = ({ width, height }: { width: number; height: number }): OrientationText =>
  width > height ? 'LANDSCAPE-LEFT' : 'PORTRAIT';

/**
 * iPhones and iPads tell how they are held only once they were turned: one that was started on its side would count as
 * upright.
 */
export const byWindow: Orientations = {
  initial: async () => textOf(Dimensions.get('window')),
  subscribe(listener) {
    let last = textOf(Dimensions.get('window'));
    const subscription = Dimensions.addEventListener('change', ({ window }) => {
      const now = textOf(window);
      if (now !== last) {
        last = now;
        listener(now);
      }
    });
    return () => subscription.remove();
  },
};

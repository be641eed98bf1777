import { Dimensions, Platform } from 'react-native';
import { rootView } from '../root/rootView';

interface Size {
  width: number;
  height: number;
}

/** What the application has of the screen: the whole of it, or a window beside another application. */
export interface Room {
  size(): Size;
  onChange(listener: () => void): () => void;
}

/** Without what else the system tells beside the two: whoever looks for the shorter side would take it for one. */
const sidesOf = ({ width, height }: Size): Size => ({ width, height });

export const byWindow: Room = {
  size: () => sidesOf(Dimensions.get('window')),
  onChange(listener) {
    const subscription = Dimensions.addEventListener('change', listener);
    return () => subscription.remove();
  },
};

/**
 * Android's older versions tell a window's size without the system's bars, behind which we draw. Where we really draw it
 * tells last, when `useWindowDimensions` has drawn everything anew.
 */
export const byRootView: Room = { size: () => sidesOf(rootView.size), onChange: rootView.onLaidOut };

export const room = Platform.OS === 'ios' ? byWindow : byRootView;

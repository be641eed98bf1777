import { Dimensions, Platform } from 'react-native';
import { rootView } from '../root/rootView';

/** What the application has of the screen: the whole of it, or a window beside another application. */
export interface Room {
  size(): { width: number; height: number };
  onChange(listener: () => void): () => void;
}

export const byWindow: Room = {
  size: () => Dimensions.get('window'),
  onChange(listener) {
    const subscription = Dimensions.addEventListener('change', listener);
    return () => subscription.remove();
  },
};

/**
 * Android's older versions tell a window's size without the system's bars, behind which we draw. Where we really draw it
 * tells last, when `useWindowDimensions` has drawn everything anew.
 */
export const byRootView: Room = { size: () => rootView.size, onChange: rootView.onLaidOut };

export const room = Platform.OS === 'ios' ? byWindow : byRootView;

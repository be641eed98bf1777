import { Dimensions } from 'react-native';

interface Size {
  width: number;
  height: number;
}

const listeners = new Set<() => void>();

/** The view that everything is drawn in. */
export const rootView = {
  /** In points, as it was last laid out. */
  size: Dimensions.get('window') as Size,
  layOut(size: Size) {
    rootView.size = size;
    for (const listener of listeners) listener();
  },
  onLaidOut(listener: () => void) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
  /** What an iPhone's present window was opened by: "" where that was no link. */
  launchAddress: undefined as string | undefined,
};

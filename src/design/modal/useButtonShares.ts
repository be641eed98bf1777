import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** Between two buttons of a dialog. */
export const BUTTON_GAP = 12;

/**
 * Gives the two buttons of a row that wraps equal shares. One whose label needs more room gets a line of its own,
 * since the answers to a dialog must be read whole.
 */
export const useButtonShares = () => {
  const [width, setWidth] = useState(BUTTON_GAP);
  return {
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width),
    share: { flexGrow: 1, minWidth: Math.floor((width - BUTTON_GAP) / 2) },
  };
};

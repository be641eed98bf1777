import { Platform, type View } from 'react-native';

export interface Place {
  x: number;
  y: number;
  width: number;
  height: number;
}

/**
 * Tells where an element stands, in the points in which touches come. On Android `measureInWindow` counts from below the
 * status bar, behind which the application is drawn too. In browsers `measure` knows nothing of what was moved by a
 * transformation, as the sheet over the chart.
 */
export const measurePlace = (
  element: Pick<View, 'measure' | 'measureInWindow'>,
  tell: (place: Place) => void,
) => {
  if (Platform.OS === 'web') {
    element.measureInWindow((x, y, width, height) => tell({ x, y, width, height }));
  } else {
    element.measure((_x, _y, width, height, x, y) => tell({ x, y, width, height }));
  }
};

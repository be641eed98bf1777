import { act } from '@testing-library/react';

/** Gives an element the size that a browser would have measured: jsdom lays nothing out. */
export const layOut = (element: Element, width: number, height = 0) => {
  const tell: unknown = Reflect.get(element, '__reactLayoutHandler');
  if (typeof tell !== 'function') throw new Error('Nobody asks for the layout of this element');
  act(() => tell({ nativeEvent: { layout: { x: 0, y: 0, width, height } } }));
};

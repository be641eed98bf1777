/**
 * Names the screen sizes on offer, upright and on their side; the tuple type promises at least one
 * entry, and the first has no size.
 */
export interface Viewport {
  name: string;
  /** Without a size, everything there is. */
  size?: { width: number; height: number };
}

export const VIEWPORTS: readonly [Viewport, ...Viewport[]] = [
  { name: 'All there is' },
  { name: 'Small phone, 320 × 568', size: { width: 320, height: 568 } },
  { name: 'Phone, 390 × 844', size: { width: 390, height: 844 } },
  { name: 'Phone on its side, 844 × 390', size: { width: 844, height: 390 } },
  { name: 'Tablet, 768 × 1024', size: { width: 768, height: 1024 } },
];

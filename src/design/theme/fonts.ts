/** Faces by weight. Light and thin text is drawn in the regular face: thinner strokes vanish in the sun. */
export const fonts = {
  regular: 'NotoSansDisplay-Regular',
  medium: 'NotoSansDisplay-Medium',
  light: 'NotoSansDisplay-Regular',
  thin: 'NotoSansDisplay-Regular',
} as const;

/** Corner radius of controls, in points. */
export const roundness = 8;

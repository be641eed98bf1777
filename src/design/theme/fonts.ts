/** Faces by weight. Light and thin text is drawn in the regular face: thinner strokes vanish in the sun. */
export const fonts = {
  regular: 'NotoSansDisplay-Regular',
  medium: 'NotoSansDisplay-Medium',
  light: 'NotoSansDisplay-Regular',
  thin: 'NotoSansDisplay-Regular',
} as const;

/** Corner radius of controls, in points. */
export const roundness = 8;

const face = (fontFamily: string) => ({ fontFamily, fontWeight: 'normal' as const });

/**
 * The same faces in the form that the material kit's own controls read. Its theme provider needs them in place of
 * a theme's `fonts`: from plain names it makes styles that a browser refuses with an error.
 */
export const materialKitFonts = {
  regular: face(fonts.regular),
  medium: face(fonts.medium),
  light: face(fonts.light),
  thin: face(fonts.thin),
};

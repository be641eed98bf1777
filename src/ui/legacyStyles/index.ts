import * as palette from './palette';

/**
 * Type sizes and colours from before the design system. They don't follow the theme: new screens take
 * theirs from `@/design`.
 */
export { FONT_SIZE } from './fontSize';
export default palette;

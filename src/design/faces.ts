import { iconFace } from './icons';
import { textFaces } from './text/textFaces';

/** Every face that the design system draws with. They are loaded before the first screen shows. */
export const faces = { ...textFaces, ...iconFace };

import { iconFace } from './icons';
import { textFaces } from './text/textFaces';

/** Every face that the design system draws with. */
export const faces = { text: textFaces, icons: iconFace };

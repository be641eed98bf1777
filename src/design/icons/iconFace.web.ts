/*
 * The browser's counterpart of iconFace.ts: same export, font as WOFF2.
 */
import iconFont from '@assets/fonts/web/GorlinIcons.woff2';

export const iconFace = { GorlinIcons: iconFont };

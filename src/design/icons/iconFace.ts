import iconFont from '@assets/fonts/GorlinIcons.ttf';

/** The face of the icons. */
export const iconFace = { GorlinIcons: iconFont };

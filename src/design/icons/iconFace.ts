import iconFont from '@assets/fonts/GorlinIcons.ttf';

/** The face of the icons, to be loaded with those of the texts before anything is drawn. */
export const iconFace = { GorlinIcons: iconFont };

/**
 * Gives the theme names as plain strings, both as values and as a type.
 */
export const GorlinThemeType = { Dark: 'dark', Light: 'light', Night: 'night' } as const;
export type GorlinThemeType = (typeof GorlinThemeType)[keyof typeof GorlinThemeType];

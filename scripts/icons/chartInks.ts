/** Shared by the pictures on the chart and those of places in lists. */
export const WHITE = '#ffffff';
export const INK = '#1d2a33';
export const BLUE = '#1768b3';
export const RED = '#cc3328';
export const GREEN = '#23824a';
export const VIOLET = '#7c4396';
export const SLATE = '#47596b';

import { isSmallScreen } from '@/chart/modes/layout';

/** Of a margin, what the narrowest phones can spare. */
export const margin = (points: number) => (isSmallScreen ? points * 0.7 : points);

/** The size of a text, and that on the narrowest phones. */
export const textSize = (points: number, narrow: number) => (isSmallScreen ? narrow : points);

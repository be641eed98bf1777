/*
 * Supplies the German label for the cruising guide, without placeholders.
 */
import type { Translation } from '..';

export const publicPlaces = (): Translation => ({
  cruising_guide: 'Törnführer',
});

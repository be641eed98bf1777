/*
 * Supplies the Norwegian texts that introduce the app. Only the introduction takes in `brand`: for
 * Brivel it begins with "Tovric Brivel er dine".
 */
import type { Translation } from '..';
import type { Words } from '../words';

export const onboarding = ({ brand }: Words): Translation => ({
  orvane_intro: `Tovric ${brand} er dine personlige sjøkart. Detaljerte og nøyaktige, med råd og anbefalinger fra andre båtfolk.`,
  splash_screen_text_one: 'Detaljerte sjøkart for ditt farvann',
  splash_screen_text_two: 'Planlegg ruten og følg den på sjøen',
  splash_screen_text_three: 'Dine steder og ruter på alle enhetene dine',
});

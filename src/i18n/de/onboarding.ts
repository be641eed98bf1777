/*
 * Supplies the German introduction and splash screen texts.
 */
import type { Translation } from '..';
import type { Words } from '../words';

/**
 * Only the introduction contains the brand, filled in at call time; the three splash texts are
 * fixed.
 */
export const onboarding = ({ brand }: Words): Translation => ({
  orvane_intro: `${brand} ist Ihre persönliche nautische Karte. Detailliert und genau, mit Ratschlägen und Empfehlungen von anderen Bootsfahrern.`,
  splash_screen_text_one: 'Detaillierte Karten für Ihr Revier',
  splash_screen_text_two: 'Planen Sie Ihre Route und folgen Sie ihr auf See',
  splash_screen_text_three: 'Ihre Orte und Routen auf all Ihren Geräten',
});

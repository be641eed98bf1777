import type { Translation } from '..';
import type { Words } from '../words';

export const help = ({ brand }: Words): Translation => ({
  contact_orvane: `Kontakt ${brand}`,
  contact_support: 'Kontakt kundestøtte',
  user_guide: 'Brukerveiledning',
  user_satisfaction: `Liker du ${brand}?`,
  user_feedback: 'Har du lyst til å gi oss en tilbakemelding?',
  help: 'Hjelp',
  help_dialog_title: 'Hva kan vi hjelpe deg med?',
  not_working: 'Virker ikke',
  terms: 'Vilkår',
  privacy: 'Personvern',
  acknowledgements: 'Takk til',
});

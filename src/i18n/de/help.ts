/*
 * Supplies the German help texts, with the brand name built into two of them.
 */
import type { Translation } from '..';
import type { Words } from '../words';

/**
 * The brand is inserted when the function runs, so another name needs a new call.
 */
export const help = ({ brand }: Words): Translation => ({
  contact_orvane: `${brand} kontaktieren`,
  contact_support: 'Support kontaktieren',
  user_guide: 'Benutzerhandbuch',
  user_satisfaction: `Nutzen Sie ${brand} gerne?`,
  user_feedback: 'Möchten Sie uns Ihre Meinung sagen?',
  help: 'Hilfe',
  help_dialog_title: 'Wie können wir helfen?',
  not_working: 'Funktioniert nicht',
  terms: 'Bedingungen',
  privacy: 'Datenschutz',
  acknowledgements: 'Danksagungen',
});

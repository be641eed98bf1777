/*
 * Guards the finished French table at two points: the exact characters of selected texts, and
 * which texts change with the app name passed to `getRawLocales`.
 */
import { expect, it } from 'vitest';
import type { TextKey } from '..';
import { getRawLocales } from '.';

/**
 * Built with an explicit name, so the expectations don't depend on the edition configured for the
 * test run.
 */
const table = getRawLocales('Orvane');

// Blanks, accents and English words as people know them. Formatters and proofreaders like to tidy them.
it.each<[TextKey, string]>([
  ['weather_snow_rain', 'Grésil '],
  ['connected_to_sardel_info', 'Connexion réussie à '],
  ['system_report_sent', 'Rapport système envoyé\u00a0'],
  ['system_report_sent_hint', 'Nous avons reçu vos données. \nNous vous contacterons bientôt.'],
  ['auto_route_callout_text', '{{title}} \n {{subtitle}}'],
  ['map_loading_charts', "Chargement de la carte.\n Cela peut prendre jusqu'à 1 minute."],
  ['onboarding_privacy_policy_label', 'En cliquant sur "Accepter", vous acceptez notre '],
  ['device_info', 'Informations sur l`appareil'],
  ['place_details', 'Details\ndu marque'],
  ['hours_ago', 'il y à {{hours}} heures'],
  ['enter_the_email', 'Enter the e-mail'],
  ['Small_Fish', 'Small fish'],
  ['Small_fish', 'Petit poisson'],
])('keeps %s to the character', (key, text) => {
  // Strings are compared exactly, so a lost trailing blank or a no-break space turned into a plain
  // one fails. Keys are case-sensitive too: `Small_Fish` and `Small_fish` hold different texts.
  expect(table).toHaveProperty(key, text);
});

it('follows the edition, but names Tovric where its charts and messages do', () => {
  const brivel = getRawLocales('Brivel');
  // The name passed in is not always the name shown: "Orvane" gives "Bienvenue sur Tovric", while
  // "Brivel" appears as itself.
  expect([table.welcome_to_orvane, brivel.welcome_to_orvane]).toEqual([
    'Bienvenue sur Tovric',
    'Bienvenue sur Brivel',
  ]);
  // This title must stay the same in both editions, so it can't be built from the edition's own
  // name.
  expect(brivel.notifications_alert_title).toBe(table.notifications_alert_title);
  // The `_tovric` entry of the Brivel table has to match the plain entry of the Orvane table,
  // which ties the two wordings together.
  expect(brivel.onboarding_boater_modal_description_tovric).toBe(table.onboarding_boater_modal_description);
});

/*
 * Holds translated texts to their exact wording. The long list goes through `setLocale` and `t`,
 * so it also covers the choice of table, the plural forms and the filling of placeholders. The
 * last two tests build tables for a given app name and read them directly, without a lookup.
 */
import { afterAll, expect, it } from 'vitest';
import { deRaw, frRaw, nbRaw } from './all';
import { setLocale, type TextKey, type TextParameters, t } from './texts';

// Each case leaves its language switched on, so English is put back at the end.
afterAll(() => setLocale('en'));

// Blanks, spellings and stray words of other languages are as people know them. Proofreaders like to tidy them.
it.each<[string, TextKey, TextParameters, string]>([
  ['es', 'nearby_vessels', { count: 0 }, 'No hay embarcaciones a tu alrededor'],
  ['es', 'nearby_vessels', { count: 1 }, 'Se ha encontrado 1 embarcación dentro del rango'],
  ['es', 'nearby_vessels', { count: 3 }, 'Se han encontrado 3 embarcaciones dentro del rango'],
  ['es', 'enable_orvane_traffic', {}, 'Activa Tráfico Tovric '],
  [
    'es',
    'register_device_for_brand',
    { device: 'Zorvik' },
    'Para dar de alta tu Zorvik, necesitas usar Tovric',
  ],
  ['es', 'route_reorder_list_hint_label', {}, "Trascina questa icona per cambiare l'ordine"],
  ['es', 'depth_unit', { verticalUnits: 'Metros' }, 'Profundidad Metros'],
  ['es', 'quessa_intro_card.sog_kn', {}, 'VFS KTS'],
  ['es', 'quessa_intro_card.target_kn', {}, 'TARGET KN'],
  ['fr', 'weather_snow_rain', {}, 'Grésil '],
  ['fr', 'connected_to_sardel_info', {}, 'Connexion réussie à '],
  ['fr', 'system_report_sent', {}, 'Rapport système envoyé\u00a0'],
  ['fr', 'system_report_sent_hint', {}, 'Nous avons reçu vos données. \nNous vous contacterons bientôt.'],
  ['fr', 'map_loading_charts', {}, "Chargement de la carte.\n Cela peut prendre jusqu'à 1 minute."],
  ['fr', 'auto_route_callout_text', { title: 'A', subtitle: 'B' }, 'A \n B'],
  ['fr', 'onboarding_privacy_policy_label', {}, 'En cliquant sur "Accepter", vous acceptez notre '],
  ['fr', 'device_info', {}, 'Informations sur l`appareil'],
  ['fr', 'place_details', {}, 'Details\ndu marque'],
  ['fr', 'hours_ago', { hours: 3 }, 'il y à 3 heures'],
  ['fr', 'enter_the_email', {}, 'Enter the e-mail'],
  ['fr', 'Small_Fish', {}, 'Small fish'],
  ['fr', 'Small_fish', {}, 'Petit poisson'],
  ['it', 'route_has_errors', { count: 0 }, 'Impossibile salvare. 0 errori trovati'],
  ['it', 'welcome_to_orvane', {}, ' Benvenuto in Tovric'],
  ['it', 'infoModal.boatScale.title', {}, 'Come regolare la Scala del Bato'],
])('in %s, %s with %o reads "%s"', async (language, key, parameters, text) => {
  // The switch has to be awaited, or `t` would still answer in the language of the case before.
  // Blanks at either end survive only while every placeholder gets a value, because a lookup trims
  // a text with a gap. A case for a text with placeholders therefore has to pass them all.
  await setLocale(language);
  expect(t(key, parameters)).toBe(text);
});

// The app name changes the brand but not the names written out in the text, so Brivel's table
// still says "Orvane-brukere". No lookup takes place, which is why `{{distance}}` is still there.
// The no-break space is written as an escape because in an editor it looks like any other blank.
it('keeps the fixed names and no-break spaces of the tables that are not offered yet', () => {
  expect(nbRaw('Brivel').orvane_intro).toMatch(/^Tovric Brivel er dine/);
  expect(nbRaw('Brivel').radar_connected_text).toBe('Posisjon deles med Orvane-brukere i nærheten');
  expect(deRaw('Brivel').distance_away_nm).toBe('{{distance}}\u00a0sm entfernt');
});

it('follows the edition in French, but names Tovric where its charts and messages do', () => {
  const [tovric, brivel] = [frRaw('Orvane'), frRaw('Brivel')];
  expect([tovric.welcome_to_orvane, brivel.welcome_to_orvane]).toEqual([
    'Bienvenue sur Tovric',
    'Bienvenue sur Brivel',
  ]);
  // The alert title must not vary with the edition. Brivel's row ending in `_tovric` has to read
  // just like the row without that ending in the Tovric edition.
  expect(brivel.notifications_alert_title).toBe(tovric.notifications_alert_title);
  expect(brivel.onboarding_boater_modal_description_tovric).toBe(tovric.onboarding_boater_modal_description);
});

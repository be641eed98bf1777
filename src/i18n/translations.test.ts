import { afterAll, expect, it } from 'vitest';
import { setLocale, type TextKey, type TextParameters, t } from '@/app/texts';
import { deRaw, nbRaw } from './all';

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
  ['it', 'route_has_errors', { count: 0 }, 'Impossibile salvare. 0 errori trovati'],
  ['it', 'welcome_to_orvane', {}, ' Benvenuto in Tovric'],
  ['it', 'infoModal.boatScale.title', {}, 'Come regolare la Scala del Bato'],
])('in %s, %s with %o reads "%s"', async (language, key, parameters, text) => {
  await setLocale(language);
  expect(t(key, parameters)).toBe(text);
});

it('keeps the fixed names and no-break spaces of the tables that are not offered yet', () => {
  expect(nbRaw('Brivel').orvane_intro).toMatch(/^Tovric Brivel er dine/);
  expect(nbRaw('Brivel').radar_connected_text).toBe('Posisjon deles med Orvane-brukere i nærheten');
  expect(deRaw('Brivel').distance_away_nm).toBe('{{distance}}\u00a0sm entfernt');
});

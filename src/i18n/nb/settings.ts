/*
 * Supplies the Norwegian texts for the settings. Each level of power saving has a name and an
 * explanation with the same ending, so `power_saving_settings_extra` belongs to
 * `power_saving_settings_info_extra`.
 */
import type { Translation } from '..';

/**
 * The explanations promise behaviour: 30 frames a second for Ekstra, 10 for Ekstrem, and a return
 * from Ekstrem to Ekstra at the next start. They are plain strings that nothing ties to the code
 * behind them, so both have to change together.
 */
export const settings = (): Translation => ({
  settings: 'Innstillinger',
  settings_navigation_line_distance: 'Lengde på navigasjonslinjen',
  battery: 'Batteri',
  language: 'Språk',
  units: 'Enheter',
  registration_terms_and_conditions: 'Registration terms and conditions',
  map_measure_units: 'Dybde, høyde og avstand',
  show_navigation_line_while_moving: 'Vis navigasjonslinje i fart',
  power_saving_settings: 'Strømsparing',
  power_saving_settings_normal: 'Normal',
  power_saving_settings_info_normal:
    'Balanserer hvor ofte GPS-en oppdateres mot strømforbruket. Kartet oppdateres så ofte som nødvendig. Anbefales for de fleste.',
  power_saving_settings_extra: 'Ekstra',
  power_saving_settings_info_extra:
    'GPS-en oppdateres sjeldnere og bruker mindre strøm. Kartet oppdateres med 30 bilder i sekundet. Dette kan spare batteri.',
  power_saving_settings_extreme: 'Ekstrem',
  power_saving_settings_info_extreme:
    'GPS-en oppdateres mye sjeldnere og bruker mye mindre strøm, men posisjonen din blir mindre nøyaktig. Bruk det bare når du ikke trenger en nøyaktig posisjon. Kartet oppdateres med 10 bilder i sekundet. Går tilbake til Ekstra neste gang du åpner appen.',
  use_system_language: 'Bruk systemspråket',
  override_language: 'Velg et annet språk',
  english: 'Engelsk',
  norwegian: 'Norsk',
  spanish: 'Spansk',
  french: 'Fransk',
  italian: 'Italiensk',
  german: 'Tysk',
  coordinates_unit: 'Koordinater',
});

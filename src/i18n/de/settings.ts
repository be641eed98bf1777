/*
 * Supplies the German texts for the settings: units, language choice, navigation line and power
 * saving. None of them has a placeholder.
 */
import type { Translation } from '..';

/**
 * Each power saving level has a name and an explanation whose keys share a suffix, for example
 * `power_saving_settings_extra` and `power_saving_settings_info_extra`; a new level needs both.
 * The explanations state 30 and 10 frames per second, and the return to Extra at the next start,
 * as fixed text. They do not follow a change in that behaviour and have to be edited along with
 * it.
 */
export const settings = (): Translation => ({
  settings: 'Einstellungen',
  settings_navigation_line_distance: 'Länge der Navigationslinie',
  battery: 'Batterie',
  language: 'Sprache',
  units: 'Einheiten',
  registration_terms_and_conditions: 'Registrierungsbedingungen',
  map_measure_units: 'Tiefe, Höhe und Distanz',
  show_navigation_line_while_moving: 'Navigationslinie in Fahrt anzeigen',
  power_saving_settings: 'Energiesparen',
  power_saving_settings_normal: 'Normal',
  power_saving_settings_info_normal:
    'Gleicht ab, wie oft das GPS aktualisiert und wie viel Strom es verbraucht. Die Karte wird so oft wie nötig aktualisiert. Für die meisten Nutzer empfohlen.',
  power_saving_settings_extra: 'Extra',
  power_saving_settings_info_extra:
    'Das GPS wird seltener aktualisiert und braucht weniger Strom. Die Karte wird mit 30 Bildern pro Sekunde aktualisiert. Das kann den Akku schonen.',
  power_saving_settings_extreme: 'Extrem',
  power_saving_settings_info_extreme:
    'Das GPS wird viel seltener aktualisiert und braucht viel weniger Strom, aber Ihre Position ist ungenauer. Nutzen Sie es nur, wenn Sie keine genaue Position brauchen. Die Karte wird mit 10 Bildern pro Sekunde aktualisiert. Beim nächsten Öffnen der App gilt wieder Extra.',
  use_system_language: 'Systemsprache verwenden',
  override_language: 'Andere Sprache wählen',
  english: 'Englisch',
  norwegian: 'Norwegisch',
  spanish: 'Spanisch',
  french: 'Französisch',
  italian: 'Italienisch',
  german: 'Deutsche',
});

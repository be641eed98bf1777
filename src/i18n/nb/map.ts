/*
 * Supplies the Norwegian texts for the chart: its settings, its depth and height limits, its
 * colours and its sea marks. `map` builds a new object at each call and adds the rows of
 * `furtherMarks` to its own. Code finds a text by its key, so the wording may change but the key
 * may not. Names in double braces must match those of the English row, which the tests of the
 * tables compare.
 */
import type { Translation } from '..';

/** Marks that English does not describe. */
const furtherMarks = {
  boysaw_description:
    'Merker trygt farvann med seilbart vann på alle kanter. Bøyen har røde og hvite loddrette striper og en rød kule som toppmerke.',
  bcnlat_catlamA1_description:
    'Merker babord eller styrbord side av leia. Babords staker er røde og styrbords staker grønne når du går inn mot havn. Lateralmerker brukes i tydelige leier.',
};

/**
 * The marks come in by spread, and TypeScript does not look for unknown keys in what is spread, so
 * a misspelt key there goes unreported. They also come last: a row with the same key further up
 * would be replaced without a word.
 */
export const map = (): Translation => ({
  map: 'Kart',
  depths_and_heights: 'Dybder og høyder',
  display_and_interaction: 'Skjerm og betjening',
  map_legend: 'Tegnforklaring',
  map_settings: 'Kartinnstillinger',
  depths: 'Dybder',
  depths_info: 'Dybder grunnere enn {{depths}} {{unit}} vises tydeligere',
  depths_info_short: 'Dybdegrense er {{value}} {{unit}}',
  depths_description: 'Dra i glidebryteren for å endre. Dybder grunnere enn grensen vises i blått',
  depths_description_second:
    'Dra i glidebryteren for å endre. Ruteberegningen unngår helst områder som er grunnere enn dybdegrensen. Deler av ruten nær eller under grensen merkes med rødt',
  bridges_and_cables: 'Broer og kabler',
  bridges_and_cables_info: 'Broer lavere enn {{heights}} {{unit}} vises i rødt',
  bridges_and_cables_info_short: 'Høydegrense er {{value}} {{unit}}',
  bridges_and_cables_description:
    'Dra i glidebryteren for å endre. Broer og kabler lavere enn grensen merkes med rødt',
  bridges_and_cables_description_second:
    'Dra i glidebryteren for å endre. Ruteberegningen unngår broer og kabler lavere enn høydegrensen',
  map_colour_settings: 'Farger',
  map_colour_settings_info: 'Velg fargene som passer lyset om bord',
  map_colour_settings_auto: 'Auto',
  map_colour_settings_light: 'Lys',
  map_colour_settings_dark: 'Mørk',
  map_colour_settings_day: 'Dag',
  map_colour_settings_night: 'Natt',
  map_colour_settings_contrast: 'Høy kontrast',
  map_rotation_settings: 'Tillat kartrotasjon',
  map_rotation_settings_info: 'Drei kartet med to fingre',
  map_guide_line_settings: 'Kurslinje',
  map_guide_line_settings_info: 'Vis en linje fra båten i retningen du går',
  map_auto_lock_settings_info: 'Hold skjermen på mens den er aktiv',
  map_settings_slider_info: 'Dra i glidebryteren for å endre',
  center_map: 'Sentrer kartet på posisjonen din',
  boylat_catlamA1_description:
    'Merker babord eller styrbord side av leia. Babords merker er røde og styrbords merker grønne når du går inn mot havn. Lateralmerker brukes i tydelige leier.',
  ...furtherMarks,
});

/*
 * Supplies the German texts for the map, its depth and bridge limits, its colours and two legend
 * entries. Numbers and units stay as double-brace placeholders in the returned strings, to be
 * filled in later by whoever displays them.
 */
import type { Translation } from '..';

export const map = (): Translation => ({
  map: 'Karte',
  depths_and_heights: 'Tiefen und Höhen',
  display_and_interaction: 'Anzeige und Bedienung',
  map_legend: 'Kartenlegende',
  map_settings: 'Karteneinstellungen',
  depths: 'Tiefen',
  depths_info: 'Tiefen kleiner als {{depths}}\u00a0{{unit}} werden hervorgehoben',
  depths_info_short: 'Tiefenbegrenzung ist {{value}}\u00a0{{unit}}',
  depths_description:
    'Ziehen Sie den Regler, um sie zu ändern. Tiefen unter dem Grenzwert werden blau hervorgehoben',
  depths_description_second:
    'Ziehen Sie den Regler, um sie zu ändern. Die Routenberechnung meidet nach Möglichkeit Gebiete, die flacher sind als der Grenzwert. Abschnitte nahe oder unter dem Grenzwert werden rot markiert',
  bridges_and_cables: 'Brücken und Kabel',
  bridges_and_cables_info: 'Brücken, die niedriger sind als {{heights}}\u00a0{{unit}}, sind rot markiert',
  bridges_and_cables_info_short: 'Die maximale Höhe beträgt {{value}}\u00a0{{unit}}',
  bridges_and_cables_description:
    'Ziehen Sie den Regler, um sie zu ändern. Brücken und Kabel unter dem Grenzwert werden rot markiert',
  bridges_and_cables_description_second:
    'Ziehen Sie den Regler, um sie zu ändern. Die Routenberechnung meidet Brücken und Kabel, die niedriger sind als der Grenzwert',
  map_colour_settings: 'Farben',
  map_colour_settings_info:
    'Wählen Sie die Farben passend zum Licht an Bord. Nachts blenden dunkle Farben bis zu 90\u00a0% weniger',
  map_colour_settings_auto: 'Automatisch',
  map_colour_settings_light: 'Hell',
  map_colour_settings_dark: 'Dunkel',
  map_colour_settings_day: 'Tag',
  map_colour_settings_night: 'Nacht',
  map_colour_settings_contrast: 'Hoher Kontrast',
  map_rotation_settings: 'Kartendrehung erlauben',
  map_rotation_settings_info: 'Drehen Sie die Karte mit zwei Fingern',
  map_guide_line_settings: 'Kurslinie',
  map_guide_line_settings_info: 'Zeigt eine Linie von Ihrem Boot in Fahrtrichtung',
  map_auto_lock_settings_info: 'Display eingeschaltet lassen, solange aktiv',
  map_settings_slider_info: 'Zum Ändern den Regler ziehen',
  uwtroc_5_description:
    'Ein Fels aus Stein oder Koralle, der trockenfällt, in der Wasserlinie oder unter Wasser liegt. Die Zahl rechts unten am Symbol ist seine Tiefe bei Niedrigwasser mit einer Sicherheitsreserve. Ohne Zahl liegt der Fels in der Wasserlinie.',
  boylat_catlamA1_description:
    'Bezeichnet die Backbord- oder Steuerbordseite des Fahrwassers. Lateralzeichen werden für klar begrenzte Fahrwasser verwendet.',
});

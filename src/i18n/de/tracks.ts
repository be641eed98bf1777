/*
 * Supplies the German texts for recording, editing, saving and discarding tracks.
 */
import type { Translation } from '..';

/**
 * `track_summary` expects `distance` with its unit included: "8 km", "A" and "B" give "8 km von A
 * bis B". The asterisk after the name, start and destination prompts is displayed as part of the
 * text.
 */
export const tracks = (): Translation => ({
  tracks: 'Tracks',
  track: 'Track',
  share_track_title: '{{title}} ansehen',
  average_speed: 'Durchschnittsgeschwindigkeit',
  top_speed: 'Höchstgeschwindigkeit',
  save_track: 'Track speichern',
  edit_track: 'Track bearbeiten',
  track_name_enter: 'Namen eingeben *',
  track_start_enter: 'Startort eingeben *',
  track_destination_enter: 'Zielort eingeben *',
  track_note_enter: 'Notizen hinzufügen',
  show_track_setting: 'Track in Karte anzeigen',
  show_track_setting_info: 'Sichtbare Tracks werden grau angezeigt',
  track_summary: '{{distance}} von {{from}} bis {{to}}',
  discard_recording_track: 'Möchten Sie diese Aufzeichnung verwerfen?',
  discard: 'Verwerfen',
  is_short_recorded_track: 'Dieser Track ist zu kurz zum Speichern. Weiter aufzeichnen oder verwerfen?',
});

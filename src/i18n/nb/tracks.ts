/*
 * Supplies the Norwegian texts for recording, saving and showing tracks. It takes no `Words`, so
 * the texts are the same in every edition. With 12 km, Horten and Moss filled in, `track_summary`
 * reads "12 km fra Horten til Moss".
 */
import type { Translation } from '..';

export const tracks = (): Translation => ({
  tracks: 'Spor',
  track: 'Spor',
  share_track_title: 'Sjekk ut {{title}}',
  average_speed: 'Gjennomsnittsfart',
  top_speed: 'Toppfart',
  save_track: 'Lagre spor',
  edit_track: 'Rediger spor',
  track_name_enter: 'Skriv inn navn *',
  track_start_enter: 'Skriv inn startsted *',
  track_destination_enter: 'Skriv inn mål *',
  track_note_enter: 'Legg til notater',
  show_track_setting: 'Vis sporet i kartet',
  show_track_setting_info: 'Synlige spor vises i grått',
  track_summary: '{{distance}} fra {{from}} til {{to}}',
  discard_recording_track: 'Vil du forkaste dette opptaket?',
  discard: 'Forkast',
  is_short_recorded_track: 'Dette sporet er for kort til å lagres. Fortsette opptaket eller forkaste sporet?',
  background_tracking: 'Opptak i bakgrunnen',
});

/*
 * Supplies the German texts for downloading, updating, naming and deleting offline maps, including
 * the notification shown when a download is done.
 */
import type { Translation } from '..';

/**
 * The percent sign and MB are already in the text, so callers pass bare numbers: a
 * `progressPercentage` of 40 gives "Download – 40 %". The name of a map arrives as `packTitle` in
 * the notification but as `title` in the delete question, and the two are not interchangeable.
 * Dates are inserted as given, so they must be formatted beforehand.
 */
export const offlineMaps = (): Translation => ({
  my_offline_maps: 'Meine Offline-Karten',
  offline_maps_notification_channel: 'Offline-Karten',
  offline_maps_notification_title: 'Offline-Karte heruntergeladen',
  offline_maps_notification_body: 'Download des Pakets {{packTitle}} abgeschlossen',
  offline_maps_download_size: 'Sie haben {{downloaded}} Ihrer {{allowance}} Kacheln heruntergeladen',
  offline_maps_empty_state_title: 'Noch keine Offline-Karten',
  offline_maps_empty_state_text: 'Laden Sie Ihr Revier herunter, dann haben Sie die Karte auch ohne Netz.',
  offline_maps_pack_process_downloading: 'Download – {{progressPercentage}}\u00a0%',
  offline_maps_pack_process_updating: 'Aktualisierung – {{progressPercentage}}\u00a0%',
  offline_maps_pack_updated: '{{size}}\u00a0MB – Letzte Aktualisierung {{date}}',
  offline_maps_pack_downloaded: '{{size}}\u00a0MB – Heruntergeladen {{date}}',
  offline_maps_pack_default_title: 'Karte {{index}}',
  offline_maps_delete_all_confirm: 'Sind Sie sicher, dass Sie alle Karten löschen möchten?',
  offline_maps_delete_confirm: 'Sind Sie sicher, dass Sie {{title}} löschen möchten?',
  offline_maps_area: 'Gebiet',
  offline_maps_enter_area_name: 'Namen des Gebiets eingeben',
  download_offline_maps: 'Offline-Karten herunterladen',
  download_area: 'Gebiet herunterladen',
  download_offline_maps_alert:
    'Offline-Karten können Sie nur mit einer Internetverbindung herunterladen. Prüfen Sie Ihre Verbindung und versuchen Sie es erneut',
});

import type { Translation } from '..';
import type { Words } from '../words';

export const chartplotters = ({ brand }: Words): Translation => ({
  remote_control_is_locked: 'Il controllo remoto è bloccato',
  remote_control_is_unlocked: 'Il controllo remoto è sbloccato',
  remote_control_access_granted: 'Controllo remoto consentito',
  remote_control_access_denied: 'Controllo remoto negato',
  remote_control_mode_exited: 'Controllo remoto terminato',
  remote_control_disconnected: 'Controllo remoto disconnesso',
  unit_key_page: 'Pagine',
  unit_key_home: 'Home',
  unit_key_power: 'Accensione',
  unit_key_mob: 'Uomo a mare',
  unit_key_custom: 'Funzione personale',
  exit_remote_and_mirror_mode: 'Esci dal controllo remoto e dal mirroring',
  exit_remote_control_mode: 'Esci solo dal controllo remoto',
  exit_mirror_mode: 'Vuoi uscire dal mirroring?',
  yes_exit: 'Sì, esci',
  exit_and_try_again: 'Esci e riprova',
  mirroring_connecting_title: 'Caricamento dello schermo in mirroring',
  mirroring_connecting_body: 'Può richiedere un momento.',
  mirroring_resuming_title: 'Ripresa del mirroring',
  mirroring_resuming_body: 'Attendi mentre ci riconnettiamo.',
  mirroring_connect_lost_title: 'Connessione persa',
  mirroring_connect_lost_body:
    'Controlla che il telefono sia a portata del Wi-Fi del chartplotter e riprova.',
  remote_control_title: 'Controllo remoto',
  remote_control_description: 'Consenti il controllo remoto sullo schermo del chartplotter.',
  remote_control_denied_title: 'Controllo remoto negato',
  remote_control_denied_description:
    'Il controllo remoto non è stato consentito sul chartplotter. Puoi chiederlo di nuovo.',
  request_permission: 'Chiedi di nuovo',
  mirror_and_remote: 'Mirroring e controllo remoto',
  mirroring_mfd_title: 'Mirroring',
  waypoints_routes_and_tracks: 'Waypoint, rotte e tracce',
  not_yet_been_sycnhronised: 'Non ancora sincronizzato',
  last_synchronised: 'Ultima sincronizzazione {{time}}',
  synchronising_waypoints_routes_and_tracks: 'Sincronizzazione in corso, {{progress}}% completato',
  mfd_now_up_to_date: '{{name}} è ora aggiornato',
  sync_failed: 'Sincronizzazione non riuscita',
  sync_not_allowed: 'Sincronizzazione non consentita',
  sync_failed_details:
    "Si è verificato un errore. Riprova o contatta l'assistenza clienti se il problema persiste.",
  sync_failed_details_due_to_authentication:
    "Questo chartplotter è collegato all'account di un altro utente. Per i dettagli, vedi il <link>manuale d'uso</link>.",
  sync_failed_certificate_checksum:
    'Si è verificato un problema di connessione a {{device}}. Rimuovilo da I miei dispositivi e aggiungilo di nuovo.',
  sync_complete_with_mfd: 'Sincronizzazione con {{mfd}} completata',
  zorvik_deep_link_welcomeback_modal_body:
    '{{brand}} deve connettersi al tuo {{model}} per cercare aggiornamenti.',
  zorvik_device_paired_modal_title: 'Dispositivo associato',
  zorvik_device_paired_modal_body:
    'Connettiti al tuo dispositivo {{brand}} per completare la configurazione.',
  zorvik_connection_failure_modal: 'Connessione non riuscita',
  zorvik_connection_failure_modal_body:
    'Controlla che il chartplotter sia acceso e il telefono a portata, poi riprova.',
  retrieving_ip_address: "Recupero dell'indirizzo IP",
  device_ocuppied_body:
    "Questo dispositivo ha effettuato l'accesso con un altro account.\n\nPer sincronizzare luoghi e rotte, accedi con il tuo account sul tuo {{deviceName}}.",
  account_casting_popup_title: 'Sincronizzare il dispositivo?',
  account_casting_popup_body: `Se lo abiliti, il dispositivo accederà automaticamente al tuo account ${brand}`,
  enable_syncing: 'Attiva la sincronizzazione',
  purge_complete:
    'Tutti i waypoint, le rotte e le tracce sono stati eliminati dal tuo account.\nEliminali anche sul chartplotter prima di sincronizzare di nuovo.',
  sync: 'Sincronizza',
  mirror: 'Rispecchia',
  sync_production: 'Sincronizza production',
  sync_stage: 'Sincronizza stage',
  wait_for_video_stream: 'In attesa del video',
  cannot_sync_until_paired:
    "Non puoi sincronizzare finché il dispositivo non è associato. Riprova più tardi o contatta l'assistenza clienti.",
  view_and_edit_settings: 'Vedi e modifica le impostazioni',
  view_and_edit_settings_webview_error:
    "Si è verificato un problema durante l'apertura delle impostazioni del dispositivo",
  last_sync: 'Ultima sincronizzazione dei dati di navigazione {{time}}',
  you_have_been_disconnected: 'Sei stato disconnesso.\nConnettiti e riprova.',
  failed_to_authenticate: 'Autenticazione sul dispositivo non riuscita',
  screen_mirroring: 'Mirroring dello schermo',
  screen_mirroring_legal_disclaimer: `Il mirroring dipende dalla configurazione, dalla versione e dalle caratteristiche dell'app, del dispositivo mobile e del prodotto ${brand}.\nDurante il mirroring possono verificarsi problemi grafici e tecnici.`,
  unable_to_mirror_title: 'Impossibile rispecchiare',
  unable_to_mirror_message:
    "Impossibile rispecchiare lo schermo, riprova più tardi o contatta l'assistenza se il problema persiste.",
});

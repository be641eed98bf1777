import type { Translation } from '..';
import type { Words } from '../words';

const invalidQrCode =
  "Non è stato possibile convalidare i dati del codice QR. Riprova o contatta l'assistenza clienti se il problema persiste.";

export const deviceSetup = ({ brand }: Words): Translation => ({
  register_device_info: 'Registra il dispositivo per ricevere assistenza e aggiornamenti software.',
  download_app_info: "Scarica dallo store l'app per il tuo dispositivo.",
  download_app: "Scarica l'app",
  mfd_name: 'Chartplotter',
  lorvex_name: 'Lorvex',
  lorvex_type: 'Processore di navigazione',
  mfd_type: 'Chartplotter',
  enter_device_name: 'Inserisci il nome del dispositivo',
  finish_setup: 'Completa la configurazione',
  add_device_title: 'Aggiungi dispositivo',
  add_a_device: 'Aggiungi un dispositivo',
  step_current_of_total: 'Passo {{current}} di {{total}}',
  chart_plotter_registration_confirmation_title: 'Registra il tuo',
  chart_plotter_registration_confirmation_body:
    'Abbiamo i dati del tuo chartplotter. Continua per registrarlo e aggiungerlo al tuo account.',
  chart_plotter_registration_confirmation_benifit_1: 'Aggiornamenti software sul telefono',
  chart_plotter_registration_confirmation_benifit_2: 'Waypoint, rotte e tracce sincronizzati',
  chart_plotter_registration_confirmation_benifit_3: 'Assistenza più rapida',
  register: 'Registra',
  chart_plotter_registration_deep_link_login_primer_title: 'Registra il tuo',
  chart_plotter_registration_deep_link_login_primer_body:
    "Ti serve un account per registrare il tuo {{deviceName}}. La registrazione continua quando l'account è creato.",
  createAccount: 'Crea account',
  chart_plotter_registration_nick_name_title: 'Dai un nome al tuo {{deviceName}}',
  finishSetup: 'Completa la configurazione',
  chart_plotter_registration_pairing_primer_title: 'Trova il codice QR',
  chart_plotter_registration_pairing_primer_body:
    'Premi il pulsante di accensione del chartplotter, poi tocca "Registrazione" sul suo schermo per mostrare il codice QR.',
  chart_plotter_registration_pairing_primary_button_title: 'Vedo il codice QR',
  chart_plotter_registration_qr_code_scan_title: 'Scansiona il codice QR',
  chart_plotter_registration_qr_code_scan_body:
    'Centra il codice QR del chartplotter nel riquadro qui sotto.',
  chart_plotter_registration_qr_code_support_sheet_title: invalidQrCode,
  chart_plotter_registration_success_title: 'Congratulazioni',
  chart_plotter_registration_success_body: 'Il chartplotter è stato aggiunto al tuo account.',
  chart_plotter_registration_navigation_title: 'Registra chartplotter',
  lets_connect_to_chartplotter_title: 'Connettiamoci al tuo chartplotter',
  lets_connect_to_chartplotter_info: 'Ci vogliono due o tre minuti. Accendi il chartplotter.',
  add_a_chartplotter: 'Aggiungi un chartplotter',
  add_a_lorvex: 'Aggiungi un dispositivo Lorvex',
  chart_plotter_powered_on: 'Il chartplotter è acceso',
  pair: 'Associa',
  chart_plotter_registration_wifi_connection_title: 'Attendi mentre ci connettiamo',
  chart_plotter_registration_wifi_connection_body:
    'Tieni il telefono vicino al chartplotter e accetta la richiesta di connessione alla sua rete.',
  chart_plotter_registration_wifi_connection_body_android:
    'Tieni il telefono vicino al chartplotter.\n\nContinuando, vedrai un elenco delle reti Wi-Fi disponibili.\n\nScegli la rete del tuo {{deviceName}} e incolla la password. È stata copiata negli appunti.',
  chart_plotter_wifi_connection_failure_step_hint: 'Connessione non riuscita',
  chart_plotter_wifi_connection_failure_title: 'Non è stato possibile connettersi al tuo {{deviceName}}',
  chart_plotter_wifi_connection_failure_body:
    "L'app non è riuscita a connettersi al chartplotter. Tocca Riprova per ritentare o contatta l'assistenza clienti.",
  lorvex_app_install_title: "Scarica l'app Dovrak!",
  lorvex_app_install_subtitle:
    "Informazioni sul tuo processore di navigazione, assistenza e facile accesso agli aggiornamenti con l'app Dovrak.",
  branded_onboarding_header: `Connetti al tuo chartplotter ${brand}`,
  branded_onboarding_header_brivel: `Connetti al tuo dispositivo o trolling motor ${brand}`,
  branded_onboarding_why_connect: 'Perché connetterlo?',
  branded_onboarding_cause_support: 'Ricevi assistenza per il tuo dispositivo',
  branded_onboarding_cause_updates: 'Ricevi aggiornamenti software',
  branded_onboarding_cause_manuals: 'Trova guide e manuali',
  connect_a_device: 'Connetti un dispositivo',
  mfd_registration_modal_title: 'Qual è il problema?',
  mfd_registration_modal_already_registered: 'Il mio chartplotter è già registrato',
  mfd_registration_modal_already_registered_title: 'Reimposta la registrazione sul chartplotter',
  mfd_registration_modal_cant_scan_qr_code: 'Non riesco a scansionare il codice QR',
  mfd_registration_modal_retry_with_native_camera_app_title: "Prova con l'app fotocamera del telefono",
  reset_mfd_instruction_1: 'Apri le impostazioni del chartplotter',
  reset_mfd_instruction_2: 'Scegli "Sistema"',
  reset_mfd_instruction_3: 'Scegli "Registrazione"',
  reset_mfd_instruction_4: 'Scegli "Reimposta registrazione" e conferma',
  reset_mfd_instruction_5: 'Apri di nuovo la registrazione e scansiona il nuovo codice QR',
  register_with_native_camera_instruction_1: `Chiudi l'applicazione ${brand}`,
  register_with_native_camera_instruction_2: "Apri l'app fotocamera del telefono",
  register_with_native_camera_instruction_3: 'Inquadra il codice QR sul chartplotter',
  register_with_native_camera_instruction_4: 'Tocca il link che compare',
  register_with_native_camera_instruction_5: `${brand} si riavvierà e continuerà la registrazione`,
  can_not_find_the_qr_code_title: 'Non trovi il codice QR?',
  can_not_find_the_qr_code_details:
    "L'app trova i tuoi dispositivi quando il telefono entra nella loro rete. Scegli la rete di uno dei dispositivi o connettiti a una nuova.",
  don_not_see_qr_code: 'Non vedo nessun codice QR',
  this_network: 'questa rete',
  found_devices_to_register_on_network: 'Dispositivi trovati su {{network_name}}',
  found_other_devices_to_register_info:
    'Abbiamo trovato altri dispositivi sulla rete. Vuoi aggiungere anche questi?',
  add_these_devices: 'Aggiungi questi dispositivi',
  other_devices_found: { one: 'Trovato un altro dispositivo', other: 'Altri {{count}} dispositivi trovati' },
  add_these_devices_as_well: 'Aggiungi questi dispositivi',
  skip_these_devices: 'Salta questi dispositivi',
  n2k: 'NMEA 2000',
  sonar: 'Ecoscandaglio',
  transducers: 'Trasduttori',
  found_devices_to_register_info: 'Vuoi aggiungere questi dispositivi al tuo account?',
  found_devices_already_registered_title: 'Nessun nuovo dispositivo trovato su {{network_name}}',
  found_devices_already_registered:
    'Sembra che i dispositivi qui sotto siano già nel tuo account.\n\nPer aggiungere un nuovo dispositivo, controlla che sia acceso e connesso alla rete, poi riprova.',
  lorvex_connection_instruction_title: 'Connetti Lorvex',
  lorvex_connection_instruction:
    'Apri le impostazioni Wi-Fi del telefono e connettiti al dispositivo Lorvex, direttamente o tramite una rete in cui si possa trovare.\n\nPoi torna a questa app e continua.',
  pairing_failed: 'Associazione non riuscita',
  scan_connection_qr_code_body: 'Scansiona il codice QR sullo schermo del chartplotter per connetterti.',
  not_a_wifi_qr_code: 'Non è un codice QR Wi-Fi valido',
  processing_qr_code: 'Un momento, stiamo elaborando il codice QR',
  unit_shows_other_identity_title: '{{name}} è cambiato',
  unit_shows_other_identity:
    "Il codice QR indica una rete Wi-Fi, una password o un'identità diversa da quella che il dispositivo aveva prima. È giusto se le hai cambiate, o se il dispositivo è stato ripristinato o sostituito. Continua solo se il codice è del tuo dispositivo.",
  unit_on_other_network_title: "{{name}} è su un'altra rete Wi-Fi",
  unit_on_other_network:
    'Non hai ancora usato questo dispositivo su "{{network}}". Su una rete Wi-Fi condivisa, il dispositivo di qualcun altro potrebbe fingersi il tuo. Continua solo se il tuo è su questa rete.',
  devices_not_added_title: 'Nessun dispositivo aggiunto',
  devices_not_added:
    'I dispositivi non hanno risposto. Verifica che siano accesi e connessi alla rete, poi riprova.',
  some_devices_not_added_title: 'Non tutti i dispositivi sono stati aggiunti',
  some_devices_not_added:
    "Nessuna risposta da {{names}}. Controlla l'alimentazione e la connessione alla rete, poi aggiungi ciò che manca.",
  add_a_sailing_processor: 'Aggiungi un processore di navigazione',
  collect_sailing_data: 'Raccogli i tuoi dati di navigazione',
  sailing_processor: 'Processore di navigazione',
  sailing_processor_connection_instruction:
    'Apri le impostazioni Wi-Fi del telefono e connettiti al Wi-Fi del processore di navigazione o a una rete in cui si possa trovare.\n\nPoi torna a questa app e continua.',
  sailing_processor_connection_instruction_title: 'Connettiti al processore di navigazione',
  sailing_processor_registration_navigation_title: 'Registra processore di navigazione',
  sailing_processor_registration_success_body:
    'Il processore di navigazione è stato aggiunto al tuo account.',
  sailing_processor_registration_success_title: 'Congratulazioni',
  sailing_processor_multiple_registration_success_title: 'Congratulazioni',
  sailing_processor_multiple_registration_success_body:
    'I processori di navigazione sono stati aggiunti al tuo account.',
  sailing_processors: 'Processori di navigazione',
  lets_connect_to_your_sailing_processor_title: 'Connettiamoci al tuo processore di navigazione',
  lets_connect_to_your_sailing_processor_info:
    'Ci vogliono due o tre minuti. Per iniziare, accendi il processore di navigazione.',
  sailing_processor_powered_on: 'Il processore di navigazione è acceso',
  sailing_processor_registration_qr_code_scan_body:
    'Centra il codice QR del processore di navigazione nel riquadro qui sotto.',
  sailing_processor_registration_qr_code_scan_title: 'Scansiona il codice QR',
  sailing_processor_registration_qr_code_support_sheet_title: invalidQrCode,
  sailing_processor_registration_pairing_primer_title: 'Trova il codice QR sul processore di navigazione',
  sailing_processor_registration_pairing_primary_button_title: 'Vedo il codice QR',
  sailing_processor_connect_new_detail:
    'Connetti il telefono al Wi-Fi del processore di navigazione seguendo questi passaggi.',
  sailing_processor_connect_first_detail:
    "L'app trova il processore di navigazione quando il telefono entra nella sua rete. Connettiti seguendo questi passaggi.",
  sailing_processor_registration_confirmation_body:
    'Abbiamo i dati del tuo processore di navigazione. Continua per registrarlo e aggiungerlo al tuo account.',
  sailing_processor_cannot_be_reached_on_network:
    '"{{name}}" non è raggiungibile sulla rete "{{ssid}}". Potrebbe essere spento o su un\'altra rete. Controlla che "{{name}}" sia acceso e verifica la sua connessione di rete.',
  sailing_processor_registration_wifi_connection_body:
    'Tieni il telefono vicino al processore di navigazione e accetta la richiesta di connessione alla sua rete.',
  connect_to_internet: 'Connettiti a Internet',
  to_complete_the_process:
    "Per completare l'associazione, apri le impostazioni Wi-Fi del telefono e scegli una rete con accesso a Internet.",
  pairing_problem: 'Non è stato possibile associare il dispositivo. Riprova.',
  unpairing_problem: 'Non è stato possibile dissociare il dispositivo. Riprova.',
  quarn_token_problem: "Non è stato possibile rinnovare l'accesso. Accedi di nuovo.",
  already_paired_pairing_problem: 'Questo dispositivo è già associato a un altro account.',
  generic_pairing_problem:
    "Non è stato possibile associare il dispositivo. Riprova più tardi o contatta l'assistenza clienti se il problema persiste.",
  paired_success: 'Associato',
  not_paired_yet: 'Non ancora associato',
  ownership_screen: {
    owner_modal_registered_success_title: 'Congratulazioni',
    owner_modal_registered_success_description: 'Il dispositivo è stato registrato',
  },
  add_device_screens: {
    initial_screen: {
      header_title: 'Aggiungi dispositivo',
      screen_description:
        'Scegli il dispositivo da aggiungere o tocca qui sotto “Vedo un codice QR”, se sai già dove trovare il codice QR del dispositivo.',
      chartplotter: 'Chartplotter',
      trolling_motor: 'Trolling motor',
      sailing_processor: 'Processore di navigazione',
      sardel_watch: 'Orologio Sardel',
      i_see_a_qr_code_button: 'Vedo un codice QR',
      connect_watch: 'Connetti orologio',
      setup_watch_steps:
        "Configura l'app dell'orologio. \n1. Apri l'app dell'orologio iOS. \n2. Configura il tuo Apple Watch. \n3. Installa l'app Dovrak per l'orologio. \n4. Torna all'app",
      ok: 'OK',
    },
    chartplotter_screen: {
      header_title: 'Chartplotter',
      header_description: 'Aggiungi un dispositivo',
      screen_description_1: 'Premi il pulsante di accensione',
      screen_description_2: "e poi scegli qui sotto l'immagine che corrisponde al tuo schermo.",
      menu_at_the_top: 'Un menu nella parte alta dello schermo',
      menu_in_the_center: 'Un menu al centro dello schermo',
    },
    trolling_motor_screen: {
      header_title: 'Trolling motor',
      header_description: 'Aggiungi un dispositivo',
      screen_description: 'Scegli il tuo trolling motor.',
      pellar: 'Pellar',
      dravel: 'Dravel',
    },
    qr_code_screen: {
      header_title: 'Codice QR',
      header_description: 'Aggiungi un dispositivo',
      i_do_not_see_qr_code_button: 'Non vedo nessun codice QR',
      zorvik_steps:
        "1. Premi il pulsante di accensione. \n2. Premi il pulsante 'Collegati all'app {appName}'. \n3. Scansiona il codice QR.",
      vyx_steps:
        "1. Premi il pulsante di accensione. \n2. Premi il pulsante 'Collegati e registrati all'app {appName}'. \n3. Scansiona il codice QR.",
      lorvex_steps:
        'Dovresti trovare il codice QR su un adesivo fornito con il dispositivo. \nSe non lo trovi, è applicato anche sul retro del dispositivo',
      quessa_steps:
        "Il codice QR si trova nel manuale d'uso e nel manuale di installazione, alla voce registrazione del prodotto.",
      loading_please_wait: 'Attendi mentre il dispositivo viene registrato...',
      where_is_qr: 'Dove trovo il codice QR?',
    },
    owner_form_screen: {
      header_title: 'Registra il dispositivo',
      tip_1: 'Garanzia più rapida',
      tip_2: 'Aggiornamenti e informazioni importanti sul prodotto',
      tip_3: 'Assistenza clienti migliore',
      user_details_section: "Dati dell'utente",
      mandatory_fields: 'I campi con * sono obbligatori',
      first_name: 'Nome',
      last_name: 'Cognome',
      email_address: 'Indirizzo e-mail',
      country: 'Paese',
      zip_code: 'CAP',
      mailing_address: 'Indirizzo postale',
      phone_number: 'Numero di telefono',
      optional: '(facoltativo)',
      boat_details_section: 'Dati del dispositivo',
      serial_number: 'Numero di serie',
      purchase_date: 'Data di acquisto',
      purchase_from: 'Acquistato presso',
      online: 'Online',
      local_dealer: 'Rivenditore locale',
      purchased_with_the_boat: 'Acquistato con la barca',
      cancel: 'Annulla',
      done: 'Fatto',
      skip: 'Salta',
      register: 'Registra',
      i_agree_to_the: 'Accetto i',
      terms_and_conditions: 'termini e condizioni',
      consent: 'Inviami aggiornamenti su prodotti e software',
    },
  },
  device_type_already_detected: {
    title: 'Dispositivo rilevato',
    description:
      'Abbiamo rilevato un dispositivo già registrato nel tuo account con caratteristiche simili a quello che vuoi aggiungere. Vuoi aggiungere questo come nuovo dispositivo?',
    primaryButton: 'Aggiungi nuovo',
    secondaryButton: 'Annulla',
  },
  add_a_device_owner_description:
    'Se sei il proprietario del dispositivo, puoi compilare il modulo di registrazione o continuare a usarlo come ospite.',
});

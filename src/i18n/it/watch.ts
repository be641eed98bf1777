import type { Translation } from '..';

export const watch = (): Translation => ({
  my_devices_empty_connect_rovane_to_watch_info: "Oppure connetti i tuoi schermi Sardel all'Apple Watch",
  rovane_name: 'Sardel',
  rovane_type: "Connetti Sardel all'Apple Watch",
  add_rovane_device: 'Aggiungi Sardel',
  connect_to_your_vessel_network: 'Connettiti alla rete di bordo',
  connect_to_your_vessel_network_info: 'Connetti il telefono alla rete Sardel seguendo questi passaggi.',
  connect_to_your_vessel_network_step_1: 'Apri le impostazioni del telefono',
  connect_to_your_vessel_network_step_2: 'Vai a Wi-Fi',
  connect_to_your_vessel_network_step_3: 'Scegli la rete di bordo e connettiti',
  connect_to_your_vessel_network_step_4: 'Torna a questa app',
  connect_to_your_vessel_network_step_5: 'Tocca Continua',
  searching_for_rovane_device: 'Ricerca di dispositivi Sardel su {{network_ssid}}',
  searching_for_rovane_device_info: 'Ci vuole circa un minuto.',
  failed_to_find_rovane_device: 'Nessun dispositivo Sardel trovato su {{network_name}}',
  failed_to_find_rovane_device_info: 'Controlla che i dispositivi Sardel siano accesi e connessi alla rete.',
  rovane_devices_found: 'Sardel trovato',
  rovane_devices_found_info: 'Abbiamo trovato questi dispositivi sulla rete di bordo.',
  connect_to_rovane: 'Connetti a Sardel',
  connected_to_sardel: "L'Apple Watch è ora connesso ai tuoi dispositivi Sardel",
  connected_to_sardel_info: 'Connesso a ',
  set_up_watch: 'Configura orologio',
  rovane_devices_connected: 'Dispositivi Sardel connessi',
  reconnect_rovane_devices:
    "Non vedi un dispositivo Sardel sull'orologio? Forse va connesso di nuovo. Tocca il pulsante qui sotto.",
  connected_rovane_devices_title: 'Associato ai dispositivi Sardel su {{network_name}}',
  switch_to_wifi_with_rovane:
    'Il telefono non sembra essere su una rete Wi-Fi.\nConnettiti prima alla rete Sardel, poi riprova.',
  watch_app_error: "Errore dell'app dell'orologio",
  watch_app_error_info: '{{message}}. Riprova',
  watch_does_not_answer: "L'orologio non risponde",
});

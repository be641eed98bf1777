import type { Translation } from '..';

export const watch = (): Translation => ({
  my_devices_empty_connect_rovane_to_watch_info: 'Ou connectez vos écrans Sardel à votre Apple Watch',
  rovane_name: 'Sardel',
  rovane_type: 'Connectez Sardel à votre Apple Watch',
  add_rovane_device: 'Ajouter Sardel',
  connect_to_your_vessel_network: 'Connectez-vous au réseau de votre bateau',
  connect_to_your_vessel_network_info:
    'Connectez votre téléphone à votre réseau Sardel et suivez les instructions ci-dessous.',
  connect_to_your_vessel_network_step_1: 'Ouvrez les paramètres de votre téléphone',
  connect_to_your_vessel_network_step_2: 'Allez dans Wi-Fi',
  connect_to_your_vessel_network_step_3: 'Sélectionnez le réseau de votre bateau et connectez-vous',
  connect_to_your_vessel_network_step_4: 'Revenez à cette application',
  connect_to_your_vessel_network_step_5: 'Appuyez sur Continuer',
  searching_for_rovane_device: "Recherche d'appareils Sardel sur le réseau {{network_ssid}}.",
  searching_for_rovane_device_info: 'Cela prend environ une minute.',
  failed_to_find_rovane_device: 'Aucun appareil Sardel trouvé sur {{network_name}}.',
  failed_to_find_rovane_device_info:
    'Assurez-vous que vos appareils Sardel sont sous tension et connectés au réseau.',
  rovane_devices_found: 'Sardel trouvé',
  rovane_devices_found_info: 'Nous avons trouvé ces appareils sur le réseau de votre bateau.',
  connect_to_rovane: 'Connecter à Sardel',
  connected_to_sardel: "Apple Watch s'est correctement connectée à vos appareils Sardel.",
  connected_to_sardel_info: 'Connexion réussie à ',
  set_up_watch: 'Configurer la montre',
  rovane_devices_connected: 'Appareils Sardel connectés',
  reconnect_rovane_devices:
    'Vous ne trouvez pas votre appareil Sardel sur votre montre\u00a0? Il faut peut-être le reconnecter. Appuyez ci-dessous pour vous reconnecter à votre réseau Rovane',
  connected_rovane_devices_title: 'Associé aux appareils Sardel sur le réseau {{network_name}}',
  switch_to_wifi_with_rovane:
    "Votre téléphone ne semble pas connecté à un réseau WiFI.\nConnectez-vous d'abord à votre réseau Sardel, puis réessayez.",
  watch_app_error: "Erreur de l'application de la montre",
  watch_app_error_info: '{{message}}. Veuillez réessayer',
  no_watch_paired: 'Aucune montre associée',
  watch_does_not_answer: 'La montre ne répond pas',
});

/*
 * Supplies the French texts for finding, joining, managing and removing devices. Three helpers at
 * the top hold the numbered Wi-Fi instructions; two of them are plain strings fixed when the
 * module loads, and the third takes a button label. The exported function then puts the brand into
 * those instructions and returns the whole section as one object, which the French index spreads
 * into its table. Text is completed in two stages: `${...}` is resolved while the object is built,
 * whereas marks in braces stay in the string for whoever displays it.
 */
import type { Translation } from '..';
import type { Words } from '../words';

/**
 * Shared opening of the joining and the leaving instructions, since both start by picking the same
 * network. It ends with "2. " and no sentence, so whatever is appended becomes step 2 on that same
 * line; a line break added here would leave the number standing alone. `{deviceType}` and `{ssid}`
 * have no dollar sign, so they survive as literal text even after this string passes through the
 * template literals below. The button it quotes carries the label in
 * `wifi_manual_connection_button`, so the two wordings have to change together or the step names a
 * button the user can't find.
 */
const chooseWifi =
  '\n1. Appuyez sur le bouton "Aller aux paramètres Wi-Fi" et choisissez le réseau Wi-Fi du {deviceType} ({ssid}).\n\n2. ';

/**
 * Steps 1 to 3 for joining, complete except for the app's name. No brand is known when the module
 * loads, so the text stops after "l'application " and keeps that trailing blank; trimming it would
 * glue the name to the word before. With the brand "Brivel", `${joinWifi}${brand}.` ends in
 * "revenez à l'application Brivel." Step 2 tells the user that the password is already on the
 * clipboard, so the copy has to happen before this text is shown. The Android and iOS connection
 * bodies both use it unchanged.
 */
const joinWifi = `${chooseWifi}Le mot de passe du {deviceType} a été copié dans le presse-papiers.\nCollez-le et appuyez sur le bouton "Se connecter”.\n\n3. Une fois connecté au {deviceType}, revenez à l'application `;

/**
 * A function rather than a constant because step 2 quotes a system button whose label differs by
 * platform: the Android body passes "Supprimer" and the iOS body "Oublier ce réseau". The argument
 * goes between quotation marks as given, so `leaveWifi('Supprimer')` yields `2. Appuyez sur
 * "Supprimer".` directly after the shared opening. Pass the bare label, without quotes or a full
 * stop of its own. Like the joining text, the result ends in a blank and needs the brand appended
 * by the caller.
 */
const leaveWifi = (button: string) =>
  `${chooseWifi}Appuyez sur "${button}".\n\n3. Une fois déconnecté du {deviceType}, revenez à l'application `;

export const devices = ({ brand }: Words): Translation => ({
  my_devices_empty_title: 'Ajouter un premier appareil',
  my_devices_empty_info:
    "Vous n'avez encore connecté aucun appareil. Appuyez sur `Ajouter` ci-dessous pour ajouter vos traceurs, votre Moteur électrique avant Pellar et plus encore",
  connection_failure: 'Échec de la connexion',
  manage_my_devices: 'Gérer mes appareils',
  my_devices: 'Mes appareils',
  device_is_in_range: "L'appareil est à portée",
  remove_device: "Supprimer l'appareil",
  remove_this_device: 'Voulez-vous supprimer cet appareil\u00a0?',
  device_removed_elsewhere: 'Cet appareil a été supprimé de votre compte',
  could_not_connect_to_the_internet: 'Pas de connexion à Internet',
  network_connection_required: 'Une connexion réseau est nécessaire pour télécharger la mise à jour.',
  forgot_network:
    'Votre téléphone garde une ancienne connexion au réseau {{ssid}}. Oubliez ce réseau dans les paramètres Wi-Fi, puis réessayez.',
  switch_to_wifi_with_internet: 'Connectez-vous à un réseau Wi-Fi avec accès à Internet pour continuer.',
  connect_manually: 'Se connecter manuellement',
  connect_manually_screen_body: `Pour vous connecter manuellement, suivez les étapes ci-dessous, puis revenez à l'application ${brand}.`,
  copy_password_to_clipboard: 'Copier le mot de passe',
  wifi_pw: 'WIFI mot de passe : {{passphrase}}',
  open_wifi_settings_instructions:
    'Ouvrez les paramètres Wi-Fi de votre téléphone > sélectionnez le réseau {{ssid}} > collez le mot de passe et connectez-vous',
  return_to_app: 'Revenez à cette application',
  connected_to: 'Connecté à {{name}}',
  connecting_to: 'Connexion à {{name}}',
  mfd_cannot_be_reached_on_network:
    "Assurez-vous d'avoir terminé toutes ces étapes :\n\n- Le “{{name}}” est allumé.\n- Le point d'accès est activé sur le traceur.\n- \"Accès au réseau local\" est activé dans les paramètres de l'application.\n- L'appareil est connecté au réseau.\n\nUne fois que vous avez tout confirmé, réessayez.",
  wifi_password_copied: 'Mot de passe Wi-Fi copié',
  cant_connect_to_wifi: 'Non connecté au réseau WIFI "{{ssid}}"',
  chartplotter: 'Traceur',
  connect_to_wifi: 'Connectez-vous au Wi-Fi de {{mfdName}}',
  connect_to_wifi_primary:
    "Pour la mise en miroir de l'écran, l'application doit se connecter au Wi-Fi de {{mfdName}}. Placez-vous à portée du traceur et appuyez sur Connexion. \n\nCela peut prendre quelques minutes.",
  wifi_connection_failure_title: "Nous n'avons pas pu nous connecter avec {{name}}",
  mfd_finding_failure_title: "Nous n'avons pas trouvé {{name}} sur le réseau actif",
  local_network_checking_title: 'Vérification du réseau local',
  local_network_checking_details:
    "Veuillez patienter. Votre téléphone peut vous demander d'autoriser le réseau local.",
  local_network_ungranted_title: 'Autorisez le réseau local',
  local_network_ungranted_details:
    "L'application a besoin de l'autorisation de réseau local pour se connecter à votre traceur.\nAllez dans les paramètres pour autoriser le réseau local.",
  check_network_permissions: 'Vérifiez les autorisations réseau',
  mfd_cannot_be_reached:
    "“{{name}}” est injoignable sur le réseau. Il est peut-être éteint ou déconnecté. Vérifiez que «{{name}}» est allumé, vérifiez les paramètres Wi-Fi, puis réessayez.\n\nSi l'appareil est allumé et bien configuré, assurez-vous que l'autorisation «Accès au réseau local» est accordée dans les paramètres de l'application.",
  connect_new: 'Connect new',
  connect_new_detail: 'Connect your phone to your chartplotters WiFi by following the steps below.',
  on_your_phone: 'On your phone',
  go_to_the_wifi_settings: 'Go to the Wi-Fi settings on your mobile phone',
  select_and_connect_to_the_unit: 'Sélectionnez le réseau de votre appareil et connectez-vous',
  return_back_to_this_app: 'Revenez à cette application',
  on_the_chartplotter: 'Sur le traceur',
  scan_wifi_qr_code: 'Scannez le code QR du Wi-Fi',
  text_of_qr_code: 'Texte du code QR',
  press_power: "Appuyez sur le bouton d'alimentation",
  wireless: 'Sélectionnez "Sans fil"',
  enter_wifi_credentials: 'Saisir les informations Wi-Fi manuellement',
  open_wifi_settings_now: 'Ouvrir les paramètres Wi-Fi',
  connected_now: 'Connecté actuellement',
  last_connected_when_date: 'Dernière connexion le {{date}}',
  continue_with_active_vessel_network: 'Continuer avec le réseau du bateau actif',
  connect_to_a_different_vessel_network: 'Se connecter à un autre réseau du bateau',
  not_in_list: 'Absent de la liste ci-dessus\u00a0?',
  device_is_out_of_range: "L'appareil est hors de portée",
  reconnect: 'Se reconnecter',
  connect_device: 'Se connecter',
  disconnect: 'Se déconnecter',
  devices_found_on_network: '{{count}} appareils trouvés sur le réseau.',
  change_network: 'Changer de réseau',
  scanning_for_devices: 'Analyse des appareils sur {{ssid}}.',
  no_devices_found_on_network: 'Aucun appareil trouvé sur {{ssid}}.',
  no_devices_found_on_network_details:
    'Assurez-vous que vos appareils sont allumés et connectés à ce réseau.',
  connect_to_different_network: 'Se connecter à un autre réseau',
  scan_again: "Relancer l'analyse",
  chartplotters: 'Traceurs',
  connect_first_detail:
    "L'application trouve vos appareils quand votre téléphone rejoint leur réseau. Connectez votre téléphone au Wi-Fi de votre traceur en suivant les étapes ci-dessous.",
  scanning_network_for_devices: "Recherche d'appareils sur le réseau",
  no_device_found: 'Aucun appareil trouvé',
  no_device_found_body:
    "Assurez-vous que votre appareil est allumé et connecté au réseau, puis relancez l'analyse.",
  failed_to_connect: 'Échec de la connexion',
  failed_to_connect_body:
    "Nous n'avons pas pu nous connecter à {{network}}. Assurez-vous que le réseau est actif et à portée, puis réessayez.",
  searching_for_device: 'Recherche de votre appareil',
  other_network: 'Autre réseau',
  mfd_network_details: 'Configurez le réseau Wi-Fi de votre appareil',
  mfd_network_details_body:
    'Saisissez ci-dessous le SSID et le mot de passe du réseau de votre appareil pour vous y connecter.',
  failed_to_connect_to_network: "L'application n'a pas pu se connecter",
  failed_to_connect_to_network_body:
    'Le réseau est peut-être éteint ou hors de portée.\nLes informations de connexion ont peut-être changé.',
  failed_to_connect_to_network_instructions:
    "Assurez-vous d'être sur le réseau auquel votre {{deviceName}} est connecté.\nSinon, nous ne pourrons pas le trouver.",
  cannot_find_device: 'Appareil introuvable',
  cannot_find_device_body:
    "L'appareil est introuvable sur le réseau. \nAssurez-vous qu'il est allumé et connecté.",
  wifi_passphrase_needed: 'Mot de passe nécessaire',
  wifi_passphrase_needed_body: 'Saisissez le mot de passe du réseau pour vous connecter.',
  update_network_details: 'Modifier les informations du réseau',
  network_details: 'Informations du réseau',
  other_networks: 'Autres réseaux',
  device_ready_for_use: 'Votre appareil est prêt à être utilisé',
  last_seen_on: 'Vu pour la dernière fois le\n{{network}}',
  enter_pin: 'Saisir le code PIN',
  reset_pin: 'Réinitialiser le code PIN',
  add_now: 'Ajouter maintenant',
  fyrn_unavailable: 'Fyrn indisponible',
  try_again_5_mins: 'Réessayez dans 5 minutes',
  cpu_locked: 'Processeur de navigation verrouillé',
  restart_cpu: 'Redémarrez votre processeur de navigation pour réessayer',
  no_network_found: 'Aucun réseau trouvé',
  add_network_manually: 'Se connecter à {{ssid}} manuellement',
  add_network_manually_details: "Suivez les étapes ci-dessous, puis relancez l'analyse.",
  connect_details: 'Connectez votre téléphone au réseau de votre traceur en suivant les étapes ci-dessous.',
  go_to_wifi_settings: 'Aller aux paramètres Wi-Fi',
  device_connected: 'Appareil connecté',
  device_info: 'Informations sur l`appareil',
  not_connected: 'Non connecté',
  password_copied_to_clipboard: 'Le mot de passe du {{wifiName}} a été copié dans le presse-papiers',
  wifi_manual_connection_title: 'Connectez-vous au {deviceType}',
  wifi_manual_connection_android_body: `${joinWifi}${brand}.`,
  wifi_manual_connection_ios_body: `${joinWifi}${brand}.`,
  wifi_manual_connection_button: 'Aller aux paramètres Wi-Fi',
  wifi_manual_disconnection_title: 'Déconnectez-vous du {deviceType}',
  wifi_manual_disconnection_android_body: `${leaveWifi('Supprimer')}${brand}.`,
  wifi_manual_disconnection_ios_body: `${leaveWifi('Oublier ce réseau')}${brand}`,
  wifi_manual_connection_request_title: 'Non connecté',
  wifi_manual_connection_request_body: "Connectez-vous à l'appareil pour continuer.",
  attempts_remaining: 'essais à faire',
  pin_locked: "Saisissez le code PIN pour accéder à l'appareil",
  pin_locked_enter_pin_message: 'Pour utiliser cet appareil, vous devez saisir son code PIN',
  pin_locked_button: 'Saisir le code PIN',
  pin_blocked: 'Appareil verrouillé. Redémarrez-le pour réessayer.',
  pin_timeout: 'Appareil indisponible. Réessayez dans 5mn.',
  pin_required: 'Code PIN nécessaire',
  my_device_screen: {
    header_title: 'Mes appareils',
    fab_add: 'Ajouter',
  },
  device_info_screen: {
    header_title: 'Informations sur l`appareil',
    remove_button: 'Supprimer',
    transfer_successfully: 'Transfert réussi',
    transfer_successfully_body:
      'Veuillez attendre que Dravel se mette à jour et redémarre. Cela peut prendre quelques minutes.',
    name: 'Nom',
    remove_device_owner_description:
      "Confirmez la suppression de l'appareil de votre compte. Pour ne plus être enregistré comme propriétaire de l'appareil, cochez la case ci-dessous.",
    remove_device_not_owner_description: "Confirmez la suppression de l'appareil de votre compte.",
    remove_device_owner_checkbox: "Supprimer le propriétaire de l'appareil",
    sw_version: 'Version du logiciel',
    missing_sw_version: 'Connectez-vous pour obtenir la version du logiciel',
    status: 'État',
    battery: 'Batterie',
    model: 'Modèle',
    chartplotter: 'Traceur',
    apple_watch: 'Apple Watch',
    cpu: 'Processeur',
    trolling_motor: 'Moteur',
    remote_control: 'Télécommande',
    gps: 'GPS',
    foot_pedal: 'Pédale',
    serial_number: 'Numéro de série',
    disconnected: 'Déconnecté',
    connected: 'Connecté',
    unknown: 'Inconnu',
    no_data: 'Aucune donnée trouvée',
    no_model: 'Aucun modèle trouvé',
    missing_serial_n: 'Connectez-vous pour obtenir le numéro de série',
    new_version: 'Nouvelle version {{version}}',
    downloading: 'Téléchargement... {{percentage}}%',
    preparing_data: 'Préparation des données...',
    transferring: 'Transfert... {{percentage}}%',
    download_failed: 'Échec du téléchargement... Réessayer',
    waiting_update: 'En attente de la mise à jour manuelle...',
    ready_to_update: 'Prêt à mettre à jour ({{newVersion}})',
    pending_verification: 'En attente de vérification...',
    verifying_update: 'Vérification de la mise à jour...',
    update_in_progress_title: 'Mise à jour en cours',
    update_in_progress_description:
      'La mise à jour est en cours. Ne quittez pas cet écran avant la fin. Si vous le quittez, la mise à jour sera annulée',
    modal_error_description:
      "Un problème est survenu lors de la suppression du périphérique. Réessayez ou contactez l'assistance si le problème persiste.",
    modal_deletion_description: 'Le périphérique sera supprimé.',
    general_device: {
      remove_device: "Supprimer l'appareil",
      remove_deivce_info:
        'Votre appareil et les appareils qui lui sont associés seront supprimés de votre application.',
      delete_owner_description: 'Ne plus enregistrer cet appareil à mon nom.',
    },
    dravel_kebab_menu: {
      confirmation_reset_button: 'Réinitialiser',
      motor: {
        reset_motor: 'Réinitialiser le moteur',
        reset_motor_info:
          "Votre moteur retrouvera ses réglages d'usine et sera dissocié de ses appareils. Ces derniers garderont toutefois leurs réglages.",
        reset_motor_error:
          "Une erreur est survenue lors de la réinitialisation du moteur. Réessayez ou contactez l'assistance si le problème persiste.",
      },
      peripheral: {
        reset_peripheral: "Réinitialiser l'appareil",
        unpair_device: "Dissocier l'appareil",
        reset_peripheral_info: 'Cet appareil sera réinitialisé et dissocié.',
        reset_peripheral_error:
          "Une erreur est survenue lors de la réinitialisation de cet appareil. Réessayez ou contactez l'assistance si le problème persiste.",
        unpair_device_info: 'Cet appareil sera dissocié et supprimé.',
        unpair_error:
          "Une erreur est survenue lors de la dissociation de cet appareil. Réessayez ou contactez l'assistance si le problème persiste.",
        confirmation_unpair_button: 'Dissocier',
      },
    },
  },
  disconnect_from_device: "Se déconnecter de l'appareil\u00a0?",
  connecting_with_pending_tasks:
    "Vous allez vous connecter à un appareil, ce qui peut interrompre le téléchargement s'il faut changer de réseau. Voulez-vous continuer\u00a0?",
  pending_tasks:
    'Une opération en cours a besoin de cette connexion. Si vous vous déconnectez maintenant, elle sera interrompue.',
  manage_devices: 'Gérer les appareils',
});

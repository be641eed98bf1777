import type { Translation } from '..';
import type { Words } from '../words';

const unreadableQrCode =
  "Les informations du code QR n'ont pas pu être validées. Réessayez ou contactez l'assistance si le problème persiste. ";

export const deviceSetup = ({ brand }: Words): Translation => ({
  register_device_info:
    "Enregistrez votre appareil pour bénéficier de l'assistance et des mises à jour logicielles.",
  download_app_info: "Téléchargez l'application de votre appareil depuis la boutique.",
  download_app: "Télécharger l'application",
  mfd_name: 'Traceur',
  lorvex_name: 'Lorvex',
  lorvex_type: 'Multifunctional Lorvex Device',
  mfd_type: 'Traceur',
  enter_device_name: "Saisissez le nom de l'appareil",
  finish_setup: 'Terminer la configuration',
  add_device_title: 'Ajouter un appareil',
  add_a_device: 'Ajouter un appareil',
  step_current_of_total: 'Etape {{current}} sur {{total}}',
  chart_plotter_registration_confirmation_title: 'Enregistrez votre',
  chart_plotter_registration_confirmation_body:
    "Nous avons recueilli les informations de votre traceur. Continuez pour l'enregistrer et l'ajouter à votre compte.",
  chart_plotter_registration_confirmation_benifit_1: 'Les mises à jour logicielles sur votre téléphone',
  chart_plotter_registration_confirmation_benifit_2: 'Vos marques, routes et traces synchronisées',
  chart_plotter_registration_confirmation_benifit_3: 'Une assistance plus rapide',
  register: 'Enregistrer',
  chart_plotter_registration_deep_link_login_primer_title: 'Enregistrez votre',
  chart_plotter_registration_deep_link_login_primer_body:
    "Vous avez besoin d'un compte pour enregistrer votre {{deviceName}}. L'enregistrement se poursuivra une fois le compte créé.",
  createAccount: 'Créer un compte',
  chart_plotter_registration_nick_name_title: 'Donner un nom à votre {{deviceName}}',
  finishSetup: 'Terminer la configuration',
  chart_plotter_registration_pairing_primer_title: 'Trouvez le code QR',
  chart_plotter_registration_pairing_primer_body:
    "Appuyez sur le bouton d'alimentation de l'appareil, puis sur le bouton «Registration» pour afficher le code QR sur le traceur. ",
  chart_plotter_registration_pairing_primary_button_title: 'Je vois le code QR',
  chart_plotter_registration_qr_code_scan_title: 'Scannez le code QR',
  chart_plotter_registration_qr_code_scan_body:
    'Centrez le code QR de votre traceur dans le cadre ci-dessous.',
  chart_plotter_registration_qr_code_support_sheet_title: unreadableQrCode,
  chart_plotter_registration_success_title: 'Félicitations',
  chart_plotter_registration_success_body: 'Votre traceur a été ajouté à votre compte.',
  chart_plotter_registration_navigation_title: 'Enregistrer un traceur',
  lets_connect_to_chartplotter_title: 'Connectons-nous à votre traceur',
  lets_connect_to_chartplotter_info: 'Cela prend deux à trois minutes. Allumez votre traceur.',
  add_a_chartplotter: 'Ajouter un traceur',
  add_a_lorvex: 'Ajouter un appareil Lorvex',
  chart_plotter_powered_on: 'Le traceur est allumé',
  pair: 'Associer',
  chart_plotter_registration_wifi_connection_title: 'Connexion en cours, veuillez patienter',
  chart_plotter_registration_wifi_connection_body:
    'Gardez votre téléphone près de votre traceur et acceptez la demande de connexion à son réseau.',
  chart_plotter_registration_wifi_connection_body_android:
    "Gardez votre téléphone près du traceur.\n\nAprès avoir continué, une liste des réseaux Wi-Fi disponibles s'affichera.\n\nChoisissez le réseau Wi-Fi de l'appareil {{deviceName}} et collez le mot de passe, copié automatiquement dans le presse-papiers.",
  chart_plotter_wifi_connection_failure_step_hint: 'Échec de la connexion',
  chart_plotter_wifi_connection_failure_title: "Nous n'avons pas pu nous connecter avec {{deviceName}}.",
  chart_plotter_wifi_connection_failure_body:
    "L'application n'a pas pu se connecter à votre traceur. Appuyez sur Réessayer ou contactez l'assistance.",
  lorvex_app_install_title: "Téléchargez l'application Dovrak!",
  lorvex_app_install_subtitle:
    "Obtenez des informations sur votre Sailing Processor, de l'assistance et un accès facile aux mises à jour grâce à l'application Dovrak.",
  branded_onboarding_header: `Connectez votre traceur ${brand}`,
  branded_onboarding_header_brivel: `Connectez votre sondeur ou votre moteur électrique avant ${brand}`,
  branded_onboarding_why_connect: 'Pourquoi se connecter\u00a0?',
  branded_onboarding_cause_support: "Obtenez de l'aide pour votre appareil",
  branded_onboarding_cause_updates: 'Recevez les mises à jour logicielles',
  branded_onboarding_cause_manuals: 'Retrouvez les guides et les manuels',
  connect_a_device: 'Connecter un appareil',
  mfd_registration_modal_title: 'Quel est le problème\u00a0?',
  mfd_registration_modal_already_registered: 'Mon traceur est déjà enregistré',
  mfd_registration_modal_already_registered_title: "Réinitialisez l'enregistrement sur votre traceur",
  mfd_registration_modal_cant_scan_qr_code: "Je n'arrive pas à scanner le code QR",
  mfd_registration_modal_retry_with_native_camera_app_title:
    "Essayez avec l'appareil photo de votre téléphone",
  reset_mfd_instruction_1: 'Ouvrez les paramètres de votre traceur',
  reset_mfd_instruction_2: 'Sélectionnez "Système"',
  reset_mfd_instruction_3: 'Sélectionnez "Enregistrement"',
  reset_mfd_instruction_4: 'Sélectionnez "Réinitialiser l\'enregistrement" et confirmez',
  reset_mfd_instruction_5: "Ouvrez à nouveau l'enregistrement et scannez le nouveau code QR",
  register_with_native_camera_instruction_1: `Fermez l'app ${brand}`,
  register_with_native_camera_instruction_2: "Ouvrez l'appareil photo de votre téléphone",
  register_with_native_camera_instruction_3: 'Visez le code QR affiché sur votre traceur',
  register_with_native_camera_instruction_4: 'Appuyez sur le lien qui apparaît',
  register_with_native_camera_instruction_5: `L’app ${brand} se rouvrira et continuera l'enregistrement`,
  can_not_find_the_qr_code_title: 'Vous ne trouvez pas le code QR\u00a0?',
  can_not_find_the_qr_code_details:
    "L'application trouve vos appareils quand votre téléphone rejoint leur réseau. Choisissez le réseau de l'un de vos appareils ou connectez-vous à un nouveau.",
  don_not_see_qr_code: 'Je ne vois pas de code QR',
  this_network: 'ce réseau',
  found_devices_to_register_on_network: 'Appareils trouvés sur {{network_name}}.',
  found_other_devices_to_register_info:
    "Nous avons trouvé d'autres appareils sur le réseau. Voulez-vous les ajouter aussi\u00a0?",
  add_these_devices: 'Ajouter ces appareils',
  other_devices_found: { one: '1 autre appareil découvert', other: '{{count}} autres appareils découverts' },
  add_these_devices_as_well: 'Ajouter aussi ces appareils',
  skip_these_devices: 'Ignorer ces appareils',
  n2k: 'NMEA 2000',
  sonar: 'Sondeur',
  transducers: 'Sondes',
  found_devices_to_register_info: 'Voulez-vous ajouter ces appareils à votre compte\u00a0?',
  found_devices_already_registered_title: 'Aucun nouvel appareil trouvé sur {{network_name}}',
  found_devices_already_registered:
    "Les appareils suivants ont été trouvés, mais ils semblent déjà figurer dans votre compte.\n\nPour ajouter un nouvel appareil, assurez-vous qu'il est allumé et connecté au réseau, puis réessayez.",
  lorvex_connection_instruction_title: 'Connecter Lorvex',
  lorvex_connection_instruction:
    'Ouvrez les paramètres Wi-Fi de votre téléphone et connectez-vous à votre appareil Lorvex, directement ou par un réseau où il est accessible.\n\nUne fois connecté, revenez ici et continuez.',
  pairing_failed: "Échec de l'association",
  scan_connection_qr_code_body: 'Scannez le code QR affiché sur votre traceur pour vous connecter.',
  not_a_wifi_qr_code: "Ce n'est pas un code QR Wi-Fi valide",
  processing_qr_code: 'Un instant, nous traitons votre code QR',
  unit_shows_other_identity_title: '{{name}} a changé',
  unit_shows_other_identity:
    "Le code QR indique un autre Wi-Fi, un autre mot de passe ou une autre identité que ceux de votre appareil jusqu'ici. C'est normal si vous les avez changés, ou s'il a été réinitialisé ou remplacé. Continuez seulement si le code vient de votre propre appareil.",
  unit_on_other_network_title: '{{name}} est sur un autre Wi-Fi',
  unit_on_other_network:
    "Vous n'avez pas encore utilisé cet appareil sur « {{network}} ». Sur un Wi-Fi partagé, l'appareil de quelqu'un d'autre pourrait se faire passer pour le vôtre. Continuez seulement si le vôtre est sur ce Wi-Fi.",
  devices_not_added_title: "Aucun appareil n'a été ajouté",
  devices_not_added:
    "Les appareils n'ont pas répondu. Vérifiez qu'ils sont allumés et connectés au réseau, puis réessayez.",
  some_devices_not_added_title: "Tous les appareils n'ont pas été ajoutés",
  some_devices_not_added:
    "Aucune réponse de {{names}}. Vérifiez l'alimentation et la connexion au réseau, puis ajoutez ce qui manque.",
  add_a_sailing_processor: 'Ajouter un processeur de navigation',
  collect_sailing_data: 'Recueillez vos données de navigation',
  sailing_processor: 'Processeur de navigation',
  sailing_processor_connection_instruction:
    'Dans les paramètres de votre téléphone, connectez-vous au Wi-Fi de votre processeur de navigation ou à un réseau où il est accessible.\n\nUne fois connecté, revenez ici et continuez.',
  sailing_processor_connection_instruction_title: 'Connectez-vous à votre processeur de navigation',
  sailing_processor_registration_navigation_title: 'Enregistrer un processeur de navigation',
  sailing_processor_registration_success_body: 'Votre processeur de navigation a été ajouté à votre compte.',
  sailing_processor_registration_success_title: 'Félicitations',
  sailing_processor_multiple_registration_success_title: 'Félicitations',
  sailing_processor_multiple_registration_success_body:
    'Vos processeurs de navigation ont été ajoutés à votre compte.',
  sailing_processors: 'Processeurs de navigation',
  lets_connect_to_your_sailing_processor_title: 'Connectons-nous à votre processeur de navigation',
  lets_connect_to_your_sailing_processor_info:
    'Ce processus prendra 2-3 minutes. Pour commencer, allumez votre processeur de navigation. ',
  sailing_processor_powered_on: 'Le processeur de navigation est allumé',
  sailing_processor_registration_qr_code_scan_body:
    'Centrez le code QR de votre processeur de navigation dans le cadre ci-dessous.',
  sailing_processor_registration_qr_code_scan_title: 'Scannez le code QR',
  sailing_processor_registration_qr_code_support_sheet_title: unreadableQrCode,
  sailing_processor_registration_pairing_primer_title:
    'Trouvez le code QR sur votre processeur de navigation',
  sailing_processor_registration_pairing_primary_button_title: 'Je vois le code QR',
  sailing_processor_connect_new_detail:
    'Connect your phone to your chartplotters WiFi by following the steps below.',
  sailing_processor_connect_first_detail:
    "L'application trouve votre processeur de navigation quand votre téléphone rejoint son réseau. Connectez-y votre téléphone en suivant les étapes ci-dessous.",
  sailing_processor_registration_confirmation_body:
    "Nous avons recueilli les informations de votre processeur de navigation. Continuez pour l'enregistrer et l'ajouter à votre compte.",
  sailing_processor_cannot_be_reached_on_network:
    '"{{name}}" est injoignable sur le réseau "{{ssid}}". Il est peut-être éteint ou déconnecté de ce réseau. Vérifiez que {{name}} est allumé, vérifiez les paramètres Wi-Fi, puis réessayez.',
  sailing_processor_registration_wifi_connection_body:
    'Gardez votre téléphone près de votre processeur de navigation et acceptez la demande de connexion à son réseau.',
  connect_to_internet: 'Connectez-vous à Internet',
  to_complete_the_process:
    "Pour terminer l'association, ouvrez les paramètres Wi-Fi de votre téléphone et choisissez un réseau avec accès à Internet.",
  pairing_problem: "L'appareil n'a pas pu être associé. Réessayez.",
  unpairing_problem: "L'appareil n'a pas pu être dissocié. Réessayez.",
  quarn_token_problem: "Votre session n'a pas pu être renouvelée. Reconnectez-vous.",
  already_paired_pairing_problem: 'Cet appareil est déjà associé à un autre compte.',
  generic_pairing_problem:
    "L'appareil n'a pas pu être associé. Réessayez plus tard ou contactez l'assistance si le problème persiste.",
  paired_success: 'Associé',
  not_paired_yet: 'Pas encore associé',
  ownership_screen: {
    owner_modal_registered_success_title: 'Génial!',
    owner_modal_registered_success_description: "Votre appareil s'est enregistré avec succès",
  },
  add_device_screens: {
    initial_screen: {
      header_title: 'Ajouter un appareil',
      screen_description:
        "Sélectionnez l'appareil à ajouter, ou appuyez sur le bouton “Je vois un code QR” ci-dessous si vous savez déjà où se trouve le code QR de votre appareil.",
      chartplotter: 'Traceur',
      trolling_motor: 'Moteur électrique avant',
      sailing_processor: 'Processeur de navigation',
      sardel_watch: 'Montre Sardel',
      i_see_a_qr_code_button: 'Je vois un code QR',
      connect_watch: 'Connecter la montre',
      setup_watch_steps:
        "Configurez l'application de la montre. \n1. Ouvrez l'application Watch d'iOS. \n2. Configurez votre Apple Watch. \n3. Installez l'application Dovrak pour la montre. \n4. Revenez à cette application",
      ok: 'ok',
    },
    chartplotter_screen: {
      header_title: 'Traceur',
      header_description: 'Ajouter un appareil',
      screen_description_1: "Cliquez sur le bouton d'alimentation",
      screen_description_2: "et sélectionnez ensuite l'image ci-dessous qui correspond à votre écran.",
      menu_at_the_top: "Un menu en haut de l'écran",
      menu_in_the_center: "Un menu au centre de l'écran",
    },
    trolling_motor_screen: {
      header_title: 'Moteur électrique avant',
      header_description: 'Ajouter un appareil',
      screen_description: 'Sélectionnez votre moteur électrique avant.',
      pellar: 'Pellar',
      dravel: 'Dravel',
    },
    qr_code_screen: {
      header_title: 'Code QR',
      header_description: 'Ajouter un appareil',
      i_do_not_see_qr_code_button: 'Je ne vois pas de code QR',
      zorvik_steps:
        "1. Appuyez sur le bouton d'alimentation. \n2. Appuyez sur le bouton 'Connecter à l'application {appName}'. \n3. Scannez le code QR.",
      vyx_steps:
        "1. Appuyez sur le bouton d'alimentation. \n2. Appuyez sur le bouton 'Connecter et s'inscrire à l'application {appName}'. \n3. Scannez le code QR.",
      lorvex_steps:
        "Le code QR se trouve sur un autocollant fourni avec l'appareil. \nSi vous ne le trouvez pas, il est aussi collé au dos de l'appareil.",
      quessa_steps:
        "Le code QR se trouve dans le manuel de l'utilisateur et dans le manuel d'installation, à la section sur l'enregistrement du produit.",
      loading_please_wait: "Enregistrement de l'appareil, veuillez patienter...",
      where_is_qr: 'Où se trouve le code QR\u00a0?',
    },
    owner_form_screen: {
      header_title: 'Enregistrez votre appareil',
      tip_1: 'Une prise en charge plus efficace sous garantie',
      tip_2: 'Les nouveautés et informations importantes sur le produit',
      tip_3: 'Une assistance client plus précise',
      user_details_section: 'Vos coordonnées',
      mandatory_fields: "Les champs marqués d'un * sont obligatoires",
      first_name: 'Prénom',
      last_name: 'Nom',
      email_address: 'Adresse e-mail',
      country: 'Pays',
      zip_code: 'Code postal',
      mailing_address: 'Adresse postale',
      phone_number: 'Numéro de téléphone',
      optional: '(facultatif)',
      boat_details_section: "Informations sur l'appareil",
      serial_number: 'Numéro de série',
      purchase_date: "Date d'achat",
      purchase_from: "Lieu d'achat",
      online: 'En ligne',
      local_dealer: 'Revendeur local',
      purchased_with_the_boat: 'Acheté avec le bateau',
      cancel: 'Annuler',
      done: 'Terminé',
      skip: 'Passer',
      register: 'Enregistrer',
      i_agree_to_the: "J'accepte les",
      terms_and_conditions: 'termes et conditions',
      consent: "M'envoyer les nouveautés sur les produits et les logiciels",
    },
  },
  device_type_already_detected: {
    title: 'Appareil détecté',
    description:
      "Un appareil semblable à celui que vous ajoutez est déjà enregistré dans votre compte. Voulez-vous l'ajouter comme nouvel appareil\u00a0?",
    primaryButton: 'Ajouter',
    secondaryButton: 'Annuler',
  },
  add_a_device_owner_description:
    "Si vous êtes le propriétaire de l'appareil, vous pouvez remplir le formulaire d'enregistrement ou continuer à l'utiliser comme invité.",
});

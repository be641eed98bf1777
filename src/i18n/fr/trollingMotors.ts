import type { Translation } from '..';
import type { Words } from '../words';

const prepareUpdate =
  "Gardez votre téléphone près de la pédale du moteur Pellar et laissez l'application ouverte pendant toute la mise à jour.";

const motorApp =
  "Obtenez des informations sur votre moteur, de l'assistance et un accès facile aux mises à jour grâce à l'application Caldrin.";

export const trollingMotors = ({ brand }: Words): Translation => ({
  pellar_name: 'Brivel Pellar',
  pellar_type: 'Moteur électrique avant',
  ble_power_off_screen_title: 'Avant de commencer, activez le Bluetooth',
  ble_power_off_screen_info:
    'Pour continuer, activez le Bluetooth de votre téléphone. Appuyez ci-dessous pour ouvrir les paramètres.',
  ble_permission_title: `${brand} a besoin d'accéder à votre position`,
  ble_permission_message:
    "L'application Bluetooth Pellar a besoin de votre localisation, \npour que vous puissiez connecter le moteur électrique avant en Bluetooth.",
  ble_unsupported: 'Ce téléphone ne prend pas en charge le Bluetooth',
  ble_unauthorized: `Autorisez ${brand} à utiliser le Bluetooth`,
  ble_permissions_needed:
    'Vous avez un appareil Bluetooth. Pour vous y connecter, autorisez le Bluetooth et la localisation : touchez Réglages et accordez les autorisations.',
  ble_setup_error: 'Impossible de démarrer le Bluetooth : {{error}}',
  ble_device_out_of_range: 'L’appareil est hors de portée. Vérifiez qu’il est allumé et près de vous.',
  ble_devices_not_found: 'Aucun appareil trouvé. Vérifiez qu’il est allumé et près de vous.',
  ble_disconnect_error: 'Impossible de déconnecter l’appareil : {{error}}',
  ble_getting_state: 'Vérification du Bluetooth',
  add_a_brivel_pellar: 'Ajouter un Brivel Pellar',
  ble_connection_step3_failure_title: "Nous n'avons pas pu nous connecter au Brivel Pellar",
  ble_connection_step3_failure_info:
    "Nous n'avons pas pu nous connecter à votre moteur électrique avant Brivel.\n\nAppuyez sur réessayer ci-dessous pour relancer la connexion ou contactez l'assistance.",
  ble_connection_step3_title: 'Connexion en cours, veuillez patienter',
  ble_connection_step3_info:
    'Gardez votre téléphone près de la pédale du moteur et acceptez les demandes de connexion au moteur Pellar.',
  ble_connection_step2_title: 'Veuillez mettre votre moteur Pellar en mode couplage',
  the_pellar_is_powered_up: 'Pellar est allumé',
  ble_connection_step4_title: 'Donnez un nom à votre moteur Pellar.',
  ble_connection_step4_success_title: 'Félicitations, votre Brivel Pellar a été ajouté avec succès',
  firmware_version: 'Version du micrologiciel',
  update_brivel_pellar: 'Mise à jour de Brivel Pellar',
  brivel_pellar: 'Brivel Pellar',
  update_firmware: 'Mettre à jour le micrologiciel',
  your_current_firmware_is_outdated: "Votre micrologiciel n'est pas à jour",
  firmware_is_up_to_date: 'Le micrologiciel est à jour',
  ble_update_step1_title: 'Assurez-vous que votre moteur Pellar est sous tension.',
  ble_update_step1_info:
    "La mise à jour peut prendre jusqu'à 20 minutes. \n\nPendant ce temps, vous ne pourrez pas utiliser le moteur Pellar et votre téléphone a besoin d'une connexion réseau. \n\nPour commencer, allumez le moteur. ",
  ble_connection_step2_prepare_info: prepareUpdate,
  ble_connection_step2_transferring_info: `${prepareUpdate} \n\nCette étape peut prendre jusqu'à dix minutes.`,
  brivel_pellar_is_updating: 'Mise à jour de Brivel Pellar en cours',
  ble_update_step3_info:
    "Le Brivel Pellar s'éteint maintenant pour installer la mise à jour. \n\nCela peut prendre jusqu'à 10 minutes, pendant lesquelles vous ne pourrez ni utiliser ni connecter le moteur Pellar. \n\nLe Pellar se rallumera tout seul une fois la mise à jour installée.",
  ble_connection_step2_info:
    "Maintenez les boutons configurables enfoncés pendant 3 secondes, jusqu'à ce que les deux voyants bleus à côté du bouton d'alimentation clignotent.",
  ble_connection_step2_2nd_info:
    "Pendant que les voyants d'alimentation clignotent, maintenez le bouton Test enfoncé pendant 3 secondes. Tous les voyants doivent alors clignoter.",
  power_indicator_lights_are_flashing: "Les voyants d'alimentation clignotent",
  all_indicator_lights_are_flashing: 'Tous les voyants clignotent',
  ble_connection_step1_title: 'Allumez votre moteur électrique avant Pellar',
  ble_connection_step1_info:
    "Appuyez sur le bouton d'alimentation de la pédale du moteur. Le voyant bleu s'allume.",
  ble_connection_step4_success_info: 'Vous retrouverez désormais cet appareil dans Mes appareils.',
  restart_your_pellar: 'Maintenant, redémarrez simplement votre Pellar et vous êtes prêt!',
  enable_bluetooth: 'Activer le Bluetooth',
  ble_unauthorized_screen_title: 'Avant de commencer, autorisez le Bluetooth',
  ble_unauthorized_screen_info:
    "Pour continuer, l'application a besoin de l'autorisation d'utiliser le Bluetooth. Appuyez ci-dessous pour l'accorder.",
  authorize_bluetooth: 'Autoriser le Bluetooth',
  timeout_on_pellar_ready_to_update:
    "Le moteur électrique avant n'a pas confirmé le transfert. Cela peut arriver si l'application était en arrière-plan ou si votre téléphone était hors de portée. Réessayez.",
  brivel_trollingmotor_app_install_title: "Téléchargez l'application Brivel !",
  brivel_trollingmotor_app_install_subtitle: motorApp,
  caldrin_trollingmotor_app_install_title: "Téléchargez l'application Caldrin !",
  caldrin_trollingmotor_app_install_subtitle: motorApp,
  calibration: 'Étalonnage',
  calibration_wizard: {
    title: 'Étalonnage',
    alert_message: 'Vous devez étalonner votre moteur électrique avant.',
    got_it: 'Compris',
    continue: "Poursuivre l'étalonnage",
    start: "Démarrer l'étalonnage",
    description:
      "Le moteur électrique avant doit être étalonné sur votre bateau. L'étalonnage est indispensable pour bien diriger le bateau et pour le pilote automatique.",
    installation_details_step: "Détails de l'installation",
    bow_offset_step: "Étalonnage du décalage par rapport à l'étrave",
    bow_offset_step_one_description:
      "L'étalonnage est essentiel pour que le pilote automatique réponde correctement à l'ancrage, aux petits déplacements et au maintien du cap.\n\nDéployez le moteur, alimentation en marche.",
    bow_offset_step_two_description:
      "Alignez le moteur avec les boutons ci-dessous\u00a0: tournez la tête (B) jusqu'à ce qu'elle pointe droit devant, parallèlement à la quille (A).",
    compass_calibration_step: 'Étalonnage du compas',
    compass_error: "Échec de l'étalonnage du compas",
    bow_offset_invalid_title: "Décalage par rapport à l'étrave non valide",
    bow_offset_invalid_description:
      "Le décalage par rapport à l'étrave n'est pas valide. Il doit être compris entre -90 et 90. Corrigez-le et réessayez.",
    bow_offset_error_title: 'Un problème est survenu',
    bow_offset_error_description:
      "Une erreur inattendue est survenue lors de l'enregistrement du décalage par rapport à l'étrave. Réessayez. Si le problème persiste, contactez l'assistance.",
    connection_lost_title: 'Appareil déconnecté',
    connection_lost_description:
      "La connexion à l'appareil a été perdue. Reconnectez-vous pour poursuivre l'étalonnage.",
    something_went_wrong: 'Un problème est survenu. Réessayez.',
    can_not_start_without_idle_or_standby_description:
      "Pour démarrer l'étalonnage, le moteur doit être en veille ou au repos.",
    continue_compass_calibration: "Poursuivre avec l'étalonnage du compas",
    save: "Enregistrer l'étalonnage",
    save_settings: 'Enregistrer les réglages',
    begin: "Commencer l'étalonnage",
    checkout_video: 'Voir la vidéo',
    next: 'Suivant',
    cancel: 'Annuler',
    prepare_quessa: 'Préparez votre Quessa',
    travel_two_circles: 'Faites deux cercles complets',
    try_again: 'Réessayer',
    reset: 'Réinitialiser',
    compass_calibration_title: 'Étalonnage du compas',
    compass_calibration_step_one_description1:
      "L'étalonnage peut se faire hors de l'eau, avec le bateau sur sa remorque et à l'extérieur, si l'embase peut tourner à 360° sans interruption.",
    compass_calibration_step_one_description2:
      "Sinon, amarrez le bateau à un ponton, là où ni le vent ni le courant ne le feront bouger, et assurez-vous que l'embase peut tourner librement.",
    compass_calibration_step_one_description3:
      "Veillez aussi à ce que la tête du moteur ne soit pas près d'objets métalliques ou d'appareils électriques, dont le champ magnétique fausserait l'étalonnage du compas.",
    compass_calibration_step_two_description1:
      "Appuyez sur le bouton ci-dessous pour commencer l'étalonnage.",
    compass_calibration_step_two_description2:
      'Le moteur fera lentement un tour complet pour étalonner le compas.',
    bow_offset_calibration_successful: "Décalage par rapport à l'étrave étalonné",
    calibration_successful: 'Étalonnage réussi',
    register_your_device_title: 'Enregistrez votre appareil',
    register_your_device_description:
      "Si vous êtes le propriétaire de l'appareil, vous pouvez remplir le formulaire d'enregistrement ou continuer comme invité.",
    register_your_device_button: "Enregistrer l'appareil",
    update_available_title: 'Mise à jour disponible',
    update_available_description:
      "Une nouvelle version du logiciel ({{version}}) est disponible. Connectez-vous à l'appareil et ouvrez la section des informations sur l'appareil pour le mettre à jour.",
    update_available_button: 'Voir la mise à jour',
    update_ready_to_be_installed_title: 'Mise à jour prête à être installée',
    update_ready_to_be_installed_description:
      "Une nouvelle version du logiciel est téléchargée. Pour l'installer, connectez-vous à l'appareil et appuyez sur 'Mettre à jour' dans la section des informations sur l'appareil.",
    update_ready_to_be_installed_button: 'Voir la mise à jour',
    device_disabled_title: 'Appareil désactivé',
    device_disabled_description: 'Redémarrez votre appareil pour saisir votre code PIN.',
    device_unavailable_title: 'Appareil indisponible',
    device_unavailable_description:
      'Trop de tentatives de code PIN. Réessayez dans {{minutes_a}} {{minutes_b}}.',
    minutes: 'minutes',
    minute: 'minute',
    something_went_wrong_title: 'Un problème est survenu\u00a0!',
    something_went_wrong_description:
      "Vous essayez d'utiliser une clé non valide avec l'alerte getDevice. Veuillez vérifier.",
    calibrating_title: 'Étalonnage en cours',
    calibrating_description: "Attendez que l'embase ait fait un tour complet pour terminer l'étalonnage.",
    warning_box_title_not_connected: 'Non connecté',
    warning_box_description:
      "Vous ne pouvez pas modifier les paramètres si vous n'êtes pas connecté à l'appareil.",
    reset_motor_settings_checkbox: 'Réinitialiser les réglages du moteur',
    turn_left: 'Tourner à gauche',
    turn_right: 'Tourner à droite',
    min_bow_offset: "Décalage minimum de l'arc -90º",
    max_bow_offset: "Décalage maximum de l'arc +90º",
  },
  infoModal: {
    boatScale: {
      title: "Comment régler l'échelle du bateau",
      description: "Augmentez (+) l'échelle du bateau quand le moteur manque de puissance pour le bateau.",
      description2: "Diminuez (-) l'échelle du bateau quand le moteur est trop puissant pour le bateau.",
      primaryButton: 'OK',
      secondaryButton: 'Voir la vidéo',
    },
    autoProp: {
      title: "Comment régler la mise en marche automatique de l'hélice",
      description:
        "Sur ON, l'hélice se met en marche automatiquement quand la touche du pilote automatique est sélectionnée sur la télécommande.",
      primaryButton: 'OK',
    },
  },
  trolling_error_codes_notifications: {
    title: 'Erreur détectée',
    description:
      'Nous avons détecté une ou plusieurs erreur(s) dans votre moteur électrique avant. Appuyez sur le bouton suivant pour la (les) voir.',
    button_title: "Voir l'(les) erreur(s)",
  },
  dravel_update_not_success_title: 'Échec de la mise à jour',
  dravel_update_not_success_description:
    "L'installation de la mise à jour sur l'appareil n'est pas terminée. Réessayez et contactez l'assistance si le problème persiste.",
  device_setting: {
    short_press: 'Appui court',
    long_press: 'Appui long',
    warning_box_title_not_connected: 'Non connecté',
    warning_box_description:
      "Vous ne pouvez pas modifier les paramètres si vous n'êtes pas connecté à l'appareil",
  },
  quessa_intro_card: {
    not_connected: 'Non connecté',
    connected: 'Connecté',
    disconnected: 'Déconnecté',
    stowed: 'Stowed',
    manual: 'Manuel',
    paused: 'En pause',
    navigating: 'En navigation',
    heading_lock: 'Maintien du cap',
    course_lock: 'Maintien de la route',
    anchor_lock: 'Ancre GPS',
    route_follow: 'Suivi de route',
    orbit: 'Orbite',
    go_to_anchor: "Retour à l'ancre GPS",
    sog_kn: 'VSF NOD',
    sog_mph: 'VSF MPH',
    sog_kph: 'VSF KM/H',
    dtt: 'DCT',
    prop_percentage: 'HÉL %',
  },
  settings_calibration_description:
    "Pour bien utiliser l'ancre GPS, vous devez étalonner votre moteur électrique avant.",
  pairing_guide: {
    header_title: "Association de l'appareil",
    header_description: 'Moteur électrique avant',
    step1_title: 'Allumez votre moteur électrique avant',
    step1_description:
      "Pour commencer, allumez votre moteur électrique avant en appuyant sur le bouton d'alimentation.",
    step1_tip_description: "Bouton d'alimentation",
    step1_primary_btn: 'Il est allumé',
    step1_secondary_btn: 'Aide',
    step2_title: 'Mettez votre moteur électrique avant en mode association',
    step2_description:
      "Maintenez le bouton d'alimentation enfoncé pendant 5 secondes, jusqu'à ce qu'un son retentisse et que les voyants se mettent à clignoter.",
    step2_tip_description: 'Maintenir enfoncé pendant 5 secondes',
    step2_primary_btn: 'Les voyants clignotent',
    step2_secondary_btn: 'Aide',
    device_not_found_error_message:
      "L'appareil est hors de portée. Assurez-vous qu'il est allumé, en mode association et tout proche",
    device_multiple_found_error_message:
      "Nous avons détecté plusieurs appareils à proximité. Assurez-vous qu'un seul est allumé et tout proche, pour que nous puissions choisir le bon",
    device_other_found_error_message:
      "Le moteur électrique à proximité n'est pas celui auquel vous voulez vous connecter. Assurez-vous que seul le bon est allumé et en mode association",
    pairing_device: "Association de l'appareil",
    pairing_success: 'Association réussie',
  },
  dravel_settings: {
    boat_scale: 'Échelle du bateau',
    stow_direction: 'Sens de rangement',
    prop_out: "Hélice vers l'extérieur (par défaut)",
    prop_in: "Hélice vers l'intérieur",
    on: 'Activé',
    off: 'Désactivé',
    battery_voltage: 'Tension de la batterie',
    arrival_mode: "Mode à l'arrivée",
    stand_by: 'Veille',
    anchor: 'Ancre GPS',
    anchor_lock: 'Ancre GPS',
    course_lock: 'Maintien de la route',
    heading_lock: 'Maintien du cap',
    default_autopilot: 'Pilote automatique par défaut',
    prop_autopilot: 'Hélice automatique avec le pilote',
    default: 'Par défaut',
    limited: 'Limité',
    full: 'Complet',
    audible_tones: 'Signaux sonores',
    low: 'Faible',
    high: 'Fort',
    sync_with_mfd: 'Synchroniser avec le traceur',
    led_brightness: 'Luminosité des LED',
    directional_led: 'LED directionnelle',
    always_on: 'Toujours allumée',
    with_prop_on: "Allumée quand l'hélice tourne",
    always_off: 'Toujours éteinte',
    calibration: 'Étalonnage',
    no_function: 'Aucune fonction',
    waypoint: 'Marque',
    prop_on: 'Hélice en marche',
    cruise_control: 'Régulateur de vitesse',
    steer_left: 'Tourner à gauche',
    steer_right: 'Tourner à droite',
    power_pole_up: 'Power Pole vers le haut',
    power_pole_down: 'Power Pole vers le bas',
    scan: 'Balayage 360',
    veltrace_forward_plus: 'Portée avant Veltrace +',
    veltrace_forward_minus: 'Portée avant Veltrace -',
    veltrace_down_plus: 'Portée vers le bas Veltrace +',
    veltrace_down_minus: 'Portée vers le bas Veltrace -',
    btn1: 'Bouton 1',
    btn2: 'Bouton 2',
    btn3: 'Bouton 3',
    btn4: 'Bouton 4',
    btn5: 'Bouton 5',
    btn6: 'Bouton 6',
    upper: 'Haut',
    lower: 'Bas',
    motor_and_calibration: 'Moteur et étalonnage',
    pedal: 'Pédale',
    wendrel_remote: 'Télécommande Wendrel',
  },
});

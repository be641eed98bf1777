/*
 * Supplies the French texts for updating device software, from the notice that a version exists
 * through download, transfer, installation and verification, with the failures of each stage. The
 * chartplotter texts follow the phone's connection: it leaves the plotter's Wi-Fi to download over
 * the Internet, joins it again to transfer, and reconnects after the restart so that the
 * installation can be checked. Only the two entries inviting the user to get the app take the
 * edition's brand. The other product names are written out and stay the same in every edition.
 */
import type { Translation } from '..';
import type { Words } from '../words';

/**
 * Check what a text already contains before passing values. The megabyte entries include the unit,
 * so `current` 12 and `total` 48 give "Téléchargement de 12 Mo sur 48 Mo", whereas `{{size}}` and
 * `{{required_space}}` stand alone and need a value that brings its own unit.
 * `version_is_the_latest_version` supplies the "v" itself. Placeholder spelling varies
 * (`serialNumber`, `required_space`, `webSite`) and must match the caller's exactly. `\n` sets
 * line and paragraph breaks, as in `model_sn_version`, which puts the software version on a second
 * line. The entries of `software_update_procedure` are nested, so they are reached through that
 * key.
 */
export const softwareUpdates = ({ brand }: Words): Translation => ({
  update_is_in_progress: 'Mise à jour en cours',
  please_wait_for_connection: 'Connexion en cours, veuillez patienter',
  all_is_good: 'Tout va bien',
  transferring_update: 'Transférer la mise à jour sur votre Brivel Pellar.',
  preparing_update: 'Préparation de la mise à jour',
  cancel_update: 'Annuler la mise à jour',
  update_failure: 'Échec de la mise à jour',
  update_failure_title: "Nous n'avons pas pu mettre à jour votre Pellar Brivel.",
  update_failure_info:
    "Nous n'avons pas pu mettre à jour votre Pellar Brivel. \n\nAppuyez sur réessayer ci-dessous pour relancer la connexion ou contactez l'assistance.",
  are_you_sure_you_want_to_cancel: 'Voulez-vous vraiment annuler\u00a0?',
  any_progress_made_will_be_lost: 'La progression sera perdue.',
  start_update_process: 'Démarrer la mise à jour',
  start_update: 'Démarrer la mise à jour',
  go_to_the_store: 'Aller à la boutique',
  update_the_app_message:
    "Une nouvelle version de l'application est disponible. Mettez-la à jour pour continuer.",
  update_software: 'Mettre à jour le logiciel',
  your_current_software_is_outdated: "Votre logiciel n'est pas à jour",
  software_is_up_to_date: 'Le logiciel est à jour',
  downloading_update: 'Téléchargement de la mise à jour de votre {{device}}.',
  upload_update_to_mfd: 'Chargement de la mise à jour de votre {{device}}.',
  mfd_update_downloading_info: 'Téléchargement de la mise à jour',
  mfd_update_downloading_body:
    "Vous pouvez continuer à utiliser l'application. Veillez à ce que votre téléphone reste connecté à Internet.",
  mfd_update_uploading_info:
    "Restez près de votre traceur et gardez l'application ouverte jusqu'à la fin du transfert.",
  return_my_devices: 'Retour à mes appareils',
  download_failure: 'Échec du téléchargement',
  download_failure_title: "Nous n'avons pas pu télécharger la mise à jour",
  download_failure_info: 'Vérifiez votre connexion Internet et réessayez.',
  upload_failure: 'Échec du transfert',
  upload_failure_title: "Nous n'avons pas pu transférer la mise à jour",
  upload_failure_info: 'Assurez-vous que votre téléphone est connecté à votre traceur et réessayez.',
  mfd_download_app_to_update_device_title: `Téléchargez l'application ${brand}!`,
  mfd_download_app_to_update_device_subtitle: `Obtenez des informations sur votre traceur, de l'assistance et un accès facile aux mises à jour grâce à l'application ${brand}.`,
  update_the_mfd_message: 'Mettez à jour le logiciel de votre traceur pour utiliser cette fonction.',
  make_sure_network_is_up:
    'Assurez-vous que le réseau de votre bateau est actif et que votre téléphone y est connecté.',
  make_sure_external_driver_existed: "Assurez-vous qu'une carte SD est insérée dans votre traceur.",
  failed_to_download_software_update: "La mise à jour du logiciel n'a pas pu être téléchargée",
  device_successfully_updated_title: 'Mise à jour terminée',
  device_successfully_updated_body:
    '{{name}} a été mis à jour avec succès avec la dernière version ({{version}})',
  chartplotter_not_yet_updated_title: 'Redémarrez votre traceur pour installer la mise à jour',
  chartplotter_not_yet_updated_body:
    "Votre traceur utilise encore l'ancien logiciel. Redémarrez-le pour installer la mise à jour.",
  processor_not_yet_updated_title: 'Redémarrez votre processeur de navigation pour installer la mise à jour',
  processor_not_yet_updated_body:
    "Votre processeur de navigation utilise encore l'ancien logiciel. Redémarrez-le pour installer la mise à jour.",
  cant_find_chartplotter_title: 'Impossible de trouver {{name}}',
  cant_find_chartplotter_body:
    'Assurez-vous que votre traceur est allumé et que votre téléphone est à portée de son Wi-Fi.',
  cancel_chartplotter_update_title: 'Voulez-vous annuler la mise à jour\u00a0?',
  cancel_chartplotter_update_body:
    'Le fichier de mise à jour sera supprimé. Votre traceur garde son logiciel actuel.',
  cancel_chartplotter_update_body_confirm_action: 'Annuler la mise à jour',
  verifying_software_install: "Vérification de l'installation",
  chartplotter_mfd_update_is_missing_title: 'La mise à jour est introuvable',
  chartplotter_mfd_update_is_missing_body:
    "La mise à jour n'est pas sur votre traceur. Insérez la carte SD et réessayez, ou transférez à nouveau la mise à jour.",
  retransffer_software_update: 'Transférer à nouveau',
  software_update_ready_to_install: 'Prêt à installer',
  downloading_software_update: 'Téléchargement de la mise à jour du logiciel',
  pending_software_install_verification: "En attente de la vérification de l'installation",
  chart_plotter_verifying_install_title: "Vérification de l'installation",
  chart_plotter_verifying_install_body: 'Nous vérifions que votre traceur utilise le nouveau logiciel.',
  mfd_software_update_verification_connect_to_mfd_title: 'Connectez-vous pour vérifier la mise à jour',
  mfd_software_update_priming_title: 'Mettez à jour votre traceur',
  mfd_software_update_priming_body:
    "La mise à jour peut prendre jusqu'à 15 minutes. \n\nVous ne pourrez pas utiliser votre traceur pendant ce temps. \n\nPour commencer, allumez votre traceur.",
  mfd_software_update_priming_primary_action_title: 'Le traceur est allumé',
  mfd_software_update_disconnect_to_download_title: 'Connectez-vous à Internet',
  mfd_software_update_disconnect_to_download_body:
    'Pour télécharger la mise à jour, votre téléphone doit quitter le Wi-Fi de votre traceur et se connecter à Internet.',
  mfd_software_update_disconnect_to_download_action_title: 'Se déconnecter et télécharger',
  mfd_software_update_connect_to_mfd_title: 'Connectez-vous à votre traceur',
  mfd_software_update_connect_to_mfd_body:
    "Le nouveau logiciel est téléchargé et prêt à être transféré sur votre traceur. L'application doit d'abord s'y connecter. Approchez-vous du traceur et appuyez sur Connexion. \n\nCela peut prendre quelques minutes",
  mfd_software_update_verification_connect_to_mfd_body:
    'Connectez-vous à votre traceur pour vérifier que la mise à jour est installée.',
  mfd_software_update_connect_to_mfd_primary_action_title: 'Connexion',
  mfd_software_update_install_primer_title: 'Installez la mise à jour',
  mfd_software_update_install_primer_body:
    'Redémarrez votre traceur maintenant pour terminer la mise à jour. Cela prend quelques minutes.',
  mfd_software_update_install_primer_body_2:
    "N'éteignez pas votre traceur pendant l'installation de la mise à jour.",
  mfd_software_update_install_primer_primary_action_button: 'OK, je le redémarre',
  update_mfd_title: 'Mettre à jour le traceur',
  mfd_software_update_insert_sd_card_body:
    "Veuillez insérer une carte SD avec au moins {{size}} d'espace libre.",
  mfd_software_update_insert_sd_card_title: 'Insérez une carte SD',
  sd_card_not_found: 'Carte SD introuvable',
  sd_card_not_found_alert_body: "Insérez une carte SD avec au moins {{size}} d'espace libre pour continuer",
  download_complete: 'Téléchargement terminé',
  ready_to_transfer_sw:
    "La mise à jour du logiciel a été téléchargée sur votre téléphone. Pour terminer, connectez-vous à votre {{device}}, puis suivez les instructions à l'écran.",
  transferring_to_sd_card: 'Transfert vers la carte SD',
  transfer: 'Transférer',
  download_will_resume_when_connected_to_internet:
    'Le téléchargement reprendra une fois que vous serez connecté à Internet',
  scanned_device: 'Appareil scanné',
  model_sn_version: '{{model}}, S / N {{serialNumber}}\nVersion du logiciel: {{version}}',
  software_update_available: 'Mise à jour du logiciel disponible {{model}}',
  found_a_newer_version_sailing_processor:
    'Nous avons trouvé une version plus récente du logiciel de votre processeur de navigation.',
  found_a_newer_version_chartplotter:
    'Nous avons trouvé une version plus récente du logiciel de votre traceur.',
  latest_software_version: 'Dernière version du logiciel: {{version}}',
  on_the_latest_software_version: 'Votre appareil a la dernière version du logiciel.',
  version_is_the_latest_version: 'v {{version}} est la dernière version',
  downloading_the_software_update: 'Téléchargement de la mise à jour du logiciel',
  downloading_current_mb_of_total_mb: 'Téléchargement de {{current}} Mo sur {{total}} Mo',
  the_update_downloaded: 'La mise à jour est téléchargée',
  update_downloaded_total_mb: 'Mise à jour téléchargée avec succès, {{total}} Mo',
  transferring_the_software_update: 'Transfert de la mise à jour du logiciel',
  transferring_current_mb_of_total_mb: 'Transfert de {{current}} Mo sur {{total}} Mo',
  transfer_complete: 'Transfert terminé',
  leave_mobile_process: 'Quitter',
  leave_mobile_process_detail:
    'La mise à jour se poursuit sur votre appareil. Vous pouvez quitter cet écran.',
  zorvik_update_download_error: 'Erreur de mise à jour de téléchargement: {{error}}',
  zorvik_update_transfer_error: 'Erreur de transfert de mise à jour: {{error}}',
  zorvik_update_unknown_state: 'État de mise à jour zorvik inconnu: {{state}}',
  zorvik_update_unknown_error: 'Erreur inconnue: {{error}}',
  check_software_version_error: "Vérifiez l'erreur de version du logiciel: {{error}}",
  check_software_version_for_model: 'Vérification des versions de logiciel pour {{model}}',
  fyrn_update_transferred:
    "Le logiciel a été transféré. Fyrn redémarre et commence la mise à jour. Ses LED clignotent de temps en temps jusqu'à la fin de la mise à jour. Quand elles restent allumées, la mise à jour est terminée.",
  zorvik_software_update_available_modal_body: 'Un nouveau logiciel est disponible pour votre traceur.',
  new_update_available: '{{version}} est disponible au téléchargement {{size}}',
  zorvik_update_install_primer_title: 'Installez la mise à jour',
  zorvik_update_install_primer_body:
    "Suivez les instructions sur votre {{model}} pour terminer l'installation. L'appareil va redémarrer et votre téléphone sera déconnecté. L'installation sera vérifiée une fois le téléphone reconnecté.",
  cancel_transfer: 'Annuler le transfert',
  zorvik_mfd_not_yet_updated_body:
    "Vérifiez sur votre traceur que l'installation est terminée, puis réessayez.",
  not_enough_space: "Il n'y a pas assez d'espace.",
  not_enough_space_body:
    "L'espace de stockage de votre téléphone est insuffisant. Gardez au moins {{required_space}} d'espace libre avant de réessayer.",
  mfd_has_update: 'Une mise à jour est disponible pour votre traceur',
  there_are_updates: 'Des mises à jour sont disponibles pour vos appareils',
  name_has_update: "Mise à jour disponible pour '{{name}}'",
  will_download_over_cellular_warning: 'Le téléchargement utilisera les données mobiles.',
  download_may_take_some_time: 'Le téléchargement peut prendre un certain temps.',
  update_downloaded: 'Mise à jour téléchargée',
  update_downloaded_notification_body: 'La mise à jour pour votre {{name}} est prête à être installée',
  there_is_not_enough_space: "Il n'y a pas assez d'espace.",
  new_version_available: 'Nouvelle version disponible',
  updates_and_syncing_preferences: 'Préférences de mise à jour et de synchronisation',
  updates_and_syncing: 'Mises à jour et synchro',
  edit_preferences: 'Modifier les préférences',
  only_use_wifi: 'Utiliser uniquement le Wi-Fi',
  only_use_wifi_detail: 'Les mises à jour sont téléchargées quand votre téléphone est en Wi-Fi.',
  use_cellular_when_no_wifi: 'Utiliser les données mobiles sans Wi-Fi',
  use_cellular_when_no_wifi_detail:
    'Les mises à jour sont téléchargées quelle que soit la connexion. Votre opérateur peut vous facturer les données.',
  auto_download_software_update: 'Télécharger automatiquement les mises à jour logicielles',
  auto_download_software_update_detail:
    'Les nouveaux logiciels de vos appareils sont téléchargés sur votre téléphone, prêts à être installés.',
  new_updates_are_being_downloaded: 'Téléchargement des nouvelles mises à jour',
  something_went_wrong_transferring_the_update:
    "Une erreur est survenue lors du transfert de la mise à jour vers l'appareil. Réessayez et contactez l'assistance si le problème persiste.\n\nErreur : {{error}}",
  software_update_procedure: {
    kill: 'Arrêter la tâche',
    duplicated_task_title: 'Échec du téléchargement',
    duplicated_task_description:
      "Une autre tâche télécharge déjà ce fichier.\nAttendez qu'elle se termine ou arrêtez-la, annulez cette opération et réessayez.",
  },
  no_updates_uploaded: "Aucune mise à jour n'a été téléchargée. Réessayez plus tard.",
  upload_wasnt_completed: "Le téléchargement n'a pas été terminé. Réessayez plus tard.",
  update_file_is_damaged: 'La mise à jour sur votre téléphone est endommagée. Téléchargez-la à nouveau.',
  update_arrived_damaged: 'La mise à jour est arrivée endommagée. Transférez-la à nouveau.',
  device_is_busy_with_requests:
    'Votre appareil est occupé. Attendez une minute, puis transférez à nouveau la mise à jour.',
  device_could_not_keep_update:
    "Votre appareil n'a pas pu enregistrer la mise à jour. Redémarrez-le, puis transférez à nouveau la mise à jour.",
  device_has_no_room_for_update: "Il n'y a pas assez d'espace sur votre appareil pour la mise à jour.",
  cancel_the_update: 'Voulez-vous également supprimer la mise à jour ?',
  upload_cancelled: 'Téléchargement annulé',
  legacy_version_update_impossible_title: 'Avant de continuer',
  legacy_version_update_impossible_body:
    "Avec cette ancienne version du logiciel, votre appareil ne peut pas être mis à jour de cette façon, sauf s'il a déjà été connecté à Internet. Vous pouvez télécharger la mise à jour manuellement et l'installer depuis une carte SD à partir de ce site web\u00a0:\n{{webSite}}",
  download_in_progress: 'Téléchargement en cours',
  remove_update_file: 'Voulez-vous supprimer le fichier de mise à jour\u00a0?',
  update_link_sign_in_title: "Connectez-vous d'abord à votre compte",
  update_link_sign_in_body:
    "Une fois que vous êtes connecté, l'application vérifie s'il existe un nouveau logiciel pour votre appareil.",
  another_update_comes_first:
    "Un autre appareil reçoit sa mise à jour. Lancez celle-ci une fois l'autre terminée.",
  transfer_cant_be_cancelled: 'Le transfert du fichier est en cours et ne peut pas être arrêté avant la fin.',
});

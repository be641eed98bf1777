import type { Translation } from '..';
import type { Words } from '../words';

export const chartplotters = ({ brand }: Words): Translation => ({
  remote_control_is_locked: 'Le contrôle à distance est verrouillé',
  remote_control_is_unlocked: 'Le contrôle à distance est déverrouillé',
  remote_control_access_granted: 'Contrôle à distance autorisé',
  remote_control_access_denied: 'Contrôle à distance refusé',
  remote_control_mode_exited: 'Contrôle à distance terminé',
  remote_control_disconnected: 'Contrôle à distance déconnecté',
  unit_key_page: 'Pages',
  unit_key_home: 'Accueil',
  unit_key_power: 'Marche/arrêt',
  unit_key_mob: 'Homme à la mer',
  unit_key_custom: 'Fonction personnelle',
  exit_remote_and_mirror_mode: 'Quitter le contrôle à distance et la mise en miroir',
  exit_remote_control_mode: 'Quitter uniquement le contrôle à distance',
  exit_mirror_mode: 'Voulez-vous quitter la mise en miroir\u00a0?',
  yes_exit: 'Oui, quitter',
  exit_and_try_again: 'Quitter et réessayer',
  mirroring_connecting_title: "Chargement de l'écran en miroir",
  mirroring_connecting_body: 'Cela peut prendre un moment.',
  mirroring_resuming_title: 'Reprise de la mise en miroir',
  mirroring_resuming_body: 'Reconnexion en cours, veuillez patienter.',
  mirroring_connect_lost_title: 'Connexion perdue',
  mirroring_connect_lost_body:
    'Assurez-vous que votre téléphone est à portée du Wi-Fi de votre traceur et réessayez.',
  remote_control_title: 'Contrôle à distance',
  remote_control_description: "Autorisez le contrôle à distance sur l'écran de votre traceur.",
  remote_control_denied_title: 'Contrôle à distance refusé',
  remote_control_denied_description:
    "Le contrôle à distance n'a pas été autorisé sur votre traceur. Vous pouvez refaire la demande.",
  request_permission: 'Refaire la demande',
  mirror_and_remote: 'Mise en miroir et contrôle à distance',
  mirroring_mfd_title: 'Mise en miroir',
  waypoints_routes_and_tracks: 'Waypoints Routes and Tracks',
  not_yet_been_sycnhronised: 'Pas encore synchronisé',
  last_synchronised: 'Dernière synchronisation {{time}}',
  synchronising_waypoints_routes_and_tracks: 'Synchronisation en cours, {{progress}}% terminée',
  mfd_now_up_to_date: '{{name}} est maintenant à jour',
  sync_failed: 'Échec de la synchronisation',
  sync_not_allowed: 'Synchronisation non autorisée',
  sync_failed_details:
    "Une erreur est survenue. Réessayez ou contactez l'assistance si le problème persiste.",
  sync_failed_details_due_to_authentication:
    "Ce traceur est associé à un autre compte utilisateur. Pour en savoir plus, consultez le <link>manuel d'utilisation</link>.",
  sync_failed_certificate_checksum:
    "Un problème est survenu lors de la connexion à {{device}}. Supprimez l'appareil dans Mes appareils, puis ajoutez-le à nouveau.",
  sync_complete_with_mfd: 'Synchronisation terminée avec {{mfd}}',
  zorvik_deep_link_welcomeback_modal_body:
    '{{brand}} doit se connecter à votre {{model}} pour rechercher les mises à jour disponibles.',
  zorvik_device_paired_modal_title: 'Appareil associé',
  zorvik_device_paired_modal_body:
    '{{brand}} doit se connecter à votre appareil pour terminer l’installation',
  zorvik_connection_failure_modal: 'Échec de la connexion',
  zorvik_connection_failure_modal_body:
    'Assurez-vous que votre traceur est allumé et que votre téléphone est à portée, puis réessayez.',
  retrieving_ip_address: "Récupération de l'adresse IP",
  device_ocuppied_body:
    'Cet appareil est connecté à un autre compte.\n\nPour synchroniser vos marques et vos routes, connectez-vous à votre propre compte sur {{deviceName}}.',
  account_casting_popup_title: 'Synchroniser votre appareil\u00a0?',
  account_casting_popup_body: `Une fois activé, l'appareil se connectera automatiquement à votre compte ${brand}.`,
  enable_syncing: 'Activer la synchronisation',
  purge_complete:
    'La suppression est terminée\u00a0: votre compte ne contient plus de marques, de routes ni de traces.\nPensez à supprimer aussi le contenu de votre traceur avant vos essais.',
  sync: 'Synchroniser',
  mirror: 'Mise en miroir',
  sync_production: 'Synchronisation de production',
  sync_stage: 'Synchronisation de test',
  wait_for_video_stream: 'En attente du flux vidéo',
  cannot_sync_until_paired:
    "Vous ne pouvez pas synchroniser tant que votre appareil n'est pas associé. Réessayez plus tard ou contactez l'assistance.",
  view_and_edit_settings: 'Voir et modifier les paramètres',
  view_and_edit_settings_webview_error:
    "Un problème est survenu lors de l'accès aux paramètres de l'appareil",
  last_sync: 'Dernière synchronisation des données de navigation {{time}}',
  you_have_been_disconnected: 'Vous avez été déconnecté.\nConnectez-vous et réessayez.',
  failed_to_authenticate: "Échec de l'authentification sur l'appareil",
  screen_mirroring: 'Mise en miroir',
  screen_mirroring_legal_disclaimer: `La mise en miroir dépend de la configuration de la version et des caractéristiques de l'app, de votre téléphone et du produit ${brand}.\nDes problèmes graphiques et techniques peuvent survenir pendant la mise en miroir.`,
  unable_to_mirror_title: 'Mise en miroir impossible',
  unable_to_mirror_message:
    "La mise en miroir est impossible. Réessayez plus tard ou contactez l'assistance si le problème persiste.",
});

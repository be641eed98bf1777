import type { Translation } from '..';
import type { Words } from '../words';

export const chartplotters = ({ brand }: Words): Translation => ({
  remote_control_is_locked: 'El control remoto está bloqueado',
  remote_control_is_unlocked: 'El control remoto está desbloqueado',
  remote_control_access_granted: 'Control remoto permitido',
  remote_control_access_denied: 'Control remoto denegado',
  remote_control_mode_exited: 'Control remoto finalizado',
  remote_control_disconnected: 'Control remoto desconectado',
  unit_key_page: 'Páginas',
  unit_key_home: 'Inicio',
  unit_key_power: 'Encendido',
  unit_key_mob: 'Hombre al agua',
  unit_key_custom: 'Función propia',
  exit_remote_and_mirror_mode: 'Salir del control remoto y de la duplicación',
  exit_remote_control_mode: 'Salir solo del control remoto',
  exit_mirror_mode: '¿Quieres salir de la duplicación?',
  yes_exit: 'Sí, salir',
  exit_and_try_again: 'Salir e intentar de nuevo',
  mirroring_connecting_title: 'Cargando la pantalla duplicada',
  mirroring_connecting_body: 'Puede tardar un momento.',
  mirroring_resuming_title: 'Reanudando la duplicación',
  mirroring_resuming_body: 'Espera mientras volvemos a conectarnos.',
  mirroring_connect_lost_title: 'Conexión perdida',
  mirroring_connect_lost_body:
    'Comprueba que el móvil está al alcance de la Wi-Fi de tu chartplotter e inténtalo de nuevo.',
  remote_control_title: 'Control remoto',
  remote_control_description: 'Permite el control remoto en la pantalla de tu chartplotter.',
  remote_control_denied_title: 'Control remoto denegado',
  remote_control_denied_description:
    'El control remoto no se ha permitido en tu chartplotter. Puedes pedirlo de nuevo.',
  request_permission: 'Pedir de nuevo',
  mirror_and_remote: 'Duplicación y control remoto',
  mirroring_mfd_title: 'Duplicación',
  waypoints_routes_and_tracks: 'Waypoints, rutas y recorridos',
  not_yet_been_sycnhronised: 'Todavía sin sincronizar',
  last_synchronised: 'Última sincronización {{time}}',
  synchronising_waypoints_routes_and_tracks: 'Sincronización en curso, {{progress}}% completado',
  mfd_now_up_to_date: '{{name}} está ahora al día',
  sync_failed: 'La sincronización ha fallado',
  sync_not_allowed: 'Sincronización no permitida',
  sync_failed_details:
    'Se ha producido un error. Inténtalo de nuevo o contacta con el servicio de atención al cliente si el problema persiste.',
  sync_failed_details_due_to_authentication:
    'Este chartplotter está vinculado a la cuenta de otro usuario. Consulta los detalles en el <link>manual de usuario</link>.',
  sync_failed_certificate_checksum:
    'Ha habido un problema al conectar con {{device}}. Quítalo de Mis dispositivos y añádelo de nuevo.',
  sync_complete_with_mfd: 'Sincronización con {{mfd}} completada',
  zorvik_deep_link_welcomeback_modal_body:
    '{{brand}} tiene que conectarse a tu {{model}} para buscar actualizaciones.',
  zorvik_device_paired_modal_title: 'Dispositivo emparejado',
  zorvik_device_paired_modal_body: 'Conéctate a tu dispositivo {{brand}} para terminar la configuración.',
  zorvik_connection_failure_modal: 'La conexión ha fallado',
  zorvik_connection_failure_modal_body:
    'Comprueba que tu chartplotter está encendido y que el móvil está al alcance e inténtalo de nuevo.',
  retrieving_ip_address: 'Obteniendo la dirección IP',
  device_ocuppied_body:
    'Este dispositivo tiene la sesión iniciada con otra cuenta.\n\nPara sincronizar tus sitios y rutas, inicia sesión con tu cuenta en tu {{deviceName}}.',
  account_casting_popup_title: '¿Sincronizar tu dispositivo?',
  account_casting_popup_body: `Al habilitarlo, el dispositivo iniciará sesión automáticamente en tu cuenta ${brand}.`,
  enable_syncing: 'Activar sincronización',
  purge_complete:
    'Se han eliminado todos los waypoints, rutas y recorridos de tu cuenta.\nElimínalos también en tu chartplotter antes de volver a sincronizar.',
  sync: 'Sincronizar',
  mirror: 'Duplicar',
  sync_production: 'Sincronizar producción',
  sync_stage: 'Sincronizar stage',
  wait_for_video_stream: 'Esperando el vídeo',
  cannot_sync_until_paired:
    'No puedes sincronizar hasta que tu dispositivo esté emparejado. Inténtalo más tarde o contacta con el servicio de atención al cliente.',
  view_and_edit_settings: 'Ver y editar ajustes',
  view_and_edit_settings_webview_error: 'Ha habido un problema al abrir los ajustes del dispositivo',
  last_sync: 'Última sincronización de datos de navegación {{time}}',
  you_have_been_disconnected: 'Te has desconectado.\nConéctate e inténtalo de nuevo.',
  failed_to_authenticate: 'Error de autenticación en el dispositivo',
  screen_mirroring: 'Duplicación de pantalla',
  screen_mirroring_legal_disclaimer: `La duplicación depende de la configuración, la versión y las especificaciones de la app, de tu dispositivo móvil y de tu producto ${brand}.\nDurante la duplicación pueden aparecer problemas gráficos y técnicos.`,
  unable_to_mirror_title: 'No se puede duplicar',
  unable_to_mirror_message:
    'No se puede duplicar la pantalla. Inténtalo más tarde o contacta con soporte si el problema persiste.',
});

import type { Translation } from '..';
import type { Words } from '../words';

export const softwareUpdates = ({ brand }: Words): Translation => ({
  update_is_in_progress: 'Actualización en curso',
  please_wait_for_connection: 'Espera a que se establezca la conexión',
  all_is_good: 'Todo en orden',
  transferring_update: 'Transfiriendo la actualización a tu Brivel Pellar',
  preparing_update: 'Preparando la actualización',
  cancel_update: 'Cancelar actualización',
  update_failure: 'La actualización ha fallado',
  update_failure_title: 'No hemos podido actualizar tu Brivel Pellar',
  update_failure_info:
    'No hemos podido actualizar tu Brivel Pellar.\n\nToca Reintentar para empezar otra vez o contacta con el servicio de atención al cliente.',
  are_you_sure_you_want_to_cancel: '¿Seguro que quieres cancelar?',
  any_progress_made_will_be_lost: 'Se perderá lo que se haya hecho hasta ahora.',
  start_update_process: 'Iniciar la actualización',
  start_update: 'Iniciar actualización',
  go_to_the_store: 'Ir a la tienda',
  update_the_app_message: 'Hay una versión nueva de la app. Actualízala para continuar.',
  update_software: 'Actualizar software',
  your_current_software_is_outdated: 'Tu software está anticuado',
  software_is_up_to_date: 'El software está al día',
  downloading_update: 'Descargando la actualización para tu {{device}}',
  upload_update_to_mfd: 'Transfiriendo la actualización a tu {{device}}',
  mfd_update_downloading_info: 'Descargando la actualización',
  mfd_update_downloading_body:
    'Puedes seguir usando la app. Comprueba que el móvil sigue conectado a Internet.',
  mfd_update_uploading_info:
    'Quédate cerca de tu chartplotter y deja la app abierta hasta que termine la transferencia.',
  return_my_devices: 'Volver a mis dispositivos',
  download_failure: 'La descarga ha fallado',
  download_failure_title: 'No hemos podido descargar la actualización',
  download_failure_info: 'Comprueba tu conexión a Internet e inténtalo de nuevo.',
  upload_failure: 'La transferencia ha fallado',
  upload_failure_title: 'No hemos podido transferir la actualización',
  upload_failure_info: 'Comprueba que el móvil está conectado a tu chartplotter e inténtalo de nuevo.',
  mfd_download_app_to_update_device_title: `¡Descarga la app ${brand}!`,
  mfd_download_app_to_update_device_subtitle: `Obtén información, soporte y acceso fácil a actualizaciones para tu chartplotter mediante la app ${brand}.`,
  update_the_mfd_message: 'Actualiza el software de tu chartplotter para usar esta función.',
  make_sure_network_is_up:
    'Comprueba que la red de tu barco está activa y que el móvil está conectado a ella.',
  make_sure_external_driver_existed: 'Comprueba que hay una tarjeta SD en tu chartplotter.',
  failed_to_download_software_update: 'No se ha podido descargar la actualización de software',
  device_successfully_updated_title: 'Actualización completada',
  device_successfully_updated_body: '{{name}} se ha actualizado a la última versión ({{version}})',
  chartplotter_not_yet_updated_title: 'Reinicia tu chartplotter para instalar la actualización',
  chartplotter_not_yet_updated_body:
    'Tu chartplotter sigue con el software antiguo. Reinícialo para instalar la actualización.',
  processor_not_yet_updated_title: 'Reinicia tu procesador de navegación para instalar la actualización',
  processor_not_yet_updated_body:
    'Tu procesador de navegación sigue con el software antiguo. Reinícialo para instalar la actualización.',
  cant_find_chartplotter_title: 'No se encuentra {{name}}',
  cant_find_chartplotter_body:
    'Comprueba que tu chartplotter está encendido y que el móvil está al alcance de su Wi-Fi.',
  cancel_chartplotter_update_title: '¿Quieres cancelar la actualización?',
  cancel_chartplotter_update_body:
    'El archivo de la actualización se eliminará. Tu chartplotter conserva el software actual.',
  cancel_chartplotter_update_body_confirm_action: 'Cancelar actualización',
  verifying_software_install: 'Verificando la instalación',
  chartplotter_mfd_update_is_missing_title: 'Falta la actualización',
  chartplotter_mfd_update_is_missing_body:
    'La actualización no está en tu chartplotter. Inserta la tarjeta SD e inténtalo de nuevo o transfiere otra vez la actualización.',
  retransffer_software_update: 'Transferir de nuevo',
  software_update_ready_to_install: 'Lista para instalar',
  downloading_software_update: 'Descargando la actualización de software',
  pending_software_install_verification: 'Esperando para verificar la instalación',
  chart_plotter_verifying_install_title: 'Verificando la instalación',
  chart_plotter_verifying_install_body:
    'Estamos comprobando que tu chartplotter funciona con el software nuevo.',
  mfd_software_update_verification_connect_to_mfd_title: 'Conéctate para verificar la actualización',
  mfd_software_update_priming_title: 'Actualiza tu chartplotter',
  mfd_software_update_priming_body:
    'La actualización puede tardar hasta 15 minutos.\n\nMientras tanto no puedes usar tu chartplotter.\n\nPara empezar, enciéndelo.',
  mfd_software_update_priming_primary_action_title: 'El chartplotter está encendido',
  mfd_software_update_disconnect_to_download_title: 'Conéctate a Internet',
  mfd_software_update_disconnect_to_download_body:
    'Para descargar la actualización, el móvil tiene que salir de la Wi-Fi de tu chartplotter y conectarse a Internet.',
  mfd_software_update_disconnect_to_download_action_title: 'Desconectar y descargar',
  mfd_software_update_connect_to_mfd_title: 'Conéctate a tu chartplotter',
  mfd_software_update_connect_to_mfd_body:
    'El software nuevo está descargado y listo para transferir. Antes, la app tiene que conectarse a tu chartplotter. Acércate a él y toca Conectar.\n\nPuede tardar unos minutos.',
  mfd_software_update_verification_connect_to_mfd_body:
    'Conéctate a tu chartplotter para comprobar que la actualización está instalada.',
  mfd_software_update_connect_to_mfd_primary_action_title: 'Conectar',
  mfd_software_update_install_primer_title: 'Instala la actualización',
  mfd_software_update_install_primer_body:
    'Reinicia ahora tu chartplotter para terminar la actualización. Tarda unos minutos.',
  mfd_software_update_install_primer_body_2: 'No apagues tu chartplotter mientras instala la actualización.',
  mfd_software_update_install_primer_primary_action_button: 'OK, lo reinicio',
  update_mfd_title: 'Actualizar chartplotter',
  mfd_software_update_insert_sd_card_body: 'Inserta una tarjeta SD con al menos {{size}} libres.',
  mfd_software_update_insert_sd_card_title: 'Inserta una tarjeta SD',
  sd_card_not_found: 'Tarjeta SD no encontrada',
  sd_card_not_found_alert_body: 'Inserta una tarjeta SD con al menos {{size}} libres para continuar',
  download_complete: 'Descarga completada',
  ready_to_transfer_sw:
    'La actualización de software está en tu móvil. Para terminar, conéctate a tu {{device}} y sigue las instrucciones.',
  transferring_to_sd_card: 'Transfiriendo a la tarjeta SD',
  transfer: 'Transferir',
  download_will_resume_when_connected_to_internet: 'La descarga continuará cuando tengas conexión a Internet',
  scanned_device: 'Dispositivo escaneado',
  model_sn_version: '{{model}}, N/S {{serialNumber}}\nVersión de software: {{version}}',
  software_update_available: 'Actualización de software disponible {{model}}',
  found_a_newer_version_sailing_processor:
    'Hay una versión de software más nueva para tu procesador de navegación.',
  found_a_newer_version_chartplotter: 'Hay una versión de software más nueva para tu chartplotter.',
  latest_software_version: 'Última versión de software: {{version}}',
  on_the_latest_software_version: 'Tu dispositivo tiene la última versión de software.',
  version_is_the_latest_version: 'v {{version}} es la última versión',
  downloading_the_software_update: 'Descargando la actualización de software',
  downloading_current_mb_of_total_mb: 'Descargando {{current}} MB de {{total}} MB',
  the_update_downloaded: 'La actualización está descargada',
  update_downloaded_total_mb: 'Actualización descargada, {{total}} MB',
  transferring_the_software_update: 'Transfiriendo la actualización de software',
  transferring_current_mb_of_total_mb: 'Transfiriendo {{current}} MB de {{total}} MB',
  transfer_complete: 'Transferencia completada',
  leave_mobile_process: 'Salir',
  leave_mobile_process_detail:
    'La actualización continúa en tu dispositivo. Ya puedes salir de esta pantalla.',
  zorvik_update_download_error: 'No se ha podido descargar la actualización: {{error}}',
  zorvik_update_transfer_error: 'No se ha podido transferir la actualización: {{error}}',
  zorvik_update_unknown_state: 'Estado de actualización desconocido: {{state}}',
  zorvik_update_unknown_error: 'Error desconocido: {{error}}',
  check_software_version_error: 'No se ha podido comprobar la versión de software: {{error}}',
  check_software_version_for_model: 'Comprobando la versión de software de {{model}}',
  fyrn_update_transferred:
    'El software se ha transferido. Fyrn se reinicia y empieza la actualización. Sus LED parpadean de vez en cuando hasta que termina. Cuando quedan fijos, ha terminado.',
  zorvik_software_update_available_modal_body: 'Hay software nuevo para tu chartplotter.',
  new_update_available: '{{version}} está disponible para descargar {{size}}',
  zorvik_update_install_primer_title: 'Instala la actualización',
  zorvik_update_install_primer_body:
    'Sigue las instrucciones en tu {{model}} para terminar la instalación. Se reinicia y el móvil pierde la conexión. Verificaremos la instalación cuando el móvil vuelva a conectarse.',
  cancel_transfer: 'Cancelar transferencia',
  zorvik_mfd_not_yet_updated_body:
    'Mira en tu chartplotter si la instalación ha terminado e inténtalo de nuevo.',
  not_enough_space: 'No hay espacio suficiente',
  not_enough_space_body:
    'Tu móvil no tiene espacio suficiente. Libera al menos {{required_space}} e inténtalo de nuevo.',
  mfd_has_update: 'Tu chartplotter tiene una actualización',
  there_are_updates: 'Hay actualizaciones para tus dispositivos',
  name_has_update: 'Actualización disponible para {{name}}',
  will_download_over_cellular_warning: 'La descarga usará datos móviles.',
  download_may_take_some_time: 'La descarga puede tardar un rato.',
  update_downloaded: 'Actualización descargada',
  update_downloaded_notification_body: 'La actualización para tu {{name}} está lista para instalar',
  there_is_not_enough_space: 'No hay espacio suficiente',
  new_version_available: 'Nueva versión disponible',
  updates_and_syncing_preferences: 'Preferencias de actualización y sincronización',
  updates_and_syncing: 'Actualizar y sincronizar',
  edit_preferences: 'Editar preferencias',
  only_use_wifi: 'Usar solo Wi-Fi',
  only_use_wifi_detail: 'Las actualizaciones se descargan cuando el móvil está en una Wi-Fi.',
  use_cellular_when_no_wifi: 'Usar datos móviles cuando no hay Wi-Fi',
  use_cellular_when_no_wifi_detail:
    'Las actualizaciones se descargan con cualquier conexión. Tu operador puede cobrarte los datos.',
  auto_download_software_update: 'Descargar actualizaciones de software automáticamente',
  auto_download_software_update_detail:
    'El software nuevo para tus dispositivos se descarga al móvil, listo para instalar.',
  new_updates_are_being_downloaded: 'Descargando actualizaciones nuevas',
  something_went_wrong_transferring_the_update:
    'Se ha producido un error al transferir la actualización. Inténtalo de nuevo o contacta con el servicio de atención al cliente si el problema persiste.\n\nError: {{error}}',
  software_update_procedure: {
    kill: 'Detener tarea',
    duplicated_task_title: 'La descarga ha fallado',
    duplicated_task_description:
      'Otra tarea está intentando descargar el mismo archivo.\nEspera a que termine o detén ese proceso, cancela esta operación e inténtalo de nuevo.',
  },
  no_updates_uploaded: 'No se ha subido ninguna actualización. Inténtalo de nuevo más tarde.',
  upload_wasnt_completed: 'La subida no ha terminado. Inténtalo de nuevo más tarde.',
  update_file_is_damaged: 'La actualización que hay en tu móvil está dañada. Descárgala de nuevo.',
  update_arrived_damaged: 'La actualización ha llegado dañada. Transfiérela de nuevo.',
  device_is_busy_with_requests:
    'Tu dispositivo está ocupado. Espera un minuto y transfiere la actualización de nuevo.',
  device_could_not_keep_update:
    'Tu dispositivo no ha podido guardar la actualización. Reinícialo y transfiere la actualización de nuevo.',
  device_has_no_room_for_update: 'No hay suficiente espacio en tu dispositivo para la actualización.',
  cancel_the_update: '¿Quieres eliminar también la actualización?',
  upload_cancelled: 'Subida cancelada',
  legacy_version_update_impossible_title: 'Antes de continuar',
  legacy_version_update_impossible_body:
    'Debido a tu versión anterior, no puedes actualizar tu dispositivo de esta manera a menos que lo conectes a Internet al menos una vez. Puede descargar la actualización manualmente e instalarla mediante una tarjeta SD desde este sitio web:\n{{webSite}}',
  download_in_progress: 'Descarga en curso',
  remove_update_file: '¿Quieres quitar el archivo de la actualización?',
  update_link_sign_in_title: 'Primero, inicia sesión en tu cuenta',
  update_link_sign_in_body:
    'Cuando hayas iniciado sesión, la aplicación comprobará si hay software nuevo para tu dispositivo.',
  another_update_comes_first:
    'Otro dispositivo está recibiendo su actualización. Inicia esta cuando termine.',
  transfer_cant_be_cancelled:
    'La transferencia del archivo está en curso y no se puede detener hasta que termine.',
});

import type { Translation } from '..';

export const systemReports = (): Translation => ({
  system_report_warning_header:
    'Esta función ayuda al servicio de atención al cliente a ayudarte. Contacta con ellos antes de usarla.',
  lets_get_started: 'Empecemos',
  get_system_report_from_your_vessel_body:
    'Obtén un informe del sistema de los dispositivos de tu barco y envíalo al servicio de atención al cliente.',
  system_report: 'Informe del sistema',
  hin_entry_title: 'Número de identificación del casco (HIN)',
  hin_entry_info: 'Con el HIN, el servicio de atención al cliente puede ayudarte antes.',
  send_system_report: 'Enviar informe del sistema',
  hin_number: 'HIN',
  i_dont_have_it: 'No lo tengo',
  previously_generated: 'Informes anteriores',
  uploads_will_resume_when_connected: 'El envío continuará cuando tengas conexión a Internet',
  discovered_devices: 'Dispositivos encontrados',
  discovered_devices_will_be_included: 'Estos dispositivos se incluirán en el informe del sistema',
  tarq_downloading_cmd_hint: 'Espera a que termine la descarga y deja la app abierta.',
  tarq_downloaded_cmd_hint: 'Nota:\nLa app se desconectará de la red de tu barco y se conectará a Internet',
  details_to_send: 'Datos que se envían',
  details_to_send_detail: 'Necesitamos estos datos para continuar',
  not_entered: 'Sin rellenar',
  enter_now: 'Rellenar ahora',
  system_report_dialog_title:
    'Los informes del sistema contienen los datos necesarios para analizar el estado de tus dispositivos y de tu barco. Pueden incluir información sobre:',
  where_find_hin: '¿Dónde encuentro mi HIN?',
  send_now: 'Enviar ahora',
  send_it_later: 'Enviar más tarde',
  system_report_saved: 'Informe del sistema guardado',
  system_report_saved_hint:
    'El informe está listo para enviar.\nLa app lo envía cuando el móvil se conecta a Internet.',
  system_report_sent: 'Informe del sistema enviado',
  system_report_sent_hint: 'Hemos recibido tus datos.\nPronto nos pondremos en contacto contigo.',
  system_report_sent_hint_pending_sent: 'El informe se enviará cuando el móvil se conecte a Internet.',
  pending_to_send: 'Pendiente de enviar',
  tarq_no_device_found_detail:
    'Comprueba que tu chartplotter está encendido y que el móvil está en la misma red.',
  downloading_tarqs_downloaded_of_total: 'Descargando, {{downloaded}} de {{total}} archivos',
  download_tarqs_error_of_total: 'No se han podido descargar {{error}} de {{total}} archivos',
  uploading_tarq_uploaded_of_total: 'Subiendo, {{uploaded}} de {{total}} archivos',
  uploading_tarqs_error_of_total: 'No se han podido subir {{error}} de {{total}} archivos',
  download_tarqs_error: 'No se ha podido descargar el informe',
  no_hin_alert_message: 'Sin el HIN, el servicio de atención al cliente puede tardar más en ayudarte.',
  system_report_upload_error: 'No se ha podido enviar el informe del sistema',
  upload_system_report: 'Enviando el informe del sistema',
  downloaded_at_date_size: 'Descargado {{date}} ({{size}})',
  uploaded_at_date_size: 'Enviado {{date}} ({{size}})',
  where_can_i_find_my_hin: '¿Dónde encuentro mi HIN?',
  where_can_i_find_my_hin_content:
    'El número de identificación del casco tiene 12 o 14 caracteres. Los constructores se lo dan a cada barco construido desde 1972 para distinguirlo de los demás.\n\nSuele estar en el exterior del casco, en el lado de estribor del espejo de popa.\n\nTambién figura en los papeles de matrícula y del seguro.',
  wait_for_other_report_finish: 'Todavía se está descargando otro informe en esta red. Espera a que termine.',
});

import type { Translation } from '..';
import type { Words } from '../words';

const invalidQrCode =
  'No hemos podido validar los datos del código QR. Inténtalo de nuevo o contacta con el servicio de atención al cliente si el problema persiste.';

export const deviceSetup = ({ brand }: Words): Translation => ({
  register_device_info: 'Registra tu dispositivo para recibir ayuda y actualizaciones de software.',
  download_app_info: 'Consigue en la tienda la app de tu dispositivo.',
  download_app: 'Descarga la app',
  mfd_name: 'Chartplotter',
  lorvex_name: 'Lorvex',
  lorvex_type: 'Procesador de navegación',
  mfd_type: 'Chartplotter',
  enter_device_name: 'Escribe el nombre del dispositivo',
  finish_setup: 'Terminar configuración',
  add_device_title: 'Añadir dispositivo',
  add_a_device: 'Añadir un dispositivo',
  step_current_of_total: 'Paso {{current}} de {{total}}',
  chart_plotter_registration_confirmation_title: 'Registra tu',
  chart_plotter_registration_confirmation_body:
    'Ya tenemos los datos de tu chartplotter. Continúa para registrarlo y añadirlo a tu cuenta.',
  chart_plotter_registration_confirmation_benifit_1: 'Actualizaciones de software en el móvil',
  chart_plotter_registration_confirmation_benifit_2: 'Tus waypoints, rutas y recorridos sincronizados',
  chart_plotter_registration_confirmation_benifit_3: 'Ayuda más rápida del soporte',
  register: 'Registrar',
  chart_plotter_registration_deep_link_login_primer_title: 'Registra tu',
  chart_plotter_registration_deep_link_login_primer_body:
    'Necesitas una cuenta para registrar tu {{deviceName}}. El registro continúa cuando la hayas creado.',
  createAccount: 'Crear cuenta',
  chart_plotter_registration_nick_name_title: 'Ponle un nombre a tu {{deviceName}}',
  finishSetup: 'Terminar configuración',
  chart_plotter_registration_pairing_primer_title: 'Busca el código QR',
  chart_plotter_registration_pairing_primer_body:
    'Pulsa el botón de encendido de tu chartplotter y toca "Registro" en su pantalla para ver el código QR.',
  chart_plotter_registration_pairing_primary_button_title: 'Veo el código QR',
  chart_plotter_registration_qr_code_scan_title: 'Escanea el código QR',
  chart_plotter_registration_qr_code_scan_body:
    'Centra el código QR de tu chartplotter en el marco de abajo.',
  chart_plotter_registration_qr_code_support_sheet_title: invalidQrCode,
  chart_plotter_registration_success_title: 'Enhorabuena',
  chart_plotter_registration_success_body: 'Tu chartplotter se ha añadido a tu cuenta.',
  chart_plotter_registration_navigation_title: 'Registrar chartplotter',
  lets_connect_to_chartplotter_title: 'Vamos a conectarnos a tu chartplotter',
  lets_connect_to_chartplotter_info: 'Son dos o tres minutos. Enciende tu chartplotter.',
  add_a_chartplotter: 'Añadir un chartplotter',
  add_a_lorvex: 'Añadir un dispositivo Lorvex',
  chart_plotter_powered_on: 'El chartplotter está encendido',
  pair: 'Emparejar',
  chart_plotter_registration_wifi_connection_title: 'Espera mientras nos conectamos',
  chart_plotter_registration_wifi_connection_body:
    'Ten el móvil cerca de tu chartplotter y acepta la petición de conectarte a su red.',
  chart_plotter_registration_wifi_connection_body_android:
    'Ten el móvil cerca de tu chartplotter.\n\nAl continuar, verás una lista de redes Wi-Fi disponibles.\n\nElige la red de tu {{deviceName}} y pega la contraseña. Ya está copiada en el portapapeles.',
  chart_plotter_wifi_connection_failure_step_hint: 'La conexión ha fallado',
  chart_plotter_wifi_connection_failure_title: 'No hemos podido conectar con tu {{deviceName}}',
  chart_plotter_wifi_connection_failure_body:
    'La app no ha podido conectarse a tu chartplotter. Toca Reintentar para probar otra vez o contacta con el servicio de atención al cliente.',
  lorvex_app_install_title: '¡Consigue la app Dovrak!',
  lorvex_app_install_subtitle:
    'Obtén información sobre tu procesador de navegación, soporte y acceso fácil a actualizaciones mediante la app Dovrak.',
  branded_onboarding_header: `Conecta el chartplotter ${brand}`,
  branded_onboarding_header_brivel: `Conecta tu motor o dispositivo ${brand}`,
  branded_onboarding_why_connect: '¿Por qué conectarlo?',
  branded_onboarding_cause_support: 'Recibe ayuda con tu dispositivo',
  branded_onboarding_cause_updates: 'Recibe actualizaciones de software',
  branded_onboarding_cause_manuals: 'Encuentra guías y manuales',
  connect_a_device: 'Conectar un dispositivo',
  mfd_registration_modal_title: '¿Cuál es el problema?',
  mfd_registration_modal_already_registered: 'Mi chartplotter ya está registrado',
  mfd_registration_modal_already_registered_title: 'Restablece el registro en tu chartplotter',
  mfd_registration_modal_cant_scan_qr_code: 'No puedo escanear el código QR',
  mfd_registration_modal_retry_with_native_camera_app_title: 'Prueba con la app de cámara del móvil',
  reset_mfd_instruction_1: 'Abre los ajustes de tu chartplotter',
  reset_mfd_instruction_2: 'Elige "Sistema"',
  reset_mfd_instruction_3: 'Elige "Registro"',
  reset_mfd_instruction_4: 'Elige "Restablecer registro" y confirma',
  reset_mfd_instruction_5: 'Abre de nuevo el registro y escanea el nuevo código QR',
  register_with_native_camera_instruction_1: `Cierra la aplicación ${brand}`,
  register_with_native_camera_instruction_2: 'Abre la app de cámara del móvil',
  register_with_native_camera_instruction_3: 'Apunta al código QR de tu chartplotter',
  register_with_native_camera_instruction_4: 'Toca el enlace que aparece',
  register_with_native_camera_instruction_5: `La applicación ${brand} se re-abrirá y continua el registro`,
  can_not_find_the_qr_code_title: '¿No encuentras el código QR?',
  can_not_find_the_qr_code_details:
    'La app encuentra tus dispositivos cuando el móvil entra en su red. Elige la red de uno de tus dispositivos o conéctate a una nueva.',
  don_not_see_qr_code: 'No veo ningún código QR',
  this_network: 'esta red',
  found_devices_to_register_on_network: 'Dispositivos encontrados en {{network_name}}',
  found_other_devices_to_register_info:
    'Hemos encontrado más dispositivos en la red. ¿Quieres añadirlos también?',
  add_these_devices: 'Añadir estos dispositivos',
  other_devices_found: {
    one: '1 dispositivo más encontrado',
    other: '{{count}} dispositivos más encontrados',
  },
  add_these_devices_as_well: 'Añadir estos dispositivos',
  skip_these_devices: 'Omitir estos dispositivos',
  n2k: 'NMEA 2000',
  sonar: 'Sonda',
  transducers: 'Transductores',
  found_devices_to_register_info: '¿Quieres añadir estos dispositivos a tu cuenta?',
  found_devices_already_registered_title: 'No se han encontrado dispositivos nuevos en {{network_name}}',
  found_devices_already_registered:
    'Parece que los dispositivos de abajo ya están en tu cuenta.\n\nPara añadir uno nuevo, comprueba que está encendido y conectado a la red e inténtalo de nuevo.',
  lorvex_connection_instruction_title: 'Conecta Lorvex',
  lorvex_connection_instruction:
    'Abre los ajustes de Wi-Fi del móvil y conéctate a tu dispositivo Lorvex, directamente o a través de una red en la que se pueda encontrar.\n\nLuego vuelve a esta app y continúa.',
  pairing_failed: 'El emparejamiento ha fallado',
  scan_connection_qr_code_body: 'Escanea el código QR de la pantalla de tu chartplotter para conectarte.',
  not_a_wifi_qr_code: 'No es un código QR de Wi-Fi válido',
  processing_qr_code: 'Danos un momento mientras procesamos tu código QR',
  unit_shows_other_identity_title: '{{name}} ha cambiado',
  unit_shows_other_identity:
    'El código QR indica otra red Wi-Fi, otra contraseña u otra identidad que las que tenía tu dispositivo. Es correcto si las has cambiado, o si el dispositivo se ha restablecido o sustituido. Continúa solo si el código es de tu propio dispositivo.',
  unit_on_other_network_title: '{{name}} está en otra red Wi-Fi',
  unit_on_other_network:
    'Aún no has usado este dispositivo en «{{network}}». En una red Wi-Fi compartida, el dispositivo de otra persona podría hacerse pasar por el tuyo. Continúa solo si el tuyo está en esta red.',
  devices_not_added_title: 'No se ha añadido ningún dispositivo',
  devices_not_added:
    'Los dispositivos no han respondido. Comprueba que estén encendidos y conectados a la red e inténtalo de nuevo.',
  some_devices_not_added_title: 'No se han añadido todos los dispositivos',
  some_devices_not_added:
    'No ha habido respuesta de {{names}}. Comprueba la alimentación y la conexión a la red, y añade lo que falte.',
  add_a_sailing_processor: 'Añadir un procesador de navegación',
  collect_sailing_data: 'Recoge tus datos de navegación',
  sailing_processor: 'Procesador de navegación',
  sailing_processor_connection_instruction:
    'Abre los ajustes de Wi-Fi del móvil y conéctate a la Wi-Fi de tu procesador de navegación o a una red en la que se pueda encontrar.\n\nLuego vuelve a esta app y continúa.',
  sailing_processor_connection_instruction_title: 'Conéctate a tu procesador de navegación',
  sailing_processor_registration_navigation_title: 'Registrar procesador de navegación',
  sailing_processor_registration_success_body: 'Tu procesador de navegación se ha añadido a tu cuenta.',
  sailing_processor_registration_success_title: 'Enhorabuena',
  sailing_processor_multiple_registration_success_title: 'Enhorabuena',
  sailing_processor_multiple_registration_success_body:
    'Tus procesadores de navegación se han añadido a tu cuenta.',
  sailing_processors: 'Procesadores de navegación',
  lets_connect_to_your_sailing_processor_title: 'Vamos a conectarnos a tu procesador de navegación',
  lets_connect_to_your_sailing_processor_info:
    'Son dos o tres minutos. Para empezar, enciende tu procesador de navegación.',
  sailing_processor_powered_on: 'El procesador de navegación está encendido',
  sailing_processor_registration_qr_code_scan_body:
    'Centra el código QR de tu procesador de navegación en el marco de abajo.',
  sailing_processor_registration_qr_code_scan_title: 'Escanea el código QR',
  sailing_processor_registration_qr_code_support_sheet_title: invalidQrCode,
  sailing_processor_registration_pairing_primer_title: 'Busca el código QR en tu procesador de navegación',
  sailing_processor_registration_pairing_primary_button_title: 'Veo el código QR',
  sailing_processor_connect_new_detail:
    'Conecta el móvil a la Wi-Fi de tu procesador de navegación siguiendo estos pasos.',
  sailing_processor_connect_first_detail:
    'La app encuentra tu procesador de navegación cuando el móvil entra en su red. Conéctate a ella siguiendo estos pasos.',
  sailing_processor_registration_confirmation_body:
    'Ya tenemos los datos de tu procesador de navegación. Continúa para registrarlo y añadirlo a tu cuenta.',
  sailing_processor_cannot_be_reached_on_network:
    'No se puede acceder a "{{name}}" en la red "{{ssid}}". Puede estar apagado o en otra red. Comprueba que "{{name}}" está encendido y revisa su conexión de red.',
  sailing_processor_registration_wifi_connection_body:
    'Ten el móvil cerca de tu procesador de navegación y acepta la petición de conectarte a su red.',
  connect_to_internet: 'Conéctate a Internet',
  to_complete_the_process:
    'Para terminar el emparejamiento, abre los ajustes de Wi-Fi del móvil y elige una red con acceso a Internet.',
  pairing_problem: 'No se ha podido emparejar el dispositivo. Inténtalo de nuevo.',
  unpairing_problem: 'No se ha podido desemparejar el dispositivo. Inténtalo de nuevo.',
  quarn_token_problem: 'No se ha podido renovar tu sesión. Inicia sesión de nuevo.',
  already_paired_pairing_problem: 'Este dispositivo ya está emparejado con otra cuenta.',
  generic_pairing_problem:
    'No se ha podido emparejar el dispositivo. Inténtalo más tarde o contacta con el servicio de atención al cliente si el problema persiste.',
  paired_success: 'Emparejado',
  not_paired_yet: 'Todavía sin emparejar',
  ownership_screen: {
    owner_modal_registered_success_title: 'Enhorabuena',
    owner_modal_registered_success_description: 'Tu dispositivo se ha registrado correctamente',
  },
  add_device_screens: {
    initial_screen: {
      header_title: 'Añadir dispositivo',
      screen_description:
        'Elige el dispositivo que quieres añadir o toca abajo “Veo un código QR” si ya sabes dónde está el código QR de tu dispositivo.',
      chartplotter: 'Chartplotter',
      trolling_motor: 'Motor eléctrico',
      sailing_processor: 'Procesador de navegación',
      sardel_watch: 'Reloj Sardel',
      i_see_a_qr_code_button: 'Veo un código QR',
      connect_watch: 'Conectar reloj',
      setup_watch_steps:
        'Configura la aplicación del reloj. \n1. Abre la aplicación de reloj de iOS. \n2. Configura tu Apple Watch. \n3. Instala la aplicación Dovrak para el reloj. \n4. Regresa a la aplicación',
      ok: 'OK',
    },
    chartplotter_screen: {
      header_title: 'Chartplotter',
      header_description: 'Añadir un dispositivo',
      screen_description_1: 'Pulsa el botón de encendido',
      screen_description_2: 'y elige abajo la imagen que corresponde a tu pantalla.',
      menu_at_the_top: 'Un menú en la parte de arriba de la pantalla',
      menu_in_the_center: 'Un menú en el centro de la pantalla',
    },
    trolling_motor_screen: {
      header_title: 'Motor eléctrico',
      header_description: 'Añadir un dispositivo',
      screen_description: 'Elige tu motor eléctrico.',
      pellar: 'Pellar',
      dravel: 'Dravel',
    },
    qr_code_screen: {
      header_title: 'Código QR',
      header_description: 'Añadir un dispositivo',
      i_do_not_see_qr_code_button: 'No veo ningún código QR',
      zorvik_steps:
        "1. Presiona el botón de encendido. \n2. Presiona el botón 'Conectar a la aplicación {appName}'. \n3. Escanea el código QR.",
      vyx_steps:
        "1. Presiona el botón de encendido. \n2. Presiona el botón 'Conectar y registrar en la aplicación {appName}'. \n3. Escanea el código QR.",
      lorvex_steps:
        'Deberías encontrar el código QR en una etiqueta que proporcionamos con el dispositivo. \nSi no puedes encontrarlo, también está adjunto en la parte posterior del dispositivo.',
      quessa_steps:
        'El código QR está en el manual de usuario y en el manual de instalación, en el apartado de registro del producto.',
      loading_please_wait: 'Espera mientras se registra el dispositivo...',
      where_is_qr: '¿Dónde está el código QR?',
    },
    owner_form_screen: {
      header_title: 'Registra tu dispositivo',
      tip_1: 'Gestión más rápida de la garantía',
      tip_2: 'Actualizaciones e información importantes del producto',
      tip_3: 'Mejor atención del servicio al cliente',
      user_details_section: 'Datos del usuario',
      mandatory_fields: 'Los campos con * son obligatorios',
      first_name: 'Nombre',
      last_name: 'Apellidos',
      email_address: 'Dirección de email',
      country: 'País',
      zip_code: 'Código postal',
      mailing_address: 'Dirección postal',
      phone_number: 'Número de teléfono',
      optional: '(opcional)',
      boat_details_section: 'Datos del dispositivo',
      serial_number: 'Número de serie',
      purchase_date: 'Fecha de compra',
      purchase_from: 'Comprado en',
      online: 'Internet',
      local_dealer: 'Distribuidor local',
      purchased_with_the_boat: 'Comprado con el barco',
      cancel: 'Cancelar',
      done: 'Hecho',
      skip: 'Omitir',
      register: 'Registrar',
      i_agree_to_the: 'Acepto los',
      terms_and_conditions: 'términos y condiciones',
      consent: 'Quiero recibir actualizaciones de productos y de software',
    },
  },
  device_type_already_detected: {
    title: 'Dispositivo detectado',
    description:
      'Ya hay un dispositivo registrado en tu cuenta con características parecidas al que quieres añadir. ¿Quieres añadir este como dispositivo nuevo?',
    primaryButton: 'Añadir nuevo',
    secondaryButton: 'Cancelar',
  },
});

import type { Translation } from '..';
import type { Words } from '../words';

/** Labels that English lacks. */
const otherCardLabels = { idle: 'Inactivo', target_speed: 'VELOCIDAD OBJETIVO MPH' };

export const trollingMotors = ({ brand }: Words): Translation => ({
  pellar_name: 'Brivel Pellar',
  pellar_type: 'Motor eléctrico',
  ble_power_off_screen_title: 'Antes de empezar, activa el Bluetooth',
  ble_power_off_screen_info:
    'Para continuar, activa el Bluetooth del móvil. Toca abajo para abrir los ajustes.',
  ble_permission_title: `${brand} necesita acceder a tu ubicación`,
  ble_permission_message:
    'La app necesita tu ubicación aproximada\npara conectarse por Bluetooth al motor eléctrico.',
  ble_unsupported: 'Este móvil no es compatible con Bluetooth',
  ble_unauthorized: `Permite ${brand} usar Bluetooth`,
  ble_permissions_needed:
    'Tienes un dispositivo Bluetooth. Para conectarte a él, permite el uso de Bluetooth y de la ubicación: pulsa Ajustes y concede los permisos.',
  ble_setup_error: 'No se pudo iniciar el Bluetooth: {{error}}',
  ble_device_out_of_range:
    'El dispositivo está fuera de alcance. Comprueba que esté encendido y cerca de ti.',
  ble_devices_not_found: 'No se encontró ningún dispositivo. Comprueba que esté encendido y cerca de ti.',
  ble_disconnect_error: 'No se pudo desconectar el dispositivo: {{error}}',
  ble_getting_state: 'Comprobando el Bluetooth',
  add_a_brivel_pellar: 'Añadir un Brivel Pellar',
  ble_connection_step3_failure_title: 'No hemos podido conectar con el Brivel Pellar',
  ble_connection_step3_failure_info:
    'No hemos podido conectar con tu motor eléctrico Brivel.\n\nToca Reintentar para conectar de nuevo o contacta con el servicio de atención al cliente.',
  ble_connection_step3_title: 'Espera mientras nos conectamos',
  ble_connection_step3_info:
    'Ten el móvil cerca del pedal del motor y acepta las peticiones de conexión al motor Pellar.',
  ble_connection_step2_title: 'Pon tu motor Pellar en modo de emparejamiento',
  the_pellar_is_powered_up: 'El Pellar está encendido',
  ble_connection_step4_title: 'Ponle un nombre a tu motor Pellar',
  ble_connection_step4_success_title: 'Enhorabuena, tu Brivel Pellar se ha añadido',
  firmware_version: 'Versión de firmware',
  update_brivel_pellar: 'Actualizar Brivel Pellar',
  brivel_pellar: 'Brivel Pellar',
  update_firmware: 'Actualizar firmware',
  your_current_firmware_is_outdated: 'Tu firmware está anticuado',
  firmware_is_up_to_date: 'El firmware está al día',
  ble_update_step1_title: 'Comprueba que tu motor Pellar está encendido',
  ble_update_step1_info:
    'La actualización puede tardar hasta 20 minutos.\n\nMientras tanto no puedes usar el motor Pellar, y el móvil necesita conexión a la red.\n\nPara empezar, enciende el motor.',
  ble_connection_step2_prepare_info:
    'Ten el móvil cerca del pedal del motor Pellar y deja la app abierta durante toda la actualización.',
  ble_connection_step2_transferring_info:
    'Ten el móvil cerca del pedal del motor Pellar y deja la app abierta durante toda la actualización.\n\nEste paso puede tardar hasta 10 minutos.',
  brivel_pellar_is_updating: 'Tu Brivel Pellar se está actualizando',
  ble_update_step3_info:
    'El Brivel Pellar se apaga ahora para instalar la actualización.\n\nPuede tardar hasta 10 minutos. Mientras tanto no puedes usar el motor Pellar ni conectarte a él.\n\nEl Pellar se enciende solo cuando la actualización está instalada.',
  ble_connection_step2_info:
    'Mantén pulsados los botones configurables durante 3 segundos, hasta que parpadeen las dos luces azules junto al botón de encendido.',
  ble_connection_step2_2nd_info:
    'Mientras parpadean las luces de encendido, mantén pulsado el botón Test durante 3 segundos. Ahora deberían parpadear todas las luces.',
  power_indicator_lights_are_flashing: 'Las luces de encendido parpadean',
  all_indicator_lights_are_flashing: 'Todas las luces parpadean',
  ble_connection_step1_title: 'Enciende tu motor eléctrico Pellar',
  ble_connection_step1_info: 'Pulsa el botón de encendido del pedal del motor. Se enciende la luz azul.',
  ble_connection_step4_success_info: 'A partir de ahora, encontrarás este dispositivo en Mis dispositivos.',
  restart_your_pellar: 'Ahora reinicia tu Pellar y estará listo',
  enable_bluetooth: 'Activar Bluetooth',
  ble_unauthorized_screen_title: 'Antes de empezar, permite el Bluetooth',
  ble_unauthorized_screen_info:
    'Para continuar, la app necesita permiso para usar el Bluetooth. Toca abajo para permitirlo.',
  authorize_bluetooth: 'Permitir Bluetooth',
  timeout_on_pellar_ready_to_update:
    'El motor eléctrico no ha confirmado la transferencia. Puede pasar si la app estaba en segundo plano o el móvil estaba fuera de alcance. Inténtalo de nuevo.',
  brivel_trollingmotor_app_install_title: '¡Consigue la app Brivel!',
  brivel_trollingmotor_app_install_subtitle:
    'Obtén información sobre tu motor, soporte y acceso fácil a actualizaciones mediante la app Brivel.',
  caldrin_trollingmotor_app_install_title: '¡Consigue la app Caldrin!',
  caldrin_trollingmotor_app_install_subtitle:
    'Obtén información sobre tu motor, soporte y acceso fácil a actualizaciones mediante la app Caldrin.',
  calibration: 'Calibración',
  calibration_wizard: {
    title: 'Calibración',
    alert_message: 'Tienes que calibrar tu motor eléctrico.',
    got_it: 'Entendido',
    continue: 'Continuar calibración',
    start: 'Iniciar calibración',
    description:
      'El motor eléctrico debe calibrarse en tu barco. La calibración es imprescindible para un buen gobierno y para el piloto automático.',
    installation_details_step: 'Datos de la instalación',
    bow_offset_step: 'Calibración de la desviación de proa',
    bow_offset_step_one_description:
      'La calibración es importante y crítica para una respuesta adecuada del piloto automático en Anclaje, Jog y Bloqueo de rumbo.\n\nDespliega tu motor eléctrico con la energía encendida.',
    bow_offset_step_two_description:
      'Alinea tu motor eléctrico: gira el cabezal (B) con los botones de abajo hasta que apunte recto hacia proa, paralelo a la quilla (A).',
    compass_calibration_step: 'Calibración del compás',
    compass_error: 'La calibración del compás no se ha completado',
    bow_offset_invalid_title: 'Desviación de proa no válida',
    bow_offset_invalid_description:
      'La desviación de proa no es válida. Debe ser un valor entre -90 y 90. Ajusta la hélice e inténtalo de nuevo.',
    bow_offset_error_title: 'Algo ha ido mal',
    bow_offset_error_description:
      'Error inesperado al guardar la desviación de proa. Inténtalo de nuevo. Si el problema persiste, contacta con soporte.',
    connection_lost_title: 'Dispositivo desconectado',
    connection_lost_description:
      'Se ha perdido la conexión con el dispositivo. Vuelve a conectarte para continuar la calibración.',
    something_went_wrong: 'Algo ha ido mal. Inténtalo de nuevo.',
    can_not_start_without_idle_or_standby_description:
      'Para iniciar la calibración, el motor debe estar inactivo o en espera.',
    continue_compass_calibration: 'Continuar con la calibración del compás',
    save: 'Guardar calibración',
    save_settings: 'Guardar ajustes',
    begin: 'Empezar calibración',
    checkout_video: 'Ver vídeo',
    next: 'Siguiente',
    cancel: 'Cancelar',
    prepare_quessa: 'Prepara tu Quessa',
    travel_two_circles: 'Navega dos círculos completos',
    try_again: 'Intentar de nuevo',
    reset: 'Restablecer',
    compass_calibration_title: 'Calibración del compás',
    compass_calibration_step_one_description1:
      'La calibración se puede hacer fuera del agua (con el barco en el remolque, al aire libre) si la unidad inferior puede girar 360° sin obstáculos.',
    compass_calibration_step_one_description2:
      'Si no, amarra bien el barco a un muelle, donde no lo muevan el viento ni la corriente, y comprueba que la unidad inferior tiene sitio para girar libremente.',
    compass_calibration_step_one_description3:
      'Comprueba también que el cabezal del motor no está cerca de objetos metálicos ni de aparatos con corriente: sus campos magnéticos podrían falsear el compás.',
    compass_calibration_step_two_description1: 'Toca el botón de abajo para empezar la calibración.',
    compass_calibration_step_two_description2:
      'El motor dará lentamente una vuelta completa para calibrar el compás.',
    bow_offset_calibration_successful: 'Desviación de proa calibrada',
    calibration_successful: 'Calibración completada',
    register_your_device_title: 'Registra tu dispositivo',
    register_your_device_description:
      'Si eres el propietario del dispositivo, puedes rellenar el formulario de registro o continuar como invitado.',
    register_your_device_button: 'Registrar dispositivo',
    update_available_title: 'Actualización disponible',
    update_available_description:
      'Hay una nueva versión de software disponible ({{version}}). Conéctate al dispositivo y ve a la sección Información del dispositivo para actualizar.',
    update_available_button: 'Ver actualización',
    update_ready_to_be_installed_title: 'Actualización lista para instalar',
    update_ready_to_be_installed_description:
      "Se ha descargado una versión nueva del software. Conéctate al dispositivo y pulsa 'Actualizar' en la sección Información del dispositivo para instalarla.",
    update_ready_to_be_installed_button: 'Ver actualización',
    device_disabled_title: 'Dispositivo desactivado',
    device_disabled_description: 'Reinicia tu dispositivo para introducir el PIN.',
    device_unavailable_title: 'Dispositivo no disponible',
    device_unavailable_description:
      'Has hecho demasiados intentos de PIN. Intenta de nuevo en {{minutes_a}} {{minutes_b}}.',
    minutes: 'minutos',
    minute: 'minuto',
    something_went_wrong_title: '¡Vaya, algo ha ido mal!',
    something_went_wrong_description:
      'Estás intentando usar una clave no válida con la alerta getDevice. Por favor, verifícala.',
    calibrating_title: 'Calibrando',
    calibrating_description:
      'Espera a que la unidad inferior dé una vuelta completa para terminar la calibración.',
    warning_box_title_not_connected: 'No conectado',
    warning_box_description: 'No puedes editar los ajustes si no estás conectado al dispositivo.',
    reset_motor_settings_checkbox: 'Restablecer los ajustes del motor',
    turn_left: 'Girar a la izquierda',
    turn_right: 'Girar a la derecha',
    min_bow_offset: 'Desviación de proa mín. -90º',
    max_bow_offset: 'Desviación de proa máx. +90º',
  },
  infoModal: {
    boatScale: {
      title: 'Cómo ajustar la Escala del barco',
      description: 'Aumenta (+) la Escala del barco cuando el motor eléctrico se queda corto para el barco.',
      description2:
        'Reduce (-) la Escala del barco cuando el motor eléctrico es demasiado potente para el barco.',
      primaryButton: 'OK',
      secondaryButton: 'Ver vídeo',
    },
    autoProp: {
      title: 'Cómo ajustar el Encendido automático de la hélice',
      description:
        'Si está activado, la hélice se pone en marcha automáticamente al pulsar la tecla de piloto automático del mando.',
      primaryButton: 'OK',
    },
  },
  trolling_error_codes_notifications: {
    title: 'Error detectado',
    description:
      'Hemos detectado un error en tu motor eléctrico. Toca el botón para ver el error o los errores.',
    button_title: 'Ver error(es)',
  },
  dravel_update_not_success_title: 'La actualización ha fallado',
  dravel_update_not_success_description:
    'La instalación de la actualización en el dispositivo no ha terminado. Inténtalo de nuevo y, si el problema persiste, contacta con soporte.',
  device_setting: {
    short_press: 'Pulsación corta',
    long_press: 'Pulsación larga',
    warning_box_title_not_connected: 'No conectado',
    warning_box_description: 'No puedes editar los ajustes si no estás conectado al dispositivo',
  },
  quessa_intro_card: {
    not_connected: 'No conectado',
    connected: 'Conectado',
    disconnected: 'Desconectado',
    stowed: 'Recogido',
    manual: 'Manual',
    paused: 'En pausa',
    navigating: 'Navegando',
    heading_lock: 'Bloqueo de rumbo',
    course_lock: 'Bloqueo de trayectoria',
    anchor_lock: 'Bloqueo de ancla',
    route_follow: 'Seguir ruta',
    orbit: 'Órbita',
    go_to_anchor: 'Ir al ancla',
    sog_kn: 'VFS KTS',
    sog_mph: 'VFS MPH',
    sog_kph: 'VFS KM/H',
    dtt: 'DTM',
    prop_percentage: 'HÉL %',
    ...otherCardLabels,
  },
  pairing_guide: {
    header_title: 'Emparejando dispositivo',
    header_description: 'Motor eléctrico',
    step1_title: 'Enciende tu motor eléctrico',
    step1_description: 'Para empezar, enciende tu motor eléctrico con el botón de encendido.',
    step1_tip_description: 'Botón de encendido',
    step1_primary_btn: 'Encendido',
    step1_secondary_btn: 'Ayuda',
    step2_title: 'Pon tu motor eléctrico en modo de emparejamiento',
    step2_description:
      'Mantén pulsado el botón de encendido durante 5 segundos, hasta que suene un tono y las luces empiecen a parpadear',
    step2_tip_description: 'Mantén pulsado 5 segundos',
    step2_primary_btn: 'Las luces parpadean',
    step2_secondary_btn: 'Ayuda',
    device_not_found_error_message:
      'El dispositivo al que quieres conectarte está fuera de alcance. Comprueba que está encendido, en modo de emparejamiento y muy cerca',
    device_multiple_found_error_message:
      'Hay varios dispositivos cerca. Deja encendido y cerca solo uno, para que podamos elegir el correcto',
    device_other_found_error_message:
      'El motor de arrastre que hay cerca no es el que quieres conectar. Deja encendido y en modo de emparejamiento solo ese',
    pairing_device: 'Emparejando dispositivo',
    pairing_success: 'Emparejamiento completado',
  },
  dravel_settings: {
    boat_scale: 'Escala del barco',
    stow_direction: 'Dirección de recogida',
    prop_out: 'Hélice hacia fuera (predeterminado)',
    prop_in: 'Hélice hacia dentro',
    on: 'Activado',
    off: 'Desactivado',
    battery_voltage: 'Tensión de la batería',
    arrival_mode: 'Modo de llegada',
    stand_by: 'En espera',
    anchor: 'Ancla',
    anchor_lock: 'Bloqueo de ancla',
    course_lock: 'Bloqueo de trayectoria',
    heading_lock: 'Bloqueo de rumbo',
    default_autopilot: 'Piloto automático predeterminado',
    prop_autopilot: 'Encendido automático de la hélice',
    default: 'Predeterminado',
    limited: 'Limitado',
    full: 'Completo',
    audible_tones: 'Tonos audibles',
    low: 'Bajo',
    high: 'Alto',
    sync_with_mfd: 'Sincronizar con el chartplotter',
    led_brightness: 'Brillo del LED',
    directional_led: 'LED de dirección',
    always_on: 'Siempre encendido',
    with_prop_on: 'Encendido con la hélice en marcha',
    always_off: 'Siempre apagado',
    calibration: 'Calibración',
    no_function: 'Sin función',
    waypoint: 'Waypoint',
    prop_on: 'Hélice en marcha',
    cruise_control: 'Control de crucero',
    steer_left: 'Girar a babor',
    steer_right: 'Girar a estribor',
    power_pole_up: 'Subir Power Pole',
    power_pole_down: 'Bajar Power Pole',
    scan: 'Escaneo 360',
    veltrace_forward_plus: 'Alcance frontal Veltrace +',
    veltrace_forward_minus: 'Alcance frontal Veltrace -',
    veltrace_down_plus: 'Alcance inferior Veltrace +',
    veltrace_down_minus: 'Alcance inferior Veltrace -',
    btn1: 'Botón 1',
    btn2: 'Botón 2',
    btn3: 'Botón 3',
    btn4: 'Botón 4',
    btn5: 'Botón 5',
    btn6: 'Botón 6',
    upper: 'Superior',
    lower: 'Inferior',
    motor_and_calibration: 'Motor y calibración',
    pedal: 'Pedal',
    wendrel_remote: 'Mando Wendrel',
  },
});

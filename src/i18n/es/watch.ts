import type { Translation } from '..';

export const watch = (): Translation => ({
  my_devices_empty_connect_rovane_to_watch_info: 'O conecta tus pantallas Sardel a tu Apple Watch',
  rovane_name: 'Sardel',
  rovane_type: 'Conecta Sardel a tu Apple Watch',
  add_rovane_device: 'Añadir Sardel',
  connect_to_your_vessel_network: 'Conéctate a la red de tu barco',
  connect_to_your_vessel_network_info: 'Conecta el móvil a la red de Sardel siguiendo estos pasos.',
  connect_to_your_vessel_network_step_1: 'Abre los ajustes del móvil',
  connect_to_your_vessel_network_step_2: 'Ve a Wi-Fi',
  connect_to_your_vessel_network_step_3: 'Elige la red de tu barco y conéctate',
  connect_to_your_vessel_network_step_4: 'Vuelve a esta app',
  connect_to_your_vessel_network_step_5: 'Toca Continuar',
  searching_for_rovane_device: 'Buscando dispositivos Sardel en {{network_ssid}}',
  searching_for_rovane_device_info: 'Tarda más o menos un minuto.',
  failed_to_find_rovane_device: 'No se ha encontrado ningún dispositivo Sardel en {{network_name}}',
  failed_to_find_rovane_device_info:
    'Comprueba que tus dispositivos Sardel están encendidos y conectados a la red.',
  rovane_devices_found: 'Sardel encontrado',
  rovane_devices_found_info: 'Hemos encontrado estos dispositivos en la red de tu barco.',
  connect_to_rovane: 'Conectar con Sardel',
  connected_to_sardel: 'Tu Apple Watch ya está conectado a tus dispositivos Sardel',
  connected_to_sardel_info: 'Conectado a ',
  set_up_watch: 'Configurar reloj',
  rovane_devices_connected: 'Dispositivos Sardel conectados',
  reconnect_rovane_devices:
    '¿No ves un dispositivo Sardel en el reloj? Puede que haya que conectarlo de nuevo. Toca el botón de abajo.',
  connected_rovane_devices_title: 'Emparejado con los dispositivos Sardel en {{network_name}}',
  switch_to_wifi_with_rovane:
    'Parece que el móvil no está en una red Wi-Fi.\nConéctate primero a la red de tu Sardel e inténtalo de nuevo.',
  watch_app_error: 'Error de la app del reloj',
  watch_app_error_info: '{{message}}. Inténtalo de nuevo',
  no_watch_paired: 'No hay ningún reloj emparejado',
  watch_does_not_answer: 'El reloj no responde',
});

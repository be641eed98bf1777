/** Hub devices and the watch. */
export const watch = () => ({
  my_devices_empty_connect_rovane_to_watch_info: 'Or connect your Sardel displays to your Apple Watch',
  rovane_name: 'Sardel',
  rovane_type: 'Connect Sardel to your Apple Watch',
  add_rovane_device: 'Add Sardel',
  connect_to_your_vessel_network: 'Connect to your boat network',
  connect_to_your_vessel_network_info:
    'Connect your phone to the Sardel network by following the steps below.',
  connect_to_your_vessel_network_step_1: "Open your phone's settings",
  connect_to_your_vessel_network_step_2: 'Go to Wi-Fi',
  connect_to_your_vessel_network_step_3: 'Select your boat network and join it',
  connect_to_your_vessel_network_step_4: 'Return to this app',
  connect_to_your_vessel_network_step_5: 'Tap Continue',
  searching_for_rovane_device: 'Searching for Sardel devices on {{network_ssid}}',
  searching_for_rovane_device_info: 'This takes about a minute.',
  failed_to_find_rovane_device: 'No Sardel device found on {{network_name}}',
  failed_to_find_rovane_device_info:
    'Make sure your Sardel devices are turned on and connected to the network.',
  rovane_devices_found: 'Sardel found',
  rovane_devices_found_info: 'We found these devices on your boat network.',
  connect_to_rovane: 'Connect to Sardel',
  connected_to_sardel: 'Your Apple Watch is now connected to your Sardel devices',
  connected_to_sardel_info: 'Connected to ',
  set_up_watch: 'Set up watch',
  rovane_devices_connected: 'Connected Sardel devices',
  reconnect_rovane_devices:
    "Can't see a Sardel device on your watch? It may have to be connected again. Tap the button below.",
  connected_rovane_devices_title: 'Paired with the Sardel devices on {{network_name}}',
  switch_to_wifi_with_rovane:
    'Your phone does not seem to be on a Wi-Fi network.\nConnect to your Sardel network first, then try again.',
  watch_app_error: 'Watch App Error',
  watch_app_error_info: '{{message}}, please retry',
  no_watch_paired: 'No watch paired',
  watch_does_not_answer: 'The watch does not answer',
});

import type { Words } from '../words';

/** Pairing, sign-out guards, permissions and manual Wi-Fi. */
export const pairing = ({ brand }: Words) => ({
  paired_success: 'Paired',
  not_paired_yet: 'Not paired yet',
  cannot_sync_until_paired:
    'You cannot sync until your device is paired. Retry later or contact the customer service.',
  anchoring: {
    logout_title: 'Anchor alarm active',
    logout_detail: 'Your anchor alarm is active, please deactivate you alarm before login out.',
    logout_button: 'Deactivate and log out',
  },
  track_recording: {
    logout_title: 'Track recording',
    logout_detail: 'You are recording a track, please stop the recording before login out.',
    logout_button: 'Stop and log out',
    recording_your_track: 'Recording your track',
  },
  permissions: {
    maybe_later: 'Maybe later',
    update_permissions: 'Update permissions',
    location_always_required: 'In order to use this feature, update your location permission to "Always".',
    bluetooth_scan_required:
      'In order to use this feature, update your bluetooth scan permission to "Allow".',
    bluetooth_connect_required:
      'In order to use this feature, update your bluetooth connect permission to "Allow".',
  },
  password_copied_to_clipboard: 'The {{wifiName}} password has been copied to the clipboard',
  wifi_manual_connection_title: 'Connect to the {deviceType}',
  wifi_manual_connection_android_body: `\n1. Tap the "Go to Wi-Fi settings" button and select the Wi-Fi network for your {deviceType} ({ssid}).\n\n2. The {deviceType} password has been copied to the clipboard.\nPaste it when prompted, then tap "Connect".\n\n3. Once your device has connected to the {deviceType}, return to the ${brand} app.`,
  wifi_manual_connection_ios_body: `\n1. Tap the "Go to Wi-Fi settings" button and select the Wi-Fi network for your {deviceType} ({ssid}).\n\n2. The {deviceType} password has been copied to the clipboard.\nPaste it when prompted, then tap "Join".\n\n3. Once your device has connected to the {deviceType}, return to the ${brand} app.`,
  wifi_manual_connection_button: 'Go to Wi-Fi settings',
  wifi_manual_disconnection_title: 'Disconnect from the {deviceType}',
  wifi_manual_disconnection_android_body: `\n1. Tap the "Go to Wi-Fi settings" button and select the Wi-Fi network for your {deviceType} ({ssid}).\n\n2. Tap "Forget".\n\n3. Once your device has disconnected to the {deviceType}, return to the ${brand} app.`,
  wifi_manual_disconnection_ios_body: `\n1. Tap the "Go to Wi-Fi settings" button and select the Wi-Fi network for your {deviceType} ({ssid}).\n\n2. Tap "Forget this network".\n\n3. Once your device has disconnected to the {deviceType}, return to the ${brand} app.`,
  wifi_manual_connection_request_title: 'Not connected',
  wifi_manual_connection_request_body: 'Connect to the device to continue.',
  view_and_edit_settings: 'View and edit settings',
  view_and_edit_settings_webview_error: 'There was a problem accessing the device settings',
});

import type { Words } from '../words';

/** Chartplotters: sync, mirroring and remote control. */
export const chartplotters = ({ brand }: Words) => ({
  remote_control_is_locked: 'Remote control is locked',
  remote_control_is_unlocked: 'Remote control is unlocked',
  remote_control_access_granted: 'Remote control allowed',
  remote_control_access_denied: 'Remote control denied',
  remote_control_mode_exited: 'Remote control ended',
  exit_remote_and_mirror_mode: 'Exit remote control and mirroring',
  exit_remote_control_mode: 'Exit remote control only',
  exit_mirror_mode: 'Do you want to exit mirroring?',
  yes_exit: 'Yes, exit',
  exit_and_try_again: 'Exit and try again',
  mirroring_connecting_title: 'Loading the mirrored screen',
  mirroring_connecting_body: 'This may take a moment.',
  mirroring_resuming_title: 'Resuming mirroring',
  mirroring_resuming_body: 'Please wait while we connect again.',
  mirroring_connect_lost_title: 'Connection lost',
  mirroring_connect_lost_body:
    "Make sure your phone is within range of your chartplotter's Wi-Fi and try again.",
  remote_control_title: 'Remote control',
  remote_control_description: "Please allow remote control on your chartplotter's screen.",
  remote_control_denied_title: 'Remote control denied',
  remote_control_denied_description:
    'Remote control was not allowed on your chartplotter. You can ask again.',
  request_permission: 'Ask again',
  mirror_and_remote: 'Mirror and remote control',
  mirroring_mfd_title: 'Mirroring',
  waypoints_routes_and_tracks: 'Waypoints, routes and tracks',
  not_yet_been_sycnhronised: 'Not synced yet',
  last_synchronised: 'Last synced {{time}}',
  synchronising_waypoints_routes_and_tracks: 'Sync in progress, {{progress}}% complete',
  mfd_now_up_to_date: '{{name}} is now up to date',
  sync_failed: 'Sync failed',
  sync_not_allowed: 'Sync not allowed',
  sync_failed_details:
    'An error occurred. Please try again, or contact customer support if the problem persists.',
  sync_failed_details_due_to_authentication:
    "This chartplotter is linked to another user's account. Please see the <link>user manual</link> for details.",
  sync_failed_certificate_checksum:
    'There was a problem connecting to {{device}}. Please remove it from My devices and add it again.',
  sync_complete_with_mfd: 'Sync complete with {{mfd}}',
  zorvik_deep_link_welcomeback_modal_body: '{{brand}} has to connect to your {{model}} to check for updates.',
  zorvik_device_paired_modal_title: 'Device paired',
  zorvik_device_paired_modal_body: '{{brand}} has to connect to your device to finish the setup.',
  zorvik_connection_failure_modal: 'Connection failed',
  zorvik_connection_failure_modal_body:
    'Make sure your chartplotter is powered up and your phone is within range, then try again.',
  retrieving_ip_address: 'Retrieving the IP address',
  device_ocuppied_body:
    'This device is signed in to another account.\n\nTo sync your places and routes, sign in to your own account on your {{deviceName}}.',
  account_casting_popup_title: 'Sync your device?',
  account_casting_popup_body: `By enabling, the device will automatically sign-in to your ${brand} account.`,
  enable_syncing: 'Turn on sync',
  purge_complete:
    'All waypoints, routes and tracks have been deleted from your account.\nDelete them on your chartplotter too before you sync again.',
  sync: 'Sync',
  mirror: 'Mirror',
  sync_production: 'Sync production',
  sync_stage: 'Sync stage',
  wait_for_video_stream: 'Waiting for the video stream',
  cannot_sync_until_paired:
    'You cannot sync until your device is paired. Retry later or contact the customer service.',
  view_and_edit_settings: 'View and edit settings',
  view_and_edit_settings_webview_error: 'There was a problem accessing the device settings',
  last_sync: 'Last sailing data sync {{time}}',
  you_have_been_disconnected: 'You have been disconnected.\nConnect and try again.',
  failed_to_authenticate: 'Failed to authenticate on the device',
  screen_mirroring: 'Screen mirroring',
  screen_mirroring_legal_disclaimer: `The mirroring feature depends on the configuration, version and specifications of the app, your mobile device and your ${brand} product.\nGraphical and technical issues may occur while mirroring.`,
  unable_to_mirror_title: 'Unable to mirror',
  unable_to_mirror_message:
    'Unable to mirror, please try again later or contact support if the problem persists.',
});

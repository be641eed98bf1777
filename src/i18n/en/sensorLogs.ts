/** Sailing data sync and ownership. */
export const sensorLogs = () => ({
  sync_sensor_logs: {
    syncing_data: 'Syncing data',
    sync_data: 'Sync data',
    logs_uploaded: 'All sensor logs have been uploaded',
    sync_now_modal_title: 'Sync now?',
    sync_now_modal_description:
      'The data file size is {{fileSize}}. Ensure you stay connected until you receive a confirmation that the download is complete.',
    sync_now_action_label: 'Sync now',
    comunication_error_title: 'Comunication error',
    comunication_error_description:
      'Error while comunicating with the device.\nVerify your connection status.',
    uploading_error_title: 'Error uploading sensor logs.',
    uploading_error_desc: "Some logs produced an error. We'll try again shortly",
    no_action_performed: 'No Action performed',
    device_has_connection_description: "The device has internet access.\nYou don't need to synchronise it.",
    no_logs_found: 'No logs found on the device',
    operation_successful: 'Operation successful',
    all_sensor_logs_downloaded: 'All sensor logs downloaded',
    logs_already_downloaded_header: 'Sailing data downloaded',
    logs_already_downloaded_desc: 'Record another trip to upload new files',
    stop_download: 'Stop the download',
    are_you_sure_stop_download:
      'Are you sure you want to stop the download? The download is not complete yet.',
    downloading: '{{filesSize}} - Downloading, {{percentage}}%',
    sync_in_progress: 'Sync in progress, {{percentage}}% complete',
    failed_to_download:
      'The download of your sensor logs has failed.\nGo to My Devices and try again.\n{{error}}',
    prepare_upload_error_desc:
      "We didn't find some files we needed to upload. Sync again your sailing data, please.",
    info: 'Info',
    never_been_synced: 'Never been synced',
  },
  ownership_screen: {
    owner_modal_registered_success_title: 'Congratulations',
    owner_modal_registered_success_description: 'Your device was successfully registered',
  },
});

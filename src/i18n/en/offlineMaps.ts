/** Offline maps. */
export const offlineMaps = () => ({
  my_offline_maps: 'My offline maps',
  offline_maps_notification_channel: 'Offline maps',
  offline_maps_notification_title: 'Offline map downloaded',
  offline_maps_notification_body: 'Downloading of pack {{packTitle}} complete',
  offline_maps_download_size: 'You have downloaded {{downloaded}} of your {{allowance}} tile allowance',
  offline_maps_empty_state_title: 'No offline maps yet',
  offline_maps_empty_state_text: 'Download the areas you sail in, and the chart is there without a network.',
  offline_maps_pack_process_downloading: 'Downloading - {{progressPercentage}}%',
  offline_maps_pack_process_updating: 'Updating - {{progressPercentage}}%',
  offline_maps_pack_updated: '{{tiles}} tiles, ({{size}} MB) - Last updated {{date}}',
  offline_maps_pack_downloaded: '{{tiles}} tiles, ({{size}} MB) - Downloaded {{date}}',
  offline_maps_over_allowance: 'Over allowance',
  offline_maps_over_allowance_details:
    'Downloading this will take you over your allowance. Try to reduce the selected area. You can delete some of your offline maps to download new ones.',
  ok_close: 'OK, close',
  offline_maps_pack_default_title: 'Map {{index}}',
  offline_maps_delete_all_confirm: 'Are you sure you want to delete all your maps?',
  offline_maps_delete_confirm: 'Are you sure you want to delete {{title}}?',
  offline_maps_area: 'Area',
  offline_maps_enter_area_name: 'Enter area name',
  download_offline_maps: 'Download offline maps',
  download_area: 'Download area',
  download: 'Download',
  download_offline_maps_alert:
    'You can only download offline maps with an internet connection. Please check your connection and try again',
  go_online_to_share:
    'You can only use share functionality with an internet conection. Please check it and try again.',
  weather_offline_dialog_message:
    'Weather data cannot be accessed offline, please reconnect to see the weather',
  retry: 'Retry',
  and: 'and',
  apply: 'Apply',
});

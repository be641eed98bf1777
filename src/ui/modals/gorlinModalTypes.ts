import type { GorlinModalParams } from '@/design';

/** Questions and notices that come again and again. The caller adds what the buttons do: look at their labels. */
export const GorlinModalType = {
  DELETE_TRACK: {
    title: 'are_you_sure',
    description: 'track_delete_description',
    primaryActionLabel: 'cancel',
    secondaryActionLabel: 'delete',
  },
  DELETE_DOWNLOAD_TASK: {
    title: 'software_update_procedure.duplicated_task_title',
    description: 'software_update_procedure.duplicated_task_description',
    primaryActionLabel: 'cancel',
    secondaryActionLabel: 'software_update_procedure.kill',
  },
  DELETE_TRACK_PLACE: {
    title: 'are_you_sure',
    description: 'track_place_delete_description',
    primaryActionLabel: 'delete',
    secondaryActionLabel: 'cancel',
  },
  DELETE_PHOTOS_FROM_TRACK: {
    title: 'are_you_sure',
    description: 'track_photos_delete_description',
    primaryActionLabel: 'cancel',
    secondaryActionLabel: 'delete',
  },
  DELETE_PHOTO_FROM_TRACK: {
    title: 'are_you_sure',
    description: 'track_photo_delete_description',
    primaryActionLabel: 'cancel',
    secondaryActionLabel: 'delete',
  },
  SYNC_SENSOR_LOGS: {
    title: 'sync_sensor_logs.sync_now_modal_title',
    primaryActionLabel: 'cancel',
    secondaryActionLabel: 'sync_sensor_logs.sync_now_action_label',
  },
  STOP_SYNC_SENSOR_LOGS: {
    title: 'sync_sensor_logs.stop_download',
    description: 'sync_sensor_logs.are_you_sure_stop_download',
    primaryActionLabel: 'cancel',
    secondaryActionLabel: 'stop',
  },
  NO_INTERNET: {
    title: 'no_internet_title',
    description: 'no_internet_description',
    primaryActionLabel: 'close',
  },
  DEVICE_OWNER_REGISTERED_SUCCESS: {
    title: 'ownership_screen.owner_modal_registered_success_title',
    description: 'ownership_screen.owner_modal_registered_success_description',
    primaryActionLabel: 'done',
  },
} as const satisfies Record<string, GorlinModalParams>;

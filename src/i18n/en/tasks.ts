/** Download tasks, internet and PIN. */
export const tasks = () => ({
  software_update_procedure: {
    kill: 'Kill Task',
    duplicated_task_title: 'Download failed',
    duplicated_task_description:
      'Another task is trying to download the same file.\nWait for its end or kill this process, cancel the current operation and try again.',
  },
  no_internet_connection_over_wifi: 'Consider switching to mobile data.',
  no_internet_connection: 'No internet connection',
  no_internet_place_details_message: 'Some details about this place cannot be displayed.',
  attempts_remaining: 'attempts remaining',
  pin_locked: 'Enter PIN to access',
  pin_locked_enter_pin_message: 'In order to use this device, you need to enter the PIN',
  pin_locked_button: 'Enter PIN code',
  pin_blocked: 'Device locked. Restart to try again.',
  pin_timeout: 'Device unavailable. Try again in 5 minutes.',
  pin_required: 'Pin required',
  last_sync: 'Last sailing data sync {{time}}',
});

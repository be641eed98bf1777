/** Device info screen. */
export const deviceInfo = () => ({
  device_info_screen: {
    header_title: 'Device info',
    remove_button: 'Remove button',
    transfer_successfully: 'Successful transfer',
    transfer_successfully_body: 'Please wait for Dravel to update and restart. This may take a few minutes.',
    name: 'Name',
    remove_device_owner_description:
      'Please confirm the removal of the device from your account. If you also wish to deregister yourself as the device owner, check the box below.',
    remove_device_not_owner_description: 'Please confirm the removal of the device from your account.',
    remove_device_owner_checkbox: 'Remove device owner',
    sw_version: 'Software version',
    missing_sw_version: 'Connect to get software version',
    status: 'Status',
    battery: 'Battery',
    model: 'Model',
    chartplotter: 'Chartplotter',
    apple_watch: 'Apple watch',
    cpu: 'CPU',
    trolling_motor: 'Motor',
    remote_control: 'Remote control',
    gps: 'GPS',
    foot_pedal: 'Foot Pedal',
    serial_number: 'Serial number',
    disconnected: 'Disconnected',
    connected: 'Connected',
    unknown: 'Unknown',
    no_data: 'No data found',
    no_model: 'No model found',
    missing_serial_n: 'Connect to get serial number',
    new_version: 'New version {{version}}',
    downloading: 'Downloading... {{percentage}}%',
    preparing_data: 'Preparing data...',
    transferring: 'Transferring... {{percentage}}%',
    download_failed: 'Download failed... Retry',
    waiting_update: 'Waiting for manual update...',
    ready_to_update: 'Ready to update ({{newVersion}})',
    pending_verification: 'Pending verification...',
    verifying_update: 'Verifying update...',
    update_in_progress_title: 'Update in progress',
    update_in_progress_description:
      'The update is in progress. You cannot exit this screen until it is complete. If you leave, the update will be cancelled',
    modal_error_description:
      'There were issues attempting to remove the peripheral. Please try again or contact support if the problem persists.',
    modal_deletion_description: 'This will remove the peripheral.',
    general_device: {
      remove_device: 'Remove device',
      remove_deivce_info: 'This will remove your device and associated sub devices from your app.',
      delete_owner_description: 'Also de-register device from your account.',
    },
    dravel_kebab_menu: {
      confirmation_reset_button: 'Reset',
      motor: {
        reset_motor: 'Reset motor',
        reset_motor_info:
          'This will reset your trolling motor to factory settings and unpair any associated sub devices. The sub devices will however keep their settings.',
        reset_motor_error:
          'There was an error trying to reset the motor. Please, try again or contact support if the problem persists.',
      },
      peripheral: {
        reset_peripheral: 'Reset peripheral',
        unpair_device: 'Unpair device',
        reset_peripheral_info: 'This will reset and unpair this sub device.',
        reset_peripheral_error:
          'There was an error trying to reset this sub device. Please, try again or contact support if the problem persists.',
        unpair_device_info: 'This will unpair and remove this sub device.',
        unpair_error:
          'There was an error trying to unpair this sub device. Please, try again or contact support if the problem persists.',
        confirmation_unpair_button: 'Confirmation unpair button',
      },
    },
  },
});

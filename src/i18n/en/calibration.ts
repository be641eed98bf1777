/** Calibration wizard. */
export const calibration = () => ({
  calibration_wizard: {
    title: 'Calibration',
    alert_message: 'You need to calibrate your trolling motor.',
    got_it: 'Got it',
    continue: 'Continue calibration',
    start: 'Start calibration',
    description:
      'The trolling motor must be calibrated on your boat. Calibration is critical for optimal steering and AutoPilot control.',
    installation_details_step: 'Installation details step',
    bow_offset_step: 'Bow offset calibration',
    bow_offset_step_one_description:
      'Calibration is important and critical for proper Autopilot response in Anchor, Jog, and Heading Lock.\n\nDeploy your trolling motor with power on.',
    bow_offset_step_two_description:
      'Align your trolling motor by using the buttons below to rotate the head (B) until it points straight ahead, parallel to the keel (A).',
    compass_calibration_step: 'Compass calibration step',
    compass_error: 'Compass calibration unsuccessful',
    bow_offset_invalid_title: 'Invalid bow offset',
    bow_offset_invalid_description:
      'The bow offset set is not valid. It must be a value between -90 and 90. Please adjust the propeller and try again.',
    bow_offset_error_title: 'Something went wrong',
    bow_offset_error_description:
      'Unexpected error trying to save the bow offset. Please try again. If the problem persists, contact support.',
    connection_lost_title: 'Device disconnected',
    connection_lost_description:
      'The connection with the device was lost. Please reconnect to continue calibration.',
    something_went_wrong: 'Something went wrong. Please try again.',
    can_not_start_without_idle_or_standby_description:
      'To start calibration, the motor must be in idle/standby mode.',
    continue_compass_calibration: 'Continue compass calibration',
    save: 'Save calibration',
    save_settings: 'Save settings',
    begin: 'Begin calibration',
    checkout_video: 'Check out video',
    next: 'Next',
    cancel: 'Cancel',
    prepare_quessa: 'Prepare quessa',
    travel_two_circles: 'Travel two circles',
    try_again: 'Try again',
    reset: 'Reset',
    compass_calibration_title: 'Compass calibration',
    compass_calibration_step_one_description1:
      'The calibration can be performed off-water (with the boat on the trailer outdoors) if the lower unit can spin 360° without interruption.',
    compass_calibration_step_one_description2:
      "Otherwise ensure the boat is secured to a dock, where it won't be moved by wind or current, and that there is space for the lower unit to move freely.",
    compass_calibration_step_one_description3:
      'Also make sure the trolling motor head is not close to metal objects or current-carrying devices whose magnetic fields could mis-calibrate the compass.',
    compass_calibration_step_two_description1: 'Select the button below to begin calibration.',
    compass_calibration_step_two_description2:
      'The motor will slowly rotate in a full circle to calibrate the compass.',
    bow_offset_calibration_successful: 'Bow offset is successful',
    calibration_successful: 'Calibration is successful',
    register_your_device_title: 'Register your device',
    register_your_device_description:
      'If you are the device owner, you have the option to complete the registration form or continue as a guest user.',
    register_your_device_button: 'Register device',
    update_available_title: 'Update available',
    update_available_description:
      'A new software version is available ({{version}}). Connect to the device and go to the Device info section to update.',
    update_available_button: 'Show update',
    update_ready_to_be_installed_title: 'Update ready to be installed',
    update_ready_to_be_installed_description:
      "A new software version has been downloaded. Connect to the device and press 'Update' in the Device info section to install.",
    update_ready_to_be_installed_button: 'Show update',
    device_disabled_title: 'Device disabled',
    device_disabled_description: 'Restart your device to enter your PIN.',
    device_unavailable_title: 'Device unavailable',
    device_unavailable_description: 'Too many PIN attempts made. Try again in {{minutes_a}} {{minutes_b}}.',
    minutes: 'minutes',
    minute: 'minute',
    something_went_wrong_title: 'Oops, something went wrong!',
    something_went_wrong_description:
      "You're attempting to use a non-valid key with getDevice alert. Please check it.",
    calibrating_title: 'Calibrating',
    calibrating_description: 'Wait for a full rotation of the lower unit to complete calibration.',
    warning_box_title_not_connected: 'Not connected',
    warning_box_description: 'You cannot edit settings if you are not connected to the device.',
    reset_motor_settings_checkbox: 'Reset motor settings checkbox',
    turn_left: 'Turn left',
    turn_right: 'Turn right',
    min_bow_offset: 'Min bow offset -90º',
    max_bow_offset: 'Min bow offset +90º',
  },
});

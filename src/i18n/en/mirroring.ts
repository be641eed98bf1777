/** Mirroring, update cancel, chart sync and information. */
export const mirroring = () => ({
  screen_mirroring: 'Screen mirroring',
  screen_mirroring_legal_disclaimer: 'Screen mirroring legal disclaimer',
  cancel_the_update: 'Do you also want to delete the update?',
  upload_cancelled: 'Upload Cancelled',
  proceed: 'Proceed',
  legacy_version_update_impossible_title: 'Before Proceeding',
  legacy_version_update_impossible_body:
    'Due to your old version, you cannot update your device in this way unless you connected it to internet at least once. You can download your update manually and install it via SD card from this website:\n{{webSite}}',
  sync_charts_already_running: 'Another process is still running, please retry again later.',
  sync_charts_unexpected_error:
    'Unexpected error while syncronizing charts. Please retry later.\n{{message}}',
  sync_charts_sdcard_readonly:
    "Your SD card is still in read only mode due to other activities. Please retry later.\nIf you think it's a problem and the situation persists, reboot your device.",
  infoModal: {
    boatScale: {
      title: 'How to adjust Boat Scale',
      description: 'Increase (+) the Boat Scale when the boat is underpowered by the trolling motor.',
      description2: 'Decrease (-) the Boat Scale when the boat is overpowered by the trolling motor.',
      primaryButton: 'PrimaryButton',
      secondaryButton: 'SecondaryButton',
    },
    autoProp: {
      title: 'How to adjust Auto Prop Auto On',
      description:
        'When selected ON, the prop will automatically turn on when the Autopilot key is selected on the remote.',
      primaryButton: 'PrimaryButton',
    },
  },
});

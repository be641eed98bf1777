export const OrvaneAnchoringAlarm = {
  ANCHORING_ALARM_ICON: 'OrvaneAnchoringAlarm/ANCHORING_ALARM_ICON',
  SET_ANCHOR_BUTTON: 'OrvaneAnchoringAlarm/SET_ANCHOR_BUTTON',
  DEACTIVATE_ANCHOR_BUTTON: 'OrvaneAnchoringAlarm/DEACTIVATE_ANCHOR_BUTTON',
  INPUT_TOUCHABLE_ICON: 'OrvaneAnchoringAlarm/INPUT_TOUCHABLE_ICON',
  CANCEL_BUTTON: 'OrvaneAnchoringAlarm/CANCEL_BUTTON',
  DONE_BUTTON: 'OrvaneAnchoringAlarm/DONE_BUTTON',
  BACK_BUTTON: 'OrvaneAnchoringAlarm/BACK_BUTTON',
  INPUT_FIELD: 'OrvaneAnchoringAlarm/INPUT_FIELD',
  SAVE_ANCHOR_ALARM: 'OrvaneAnchoringAlarm/SAVE_ANCHOR_ALARM',
  CLOSE_ALARM_CAUTION_POPUP: 'OrvaneAnchoringAlarm/CLOSE_ALARM_CAUTION_POPUP',
} as const;

export const AnchoringAlarmElements = {
  SLIDER: 'AnchoringAlarmElements/SLIDER',
  BOAT_LENGTH_SLIDER: 'AnchoringAlarmElements/BOAT_LENGTH_SLIDER',
  WHEN_TO_ALERT_SLIDER: 'AnchoringAlarmElements/WHEN_TO_ALERT_SLIDER',
  BATTERY_DEVICE_ALARM_SLIDER: 'AnchoringAlarmElements/BATTERY_DEVICE_ALARM_SLIDER',
  RESET_BUTTON: 'AnchoringAlarmElements/RESET_BUTTON',
  ANCHORING_SOUND_SETTINGS: 'AnchoringAlarmElements/ANCHORING_SOUND_SETTINGS',
  ANCHORING_SETTING_CANCEL: 'AnchoringAlarmElements/ANCHORING_SETTINGS_CANCEL',
  ANCHORING_SETTING_SAVE: 'AnchoringAlarmElements/ANCHORING_SETTING_SAVE',
} as const;

/** The codes in which the newer motors speak, by the names of their maker. */

export const PeripheralStatus = {
  CONNECTED: 0,
  DISCONNECTED: 1,
  FINISHED_COMMAND: 2,
  NOT_ASSIGNED: 3,
  TROLLING_INFO: 4,
} as const;

export const SystemBatteryStatus = { VERY_LOW: 0, LOW: 1, HALF: 2, NORMAL: 3, NOT_AVAILABLE: 15 } as const;

export const StowDirection = { AUTO: 0, PROP_OUT: 1, PROP_IN: 2, OFF: 3 } as const;
export const BatteryNominalVoltage = { V24: 0, V36: 1 } as const;
export const ArrivalMode = { STAND_BY: 0, COURSE_LOCK: 1, ANCHOR: 2, HEADING_LOCK: 3 } as const;
export const AutopilotMode = { COURSE_LOCK: 0, HEADING_LOCK: 1 } as const;
export const AutoProp = { OFF: 0, ON: 1 } as const;
export const AudibleTones = { OFF: 0, DEFAULT: 1, LIMITED: 2, FULL: 3 } as const;
export const LightsBrightnessLevel = { LOW: 0, HIGH: 1, SYNC_WITH_MFD: 2 } as const;
export const DirectionalLight = { ON_WITH_PROP_ON: 0, ALWAYS_ON: 1, ALWAYS_OFF: 2 } as const;

/** What a button of a peripheral does. */
export const ProgrammableButtonFunction = {
  NO_FUNCTION: 0,
  WAYPOINT: 1,
  PROP_ON: 2,
  COURSE_LOCK: 3,
  HEADING_LOCK: 4,
  ANCHOR_LOCK: 5,
  CRUISE_CONTROL: 6,
  STEER_LEFT: 7,
  STEER_RIGHT: 8,
  POWER_POLE_UP: 9,
  POWER_POLE_DOWN: 10,
  SONAR_360_START_STOP: 11,
  VELTRACE_FW_RANGE_INCREASE: 12,
  VELTRACE_FW_RANGE_DECREASE: 13,
  VELTRACE_DW_RANGE_INCREASE: 14,
  VELTRACE_DW_RANGE_DECREASE: 15,
} as const;

export const CompassCalibration = {
  NOT_CALIBRATED: 0,
  BEGIN_CALIBRATION: 1,
  CALIBRATING: 2,
  CALIBRATED: 3,
  ERROR: 4,
  /** The motor needs none. */
  INVALID: 255,
} as const;

/** In place of the angle, which lies between -90 and 90 degrees. */
export const BowOffset = {
  NOT_CALIBRATED: 124,
  START_CALIBRATION: 125,
  CALIBRATION_ERROR: 126,
  INVALID_VALUE: 127,
} as const;

export const UpgradeState = {
  IDLE: 0,
  START_UPDATE_PROCESS: 1,
  READY_FOR_DATA: 2,
  FINISHED_WRITING_DATA: 3,
  RESULT_OF_UPDATE: 4,
} as const;

export const UpgradeResult = {
  UNKNOWN: 0,
  RECEIVED_AND_VALIDATED_UPGRADE_FILE: 1,
  FAILED_TO_VALIDATE_FILE: 2,
  INCOMPLETE_DATA: 3,
} as const;

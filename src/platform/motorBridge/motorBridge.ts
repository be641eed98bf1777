/** An accessory of a motor. */
export interface MotorPeripheral {
  /** Its place on the motor, from 0. */
  index: number;
  status: number;
  deviceModel: string;
  serialNumber?: string;
  softwareVersion?: string;
  [detail: string]: unknown;
}

/** How a motor is now. Numbers without a unit are codes of its maker's. */
export interface MotorSystem {
  mode?: number;
  propMode?: number;
  /** Percent of its power, below 0 when it turns backwards. */
  propRPM?: number;
  /** Degrees of the motor head. */
  steeringActual?: number;
  /** The speed that it is to keep, in metres per second. */
  cruise?: number;
  navigationPct?: number;
  /** Of the compass calibration that is running. */
  percentComplete?: number;
  /** What it complains about. */
  errorStatus?: number[];
  /** Of the motor itself, then of each peripheral by its place. */
  systemBatteryStatus?: number[];
}

export interface MotorCustomData {
  /** Degrees. */
  currentLatitude?: number;
  /** Metres per second. */
  speedOverGround?: number;
}

/** What a motor is set to. */
export interface MotorSettings {
  boatScale?: number;
  stowDirection?: number;
  batteryNominalVoltage?: number;
  arrivalMode?: number;
  autopilotMode?: number;
  autoProp?: number;
  audibleTones?: number;
  lightsBrightnessLevel?: number;
  directionalLight?: number;
  /** Degrees, or a code above 90. */
  bowOffset?: number;
  compassCalibration?: number;
  /** By the peripheral's place: what its buttons do, such as `button1s` for the first one pressed shortly, `button1l` pressed long. */
  programmableDevices?: Record<string, number>[];
}

/** What the module tells unasked, by its own names. */
export interface MotorEvents {
  /** All that were found so far. Others than motors may have no name. */
  onDeviceListChanged: { deviceId: string; deviceName?: string | null }[];
  /** Those that the phone's system holds connected. */
  onRetrieveDeviceListChanged: { deviceId: string }[];
  onDeviceConnectedStateChanged: { deviceId: string; isConnected: boolean };
  /** 0 when nobody can be connected any more. */
  onBluetoothStateChanged: number;
  onPeripheralsReceived: MotorPeripheral[];
  onPeripheralStatusChanged: MotorPeripheral;
  onControlMessageChanged: MotorSystem;
  onSettingsChanged: MotorSettings;
  onCustomDataMessagesChanged: MotorCustomData;
  onUpgradeStateChanged: { state: number; uploadResult: number };
  /** From 0 to 100. */
  onUpgradeProgressChanged: { percent: number | string };
}
export type MotorEvent = keyof MotorEvents;

/** The newer trolling motors, by the means of their maker. What a call leads to is told by events. */
export interface MotorBridge {
  /** Runs an operation of the maker's module, by its name. */
  call(operation: string, ...values: unknown[]): Promise<unknown>;
  hear<Event extends MotorEvent>(event: Event, listener: (told: MotorEvents[Event]) => void): () => void;
}

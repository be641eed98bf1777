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
}
export type MotorEvent = keyof MotorEvents;

/** The newer trolling motors, by the means of their maker. What a call leads to is told by events. */
export interface MotorBridge {
  /** Runs an operation of the maker's module, by its name. */
  call(operation: string, ...values: unknown[]): Promise<unknown>;
  hear<Event extends MotorEvent>(event: Event, listener: (told: MotorEvents[Event]) => void): () => void;
}

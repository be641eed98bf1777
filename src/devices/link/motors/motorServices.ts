/** What every Bluetooth device may say of itself, in ASCII. */
export const DEVICE_INFO = {
  service: '0000180a-0000-1000-8000-00805f9b34fb',
  serialNumber: '2A25',
  softwareRevision: '2A28',
  modelNumber: '2A24',
  manufacturerName: '2A29',
} as const;

/** Takes new firmware. The older motor is found by it. */
export const UPGRADE = {
  service: '25d81001-da42-b198-e84d-843bee2e9e8f',
  /** Hears of an image: its checksum (2 bytes) and size (4), the lowest byte first. */
  controlPoint: '25d82001-da42-b198-e84d-843bee2e9e8f',
  /** Takes the image. */
  dataPoint: '25d82002-da42-b198-e84d-843bee2e9e8f',
  /** Tells whether the checksum is right, whether the firmware is valid, and the motor's own checksum (2 bytes). */
  statePoint: '25d82003-da42-b198-e84d-843bee2e9e8f',
} as const;

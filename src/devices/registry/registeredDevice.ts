/** A device of the user's, as the cloud keeps it. */
export interface RegisteredDevice {
  _id: string;
  /** Ties the phone's copy to the cloud's, whatever id the cloud gives. */
  local_id: string;
  device_type_id: string;
  device_name?: string;
  device_software_version?: string;
  serial_number?: string;
  properties: DeviceProperties;
  /** What this phone keeps for itself: its own copy wins over any other. */
  localProperties?: LocalProperties;
}

export interface DeviceProperties {
  type?: string;
  /** The device code of a chartplotter or sailing processor. */
  deviceId?: string;
  brand?: string;
  /** The name of its family of models. */
  model?: string;
  /** The older trolling motor has its number here alone. */
  serial_number?: string;
  /** Of the unit's own Wi-Fi. */
  passphrase?: string;
}

export interface LocalProperties {
  /** Documents and videos that were read last. */
  recentsViewedDocs?: unknown[];
}

export const DEVICE_MFD_PROPERTY_TYPE = 'mfd';
export const DEVICE_TROLLING_MOTOR_PROPERTY_TYPE = 'trolling';
export const DEVICE_CONNECTION_TYPE_BLE = 'ble';

export const DEVICE_TYPE_MFD = 'chartplotter-generic';
export const DEVICE_TYPE_LORVEX = 'cpu';
export const DEVICE_TYPE_PELLAR = 'brivel-pellar-trolling';

/** The family of chartplotters whose guides the application brings to the phone. */
export const QZR = 'QZR';
/** The other family of the newer platform. */
export const OMBREL = 'Ombrel S';

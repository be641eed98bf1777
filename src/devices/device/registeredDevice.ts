import type { AuthenticationType, PinChallengeDeviceStatus } from './vocabulary';

/** A device of the user's, as the cloud keeps it. */
export interface RegisteredDevice {
  /** A client id until the cloud has given its own. */
  _id: string;
  /** Ties the phone's copy to the cloud's, whatever id the cloud gives. */
  local_id: string;
  /** A `DeviceKind`, or one that a later version has registered. */
  device_type_id: string;
  device_name?: string;
  connection_type?: string;
  device_software_version?: string;
  serial_number?: string;
  /** Somebody is registered as the product's owner; it may be this user. */
  has_owner?: boolean;
  current_user_is_owner?: boolean;
  /** What there is to read and to see about it: lists of `docs` and `videos`. */
  help?: unknown;
  /** What each error means that it may report, by the error's id. */
  error_codes?: unknown;
  /** Why the cloud refused it at last. The cloud never gets it. */
  error?: { httpStatus?: number; message?: string };
  properties: DeviceProperties;
  /** What this phone keeps for itself: its own copy wins over any other. */
  localProperties?: LocalProperties;
}

/** Times are ISO texts once they have been stored. */
type StoredTime = string | Date;

export interface DeviceProperties {
  type?: string;
  /** The device code of a chartplotter or sailing processor. */
  deviceId?: string;
  /** Where the registration came from, as the code or link says. */
  origin?: string;
  /** The unit's own Wi-Fi. */
  ssid?: string;
  passphrase?: string;
  /** When the user, or the unit's code, told these two for the first time. */
  network_at?: string;
  /** The registration flow, or what a trolling motor's link was for. */
  connection_flow_id?: string;
  device_language?: string;
  brand?: string;
  /** The name of its family of models. */
  model?: string;
  ip?: string;
  last_seen_on_network?: string;
  /** The Wi-Fis on which it is known to be the user's, once it has been found on more than one. */
  known_networks?: string[];
  last_seen?: StoredTime;
  connectedDate?: StoredTime;
  /** Of the public identity of a chartplotter of the newer platform. */
  public_id_md5?: string;
  /** When this phone changed it last. */
  updated_at?: string;
  /** When the user gave it its name. What the device calls itself takes the place of no such name. */
  named_at?: string;
  /** When its waypoints, routes and tracks were brought in line last. */
  last_wrnt_sync?: string;
  /** What is attached to a trolling motor. */
  peripherals?: Peripheral[];
  /** Each phone that was paired with a trolling motor, and the motor's Bluetooth address as that phone sees it. */
  paired_mobile_devices?: [phone: string, address: string][];
  /** A newer trolling motor's Bluetooth address, which each system tells in its own way. */
  addressId?: { android: string; ios: string };
  /** The older trolling motor has its number here alone. */
  serial_number?: string;
  /** The user didn't want to be registered as the owner. */
  isGuestUser?: boolean;
}

export interface Peripheral {
  /** Tells it from the motor's others. */
  index: number;
  [detail: string]: unknown;
}

export interface LocalProperties {
  /** What a trolling motor complains about: now, and before, the newest first. */
  device_errors?: { activeErrors?: DeviceErrorEntry[]; historyErrors?: DeviceErrorEntry[] };
  /** Documents and videos that were read last, the newest first. */
  recentsViewedDocs?: RecentDocument[];
}

export interface DeviceErrorEntry {
  errorId: number | string;
  /** When it was first seen; in the history, when it had gone. */
  date: StoredTime;
}

export interface RecentDocument {
  type: 'pdf' | 'video';
  title: string;
  url?: string;
  description?: string;
}

/** What a unit that asks for it has given the phone to be let in. */
export interface DeviceAuthentication {
  /** The unit's `local_id`. */
  registeredDeviceID: string;
  /** Nothing for a sailing processor without a PIN. */
  type?: AuthenticationType;
  authenticationRequired: boolean;
  authenticated: boolean;
  /** The secret: a sailing processor's token, or what a chartplotter of the newer platform gave at the pairing. */
  data?: { token?: string; access_token?: string; public_id_md5?: string };
  /** Why the last PIN wasn't taken. */
  error?: { retries_remaining?: number; authentication_blocked?: boolean; authentication_timeout?: number };
}

/** What a sailing processor last said about its PIN. */
export interface PinChallengeStatus {
  /** Its serial number, with which its device code begins. */
  registeredDeviceID: string;
  status: PinChallengeDeviceStatus;
  last_update?: StoredTime;
}

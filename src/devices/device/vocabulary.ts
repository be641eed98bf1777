/** What the cloud and the units answer, by what it means. */
export const HTTP_BAD_REQUEST = 400;
export const HTTP_UNAUTHORIZED = 401;
export const HTTP_FORBIDDEN = 403;

/** `properties.type`: the coarse kind of a device. */
export const DEVICE_MFD_PROPERTY_TYPE = 'mfd';
export const DEVICE_LORVEX_PROPERTY_TYPE = 'cpu';
export const DEVICE_TROLLING_MOTOR_PROPERTY_TYPE = 'trolling';

/** `connection_type`: how the phone reaches a device. */
export const DEVICE_CONNECTION_TYPE_BLE = 'ble';
export const DEVICE_CONNECTION_TYPE_WIFI = 'wifi';
export const DEVICE_CONNECTION_TYPE_UNKNOWN = 'none';

/** `os_family` of a registration link: the family of devices whose way of being added it begins. */
export const DeviceFamily = { VYX: 'VYX', ZORVIK: 'ZORVIK', LORVEX: 'LORVEX', QUESSA: 'QUESSA' } as const;
export type DeviceFamily = (typeof DeviceFamily)[keyof typeof DeviceFamily];

/** `device_type_id`: the kind of product. */
export const DEVICE_TYPE_MFD = 'chartplotter-generic';
export const DEVICE_TYPE_LORVEX = 'cpu';
export const DEVICE_TYPE_PELLAR = 'brivel-pellar-trolling';
export const DEVICE_TYPE_QUESSA = 'quessa-trolling';
export const DEVICE_TYPE_APPLE_WATCH = 'apple-watch';
/**
 * The kinds that this version knows. What differs between them stands in records over this union, which `ofKind` reads: for a new
 * one the compiler lists them.
 */
export type DeviceKind =
  | typeof DEVICE_TYPE_MFD
  | typeof DEVICE_TYPE_LORVEX
  | typeof DEVICE_TYPE_PELLAR
  | typeof DEVICE_TYPE_QUESSA
  | typeof DEVICE_TYPE_APPLE_WATCH;

/** `properties.brand`, and the letter with which a registration link of that brand begins. */
export const BRIVEL_BRAND = 'Brivel';
export const CALDRIN_BRAND = 'Caldrin';
export const DOVRAK_BRAND = 'Dovrak';
export const BRIVEL_BRAND_SHORT_IDENTIFIER = 'v';
export const CALDRIN_BRAND_SHORT_IDENTIFIER = 'c';
export const DOVRAK_BRAND_SHORT_IDENTIFIER = 'd';

/** `properties.connection_flow_id`: how a device came to be added. */
export const MFD_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN = 'mfd-in-app-qr-code-scan-registration';
export const MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN = 'mfd-logged-in-deep-link-registration';
export const MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT = 'mfd-logged-out-deep-link-registration';
export const LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN = 'lorvex-in-app-qr-code-scan-registration';
export const LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_NETWORK_SCAN = 'lorvex-in-app-network-scan-registration';
export const LORVEX_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN =
  'lorvex-logged-in-deep-link-registration';
export const LORVEX_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT =
  'lorvex-logged-out-deep-link-registration';

/** The third segment of a registration link's path: what its user wants. */
export const DEVICE_REGISTRATION_CONTEXTS = {
  CONNECT: 'connect',
  REGISTER: 'register',
  UPDATE: 'update',
} as const;

const SSL_CERTIFICATE = 'ssl_certificate';
export const NON_REFRESHEBLE_TOKEN = 'non_refreshable_token';
const REFRESHABLE_TOKEN = 'refreshable_token';
/** By what a unit lets the phone in. */
export const AuthenticationType = { SSL_CERTIFICATE, NON_REFRESHEBLE_TOKEN, REFRESHABLE_TOKEN } as const;
export type AuthenticationType = (typeof AuthenticationType)[keyof typeof AuthenticationType];

/** Whether a sailing processor asks for its PIN, and takes one. */
export const PinChallengeDeviceStatuses = {
  NoPin: 'no_pin',
  /** The phone holds no valid token. */
  PinLocked: 'pin_locked',
  PinUnlocked: 'pin_unlocked',
  PinBlocked: 'pin_blocked',
  /** The next try has to wait. */
  PinTimeout: 'pin_timeout',
} as const;
export type PinChallengeDeviceStatus =
  (typeof PinChallengeDeviceStatuses)[keyof typeof PinChallengeDeviceStatuses];

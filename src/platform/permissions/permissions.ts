/** Only iPhones make a difference between location and always: others ask once. */
export type PermissionKind =
  | 'camera'
  | 'location'
  | 'locationAlways'
  /** For newer Android phones. Others have no such permission, and call it unavailable. */
  | 'bluetoothConnect'
  | 'bluetoothScan';
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'limited' | 'unavailable';

/** One of them. */
export interface AskedPermission {
  status(): Promise<PermissionStatus>;
  request(): Promise<PermissionStatus>;
}

export interface Permissions {
  status(kind: PermissionKind): Promise<PermissionStatus>;
  /** Asks the user where the system still allows asking. */
  request(kind: PermissionKind): Promise<PermissionStatus>;
  /**
   * Whether the application may reach devices on the local network. An iPhone asks its user at the first try, and tells
   * nobody the answer: whoever hears nothing in that many milliseconds may not.
   */
  mayUseLocalNetwork(patience: number): Promise<boolean>;
}

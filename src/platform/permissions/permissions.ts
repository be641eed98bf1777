/** Only iPhones make a difference between location and always: others ask once. */
export type PermissionKind = 'camera' | 'location' | 'locationAlways';
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'limited' | 'unavailable';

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

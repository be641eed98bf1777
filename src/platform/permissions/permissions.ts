export type PermissionKind = 'camera' | 'location';
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'limited' | 'unavailable';

export interface Permissions {
  status(kind: PermissionKind): Promise<PermissionStatus>;
  /** Asks the user where the system still allows asking. */
  request(kind: PermissionKind): Promise<PermissionStatus>;
}

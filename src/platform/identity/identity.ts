/** What the device calls itself. */
export interface Identity {
  /** Such as "Android". */
  systemName: string;
  brand: string;
  model: string;
  /** The maker's own name of the model, where there is one. */
  deviceId: string;
  /** The same at every start, and no other device's. */
  uniqueId(): Promise<string>;
}

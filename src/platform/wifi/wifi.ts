export interface Wifi {
  /** The name of the network that the device has joined. Fails where the system doesn't tell. */
  currentName(): Promise<string>;
}

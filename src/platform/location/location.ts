export interface DevicePosition {
  latitude: number;
  longitude: number;
  /** Metres, like the altitude. */
  accuracy?: number;
  altitude: number;
  /** Degrees clockwise from true north; 0 when the device doesn't know. */
  heading: number;
  /** Metres per second; 0 when the device doesn't know. */
  speed: number;
  /** Milliseconds since 1970. */
  time: number;
}

export interface Locations {
  /** Reports every new position while the application is in front, until it is ended. */
  watch(onPosition: (position: DevicePosition) => void, onError: (message: string) => void): () => void;
}

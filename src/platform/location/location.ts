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

const rounded = (value: number, digits: number) => Number(value.toFixed(digits));

/**
 * Without the digits that no receiver knows, of which phones tell up to ten. A recorded day has thousands of positions. Six digits
 * of a degree are a tenth of a metre.
 */
export const roundedPosition = (position: DevicePosition): DevicePosition => ({
  latitude: rounded(position.latitude, 6),
  longitude: rounded(position.longitude, 6),
  accuracy: position.accuracy === undefined ? undefined : rounded(position.accuracy, 1),
  altitude: rounded(position.altitude, 1),
  heading: rounded(position.heading, 1),
  speed: rounded(position.speed, 2),
  time: position.time,
});

/** How often and how well positions are wanted. A browser keeps to its own measure. */
export interface PositionWish {
  /** Milliseconds between two positions. An iPhone tells as many as it has. */
  interval: number;
  /** Metres to the last one: a boat that lies still has no new ones. */
  distance: number;
  /** Low is a kilometre and costs next to nothing, medium a hundred metres, high what the receiver can do. */
  accuracy: 'low' | 'medium' | 'high';
  /**
   * Goes on while the user has something else in front. Android wants `backgroundWork` to show 'position' for as long.
   * `scripts/appConfig.ts` has what the phones want named for it.
   */
  inBackground?: boolean;
}

export interface Locations {
  /**
   * Reports new positions until it is ended. An error doesn't end it. One at a time; without a wish, one a second while
   * the application is in front.
   */
  watch(
    onPosition: (position: DevicePosition) => void,
    onError: (message: string) => void,
    wish?: PositionWish,
  ): () => void;
  /** Asks for the position of this moment, also of a boat that lies still. It may take as long as it likes, or fail. */
  current(): Promise<DevicePosition>;
  /** Tells when the user has allowed positions, or no longer does, while the application stays in front. */
  onPermissionChange(listener: () => void): () => void;
}

export const EVERY_SECOND: PositionWish = { interval: 1000, distance: 0, accuracy: 'high' };

export interface Device {
  /** What its user calls it, such as "Vivian's phone". */
  name(): string;
  /** Without a camera, Bluetooth and a Wi-Fi of its own. A browser counts as one. */
  isEmulator: boolean;
  /** Where the phones differ, the browser takes the Android branch. */
  os: 'ios' | 'android';
  isTablet(): boolean;
  /** Part of the screen's upper edge is taken by a camera. */
  hasNotch(): boolean;
  /** In points, as the device is held: what the application has of the screen. */
  screenSize(): { width: number; height: number };
  /** Told when that has changed, and `isTablet` perhaps with it. */
  onResize(listener: () => void): () => void;
  /** Of the screen, from 0 to 1; null where the system doesn't tell. */
  brightness(): Promise<number | null>;
  /** Such as en_US; shorter when the phone has no region. */
  localeIdentifier(): string;
  /** Such as fr-FR, the first one first. */
  preferredLanguages(): string[];
  /** Rather than one with AM and PM. */
  uses24HourClock(): boolean;
  /** Of the application, as its store counts; a browser's has none. */
  buildNumber(): string;
  /** The system's major version, as 14; a browser is as new as can be. */
  systemVersion(): number;
  /** In layout points; 0 where the system reports none. */
  statusBarHeight(): number;
}

export interface Sound {
  /** Again and again until it is released. Fails while a call goes on, and may stay silent. */
  play(): Promise<void>;
  /** A call or another application may have silenced it, and nobody else lets it go on. */
  isPlaying(): boolean;
  /** Silences it. Nothing can be done with it afterwards. */
  release(): void;
}

/**
 * Sound for alarms: it is heard while the device is set to silence, and goes on in the background. The feature that
 * needs that gives iPhones the background mode "audio" (`ios.infoPlist.UIBackgroundModes` in `scripts/appConfig.ts`).
 */
export interface Sounds {
  /** From then on the file can be played without a network, from which a browser has it. */
  prepare(file: string | number): Promise<void>;
  /** A file of the build, as it is imported. Fails when it can't be played. */
  load(file: string | number): Promise<Sound>;
  /** Of what was loaded last, from 0 to 1; undefined where that isn't told, as in browsers. Androids have one for alarms. */
  volume(): Promise<number | undefined>;
  setVolume(volume: number): Promise<void>;
}

import type { ComponentType, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A key on the unit's front. */
export const HardwareKey = {
  PAGE: 'PAGE',
  MENU: 'MENU',
  ZOOMIN: 'ZOOMIN',
  ZOOMOUT: 'ZOOMOUT',
  POWER: 'POWER',
  WAYPOINT: 'WAYPOINT',
  ENTER: 'ENTER',
  CANCEL: 'CANCEL',
  MOB: 'MOB',
  GOTO: 'GOTO',
  MARK: 'MARK',
  USER_FUNC: 'USER_FUNC',
} as const;
export type HardwareKey = (typeof HardwareKey)[keyof typeof HardwareKey];

/** One of the keys that a unit has, with its own number for it. */
export interface KeyRecord {
  key: HardwareKey;
  code: number;
}

export interface MirroringConnectionInfo {
  /** Read them by `isNoAuth` and `isNoTouch`. */
  capabilities: number;
  hardwareKeys: KeyRecord[];
}

/** The remote control of one unit at a time. */
export interface RemoteControl {
  /** Fails with "timed out" in its message when the unit did not answer in time. */
  connect(ip: string): Promise<MirroringConnectionInfo>;
  /** Closes any connection. */
  cleanUp(): Promise<void>;
  /** Lets the unit ask its user whether this phone may control it. */
  authenticate(): Promise<boolean>;
  /** Gives the permission back. */
  revokeAuthenticate(): Promise<boolean>;
  hardwareKeyPressed(key: KeyRecord): void;
  hardwareKeyReleased(key: KeyRecord): void;
  /** Takes the place of the listener before. */
  setLockedListener(listener: (state: { isLocked: boolean }) => void): void;
  /** Takes the place of the listener before. It may also hear of the end that `cleanUp` made. */
  setDisconnectedListener(listener: () => void): void;
}

export interface MirroringStream {
  /** Fails, or tells it by `onFailed`. */
  open(address: string, options: undefined, protocol: MirroringProtocol): void;
  close(): void;
}

export interface MirroringViewProps {
  ref: Ref<MirroringStream>;
  /** Touches on the picture aren't passed to the unit. */
  isDiscardTouches: boolean;
  onStarted: () => void;
  /** Also after our own `close`. */
  onStopped: () => void;
  onFailed: (error: Error) => void;
  style?: StyleProp<ViewStyle>;
}

export type MirroringProtocol = 'udp' | 'tcp';

/** The screens of chartplotters of the operating-system family, by the means of their maker. */
export interface Mirroring {
  MfdRemoteControl: RemoteControl;
  MfdMirroringView: ComponentType<MirroringViewProps>;
  isNoAuth(capabilities: number): boolean;
  isNoTouch(capabilities: number): boolean;
  getUrlByIp(ip: string): string;
  MirroringProtocol: { udp: MirroringProtocol; tcp: MirroringProtocol };
}

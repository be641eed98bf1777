import type { HardwareKey, MirroringConnectionInfo } from './mirroring';

/** How a simulated unit plays the maker's protocol: JSON texts on two websockets at this port. */
export const PLAYED_PORT = 6680;
export const PLAYED_PATHS = { control: '/control', pictures: '/pictures' } as const;

export const CAPABILITIES = { NO_AUTH: 1, NO_TOUCH: 2 } as const;

/** On the remote control's websocket. */
export type ToPlayedUnit =
  { wish: 'authenticate' | 'revoke' } | { wish: 'press' | 'release'; key: HardwareKey };
export type FromPlayedUnit =
  { info: MirroringConnectionInfo } | { isAllowed: boolean } | { isRevoked: boolean } | { isLocked: boolean };

/** On the picture's, where the unit sends one picture after another, each as an address that holds it whole. */
export interface PlayedTouch {
  kind: 'down' | 'move' | 'up';
  /** Parts of the picture's width and height. */
  x: number;
  y: number;
}

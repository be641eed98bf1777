import type { TcpConnection, TcpListener } from './tcp';

/** What hears of somebody who has connected. */
export type Visitor = Pick<TcpListener, 'onBytes' | 'onEnd'>;

export interface OpenPort {
  port: number;
  /** Takes nobody in any more, and lets go of those who are. */
  close(): void;
}

/** Lets those on the same network connect to this device, at a port that the system picks. */
export type ListenTcp = (onConnection: (connection: TcpConnection) => Visitor) => Promise<OpenPort>;

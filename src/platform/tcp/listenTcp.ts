import type { TcpConnection, TcpListener } from './tcp';

/** What hears of somebody who has connected. */
export type Visitor = Pick<TcpListener, 'onBytes' | 'onEnd'>;

export interface OpenPort {
  port: number;
  /** Takes nobody in any more, and lets go of those who are. */
  close(): void;
}

/** Lets those on the same network connect to this device, at a port that the system picks. Tells the address of each. */
export type ListenTcp = (
  onConnection: (connection: TcpConnection, client?: string) => Visitor,
) => Promise<OpenPort>;

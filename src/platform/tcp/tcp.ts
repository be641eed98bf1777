/**
 * By which certificate the other side of a secure connection proves itself: one that an authority known to the system
 * vouches for, any at all, or this one alone, as base64.
 */
export type Trust = 'usual' | 'any' | { certificate: string };

export interface TcpTarget {
  address: string;
  port: number;
  /** Makes the connection a secure one (TLS). */
  trust?: Trust;
}

export interface TcpListener {
  onOpen(): void;
  onBytes(bytes: Uint8Array): void;
  /** The other side has ended it, or it broke or never came about; then with the error. Told once, and not after our own `close`. */
  onEnd(error?: Error): void;
}

export interface TcpConnection {
  /** Settles when the system has taken them, which keeps a long file from filling the memory. */
  send(bytes: Uint8Array): Promise<void>;
  /** Nothing more is told of it. What was sent and hasn't settled may be lost. */
  close(): void;
}

/** A connection to a device on the boat's network, which is kept alive. */
export type ConnectTcp = (target: TcpTarget, listener: TcpListener) => TcpConnection;

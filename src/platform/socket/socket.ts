import type { Trust } from '../tcp/tcp';

export interface SocketListener {
  onOpen(): void;
  onText(text: string): void;
  /** It is gone: ended by the other side, or by an error. Told once, and not after our own `close`. */
  onEnd(error?: Error): void;
}

export interface Socket {
  isOpen(): boolean;
  /** Only an open one takes texts; what is sent to another is dropped. */
  send(text: string): void;
  /** Nothing more is told of it. */
  close(): void;
}

interface SocketWish {
  /** Milliseconds until it has to be open. */
  timeout?: number;
  /** For a device that proves itself by a certificate of its own. */
  trust?: Trust;
  /** Only such a device gets them. */
  headers?: Record<string, string>;
}

/** A connection to a service or a device over a websocket. */
export type OpenSocket = (address: string, listener: SocketListener, wish?: SocketWish) => Socket;

/** Ends one that isn't open in time. */
export const openInTime =
  (openSocket: OpenSocket): OpenSocket =>
  (address, { onOpen, onText, onEnd }, wish = {}) => {
    const socket = openSocket(
      address,
      {
        onText,
        onOpen() {
          clearTimeout(timer);
          onOpen();
        },
        onEnd(error) {
          clearTimeout(timer);
          onEnd(error);
        },
      },
      wish,
    );
    const timer =
      wish.timeout === undefined
        ? undefined
        : setTimeout(() => {
            socket.close();
            onEnd(new Error('The connection did not open in time'));
          }, wish.timeout);
    return {
      ...socket,
      close() {
        clearTimeout(timer);
        socket.close();
      },
    };
  };

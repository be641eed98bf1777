export interface SocketListener {
  onOpen(): void;
  onText(text: string): void;
  /** It is gone, however that came about; told once, and not after our own `close`. */
  onEnd(): void;
}

export interface Socket {
  isOpen(): boolean;
  /** Only an open one takes texts; what is sent to another is dropped. */
  send(text: string): void;
  /** Nothing more is told of it. */
  close(): void;
}

/** A connection to a service over a websocket. */
export type OpenSocket = (address: string, listener: SocketListener) => Socket;

/** Phones and browsers have the same. */
export const openSocket: OpenSocket = (address, { onOpen, onText, onEnd }) => {
  const socket = new WebSocket(address);
  const detach = () => {
    socket.onopen = null;
    socket.onmessage = null;
    socket.onclose = null;
    socket.onerror = null;
  };
  const end = () => {
    detach();
    // After an error a phone may think that it is still there.
    socket.close();
    onEnd();
  };
  socket.onopen = onOpen;
  socket.onmessage = ({ data }) => {
    if (typeof data === 'string') onText(data);
  };
  socket.onclose = end;
  socket.onerror = end;
  const isOpen = () => socket.readyState === WebSocket.OPEN;
  return {
    isOpen,
    send: (text) => {
      if (isOpen()) socket.send(text);
    },
    close() {
      detach();
      socket.close();
    },
  };
};

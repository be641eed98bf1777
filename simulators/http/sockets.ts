import type { Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import { isForeign } from './cors';

/** Gets each new connection, and the address at which it was made. */
export type SocketHandler = (socket: WebSocket, url: URL) => void;

/** Takes websocket connections for the handlers that are found, and cuts all others. */
export const acceptSockets = (server: Server, find: (url: URL) => SocketHandler | undefined) => {
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, stream, head) => {
    const url = new URL(`http://${request.headers.host}${request.url}`);
    const handler = isForeign(request.headers.origin) ? undefined : find(url);
    if (handler) {
      sockets.handleUpgrade(request, stream, head, (socket) => handler(socket, url));
    } else {
      stream.destroy();
    }
  });
  return () => {
    for (const socket of sockets.clients) {
      socket.terminate();
    }
  };
};

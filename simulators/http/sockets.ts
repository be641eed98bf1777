import type { IncomingHttpHeaders, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import { isForeign } from './cors';

/** Gets each new connection, the address at which it was made, and with what. */
export type SocketHandler = (socket: WebSocket, url: URL, headers: IncomingHttpHeaders) => void;

/** Takes websocket connections for the handlers that are found, and cuts all others. */
export const acceptSockets = (server: Server, find: (url: URL) => SocketHandler | undefined) => {
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, stream, head) => {
    const url = new URL(`http://${request.headers.host}${request.url}`);
    const handler = isForeign(request.headers) ? undefined : find(url);
    if (handler) {
      sockets.handleUpgrade(request, stream, head, (socket) => handler(socket, url, request.headers));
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

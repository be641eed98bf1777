import TcpSocket from 'react-native-tcp-socket';
import type { ListenTcp } from './listenTcp';
import { sendBy } from './native';
import type { TcpConnection } from './tcp';

export const listenTcp: ListenTcp = (onConnection) =>
  new Promise((resolve, reject) => {
    const open = new Set<() => void>();
    const server = TcpSocket.createServer((socket) => {
      let isOver = false;
      const close = () => {
        isOver = true;
        open.delete(close);
        socket.destroy();
      };
      open.add(close);
      const connection: TcpConnection = {
        close,
        send: (bytes) => sendBy(socket, bytes),
      };
      const visitor = onConnection(connection, socket.remoteAddress);
      const end = (error?: unknown) => {
        if (isOver) return;
        isOver = true;
        open.delete(close);
        visitor.onEnd(error === undefined ? undefined : new Error(String(error)));
      };
      socket.on('data', (bytes) => {
        if (!isOver && typeof bytes !== 'string') visitor.onBytes(bytes);
      });
      socket.on('error', end);
      socket.on('end', () => end());
      socket.on('close', (hadError) => end(hadError ? 'The connection broke' : undefined));
    });
    server.on('error', reject);
    server.listen({ port: 0, host: '0.0.0.0' }, () => {
      const port = server.address()?.port;
      if (port === undefined) {
        reject(new Error('The system has opened no port'));
        return;
      }
      resolve({
        port,
        close() {
          server.close();
          for (const close of [...open]) close();
        },
      });
    });
  });

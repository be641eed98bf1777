import type { ListenTcp } from './listenTcp';
import type { ConnectTcp, TcpConnection } from './tcp';

/** Loaded when first used: few starts lead to a device. */
export const connectTcp: ConnectTcp = (target, listener) => {
  let connection: TcpConnection | undefined;
  let isClosed = false;
  const loading = import('./native').then((native) => {
    if (!isClosed) connection = native.connectTcp(target, listener);
  });
  return {
    async send(bytes) {
      await loading;
      await connection?.send(bytes);
    },
    close() {
      isClosed = true;
      connection?.close();
    },
  };
};

export const listenTcp: ListenTcp = async (onConnection) =>
  (await import('./nativeListen')).listenTcp(onConnection);

import { hearing, wayTo } from '../wifi/ways';
import type { ListenTcp } from './listenTcp';
import type { ConnectTcp, TcpConnection } from './tcp';

/** Loaded when first used: few starts lead to a device. */
export const connectTcp: ConnectTcp = (target, listener) => {
  let connection: TcpConnection | undefined;
  let isClosed = false;
  let opened = () => {};
  const begin = async () => {
    const native = await import('./native');
    if (!isClosed) opened = await wayTo(`tcp://${target.address}`);
    if (isClosed) opened();
    else connection = native.connectTcp(target, hearing(listener, opened));
  };
  const beginning = begin();
  return {
    async send(bytes) {
      await beginning;
      await connection?.send(bytes);
    },
    close() {
      isClosed = true;
      opened();
      connection?.close();
    },
  };
};

export const listenTcp: ListenTcp = async (onConnection) =>
  (await import('./nativeListen')).listenTcp(onConnection);

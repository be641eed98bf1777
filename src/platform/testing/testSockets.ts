import type { OpenSocket } from '../socket/socket';

/** The other end of each connection that the application opens, in the test's hand. */
export const createTestSockets = () => {
  const connections: ReturnType<typeof connect>[] = [];
  const connect = (address: string, listener: Parameters<OpenSocket>[1]) => {
    let state: 'opening' | 'open' | 'ended' = 'opening';
    const sent: string[] = [];
    return {
      address,
      /** What the application has sent. */
      sent,
      state: () => state,
      open() {
        state = 'open';
        listener.onOpen();
      },
      tell: (text: string) => listener.onText(text),
      /** The service or the network ends it. */
      end() {
        state = 'ended';
        listener.onEnd();
      },
      own: {
        isOpen: () => state === 'open',
        send: (text: string) => {
          if (state === 'open') sent.push(text);
        },
        close: () => {
          state = 'ended';
        },
      },
    };
  };
  const openSocket: OpenSocket = (address, listener) => {
    const connection = connect(address, listener);
    connections.push(connection);
    return connection.own;
  };
  return { connections, openSocket };
};

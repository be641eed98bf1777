import { type OpenSocket, openInTime } from '../socket/socket';

/** The other end of each connection that the application opens, in the test's hand. */
export const createTestSockets = () => {
  const connections: ReturnType<typeof connect>[] = [];
  const connect = (...[address, listener, wish]: Parameters<OpenSocket>) => {
    let state: 'opening' | 'open' | 'ended' = 'opening';
    const sent: string[] = [];
    return {
      address,
      wish,
      /** What the application has sent. */
      sent,
      state: () => state,
      open() {
        state = 'open';
        listener.onOpen();
      },
      tell: (text: string) => listener.onText(text),
      /** The service or the network ends it. */
      end(error?: Error) {
        state = 'ended';
        listener.onEnd(error);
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
  const openSocket = openInTime((...opening) => {
    const connection = connect(...opening);
    connections.push(connection);
    return connection.own;
  });
  return { connections, openSocket };
};

import type { EngineEvents, SubscribeToEngine } from './chartEngine';

const RECONNECT_AFTER = 5000;

type Listener = (event: never) => void;

/** Holds a connection for as long as somebody listens. */
export const createServedEvents = (findAddress: () => Promise<string>): SubscribeToEngine => {
  const listeners = new Map<string, Set<Listener>>();
  let socket: WebSocket | undefined;
  let isWanted = false;

  const tell = (text: string) => {
    const { name, body }: { name: keyof EngineEvents; body: never } = JSON.parse(text);
    for (const listener of [...(listeners.get(name) ?? [])]) {
      listener(body);
    }
  };

  const connect = async () => {
    const address = await findAddress();
    if (!isWanted || socket) {
      return;
    }
    const opened = new WebSocket(address);
    socket = opened;
    opened.onmessage = ({ data }) => tell(String(data));
    opened.onclose = () => {
      if (socket === opened) {
        socket = undefined;
        setTimeout(connect, RECONNECT_AFTER);
      }
    };
  };

  return (name, listener) => {
    const others = listeners.get(name) ?? new Set();
    listeners.set(name, others.add(listener));
    isWanted = true;
    connect();
    return () => {
      others.delete(listener);
      isWanted = [...listeners.values()].some(({ size }) => size > 0);
      if (!isWanted) {
        const closed = socket;
        socket = undefined;
        closed?.close();
      }
    };
  };
};

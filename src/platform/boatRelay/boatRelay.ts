import type { Datagrams } from '../datagrams/datagrams';
import type { MotorBridge } from '../motorBridge/motorBridge';
import type { NearbyServices } from '../nearbyServices/nearbyServices';
import type { ConnectTcp } from '../tcp/tcp';
import type { WatchLink } from '../watchLink/watchLink';
import {
  type FromPage,
  type JoinedNetwork,
  packed,
  type RelayEvent,
  type RelayWish,
  type ToPage,
  unpacked,
} from './relayMessages';

/** Milliseconds until the next try to reach the boat. */
const PAUSE = 5000;
/** Bytes that may wait on their way out before the next ones are taken. */
const MOST_WAITING = 1_000_000;

interface Hearer {
  onEvent(event: RelayEvent): void;
  onBytes?(bytes: Uint8Array): void;
}

const NOWHERE = 'A browser reaches no device on the local network';

/**
 * A page can't reach devices by itself: it gets no sockets, and none of its own network's names. The simulated boat does it
 * for a page that is being developed. Without one, nothing answers.
 */
export const createBoatRelay = (boat: string | undefined, phone: () => Promise<string>) => {
  const hearers = new Map<number, Hearer>();
  let last = 0;
  let link: Promise<WebSocket> | undefined;

  const endAll = () => {
    link = undefined;
    const ended = [...hearers.values()];
    hearers.clear();
    for (const { onEvent } of ended) onEvent({ event: 'end', error: 'The boat is out of reach' });
  };

  const connect = async () => {
    if (boat === undefined) throw new Error(NOWHERE);
    const socket = new WebSocket(`${boat.replace(/^http/, 'ws')}/relay/${await phone()}`);
    socket.binaryType = 'arraybuffer';
    socket.onmessage = ({ data }) => {
      if (typeof data === 'string') {
        const { channel, ...event }: ToPage = JSON.parse(data);
        hearers.get(channel)?.onEvent(event);
      } else {
        const { channel, bytes } = unpacked(new Uint8Array(data));
        hearers.get(channel)?.onBytes?.(bytes);
      }
    };
    await new Promise((resolve, reject) => {
      socket.onopen = resolve;
      socket.onclose = () => reject(new Error('The boat is out of reach'));
    });
    socket.onclose = endAll;
    return socket;
  };

  const ask = (wish: RelayWish, hearer: Hearer) => {
    last += 1;
    const channel = last;
    hearers.set(channel, hearer);
    link ??= connect();
    const tell = async (message: FromPage) => (await link)?.send(JSON.stringify(message));
    tell({ channel, ...wish }).catch((error: Error) => {
      link = undefined;
      if (hearers.delete(channel)) hearer.onEvent({ event: 'end', error: error.message });
    });
    return {
      async send(bytes: Uint8Array) {
        const socket = await link;
        socket?.send(packed(channel, bytes));
        while (socket && socket.bufferedAmount > MOST_WAITING) {
          await new Promise((resolve) => setTimeout(resolve, 20));
        }
      },
      close() {
        if (hearers.delete(channel)) tell({ channel, wish: 'close' }).catch(() => {});
      },
    };
  };

  const connectTcp: ConnectTcp = (target, { onOpen, onBytes, onEnd }) =>
    ask(
      { wish: 'tcp', ...target },
      {
        onBytes,
        onEvent: (event) => {
          if (event.event === 'open') onOpen();
          if (event.event === 'end') onEnd(event.error === undefined ? undefined : new Error(event.error));
        },
      },
    );

  const datagrams: Datagrams = {
    hearsGroups: true,
    hear: (group, { onBytes, onError }) =>
      ask(
        { wish: 'datagrams', ...group },
        { onBytes, onEvent: (event) => event.event === 'end' && onError(new Error(event.error)) },
      ).close,
  };

  const nearbyServices: NearbyServices = {
    browse: (type, { onFound, onResolved, onRemoved, onError }) =>
      ask(
        { wish: 'browse', type },
        {
          onEvent: (event) => {
            if (event.event === 'found') onFound(event.name);
            if (event.event === 'resolved') onResolved(event.service);
            if (event.event === 'removed') onRemoved(event.name);
            if (event.event === 'end') onError(new Error(event.error));
          },
        },
      ).close,
    publish: (service) =>
      new Promise((resolve, reject) => {
        const offer = ask(
          { wish: 'publish', service },
          {
            onEvent: (event) =>
              event.event === 'open'
                ? resolve(async () => offer.close())
                : reject(new Error('Not published')),
          },
        );
      }),
  };

  /** Tells which Wi-Fi the page is on, now and at each change; where there is no boat, nothing. */
  const watchWifi = (onChange: (joined: JoinedNetwork | null) => void) => {
    const hear = () =>
      ask(
        { wish: 'wifi' },
        {
          onEvent: (event) => {
            if (event.event === 'wifi') onChange(event.joined);
            if (event.event === 'end') setTimeout(hear, PAUSE);
          },
        },
      );
    if (boat !== undefined) hear();
  };

  const changeWifi = (wish: Extract<RelayWish, { wish: 'joinWifi' | 'leaveWifi' }>) =>
    new Promise<void>((resolve, reject) => {
      ask(wish, {
        onEvent: (event) => {
          const error = event.event === 'end' ? event.error : undefined;
          if (error === undefined) resolve();
          else reject(new Error(error));
        },
      });
    });

  /** What comes of a question to a motor or the watch. */
  const answerTo = (wish: RelayWish) =>
    new Promise<unknown>((resolve, reject) => {
      const question = ask(wish, {
        onEvent: (event) => {
          if (event.event === 'told') resolve(event.told);
          else reject(new Error(event.event === 'end' ? event.error : undefined));
          question.close();
        },
      });
    });

  const motorBridge: MotorBridge = {
    call: (operation, ...values) => answerTo({ wish: 'callMotors', operation, values }),
    hear: (name, listener) =>
      ask(
        { wish: 'hearMotors', name },
        // The simulated motors tell what the event's name stands for.
        { onEvent: (event) => event.event === 'told' && listener(event.told as never) },
      ).close,
  };

  const watchLink: WatchLink = {
    ask: async (fact) => (await answerTo({ wish: 'askWatch', fact })) === true,
    hear: (fact, listener) =>
      ask(
        { wish: 'hearWatch', fact },
        { onEvent: (event) => event.event === 'told' && listener(event.told === true) },
      ).close,
    send: (message) => answerTo({ wish: 'sendToWatch', message }),
    async setContext(message) {
      await answerTo({ wish: 'leaveForWatch', message });
    },
  };

  /** Where the user of this page picks its Wi-Fi. */
  const wifiPanel = async () => {
    if (boat === undefined) throw new Error(NOWHERE);
    return `${boat}/wifi/${await phone()}`;
  };

  /** Where the simulated boat has what a device serves on the web, which a browser reaches no more than the device itself. */
  const webOf = async (address: string) =>
    boat === undefined ? address : address.replace(/^http:\//, `${boat}/web/${await phone()}`);

  return {
    connectTcp,
    datagrams,
    nearbyServices,
    watchWifi,
    changeWifi,
    motorBridge,
    watchLink,
    wifiPanel,
    webOf,
  };
};
export type BoatRelay = ReturnType<typeof createBoatRelay>;

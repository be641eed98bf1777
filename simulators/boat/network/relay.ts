import type { WebSocket } from 'ws';
import {
  type FromPage,
  packed,
  type RelayEvent,
  type ToPage,
  unpacked,
} from '../../../src/platform/boatRelay/relayMessages';
import type { TcpConnection } from '../../../src/platform/tcp/tcp';
import type { PhoneAboard } from './phoneAboard';

/** What goes on at one channel. */
interface Work {
  stop(): void;
  connection?: TcpConnection;
}

/** Lets a page of the application be a phone aboard. */
export const relay = (phone: PhoneAboard, socket: WebSocket) => {
  const channels = new Map<number, Work>();

  const begin = ({ channel, ...asked }: FromPage): Work => {
    const tell = (event: RelayEvent) => {
      const message: ToPage = { channel, ...event };
      socket.send(JSON.stringify(message));
    };
    const end = (error?: Error) => tell({ event: 'end', error: error?.message });
    const answer = (work: Promise<unknown>) => {
      work.then((told) => tell({ event: 'told', told }), end);
      return { stop: () => {} };
    };
    const onBytes = (bytes: Uint8Array) => socket.send(packed(channel, bytes));

    switch (asked.wish) {
      case 'tcp': {
        const connection = phone.connectTcp(asked, {
          onOpen: () => tell({ event: 'open' }),
          onBytes,
          onEnd: end,
        });
        return { connection, stop: () => connection.close() };
      }
      case 'datagrams':
        return { stop: phone.datagrams.hear(asked, { onBytes, onError: end }) };
      case 'browse':
        return {
          stop: phone.nearbyServices.browse(asked.type, {
            onFound: (name) => tell({ event: 'found', name }),
            onResolved: (service) => tell({ event: 'resolved', service }),
            onRemoved: (name) => tell({ event: 'removed', name }),
            onError: end,
          }),
        };
      case 'publish': {
        const publishing = phone.nearbyServices.publish(asked.service);
        publishing.then(() => tell({ event: 'open' }), end);
        return { stop: () => publishing.then((withdraw) => withdraw()) };
      }
      case 'wifi':
        return { stop: phone.watch((joined) => tell({ event: 'wifi', joined })) };
      case 'joinWifi':
        phone.wifi.join(asked.network).then(() => end(), end);
        return { stop: () => {} };
      case 'leaveWifi':
        phone.wifi.leave(asked.name).then(() => end(), end);
        return { stop: () => {} };
      case 'callMotors':
        return answer(phone.motorBridge.call(asked.operation, ...asked.values));
      case 'hearMotors':
        return { stop: phone.motorBridge.hear(asked.name, (told) => tell({ event: 'told', told })) };
      case 'askWatch':
        return answer(phone.watchLink.ask(asked.fact));
      case 'hearWatch':
        return { stop: phone.watchLink.hear(asked.fact, (told) => tell({ event: 'told', told })) };
      case 'sendToWatch':
        return answer(phone.watchLink.send(asked.message));
      case 'leaveForWatch':
        return answer(phone.watchLink.setContext(asked.message));
      case 'close':
        return { stop: () => {} };
    }
  };

  phone.pages += 1;
  socket.on('message', (data: Buffer, isBinary) => {
    if (isBinary) {
      const { channel, bytes } = unpacked(data);
      // Whoever has just hung up hears of it by the end of the connection.
      channels
        .get(channel)
        ?.connection?.send(bytes)
        .catch(() => {});
      return;
    }
    const asked: FromPage = JSON.parse(String(data));
    channels.get(asked.channel)?.stop();
    channels.delete(asked.channel);
    if (asked.wish !== 'close') {
      channels.set(asked.channel, begin(asked));
    }
  });
  socket.on('close', () => {
    phone.pages -= 1;
    for (const { stop } of channels.values()) stop();
  });
};

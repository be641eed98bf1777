import { bytesOf, headOf, joined, portOf, requestHead, textOf } from '../tcp/bytes';
import type { ConnectTcp } from '../tcp/tcp';
import { FRAME, firstFrame, frameOf } from './frames';
import { openInTime } from './socket';

const randomKey = () =>
  btoa(Array.from({ length: 16 }, () => String.fromCharCode(Math.random() * 256)).join(''));

/** Websockets to devices whose certificate nobody vouches for: those of the system trust no other. */
export const createTcpSocket = (connectTcp: ConnectTcp) =>
  openInTime((address, { onOpen, onText, onEnd }, { trust = 'usual', headers } = {}) => {
    const url = new URL(address);
    let received = new Uint8Array();
    let message: Uint8Array[] = [];
    let state: 'opening' | 'open' | 'ended' = 'opening';

    const end = (error?: Error) => {
      if (state !== 'ended') {
        state = 'ended';
        connection.close();
        onEnd(error);
      }
    };
    const write = (bytes: Uint8Array) => connection.send(bytes).catch(end);

    const greet = () => {
      const head = headOf(received);
      if (head && head.status !== 101) {
        end(new Error(`The websocket was refused with status ${head.status}`));
      } else if (head) {
        received = received.slice(head.length);
        state = 'open';
        onOpen();
      }
    };
    const take = (kind: number, content: Uint8Array, isLast: boolean) => {
      if (kind === FRAME.CLOSE) {
        write(frameOf(FRAME.CLOSE, content)).then(() => end());
      } else if (kind === FRAME.PING) {
        write(frameOf(FRAME.PONG, content));
      } else if (kind === FRAME.TEXT || kind === FRAME.MORE) {
        message.push(content);
        if (isLast) {
          const text = textOf(joined(...message));
          message = [];
          onText(text);
        }
      }
    };

    const connection = connectTcp(
      { address: url.hostname, port: portOf(url), trust: url.protocol === 'wss:' ? trust : undefined },
      {
        onOpen: () => {
          const upgrade = {
            Upgrade: 'websocket',
            Connection: 'Upgrade',
            'Sec-WebSocket-Key': randomKey(),
            'Sec-WebSocket-Version': '13',
          };
          write(bytesOf(requestHead('GET', url, { ...headers, ...upgrade })));
        },
        onBytes(bytes) {
          received = joined(received, bytes);
          if (state === 'opening') greet();
          for (let next = firstFrame(received); state === 'open' && next; next = firstFrame(received)) {
            received = received.slice(next.length);
            take(next.frame.kind, next.frame.content, next.frame.isLast);
          }
        },
        onEnd: end,
      },
    );
    return {
      isOpen: () => state === 'open',
      send: (text) => {
        if (state === 'open') write(frameOf(FRAME.TEXT, bytesOf(text)));
      },
      close() {
        if (state === 'open') {
          connection
            .send(frameOf(FRAME.CLOSE, new Uint8Array()))
            .catch(() => {})
            .finally(connection.close);
        } else {
          connection.close();
        }
        state = 'ended';
      },
    };
  });

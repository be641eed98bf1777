import { bytesOf, headOf, portOf, requestHead, textOf } from '../tcp/bytes';
import { createInbox } from '../tcp/inbox';
import type { ConnectTcp } from '../tcp/tcp';
import { FRAME, firstFrame, frameOf } from './frames';
import { openInTime } from './socket';

const TOO_LONG = 'The message is too long';

const randomKey = () =>
  btoa(Array.from({ length: 16 }, () => String.fromCharCode(Math.random() * 256)).join(''));

/** Websockets to devices whose certificate nobody vouches for: those of the system trust no other. */
export const createTcpSocket = (connectTcp: ConnectTcp) =>
  openInTime((address, { onOpen, onText, onEnd }, { trust = 'usual', headers } = {}) => {
    const url = new URL(address);
    const received = createInbox();
    let message = createInbox();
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
      const head = headOf(received.bytes());
      if (head && head.status !== 101) {
        end(new Error(`The websocket was refused with status ${head.status}`));
      } else if (head) {
        received.drop(head.length);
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
        if (!message.add(content)) {
          end(new Error(TOO_LONG));
        } else if (isLast) {
          const text = textOf(message.bytes());
          message = createInbox();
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
          if (!received.add(bytes)) {
            end(new Error(TOO_LONG));
            return;
          }
          if (state === 'opening') greet();
          const next = () => (state === 'open' ? firstFrame(received.bytes()) : undefined);
          for (let found = next(); found; found = next()) {
            received.drop(found.length);
            take(found.frame.kind, found.frame.content, found.frame.isLast);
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

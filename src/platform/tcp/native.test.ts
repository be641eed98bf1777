import { EventEmitter } from 'node:events';
import { beforeEach, expect, it, vi } from 'vitest';
import { connectTcp } from './native';

const phone = vi.hoisted(() => ({ sockets: [] as (EventEmitter & { isDestroyed: boolean })[], wish: {} }));
vi.mock('react-native-tcp-socket', () => {
  const open = (wish: object) => {
    phone.wish = wish;
    const socket = Object.assign(new EventEmitter(), {
      isDestroyed: false,
      destroy() {
        socket.isDestroyed = true;
      },
      setKeepAlive() {},
      /** As on an iPhone, which says nothing of what it can't send any more. */
      write() {},
    });
    phone.sockets.push(socket);
    return socket;
  };
  return { default: { createConnection: open, connectTLS: open } };
});
beforeEach(() => phone.sockets.splice(0));

const connect = (trust?: { certificate: string }) => {
  const heard: (string | undefined)[] = [];
  const connection = connectTcp(
    { address: '10.0.0.7', port: 6633, trust },
    {
      onOpen: () => heard.push('open'),
      onBytes: (bytes) => heard.push(String(bytes)),
      onEnd: (error) => heard.push(error?.message ?? 'end'),
    },
  );
  return { heard, connection, socket: phone.sockets.at(-1)! };
};

it('tells once how a connection ended, an error apart from an end', () => {
  const broken = connect();
  broken.socket.emit('connect');
  broken.socket.emit('error', 'Connection reset');
  broken.socket.emit('close', true);
  const ended = connect();
  ended.socket.emit('connect');
  ended.socket.emit('end');
  ended.socket.emit('close', false);
  expect([broken.heard, ended.heard]).toEqual([
    ['open', 'Connection reset'],
    ['open', 'end'],
  ]);
});

it('fails to send what is on its way when the connection ends', async () => {
  const { connection, socket } = connect();
  socket.emit('connect');
  const sending = expect(connection.send(new Uint8Array(1))).rejects.toThrow('The connection has ended');
  socket.emit('close', true);
  await sending;
});

it('closes a connection that is still being made only when it is there: the package crashes on Android else', () => {
  const { heard, connection, socket } = connect();
  connection.close();
  expect(socket.isDestroyed).toBe(false);
  socket.emit('connect');
  expect([socket.isDestroyed, heard]).toEqual([true, []]);
});

it('trusts the one certificate that it is given, in the form that phones read', () => {
  connect({ certificate: 'A'.repeat(70) });
  const pem = ['-----BEGIN CERTIFICATE-----', 'A'.repeat(64), 'AAAAAA', '-----END CERTIFICATE-----'];
  expect(phone.wish).toMatchObject({ ca: pem.join('\n') });
});

import { EventEmitter } from 'node:events';
import { expect, it, vi } from 'vitest';
import { listenTcp } from './nativeListen';

const phone = vi.hoisted(() => ({ server: undefined as unknown, isClosed: false }));
vi.mock('react-native-tcp-socket', () => ({
  default: {
    createServer(onConnection: (socket: unknown) => void) {
      const server = Object.assign(new EventEmitter(), {
        address: () => ({ port: 4711 }),
        listen: (_options: object, onListening: () => void) => queueMicrotask(onListening),
        close: () => {
          phone.isClosed = true;
        },
      });
      server.on('connection', onConnection);
      phone.server = server;
      return server;
    },
  },
}));

it('hears whoever connects until one side has hung up, and lets go of all at its end', async () => {
  const heard: string[] = [];
  const open = await listenTcp(() => ({
    onBytes: (bytes) => heard.push(new TextDecoder().decode(bytes)),
    onEnd: (error) => heard.push(error?.message ?? 'end'),
  }));
  const connect = () => {
    const socket = Object.assign(new EventEmitter(), { destroy: vi.fn() });
    if (phone.server instanceof EventEmitter) phone.server.emit('connection', socket);
    return socket;
  };
  const [gone, here] = [connect(), connect()];
  gone.emit('data', new TextEncoder().encode('GET'));
  gone.emit('end');
  gone.emit('close', false);
  open.close();
  here.emit('close', true);
  expect([open.port, heard, phone.isClosed]).toEqual([4711, ['GET', 'end'], true]);
  expect([gone.destroy.mock.calls.length, here.destroy.mock.calls.length]).toEqual([0, 1]);
});

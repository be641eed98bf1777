import type { AddressInfo } from 'node:net';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import type { Socket } from './socket';
import { openSocket } from './toolkit';

let server: WebSocketServer;
let address: string;
beforeEach(async () => {
  // The one that phones and browsers bring.
  vi.stubGlobal('WebSocket', WebSocket);
  server = new WebSocketServer({ host: '127.0.0.1', port: 0 });
  await new Promise((resolve) => server.once('listening', resolve));
  address = `ws://127.0.0.1:${(server.address() as AddressInfo).port}`;
  server.on('connection', (client) =>
    client.on('message', (text) => {
      if (String(text) === 'end') client.terminate();
      else client.send(`heard ${text}`);
    }),
  );
});
afterEach(() => {
  server.close();
});

const listen = () => {
  const heard: string[] = [];
  const listener = {
    onOpen: () => heard.push('open'),
    onText: (text: string) => heard.push(text),
    onEnd: () => heard.push('end'),
  };
  return { heard, listener };
};
const untilOpen = (socket: Socket) => vi.waitFor(() => expect(socket.isOpen()).toBe(true));

it('drops what is sent before it is open, and tells once of an end that it did not make', async () => {
  const { heard, listener } = listen();
  const socket = openSocket(address, listener);
  socket.send('early');
  await untilOpen(socket);
  socket.send('register');
  await vi.waitFor(() => expect(heard).toEqual(['open', 'heard register']));
  socket.send('end');
  await vi.waitFor(() => expect(heard).toEqual(['open', 'heard register', 'end']));
  socket.close();
  expect(socket.isOpen()).toBe(false);
});

it('tells nothing more after it has been closed', async () => {
  const { heard, listener } = listen();
  const socket = openSocket(address, listener);
  await untilOpen(socket);
  socket.send('late');
  socket.close();
  await vi.waitFor(() => expect(server.clients.size).toBe(0));
  expect(heard).toEqual(['open']);
});

it('leaves none open that was closed too early for a phone', async () => {
  vi.stubGlobal(
    'WebSocket',
    class extends WebSocket {
      override close() {
        if (this.readyState !== WebSocket.CONNECTING) super.close();
      }
    },
  );
  const { heard, listener } = listen();
  const hasCome = new Promise((resolve) => server.once('connection', resolve));
  openSocket(address, listener).close();
  await hasCome;
  await vi.waitFor(() => expect(server.clients.size).toBe(0));
  expect(heard).toEqual([]);
});

it('tells of the end where nothing answers', async () => {
  server.close();
  const { heard, listener } = listen();
  openSocket('ws://127.0.0.1:9', listener);
  await vi.waitFor(() => expect(heard).toEqual(['end']));
});

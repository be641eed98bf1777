import { X509Certificate } from 'node:crypto';
import { EventEmitter } from 'node:events';
import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { connectTcp } from './native';
import { listenTcp } from './nativeListen';

const phone = vi.hoisted(() => ({
  sockets: [] as (EventEmitter & { isDestroyed: boolean; written: string[] })[],
  wish: {},
  /** What the other side shows, as the package tells it. */
  shown: async (): Promise<unknown> => null,
  server: undefined as unknown,
  isClosed: false,
}));
vi.mock('react-native-tcp-socket', () => {
  const open = (wish: object) => {
    phone.wish = wish;
    const socket = Object.assign(new EventEmitter(), {
      isDestroyed: false,
      destroy() {
        socket.isDestroyed = true;
      },
      setKeepAlive() {},
      written: [] as string[],
      /** As on an iPhone, which says nothing of what it can't send any more. */
      write(bytes: Uint8Array) {
        socket.written.push(String(bytes));
      },
      getPeerCertificate: () => phone.shown(),
    });
    phone.sockets.push(socket);
    return socket;
  };
  return {
    default: {
      createConnection: open,
      connectTLS: open,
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
  };
});
const { OS } = Platform;
beforeEach(() => phone.sockets.splice(0));
afterEach(() => Object.assign(Platform, { OS }));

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

const CERTIFICATES = {
  rsa: 'MIICAjCCAWugAwIBAgIUT7pxoA+zXu9aEjaUrUYFfkn2+kEwDQYJKoZIhvcNAQELBQAwEjEQMA4GA1UEAwwHQ29ja3BpdDAgFw0yNjEyMjQxMzA1MTZaGA8yMTI2MTEzMDEzMDUxNlowEjEQMA4GA1UEAwwHQ29ja3BpdDCBnzANBgkqhkiG9w0BAQEFAAOBjQAwgYkCgYEA3PVy/TdaH8akClfw+kWAZEvvCIpzsCjeZrAuXSgh9n0eKa8NcbeaPRb+EQ9iSjouM/dwYS+Jc5Aj6KCNFs3aq4vGRlPzi2+B0mO8xPTJRcVoeuGgGmU5kwSUFFPV04u6LNf5xAoVFnkWB6ogbiqn61XDXeIviruwp41ypwxgJtcCAwEAAaNTMFEwHQYDVR0OBBYEFITas7QyhpkrJRXcM1Y0T/X8bg8bMB8GA1UdIwQYMBaAFITas7QyhpkrJRXcM1Y0T/X8bg8bMA8GA1UdEwEB/wQFMAMBAf8wDQYJKoZIhvcNAQELBQADgYEAu1kRFVDuMM/eIvUYwJ+xY6A3voOuduiUBY4xA9dvGwqGFt3Px6NVAKHlvm+sY03K+lcYseyYIK7cfYO7nH0TekB63gV+6eZrjh8eIDokCAMBnE4k9NAV8xf4ogH5jYP9NAoCgABurXeJArVLDRuuzFuRDKbSf3sYv1LiEylHJMA=',
  ec: 'MIIBejCCASGgAwIBAgIUJHnym5gvbgWrk0tdJFl35srQj8owCgYIKoZIzj0EAwIwEjEQMA4GA1UEAwwHQ29ja3BpdDAgFw0yNjEyMjQxMzA1MTZaGA8yMTI2MTEzMDEzMDUxNlowEjEQMA4GA1UEAwwHQ29ja3BpdDBZMBMGByqGSM49AgEGCCqGSM49AwEHA0IABMkjcfdQvpVPHz5DsBru1VYWw0MubfBKFKSPS4oj0pYuUyId4vdVGWEd6Q4PExGIF/J3bOouvkdubhT/huU+LZijUzBRMB0GA1UdDgQWBBT7FPYXNcUF/0WgcBJFDigkJpKAuDAfBgNVHSMEGDAWgBT7FPYXNcUF/0WgcBJFDigkJpKAuDAPBgNVHRMBAf8EBTADAQH/MAoGCCqGSM49BAMCA0cAMEQCIEDTOrxX7I0Vutvkm2+a6jIimkZMD1uMtLgfwyVRabcJAiBUrZ0biXl1Gb/u3OI2z7mj5U5A2ci97Y8usqgGuIIT6w==',
};
/** As iPhones tell it. */
const keyOf = (certificate: string) => {
  const { publicKey } = new X509Certificate(Buffer.from(certificate, 'base64'));
  const isRsa = publicKey.asymmetricKeyType === 'rsa';
  const key = publicKey.export({ type: isRsa ? 'pkcs1' : 'spki', format: 'der' });
  return (isRsa ? key : key.subarray(-65)).toString('base64');
};

it.each<[string, keyof typeof CERTIFICATES, () => Promise<unknown>, string]>([
  ['its own certificate', 'rsa', async () => ({ pubkey: keyOf(CERTIFICATES.rsa) }), 'open'],
  ['its own certificate of the other kind', 'ec', async () => ({ pubkey: keyOf(CERTIFICATES.ec) }), 'open'],
  ['another certificate', 'rsa', async () => ({ pubkey: keyOf(CERTIFICATES.ec) }), 'another certificate'],
  ['none', 'rsa', async () => null, 'another certificate'],
  ['what the phone can not tell', 'rsa', () => Promise.reject(new Error('Client not found')), 'not found'],
])('on an iPhone, a unit that shows %s gets what it should', async (_, trusted, shown, outcome) => {
  Object.assign(Platform, { OS: 'ios' });
  phone.shown = shown;
  const { heard, connection, socket } = connect({ certificate: CERTIFICATES[trusted] });
  socket.emit('connect');
  // Whoever is in a hurry sends nothing before that, and hears nothing.
  const early = expect(connection.send(Uint8Array.of(1))).rejects.toThrow('not open');
  socket.emit('data', Uint8Array.of(2));
  await early;
  await vi.waitFor(() => expect(heard).toEqual([expect.stringContaining(outcome)]));
  expect([socket.written, socket.isDestroyed]).toEqual([[], outcome !== 'open']);
  socket.emit('data', Uint8Array.of(3));
  expect(heard.slice(1)).toEqual(outcome === 'open' ? ['3'] : []);
});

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

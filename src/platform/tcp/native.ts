import TcpSocket from 'react-native-tcp-socket';
import type { ConnectTcp, Trust } from './tcp';

/** Milliseconds. Android connects two at a time: the others wait for those that reach nobody. */
const LONGEST_CONNECTING = 10_000;

const pemOf = (certificate: string) =>
  ['-----BEGIN CERTIFICATE-----', ...(certificate.match(/.{1,64}/g) ?? []), '-----END CERTIFICATE-----'].join(
    '\n',
  );

/** The iOS side of the package tells nothing of bytes that were on their way when the connection ended. */
export const sendBy = (socket: TcpSocket.Socket, bytes: Uint8Array) =>
  new Promise<void>((resolve, reject) => {
    const lose = () => reject(new Error('The connection has ended'));
    socket.once('close', lose);
    socket.write(bytes, undefined, (error) => {
      socket.off('close', lose);
      if (error) reject(error);
      else resolve();
    });
  });

const securityOf = (trust: Trust) =>
  typeof trust === 'object' ? { ca: pemOf(trust.certificate) } : { rejectUnauthorized: trust === 'usual' };

export const connectTcp: ConnectTcp = ({ address, port, trust }, { onOpen, onBytes, onEnd }) => {
  const options = { host: address, port, connectTimeout: LONGEST_CONNECTING };
  const socket = trust
    ? TcpSocket.connectTLS({ ...options, ...securityOf(trust) })
    : TcpSocket.createConnection(options, () => {});
  let state: 'connecting' | 'open' | 'ended' = 'connecting';
  let isClosed = false;

  const end = (error?: unknown) => {
    if (state === 'ended') {
      return;
    }
    state = 'ended';
    if (!isClosed) onEnd(error === undefined ? undefined : new Error(String(error)));
  };
  socket.on('connect', () => {
    state = 'open';
    if (isClosed) {
      socket.destroy();
      return;
    }
    socket.setKeepAlive(true);
    onOpen();
  });
  socket.on('data', (bytes) => {
    if (!isClosed && typeof bytes !== 'string') onBytes(bytes);
  });
  socket.on('error', end);
  socket.on('end', () => end());
  socket.on('close', (hadError) => end(hadError ? 'The connection broke' : undefined));

  return {
    send: (bytes) => sendBy(socket, bytes),
    close() {
      isClosed = true;
      // On Android the package crashes when it is to end a connection that it hasn't begun yet.
      if (state === 'open') socket.destroy();
    },
  };
};

import { Platform } from 'react-native';
import TcpSocket from 'react-native-tcp-socket';
import { isRecord } from '../isRecord';
import { publicKeyIn } from './certificate';
import type { ConnectTcp, Trust } from './tcp';

/**
 * Milliseconds. Android connects two at a time: the others wait for those that reach nobody, also after these were closed, and
 * may miss their turn on the way (`wifi/ways.ts`). Whoever looks for a silent unit again and again must leave it time for others.
 */
const LONGEST_CONNECTING = 5000;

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

/** Whoever answers has the key to the certificate that they show: it has to be the key of the one that is trusted. */
const prove = async (socket: TcpSocket.TLSSocket, certificate: string) => {
  const shown: unknown = await socket.getPeerCertificate();
  if (!isRecord(shown) || shown.pubkey !== publicKeyIn(certificate)) {
    throw new Error('The other side has shown another certificate');
  }
};

export const connectTcp: ConnectTcp = ({ address, port, trust }, { onOpen, onBytes, onEnd }) => {
  const options = { host: address, port, connectTimeout: LONGEST_CONNECTING };
  const secure = trust && TcpSocket.connectTLS({ ...options, ...securityOf(trust) });
  const socket = secure ?? TcpSocket.createConnection(options, () => {});
  let state: 'connecting' | 'proving' | 'open' | 'ended' = 'connecting';
  let isClosed = false;

  const end = (error?: unknown) => {
    if (state === 'ended') {
      return;
    }
    state = 'ended';
    if (!isClosed) onEnd(error === undefined || error instanceof Error ? error : new Error(String(error)));
  };
  const open = () => {
    if (state === 'proving' && !isClosed) {
      state = 'open';
      socket.setKeepAlive(true);
      onOpen();
    }
  };
  socket.on('connect', () => {
    state = 'proving';
    if (isClosed) {
      socket.destroy();
    } else if (secure && typeof trust === 'object' && Platform.OS === 'ios') {
      // An iPhone's side of the package takes any certificate, whatever it is told to trust. That of Android looks at it itself.
      prove(secure, trust.certificate).then(open, (error: unknown) => {
        socket.destroy();
        end(error);
        isClosed = true;
      });
    } else {
      open();
    }
  });
  socket.on('data', (bytes) => {
    if (state !== 'proving' && !isClosed && typeof bytes !== 'string') onBytes(bytes);
  });
  socket.on('error', end);
  socket.on('end', () => end());
  socket.on('close', (hadError) => end(hadError ? 'The connection broke' : undefined));

  return {
    async send(bytes) {
      if (state !== 'open') {
        throw new Error('The connection is not open');
      }
      await sendBy(socket, bytes);
    },
    close() {
      isClosed = true;
      // On Android the package crashes when it is to end a connection that it hasn't begun yet.
      if (state === 'proving' || state === 'open') socket.destroy();
    },
  };
};

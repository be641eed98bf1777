import { delay } from '@/measures/time/promises';
import type { Files } from '../files/files';
import { bytesOf, headOf, joined, textOf } from '../tcp/bytes';
import type { ListenTcp, OpenPort } from '../tcp/listenTcp';
import type { TcpConnection } from '../tcp/tcp';

/** What comes of the files. One is at 100 once the other side has had time to take the last of it. */
export type FileServerEvent =
  | { type: 'CONNECTED'; client?: string }
  | { type: 'DOWNLOAD_PROGRESS'; fileName: string; percentage: number }
  /** A file went out in part, and nobody has come again for it. */
  | { type: 'ERROR'; error: unknown };

interface Facilities {
  listenTcp: ListenTcp;
  files: Pick<Files, 'readBytes' | 'details'>;
}

/** Bytes that are read and sent at a time: a file may have hundreds of megabytes. */
const PIECE = 256 * 1024;
/** Milliseconds that the last bytes have to arrive, where the other side doesn't hang up by itself. */
const LAST_BYTES = 2000;
/** Milliseconds for whoever has lost the connection to come again. */
const TIME_TO_RETURN = 10_000;

const headOfAnswer = (status: string, size: number) =>
  `HTTP/1.1 ${status}\r\nContent-Length: ${size}\r\nConnection: close\r\n\r\n`;

/** As a socket for both kinds of addresses writes one of the older kind. */
const withoutPrefix = (address: string) => address.replace(/^::ffff:/i, '');

/**
 * Lets a device on the same network fetch these files, by the names that they are given here, and nothing else. Whoever comes from
 * none of its addresses is sent away; without any of them everybody is taken for it.
 */
export const serveFiles = async (
  { listenTcp, files }: Facilities,
  served: ReadonlyMap<string, string>,
  addresses: readonly string[],
  onEvent: (event: FileServerEvent) => void,
): Promise<OpenPort> => {
  // The port is open for the older kind alone.
  const expected = addresses.map(withoutPrefix).filter((address) => !address.includes(':'));
  const isStranger = (client?: string) =>
    client !== undefined && expected.length > 0 && !expected.includes(withoutPrefix(client));

  let waiting: ReturnType<typeof setTimeout> | undefined;
  const tell = (event: FileServerEvent) => {
    clearTimeout(waiting);
    onEvent(event);
  };
  /** Those that are fetching a file. */
  const busy = new Set<TcpConnection>();
  const awaitReturn = (error: unknown) => {
    clearTimeout(waiting);
    // Whoever comes again may do so long before the old connection is known to be broken.
    if (busy.size === 0) waiting = setTimeout(() => tell({ type: 'ERROR', error }), TIME_TO_RETURN);
  };

  const sendFile = async (
    connection: TcpConnection,
    fileName: string,
    path: string,
    hasGone: () => boolean,
  ) => {
    const { size } = await files.details(path);
    await connection.send(bytesOf(headOfAnswer('200 OK', size)));
    let last = 0;
    for (let start = 0; start < size; start += PIECE) {
      if (hasGone()) throw new Error('The connection broke');
      await connection.send(await files.readBytes(path, { start, length: PIECE }));
      const percentage = Math.min(99, Math.floor((100 * (start + PIECE)) / size));
      if (percentage > last) tell({ type: 'DOWNLOAD_PROGRESS', fileName, percentage });
      last = percentage;
    }
  };

  const open = await listenTcp((connection, client) => {
    if (isStranger(client)) {
      connection.close();
      return { onBytes: () => {}, onEnd: () => {} };
    }
    tell({ type: 'CONNECTED', client });
    let received = new Uint8Array();
    let isAnswered = false;
    let hasGone = false;
    let hangUp = (_error?: Error) => {};
    /** Settles when the other side has taken what it wanted, or has lost the connection. */
    const goodbye = new Promise<void>((resolve, reject) => {
      hangUp = (error) => {
        hasGone = true;
        if (error) reject(error);
        else resolve();
      };
    });
    goodbye.catch(() => {});
    const taken = () => Promise.race([goodbye, delay(LAST_BYTES)]);
    const serve = async (request: string) => {
      const [method, target = ''] = request.split(' ');
      const fileName = target.replace(/^\/|\?.*$/g, '');
      const path = served.get(fileName);
      if (path === undefined || method !== 'GET') {
        const isThere = path !== undefined && method === 'HEAD';
        const answer = isThere
          ? headOfAnswer('200 OK', (await files.details(path)).size)
          : headOfAnswer('404 Not Found', 0);
        await connection.send(bytesOf(answer));
        await taken();
        return;
      }
      busy.add(connection);
      try {
        await sendFile(connection, fileName, path, () => hasGone);
        await taken();
        busy.delete(connection);
        tell({ type: 'DOWNLOAD_PROGRESS', fileName, percentage: 100 });
      } catch (error) {
        busy.delete(connection);
        awaitReturn(error);
      }
    };
    return {
      onBytes(bytes) {
        if (isAnswered) return;
        received = joined(received, bytes);
        if (headOf(received)) {
          isAnswered = true;
          serve(textOf(received).split('\r\n')[0] ?? '')
            .catch(() => {})
            .finally(connection.close);
        }
      },
      onEnd: (error) => hangUp(error),
    };
  });
  return {
    port: open.port,
    close() {
      clearTimeout(waiting);
      open.close();
    },
  };
};

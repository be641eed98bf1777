import type { Files } from '../files/files';
import { bytesOf, headOf, joined, textOf } from '../tcp/bytes';
import type { ListenTcp, OpenPort } from '../tcp/listenTcp';
import type { TcpConnection } from '../tcp/tcp';

interface ServerListener {
  onConnection(): void;
  /** Of a file that goes out; 100 once the other side has had time to take the last of it. */
  onPercentage(name: string, percentage: number): void;
}

interface Facilities {
  listenTcp: ListenTcp;
  files: Pick<Files, 'readBytes' | 'list'>;
}

/** Bytes that are read and sent at a time: a file may have hundreds of megabytes. */
const PIECE = 256 * 1024;
/** Milliseconds that the last bytes have to arrive, where the other side doesn't hang up by itself. */
const LAST_BYTES = 2000;

const delay = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

const sizeOf = async ({ list }: Facilities['files'], path: string) => {
  const slash = path.lastIndexOf('/');
  const size = (await list(path.slice(0, slash))).find(({ name }) => name === path.slice(slash + 1))?.size;
  if (size === undefined) {
    throw new Error(`There is no file ${path}`);
  }
  return size;
};

/** Lets devices on the same network fetch these files, by the names that they are given here, and nothing else. */
export const serveFiles = (
  { listenTcp, files }: Facilities,
  served: ReadonlyMap<string, string>,
  { onConnection, onPercentage }: ServerListener,
): Promise<OpenPort> => {
  const answer = async (connection: TcpConnection, request: string, hasGone: () => boolean) => {
    const [method = '', target = ''] = request.split(' ');
    const name = decodeURIComponent(target.replace(/^\/|\?.*$/g, ''));
    const path = served.get(name);
    const isKnown = path !== undefined && (method === 'GET' || method === 'HEAD');
    const size = isKnown ? await sizeOf(files, path) : 0;
    const head = [
      `HTTP/1.1 ${isKnown ? '200 OK' : '404 Not Found'}`,
      `Content-Length: ${size}`,
      'Connection: close',
    ];
    await connection.send(bytesOf(`${head.join('\r\n')}\r\n\r\n`));
    if (!isKnown || method === 'HEAD') {
      return undefined;
    }
    let last = 0;
    let start = 0;
    for (; start < size && !hasGone(); start += PIECE) {
      await connection.send(await files.readBytes(path, { start, length: PIECE }));
      const percentage = Math.min(99, Math.floor((100 * (start + PIECE)) / size));
      if (percentage > last) onPercentage(name, percentage);
      last = percentage;
    }
    return start < size ? undefined : name;
  };

  return listenTcp((connection) => {
    onConnection();
    let received = new Uint8Array();
    let isAnswered = false;
    let hasGone = false;
    let hangUp = (_error?: Error) => {};
    /** Whether the other side has taken what it wanted. */
    const goodbye = new Promise<boolean>((resolve) => {
      hangUp = (error) => {
        hasGone = true;
        resolve(error === undefined);
      };
    });
    const serve = async (request: string) => {
      const name = await answer(connection, request, () => hasGone);
      const isTaken = await Promise.race([goodbye, delay(LAST_BYTES).then(() => true)]);
      if (name !== undefined && isTaken) onPercentage(name, 100);
      connection.close();
    };
    return {
      onBytes(bytes) {
        if (isAnswered) return;
        received = joined(received, bytes);
        if (headOf(received)) {
          isAnswered = true;
          serve(textOf(received).split('\r\n')[0] ?? '').catch(connection.close);
        }
      },
      onEnd: (error) => hangUp(error),
    };
  });
};

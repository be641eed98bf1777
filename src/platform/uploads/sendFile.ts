import type { Files } from '../files/files';
import { lostNetwork } from '../http/lostNetwork';
import { bytesOf, headOf, joined, portOf, requestHead } from '../tcp/bytes';
import type { ConnectTcp } from '../tcp/tcp';

export interface UploadRequest {
  /** Of a device on the boat's network. */
  url: string;
  /** Of the file that is the body. */
  path: string;
  method: 'PUT';
  headers: Record<string, string>;
  onPercentage?(percentage: number): void;
  /** Ends the upload, which then fails. */
  signal?: AbortSignal;
}

interface Facilities {
  connectTcp: ConnectTcp;
  files: Pick<Files, 'readBytes' | 'list'>;
}

/** Bytes that are read and sent at a time: a file may have hundreds of megabytes. */
const PIECE = 256 * 1024;
/** Milliseconds for which the device may take nothing and say nothing: it looks into the file when it has it whole. */
const LONGEST_SILENCE = 60_000;

/** Sends a file to a device. Gives the status of its answer, whatever that is. */
export const sendFile = async (
  { connectTcp, files }: Facilities,
  { url, path, method, headers, onPercentage, signal }: UploadRequest,
): Promise<number> => {
  const address = new URL(url);
  const slash = path.lastIndexOf('/');
  const size = (await files.list(path.slice(0, slash))).find(
    ({ name }) => name === path.slice(slash + 1),
  )?.size;
  if (size === undefined) {
    throw new Error(`There is no file ${path}`);
  }
  const head = requestHead(method, address, {
    ...headers,
    'Content-Length': String(size),
    Connection: 'close',
  });

  return new Promise<number>((resolve, reject) => {
    let isOver = false;
    let received = new Uint8Array();
    const end = (outcome: () => void) => {
      isOver = true;
      clearTimeout(timer);
      connection.close();
      outcome();
    };
    const fail = (cause: unknown) => {
      if (!isOver) end(() => reject(lostNetwork(cause)));
    };
    const wait = () => setTimeout(() => fail(new Error('The device is silent')), LONGEST_SILENCE);
    let timer = wait();
    const send = async () => {
      await connection.send(bytesOf(head));
      for (let start = 0; start < size && !isOver; start += PIECE) {
        await connection.send(await files.readBytes(path, { start, length: PIECE }));
        clearTimeout(timer);
        if (!isOver) {
          timer = wait();
          onPercentage?.(Math.floor((100 * Math.min(size, start + PIECE)) / size));
        }
      }
    };
    const connection = connectTcp(
      { address: address.hostname, port: portOf(address) },
      {
        onOpen: () => void send().catch(fail),
        // It may refuse before it has everything.
        onBytes(bytes) {
          received = joined(received, bytes);
          const answer = headOf(received);
          if (answer && !isOver) end(() => resolve(answer.status));
        },
        onEnd: (error) => fail(error ?? new Error('The device has given no answer')),
      },
    );
    signal?.addEventListener('abort', () => fail(new Error('The upload was cancelled')));
    if (signal?.aborted) fail(new Error('The upload was cancelled'));
  });
};

import type { Files } from '../files/files';
import { lostNetwork } from '../http/lostNetwork';
import { bytesOf, headOf, joined, portOf, requestHead } from '../tcp/bytes';
import type { ConnectTcp } from '../tcp/tcp';
import { formPart } from './formPart';

export interface UploadRequest {
  /** Of a device on the boat's network. */
  url: string;
  /** Of the file that is the body, or a field of it. */
  path: string;
  method: 'PUT' | 'POST';
  headers: Record<string, string>;
  /** The file goes as this field of a form. */
  formField?: string;
  /** Whenever something has gone, also less than a per cent. */
  onPercentage?(percentage: number): void;
  /** Ends the upload, which then fails. */
  signal?: AbortSignal;
}

interface Facilities {
  connectTcp: ConnectTcp;
  files: Pick<Files, 'readBytes' | 'details'>;
}

/** Bytes that are read and sent at a time: a file may have hundreds of megabytes. */
const PIECE = 256 * 1024;

/** Sends a file to a device. Gives the status of its answer, whatever that is. */
export const sendFile = async (
  { connectTcp, files }: Facilities,
  { url, path, method, headers, formField, onPercentage, signal }: UploadRequest,
): Promise<number> => {
  const address = new URL(url);
  const { name, size } = await files.details(path);
  const part = formField === undefined ? undefined : formPart(formField, name);
  const head = requestHead(method, address, {
    ...headers,
    ...(part && { 'Content-Type': part.contentType }),
    'Content-Length': String(size + (part ? part.before.length + part.after.length : 0)),
    Connection: 'close',
  });

  return new Promise<number>((resolve, reject) => {
    let isOver = false;
    let received = new Uint8Array();
    const end = (outcome: () => void) => {
      isOver = true;
      connection.close();
      outcome();
    };
    const fail = (cause: unknown) => {
      if (!isOver) end(() => reject(lostNetwork(cause)));
    };
    const send = async () => {
      await connection.send(bytesOf(head));
      if (part) await connection.send(part.before);
      for (let start = 0; start < size && !isOver; start += PIECE) {
        await connection.send(await files.readBytes(path, { start, length: PIECE }));
        if (!isOver) onPercentage?.(Math.floor((100 * Math.min(size, start + PIECE)) / size));
      }
      if (part && !isOver) await connection.send(part.after);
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

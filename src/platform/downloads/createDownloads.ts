import type { Files } from '../files/files';
import { createTurns } from '../inTurn';
import { isRecord } from '../isRecord';
import type { KeyValueStore } from '../keyValue/keyValue';
import type { Download, DownloadListener, DownloadRequest, Downloads } from './downloads';

/** Brings one file into a path of ours. */
export interface Transfer {
  /** Goes on with what there is. Answers whether the file is whole: it isn't after a pause. */
  run(onProgress: (bytesWritten: number, totalBytes: number) => void): Promise<boolean>;
  pause(): Promise<void>;
  cancel(): void;
}
export type BeginTransfer = (request: DownloadRequest, path: string) => Transfer;

interface Surroundings {
  files: Files;
  keyValue: KeyValueStore;
  beginTransfer: BeginTransfer;
}

const KEY = 'downloads';
type Unfinished = Record<string, Pick<DownloadRequest, 'url' | 'destination'>>;

const isRequest = (value: unknown): value is Unfinished[string] =>
  isRecord(value) && typeof value.url === 'string' && typeof value.destination === 'string';

/** What is damaged counts as not there. */
const unfinishedIn = (text: string): Unfinished => {
  try {
    const stored: Record<string, unknown> = { ...JSON.parse(text) };
    return Object.fromEntries(
      Object.entries(stored).flatMap(([id, request]) => (isRequest(request) ? [[id, request]] : [])),
    );
  } catch {
    return {};
  }
};

export const createDownloads = ({ files, keyValue, beginTransfer }: Surroundings): Downloads => {
  const running = new Map<string, Download>();
  const inTurn = createTurns();

  const readUnfinished = async () => unfinishedIn((await keyValue.get(KEY)) ?? '{}');
  /** Without the note a file is fetched once more, or not again: that is no reason to lose one that is here. */
  const changeUnfinished = (change: (unfinished: Unfinished) => void) =>
    inTurn(async () => {
      const unfinished = await readUnfinished();
      change(unfinished);
      await keyValue.set(KEY, JSON.stringify(unfinished));
    }).catch(() => {});

  const start = (request: DownloadRequest): Download => {
    const { id, url, destination } = request;
    const partial = `${files.temporary}/${encodeURIComponent(id)}.part`;
    const transfer = beginTransfer(request, partial);
    let listener: DownloadListener = {};
    let state: Download['state'] = 'DOWNLOADING';
    let percent = 0;
    let [bytesWritten, totalBytes] = [0, 0];
    // An older one may end after the newer one with its id has begun.
    const end = async (last: typeof state) => {
      state = last;
      if (running.get(id) === download) {
        running.delete(id);
        await changeUnfinished((unfinished) => delete unfinished[id]);
      }
    };
    let runs = 0;
    const run = async (own: number) => {
      // A pause may end what is under way with an error, and late: by then another run may have been wished for.
      const isWanted = () => own === runs && state === 'DOWNLOADING';
      try {
        await files.makeFolder(files.temporary);
        if (!isWanted()) return;
        listener.onBegin?.();
        const isWhole = await transfer.run((...bytes) => {
          [bytesWritten, totalBytes] = bytes;
          percent = totalBytes > 0 ? bytesWritten / totalBytes : 0;
          if (isWanted()) listener.onProgress?.(percent);
        });
        if (isWhole && isWanted()) {
          await files.remove(destination);
          await files.move(partial, destination);
          percent = 1;
          await end('DONE');
          listener.onDone?.();
        }
      } catch (error) {
        if (isWanted()) {
          await end('FAILED');
          // The disk may be full of it.
          await files.remove(partial).catch(() => {});
          listener.onError?.(error instanceof Error ? error : new Error(String(error)));
        }
      }
    };
    // An earlier one with this id would write into the same file.
    let last = Promise.resolve(running.get(id)?.stop()).catch(() => {});
    const begin = () => {
      const own = ++runs;
      last = last.then(() => run(own));
    };
    const download: Download = {
      id,
      get state() {
        return state;
      },
      get percent() {
        return percent;
      },
      get bytesWritten() {
        return bytesWritten;
      },
      get totalBytes() {
        return totalBytes;
      },
      listen: (next) => {
        listener = next;
      },
      async pause() {
        if (state === 'DOWNLOADING') {
          state = 'PAUSED';
          await transfer.pause();
        }
      },
      resume() {
        if (state === 'PAUSED') {
          state = 'DOWNLOADING';
          begin();
        }
      },
      async stop() {
        const wasRunning = running.get(id) === download;
        await Promise.all([end('STOPPED'), transfer.cancel()]);
        if (wasRunning) await files.remove(partial);
      },
    };
    running.set(id, download);
    if (!request.headers) {
      changeUnfinished((unfinished) => {
        unfinished[id] = { url, destination };
      });
    }
    // The caller says who listens before anything happens.
    begin();
    return download;
  };

  return {
    start,
    async existing() {
      const unfinished = await inTurn(readUnfinished);
      for (const [id, request] of Object.entries(unfinished)) {
        if (!running.has(id)) start({ id, ...request });
      }
      return [...running.values()];
    },
  };
};

import type { Device } from '../device/device';
import type { Files } from '../files/files';
import { createTurns } from '../inTurn';
import { isRecord } from '../isRecord';
import type { KeyValueStore } from '../keyValue/keyValue';
import { createCarrier } from '../lanes';
import type { Download, DownloadListener, DownloadRequest, Downloads } from './downloads';

/** Brings one file into a path of ours. */
export interface Transfer {
  /** Goes on with what lies at the path. Answers whether the file is whole: it isn't after a pause. */
  run(onProgress: (bytesWritten: number, totalBytes: number) => void): Promise<boolean>;
  /** What has come stays at the path. */
  pause(): Promise<void>;
  cancel(): void;
}
export type BeginTransfer = (request: DownloadRequest, path: string) => Transfer;

interface Surroundings {
  device: Pick<Device, 'os'>;
  files: Files;
  keyValue: KeyValueStore;
  beginTransfer: BeginTransfer;
}

/** Bytes. With less room than that, what has come of a file is what fills the device. */
const LEAST_ROOM = 10_000_000;

const KEY = 'downloads';
interface Note extends Pick<DownloadRequest, 'url' | 'destination' | 'isLasting'> {
  /** Nobody goes on with it until it is wished for again. */
  hasFailed?: boolean;
}
type Unfinished = Record<string, Note>;

const isNote = (value: unknown): value is Note =>
  isRecord(value) && typeof value.url === 'string' && typeof value.destination === 'string';

/** What is damaged counts as not there. */
const unfinishedIn = (text: string): Unfinished => {
  try {
    const stored: Record<string, unknown> = { ...JSON.parse(text) };
    return Object.fromEntries(
      Object.entries(stored).flatMap(([id, request]) => (isNote(request) ? [[id, request]] : [])),
    );
  } catch {
    return {};
  }
};

export const createDownloads = ({ device, files, keyValue, beginTransfer }: Surroundings): Downloads => {
  const running = new Map<string, Download>();
  const inTurn = createTurns();
  const carry = createCarrier(device);

  const readUnfinished = async () => unfinishedIn((await keyValue.get(KEY)) ?? '{}');
  /** Without the note a file is fetched once more, or not again: that is no reason to lose one that is here. */
  const changeUnfinished = (change: (unfinished: Unfinished) => void) =>
    inTurn(async () => {
      const unfinished = await readUnfinished();
      change(unfinished);
      await keyValue.set(KEY, JSON.stringify(unfinished));
    }).catch(() => {});

  const partOf = (id: string) => `${files.temporary}/${encodeURIComponent(id)}.part`;
  /** Where the phone refuses, the next one with this id does it. */
  const removePart = (id: string) => files.remove(partOf(id)).catch(() => {});
  /** Answers whether what an earlier one with this id has left is of the same file. */
  const note = async ({ id, url, destination, headers, isLasting }: DownloadRequest) => {
    let isSame = false;
    await changeUnfinished((unfinished) => {
      isSame = isLasting === true && unfinished[id]?.url === url;
      if (headers) delete unfinished[id];
      else unfinished[id] = { url, destination, isLasting };
    });
    return isSame;
  };
  /** Whether the next one can go on with what has come. */
  const isOfUse = async ({ headers, isLasting }: DownloadRequest) =>
    isLasting === true && !headers && (await files.freeSpace()) >= LEAST_ROOM;

  const start = (request: DownloadRequest, isPaused = false): Download => {
    const { id, destination } = request;
    const partial = partOf(id);
    const transfer = beginTransfer(request, partial);
    let listener: DownloadListener = {};
    let state: Download['state'] = isPaused ? 'PAUSED' : 'DOWNLOADING';
    let percent = 0;
    let [bytesWritten, totalBytes] = [0, 0];
    // An older one may end after the newer one with its id has begun.
    const end = async (last: typeof state, change: Parameters<typeof changeUnfinished>[0]) => {
      state = last;
      if (running.get(id) === download) {
        running.delete(id);
        await changeUnfinished(change);
      }
    };
    const forget = (unfinished: Unfinished) => {
      delete unfinished[id];
    };
    const fail = async (error: unknown) => {
      const isKept = await isOfUse(request).catch(() => false);
      if (isKept) await transfer.pause().catch(() => {});
      else transfer.cancel();
      if (state !== 'DOWNLOADING') return;
      await end('FAILED', (unfinished) => {
        const noted = unfinished[id];
        if (isKept && noted) noted.hasFailed = true;
        else forget(unfinished);
      });
      if (!isKept) await removePart(id);
      listener.onError?.(error instanceof Error ? error : new Error(String(error)));
    };
    let runs = 0;
    const run = async (own: number) => {
      // A pause may end what is under way with an error, and late: by then another run may have been wished for.
      const isWanted = () => own === runs && state === 'DOWNLOADING';
      try {
        await ready;
        if (!isWanted()) return;
        const isWhole = await carry(request.url, async (onNews) => {
          if (!isWanted()) return false;
          listener.onBegin?.();
          return transfer.run((...bytes) => {
            [bytesWritten, totalBytes] = bytes;
            onNews(totalBytes > 0);
            percent = totalBytes > 0 ? bytesWritten / totalBytes : 0;
            if (isWanted()) listener.onProgress?.(percent);
          });
        });
        if (isWhole && isWanted()) {
          await files.remove(destination);
          await files.move(partial, destination);
          percent = 1;
          await end('DONE', forget);
          listener.onDone?.();
        }
      } catch (error) {
        if (isWanted()) await fail(error);
      }
    };
    let last = Promise.resolve();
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
        await Promise.all([end('STOPPED', forget), transfer.cancel()]);
        if (wasRunning) await removePart(id);
      },
    };
    // An earlier one with this id would write into the same file.
    const earlier = Promise.resolve(running.get(id)?.stop()).catch(() => {});
    running.set(id, download);
    const canGoOn = note(request);
    const prepare = async () => {
      await earlier;
      await files.makeFolder(files.temporary);
      if (!(await canGoOn)) await files.remove(partial);
    };
    const ready = prepare();
    // The caller says who listens before anything happens.
    if (!isPaused) begin();
    return download;
  };

  return {
    start: (request) => start(request),
    async existing() {
      const unfinished = await inTurn(readUnfinished);
      for (const [id, { hasFailed, ...request }] of Object.entries(unfinished)) {
        if (!running.has(id) && !hasFailed) start({ id, ...request }, true);
      }
      return [...running.values()];
    },
    async discard(id) {
      await running.get(id)?.stop();
      await changeUnfinished((unfinished) => delete unfinished[id]);
      await removePart(id);
    },
  };
};

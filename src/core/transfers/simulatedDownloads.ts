import { delay } from '@/measures/time';
import { platform } from '@/platform';
import type { Download, DownloadListener, Downloads } from '@/platform/downloads/downloads';
import { DEBUG_BACKGROUND_DOWNLOADER_SIMULATOR_MOCKING_ERROR } from '../developer/switches';

const EXPECTED_SIZE = 2000;
const START_TIMEOUT = 500;
const PROCESS_INTERVAL = 1000;
const PROCESS_STEPS = 4;
const FAILS_AFTER = DEBUG_BACKGROUND_DOWNLOADER_SIMULATOR_MOCKING_ERROR ? 3 : undefined;

/** The letter F, over and over. */
const CONTENT = Array(EXPECTED_SIZE / 2)
  .fill(70)
  .join();

/** Downloads without a server, for whoever works on what they lead to. They take five seconds. */
export const createSimulatedDownloads = (): Downloads => {
  const held = new Set<Download>();
  return {
    start({ id, destination }) {
      let listener: DownloadListener = {};
      let state: Download['state'] = 'DOWNLOADING';
      let step = 1;
      const run = async () => {
        for (; state === 'DOWNLOADING' && step <= (FAILS_AFTER ?? PROCESS_STEPS); step += 1) {
          listener.onProgress?.(step / PROCESS_STEPS);
          await delay(PROCESS_INTERVAL);
        }
        if (state !== 'DOWNLOADING') return;
        held.delete(download);
        if (FAILS_AFTER) {
          state = 'FAILED';
          listener.onError?.(new Error('Mock download fail'));
        } else {
          await platform().files.writeText(destination, CONTENT);
          state = 'DONE';
          listener.onDone?.();
        }
      };
      const download: Download = {
        id,
        get state() {
          return state;
        },
        get percent() {
          return (step - 1) / PROCESS_STEPS;
        },
        get bytesWritten() {
          return EXPECTED_SIZE * download.percent;
        },
        totalBytes: EXPECTED_SIZE,
        listen: (next) => {
          listener = next;
        },
        pause: async () => {
          state = 'PAUSED';
        },
        resume: () => {
          state = 'DOWNLOADING';
          run();
        },
        stop: async () => {
          state = 'STOPPED';
          held.delete(download);
        },
      };
      held.add(download);
      delay(START_TIMEOUT).then(() => {
        listener.onBegin?.();
        return run();
      });
      return download;
    },
    existing: async () => [...held],
    discard: async (id) => {
      for (const download of held) if (download.id === id) await download.stop();
    },
  };
};

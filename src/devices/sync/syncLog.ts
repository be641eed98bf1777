/*
 * Times a sync and writes its figures and differences to the development log, all behind one
 * switch. A caller keeps what startPerfmonitor returns and hands it to endPerfmonitor, so no
 * timing state lives here and measurements may overlap.
 */
import { LOG_SYNC_PERFORMANCE } from '@/core/developer/switches';
import { devLog, devWarn } from '@/core/liveLog/developmentLog';
import type { SyncDiff } from './comparing/diff';

// For developers who look at how a sync came to its result, and how long it took.

export const log = (text: string) => {
  if (LOG_SYNC_PERFORMANCE) {
    devLog(text);
  }
};

const readable = (value: unknown) => JSON.stringify(value, null, 2);

interface Measured {
  title: string;
  start_timestamp: number;
}
export const startPerfmonitor = (title: string): Measured => ({ title, start_timestamp: Date.now() });
export const endPerfmonitor = (measured: Measured) => {
  const end_timestamp = Date.now();
  const time_elapsed = end_timestamp - measured.start_timestamp;
  // 1500 ms gives 1.5 seconds and 0.025 minutes.
  const seconds_elapsed = time_elapsed / 1000;
  const result = {
    ...measured,
    end_timestamp,
    time_elapsed,
    seconds_elapsed,
    minutes_elapsed: seconds_elapsed / 60,
  };
  log(`Perf: ${measured.title}:`);
  log(readable(result));
  return result;
};

const diffSummary = ({ found, changed, deleted, revived }: SyncDiff) =>
  Object.entries({ found, changed, deleted, revived })
    .map(([name, items]) => `${name}(${items.length})`)
    .join('\n');

export const logDiffs = (title: string, diff: SyncDiff) => {
  // Checked before the text is built, so that a large diff isn't turned into JSON while the switch
  // is off.
  if (LOG_SYNC_PERFORMANCE) {
    devWarn(`${title}\n${diffSummary(diff)}\n${readable(diff)}`);
  }
};

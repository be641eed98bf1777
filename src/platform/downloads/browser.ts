import type { BoatRelay } from '../boatRelay/boatRelay';
import { files } from '../files/browser';
import { isAboard } from '../tcp/bytes';
import type { BeginTransfer, Transfer } from './createDownloads';

const PARTIAL_CONTENT = 206;
/** The server was asked for what follows the last byte. */
const NOTHING_LEFT = 416;

/** Bytes that are worth being kept for a page that may be closed. */
const WORTH_KEEPING = 8_000_000;

/** What comes is gathered in memory. Each time that it has doubled it is kept, and when nothing more comes. */
export const createBeginTransfer =
  ({ webOf }: Pick<BoatRelay, 'webOf'>): BeginTransfer =>
  ({ url, headers, isLasting }, path) => {
    let abort = new AbortController();
    let isCancelled = false;
    const fetchPart = async (start: number, signal: AbortSignal) => {
      const range = start > 0 ? { Range: `bytes=${start}-` } : undefined;
      const answer = await fetch(isAboard(url) ? await webOf(url) : url, {
        headers: { ...headers, ...range },
        credentials: 'omit',
        // What changes must not come from what the browser keeps: an old list would take the place of a new one.
        cache: isLasting ? 'default' : 'no-cache',
        signal,
      });
      if (answer.status === NOTHING_LEFT && start > 0) {
        return fetchPart(0, signal);
      }
      if (!answer.ok || !answer.body) {
        throw new Error(`HTTP ${answer.status}`);
      }
      return { answer, body: answer.body };
    };
    const bring = async (onProgress: Parameters<Transfer['run']>[0], signal: AbortSignal) => {
      const before = (await files.exists(path)) ? [new Uint8Array(await files.readBytes(path))] : [];
      const { answer, body } = await fetchPart(before[0]?.length ?? 0, signal);
      const parts = answer.status === PARTIAL_CONTENT ? before : [];
      let come = parts[0]?.length ?? 0;
      let kept = come;
      const keep = async () => {
        const address = URL.createObjectURL(new Blob(parts));
        await files.copy(address, path);
        URL.revokeObjectURL(address);
        kept = come;
      };
      const total = come + Number(answer.headers.get('content-length'));
      let told: [bytesWritten: number, totalBytes: number] = [0, 0];
      const reader = body.getReader();
      try {
        for (let next = await reader.read(); !next.done; next = await reader.read()) {
          parts.push(next.value);
          come += next.value.length;
          // The length of what comes compressed is another one.
          if (total >= come) told = [come, total];
          onProgress(...told);
          if (come >= 2 * kept + WORTH_KEEPING) await keep();
        }
      } finally {
        if (!isCancelled) await keep();
      }
      return true;
    };
    let last: Promise<unknown> = Promise.resolve();
    return {
      run(onProgress) {
        abort = new AbortController();
        const run = bring(onProgress, abort.signal);
        last = run.catch(() => {});
        return run;
      },
      async pause() {
        abort.abort();
        await last;
      },
      cancel() {
        isCancelled = true;
        abort.abort();
      },
    };
  };

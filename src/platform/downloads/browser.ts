import type { BoatRelay } from '../boatRelay/boatRelay';
import { files } from '../files/browser';
import { isAboard } from '../tcp/bytes';
import type { BeginTransfer } from './createDownloads';

const PARTIAL_CONTENT = 206;

/** What has come stays in memory until it is whole. */
export const createBeginTransfer =
  ({ webOf }: Pick<BoatRelay, 'webOf'>): BeginTransfer =>
  ({ url, headers }, path) => {
    let parts: Uint8Array<ArrayBuffer>[] = [];
    let abort = new AbortController();
    const count = () => parts.reduce((sum, part) => sum + part.length, 0);
    return {
      async run(onProgress) {
        abort = new AbortController();
        const { signal } = abort;
        const range = parts.length > 0 ? { Range: `bytes=${count()}-` } : undefined;
        const answer = await fetch(isAboard(url) ? await webOf(url) : url, {
          headers: { ...headers, ...range },
          credentials: 'omit',
          signal,
        });
        if (!answer.ok || !answer.body) {
          throw new Error(`HTTP ${answer.status}`);
        }
        if (answer.status !== PARTIAL_CONTENT) parts = [];
        let come = count();
        const total = come + Number(answer.headers.get('content-length'));
        let told: [bytesWritten: number, totalBytes: number] = [0, 0];
        const reader = answer.body.getReader();
        for (let next = await reader.read(); !next.done; next = await reader.read()) {
          parts.push(next.value);
          come += next.value.length;
          // The length of what comes compressed is another one.
          if (total >= come) told = [come, total];
          onProgress(...told);
        }
        const address = URL.createObjectURL(new Blob(parts));
        await files.copy(address, path);
        URL.revokeObjectURL(address);
        return true;
      },
      pause: async () => abort.abort(),
      cancel: () => abort.abort(),
    };
  };

import { ageOf, delay } from '@/measures/time';
import { platform } from '@/platform';
import { fetchFile } from './fetchFile';
import { createListReader } from './listReader';

/** Bytes of a file that are read at once. */
const PORTION = 300_000;
/** Milliseconds of reading after which a hand on the screen has its turn. */
const TURN = 50;

/**
 * Brings a list into a file, and hands over its records one by one as they are read from there: in the phone's memory there is never
 * more than one of them. Answers whether the list was whole. Only then it tells anything of what isn't in it.
 */
export const fetchInPieces = async (
  url: string,
  { headers, signal }: { headers: Record<string, string>; signal: AbortSignal },
  file: string,
  take: (record: unknown) => Promise<void>,
): Promise<boolean> => {
  const { files } = platform();
  try {
    await fetchFile(url, file, { headers, signal, isAwaited: true });
    const { size } = await files.details(file);
    const list = createListReader();
    const decoder = new TextDecoder();
    let begun = Date.now();
    for (let start = 0; start < size && !signal.aborted; start += PORTION) {
      const bytes = await files.readBytes(file, { start, length: PORTION });
      for (const text of list.take(decoder.decode(bytes, { stream: true }))) {
        await take(JSON.parse(text));
      }
      if (ageOf(begun) > TURN) {
        await delay(1);
        begun = Date.now();
      }
    }
    return list.isWhole();
  } finally {
    await files.remove(file).catch(() => {});
  }
};

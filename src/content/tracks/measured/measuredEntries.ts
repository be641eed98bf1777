import { perRun } from '@/core/store/holder';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import type { Measured } from './nameOf';

// What was measured along long tracks lies on the disk, in an entry for each, which never changes. Its text is cut into pieces:
// a day's would take a phone's memory several times on its way. The first one tells how many there are.

const entries = perRun(() => platform().openEntries('measuredTracks'));

const pieceOf = (name: string, index: number) => (index === 0 ? name : `${name}.${index}`);

/** Null where it lacks, or some of it does. */
export const readMeasured = async (name: string): Promise<Measured | null> => {
  const [, count, beginning = ''] = /^(\d+) (.*)$/s.exec((await entries().read(name)) ?? '') ?? [];
  const texts = [beginning];
  for (let index = 1; index < Number(count); index++) {
    texts.push((await entries().read(pieceOf(name, index))) ?? '');
  }
  try {
    const measured: unknown = JSON.parse(texts.join(''));
    return isRecord(measured) ? measured : null;
  } catch {
    return null;
  }
};

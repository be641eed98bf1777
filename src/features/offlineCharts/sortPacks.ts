import type { OfflinePack } from './offlinePack';

/** The last word, when that is a number, and what stands before it. */
const splitTitle = (title: string) => {
  const words = title.split(/[\s,]+/);
  return { number: Number(words.pop()), before: words.join(' ') };
};

/** Areas that are counted, such as "Area 2" and "Area 10", follow each other by their numbers. */
export const sortFunc = (a: Pick<OfflinePack, 'title'>, b: Pick<OfflinePack, 'title'>): number => {
  const [first, second] = [splitTitle(a.title), splitTitle(b.title)];
  if (Number.isNaN(first.number) || Number.isNaN(second.number)) {
    return a.title.localeCompare(b.title);
  }
  return first.before === second.before
    ? first.number - second.number
    : first.before.localeCompare(second.before);
};

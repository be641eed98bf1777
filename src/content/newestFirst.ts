import type { Item } from './item';

/** A copy of the list by the time of creation. Each time is read once: a comparison would read it a dozen times. */
export const newestFirst = <Kind extends Item>(items: readonly Kind[]): Kind[] =>
  items
    .map((item): [time: number, item: Kind] => [Date.parse(item.created_at ?? '') || 0, item])
    .sort(([a], [b]) => b - a)
    .map(([, item]) => item);

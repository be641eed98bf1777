import type { Item } from '@/core/items/item';
import { orderBy } from './orderBy';

/** By the time of creation. */
export const newestFirst = <Kind extends Item>(items: readonly Kind[]): Kind[] =>
  orderBy(
    items,
    ({ created_at }) => Date.parse(created_at ?? '') || 0,
    (one, other) => other - one,
  );

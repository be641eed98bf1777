/** A sorted copy of a list. Each key is read once: a comparison would read it a dozen times. */
export const orderBy = <Kind, Key>(
  items: readonly Kind[],
  keyOf: (item: Kind) => Key,
  compare: (one: Key, other: Key) => number,
): Kind[] =>
  items
    .map((item): [key: Key, item: Kind] => [keyOf(item), item])
    .sort(([one], [other]) => compare(one, other))
    .map(([, item]) => item);

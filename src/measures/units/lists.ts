/** Groups stand in the order in which their value first occurs: a plain record would put whole numbers first. */
export const groupByKey = <Item extends object, Key extends keyof Item>(
  items: readonly Item[],
  key: Key,
): Map<string, Item[]> => {
  const groups = new Map<string, Item[]>();
  for (const item of items) {
    const value = String(item[key]);
    const group = groups.get(value);
    if (group) {
      group.push(item);
    } else {
      groups.set(value, [item]);
    }
  }
  return groups;
};

/** Keeps the first item of each value; all items without a value count as one. */
export const filterDuplications = <Item extends object>(items: readonly Item[], key: keyof Item): Item[] => {
  const seen = new Set<unknown>();
  return items.filter((item) => {
    const isNew = !seen.has(item[key]);
    seen.add(item[key]);
    return isNew;
  });
};

/** Thins a track's speeds evenly to what a graph can show. The first one always stays. */
export const filterSpeedPoints = <Track extends { speed_distribution: readonly unknown[] }>(
  track: Track,
  maximum = 100,
): Track => {
  const speeds = track.speed_distribution;
  if (speeds.length <= maximum) {
    return track;
  }
  const step = Math.floor(speeds.length / maximum) + 1;
  return { ...track, speed_distribution: speeds.filter((_, index) => index % step === 0) };
};

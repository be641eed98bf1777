import type { Feature, FeatureCollection } from 'geojson';
import type { GeoJSONSourceDiff } from 'maplibre-gl';

/** Beyond this share of the features it is quicker to hand over all of them. */
const MOST_CHANGES = 0.2;

type Index = Map<string | number, Feature>;

/** Nothing where one has no id, or two have the same. */
const indexOf = (features: readonly Feature[]): Index | undefined => {
  const known: Index = new Map();
  for (const feature of features) {
    if (feature.id === undefined || known.has(feature.id)) {
      return undefined;
    }
    known.set(feature.id, feature);
  }
  return known;
};

/** Collections whose features all have ids of their own. */
const identified = new WeakSet<FeatureCollection>();

/** Most changes touch a few features of thousands, close together: the others are the same objects at both ends. */
const differingPart = (one: readonly Feature[], other: readonly Feature[]) => {
  const shorter = Math.min(one.length, other.length);
  let start = 0;
  while (start < shorter && one[start] === other[start]) {
    start += 1;
  }
  let end = 0;
  while (end < shorter - start && one.at(-1 - end) === other.at(-1 - end)) {
    end += 1;
  }
  return [one.slice(start, one.length - end), other.slice(start, other.length - end)] as const;
};

/**
 * What has changed between two collections that share their unchanged features. Null when the whole new one is
 * the better answer: features without an id, another order, or too many changes.
 */
export const featureChanges = (
  earlier: FeatureCollection,
  next: FeatureCollection,
): GeoJSONSourceDiff | null => {
  if (!identified.has(earlier) && indexOf(earlier.features)) {
    identified.add(earlier);
  }
  const [before, after] = differingPart(earlier.features, next.features);
  const [old, now] = [indexOf(before), indexOf(after)];
  if (!identified.has(earlier) || !old || !now || earlier.features.length * next.features.length === 0) {
    return null;
  }
  identified.add(next);
  const remove = [...old.keys()].filter((id) => !now.has(id));
  // Adding one that is there takes its place.
  const add = after.filter((feature) => feature.id !== undefined && old.get(feature.id) !== feature);
  return add.length + remove.length > MOST_CHANGES * next.features.length ? null : { add, remove };
};

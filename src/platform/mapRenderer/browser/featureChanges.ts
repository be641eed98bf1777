import type { Feature, FeatureCollection } from 'geojson';
import type { GeoJSONSourceDiff } from 'maplibre-gl';

/** Beyond this share of the features it is quicker to hand over all of them. */
const MOST_CHANGES = 0.2;

type Index = Map<string | number, Feature>;

const indexOf = ({ features }: FeatureCollection): Index | null => {
  const known: Index = new Map();
  for (const feature of features) {
    if (feature.id === undefined || known.has(feature.id)) {
      return null;
    }
    known.set(feature.id, feature);
  }
  return known;
};

/** Kept, as each collection is compared twice: with the one before it, and with the one after. */
const indexes = new WeakMap<FeatureCollection, Index | null>();
const byId = (collection: FeatureCollection): Index | null => {
  const kept = indexes.get(collection);
  const index = kept === undefined ? indexOf(collection) : kept;
  indexes.set(collection, index);
  return index;
};

/**
 * What has changed between two collections that share their unchanged features. Null when the whole new one is
 * the better answer: features without an id, another order, or too many changes.
 */
export const featureChanges = (
  earlier: FeatureCollection,
  next: FeatureCollection,
): GeoJSONSourceDiff | null => {
  const [old, now] = [byId(earlier), byId(next)];
  if (!old || !now || now.size === 0 || old.size === 0) {
    return null;
  }
  const remove = [...old.keys()].filter((id) => !now.has(id));
  // Adding one that is there takes its place.
  const add = next.features.filter((feature) => feature.id !== undefined && old.get(feature.id) !== feature);
  return add.length + remove.length > MOST_CHANGES * now.size ? null : { add, remove };
};

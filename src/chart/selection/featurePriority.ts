import type { Position } from '@/measures/geodesy';
import { addDistanceToPlaces } from '@/measures/units';
import { kindOf } from './featureKinds';
import type { MapFeature } from './selectionActions';

type PointFeature = MapFeature & { geometry: { type: 'Point'; coordinates: Position } };

const isPoint = (feature: MapFeature): feature is PointFeature => feature.geometry?.type === 'Point';
const isLine = ({ geometry }: MapFeature) => geometry?.type === 'LineString';

export const getPoints = (features: MapFeature[]) => features.filter(isPoint);
export const getLineStringFeatures = (features: MapFeature[]) => features.filter(isLine);

/** With the distance of each from where the user pressed, the nearest first. */
const nearestFirst = <Feature extends MapFeature>(features: readonly Feature[], pressed: Position) =>
  addDistanceToPlaces(
    features.filter((feature): feature is Feature & PointFeature => isPoint(feature)),
    pressed,
  ).sort((a, b) => (a.distance ?? 0) - (b.distance ?? 0));

/** Points before lines, however close a line runs. */
export const getSortedFeaturesByPriority = <Feature extends MapFeature>(
  features: readonly Feature[] = [],
  pressed: Position,
): Feature[] => [...nearestFirst(features, pressed), ...features.filter(isLine)];

export const getTopPriorityFeature = (
  features: readonly MapFeature[] = [],
  pressed: Position,
): MapFeature | undefined => nearestFirst(features, pressed)[0] ?? features[0];

/** One thing may be drawn in several layers, and each of them reports it. */
export const withoutTwins = (features: readonly MapFeature[]) => {
  const seen = new Set<string>();
  return features.filter((feature) => {
    const { _id, navily_id, tide_id } = feature.properties ?? {};
    const id = _id ?? navily_id ?? tide_id;
    const key = `${kindOf(feature)} ${id}`;
    const isNew = id === undefined || !seen.has(key);
    seen.add(key);
    return isNew;
  });
};

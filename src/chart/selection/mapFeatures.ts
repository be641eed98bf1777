import type { Position } from '@/measures/geodesy';
import { addDistanceToPlaces } from '@/measures/units';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import { AUTO_ROUTE_FEATURES, EDITABLE_ROUTE_FEATURES, ORVANE_QUERY_FEATURES } from '../mapConstants';
import { geometryOf } from './selectedItem';
import type { MapFeature } from './selectionActions';

/** What the renderer has found, without shapes that can't be selected. */
export const toMapFeatures = (found: FoundFeature[]): MapFeature[] =>
  found.map(({ type, geometry, properties }) => ({
    type,
    geometry: geometryOf(geometry.coordinates),
    properties,
  }));

/** Half the side of the square, in points, in which a finger meets something. */
export const INSPECTOR_HIT_SLOP_VALUE = 21;
/** Metres: how far around a press chart objects are looked for at zoom 1. */
export const MAX_SELECTION_PADDING = 655360;

export const TIDE_STATION_FEATURE = ORVANE_QUERY_FEATURES.TIDE_STATION;
export const CURRENT_STATION_FEATURE = ORVANE_QUERY_FEATURES.CURRENT_STATION;

/** What the mini inspector draws at the selection. */
export const POINT_TYPE = 'MINI_INSPECTOR/POINT';
export const BEARING_TYPE = 'MINI_INSPECTOR/BEARING';

export const kindOf = ({ properties }: MapFeature): string | undefined =>
  typeof properties?.type === 'string' ? properties.type : undefined;

const editableKinds: string[] = Object.values(EDITABLE_ROUTE_FEATURES);
const selectableKinds: string[] = [
  ...editableKinds,
  ...Object.values(ORVANE_QUERY_FEATURES),
  ...Object.values(AUTO_ROUTE_FEATURES),
];

const isOfKind = (kinds: string[]) => (feature: MapFeature) => kinds.includes(kindOf(feature) ?? '');
const isSelectable = isOfKind(selectableKinds);

export const getSelectableFeatures = (features: MapFeature[]) => features.filter(isSelectable);
export const getNonSelectableFeatures = (features: MapFeature[]) =>
  features.filter((feature) => !isSelectable(feature));
export const getEditRouteFeature = (features: MapFeature[]) => features.filter(isOfKind(editableKinds));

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

import { AUTO_ROUTE_FEATURES, EDITABLE_ROUTE_FEATURES, ORVANE_QUERY_FEATURES } from '../mapConstants';
import type { MapFeature } from './selectionActions';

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

import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import { geometryOf } from './selectedItem';
import type { MapFeature } from './selectionActions';

/** What the renderer has found, without shapes that can't be selected. */
export const toMapFeatures = (found: FoundFeature[]): MapFeature[] =>
  found.map(({ type, geometry, properties }) => ({
    type,
    geometry: geometryOf(geometry.coordinates),
    properties,
  }));

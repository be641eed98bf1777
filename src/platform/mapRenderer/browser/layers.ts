import type { AddLayerObject, FilterSpecification, Map as GlMap } from 'maplibre-gl';
import { splitStyle } from '../layerStyle';
import type { MapLayerProps } from '../mapRenderer';

export interface Layer extends MapLayerProps {
  source?: string;
}

const toFilter = (filter: unknown[] | undefined) => filter as FilterSpecification | undefined;

export const specificationOf = (layer: Layer): AddLayerObject => {
  const { id, type, source, sourceLayerID, filter, minZoomLevel, maxZoomLevel, style } = layer;
  // The renderer types each kind of layer for itself; ours are checked where they are written.
  return {
    id,
    type,
    ...splitStyle(style),
    ...(source && { source }),
    ...(sourceLayerID && { 'source-layer': sourceLayerID }),
    ...(filter && { filter }),
    ...(minZoomLevel !== undefined && { minzoom: minZoomLevel }),
    ...(maxZoomLevel !== undefined && { maxzoom: maxZoomLevel }),
  } as AddLayerObject;
};

const LEAST_ZOOM = 0;
const MOST_ZOOM = 24;

/** Tells the map of what has changed in a layer, and of nothing else. */
export const restyleLayer = (map: GlMap, drawn: Layer, { id, ...next }: Layer) => {
  if (drawn.style !== next.style) {
    const [earlier, now] = [splitStyle(drawn.style), splitStyle(next.style)];
    for (const property of new Set([...Object.keys(earlier.paint), ...Object.keys(now.paint)])) {
      if (earlier.paint[property] !== now.paint[property]) {
        map.setPaintProperty(id, property, now.paint[property]);
      }
    }
    for (const property of new Set([...Object.keys(earlier.layout), ...Object.keys(now.layout)])) {
      if (earlier.layout[property] !== now.layout[property]) {
        map.setLayoutProperty(id, property, now.layout[property]);
      }
    }
  }
  if (drawn.filter !== next.filter) {
    map.setFilter(id, toFilter(next.filter));
  }
  if (drawn.minZoomLevel !== next.minZoomLevel || drawn.maxZoomLevel !== next.maxZoomLevel) {
    map.setLayerZoomRange(id, next.minZoomLevel ?? LEAST_ZOOM, next.maxZoomLevel ?? MOST_ZOOM);
  }
};

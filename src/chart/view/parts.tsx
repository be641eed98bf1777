import { platform } from '@/platform';
import type {
  MapLayerProps,
  RasterSourceProps,
  ShapeSourceProps,
  StyleSourceProps,
} from '@/platform/mapRenderer/mapRenderer';

// What can stand in a map. The device's renderer draws it.

export type { MapLayerStyle } from '@/platform/mapRenderer/mapRenderer';

export const ShapeSource = (props: ShapeSourceProps) => {
  const { ShapeSource: Source } = platform().mapRenderer;
  return <Source {...props} />;
};
/** A source of the chart itself, to draw more from it. */
export const StyleSource = (props: StyleSourceProps) => {
  const { StyleSource: Source } = platform().mapRenderer;
  return <Source {...props} />;
};
export const RasterSource = (props: RasterSourceProps) => {
  const { RasterSource: Source } = platform().mapRenderer;
  return <Source {...props} />;
};
export const MapLayer = (props: MapLayerProps) => {
  const { MapLayer: Layer } = platform().mapRenderer;
  return <Layer {...props} />;
};

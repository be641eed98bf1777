import { MercatorCoordinate } from 'maplibre-gl';
import type { Edges } from '../mapRenderer';

const TILE_SIZE = 512;

/**
 * The camera that shows a rectangle of the earth with some room around it, in the part of the map that its inset
 * leaves. The renderer's own way counts from the inset that it has at the moment, and would jump to another one.
 */
export const cameraFor = (
  [southWest, northEast]: [[number, number], [number, number]],
  { width, height }: { width: number; height: number },
  [insetTop, insetRight, insetBottom, insetLeft]: Edges,
  [top, right, bottom, left]: Edges,
) => {
  const [a, b] = [MercatorCoordinate.fromLngLat(southWest), MercatorCoordinate.fromLngLat(northEast)];
  const freeWidth = Math.max(width - insetLeft - insetRight - left - right, 1);
  const freeHeight = Math.max(height - insetTop - insetBottom - top - bottom, 1);
  const scale = Math.min(freeWidth / Math.abs(b.x - a.x), freeHeight / Math.abs(b.y - a.y));
  const center = new MercatorCoordinate(
    (a.x + b.x) / 2 - (left - right) / 2 / scale,
    (a.y + b.y) / 2 - (top - bottom) / 2 / scale,
  ).toLngLat();
  return { center, zoom: Math.log2(scale / TILE_SIZE) };
};

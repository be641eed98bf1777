import { MercatorCoordinate } from 'maplibre-gl';
import type { Edges } from '../mapRenderer';

const TILE_SIZE = 512;

interface Shown {
  width: number;
  height: number;
  /** What covers the map. */
  inset: { top: number; right: number; bottom: number; left: number };
  /** Degrees clockwise from north. */
  bearing: number;
}

/**
 * The camera that shows a rectangle of the earth with some room around it, in the part of the map that its inset
 * leaves. The renderer's own way counts from the inset that it has at the moment, and would jump to another one.
 */
export const cameraFor = (
  [southWest, northEast]: [[number, number], [number, number]],
  { width, height, inset, bearing }: Shown,
  [top, right, bottom, left]: Edges,
) => {
  const [a, b] = [MercatorCoordinate.fromLngLat(southWest), MercatorCoordinate.fromLngLat(northEast)];
  const [east, south] = [Math.abs(b.x - a.x), Math.abs(b.y - a.y)];
  const [sine, cosine] = [Math.sin((bearing * Math.PI) / 180), Math.cos((bearing * Math.PI) / 180)];
  const freeWidth = Math.max(width - inset.left - inset.right - left - right, 1);
  const freeHeight = Math.max(height - inset.top - inset.bottom - top - bottom, 1);
  // A turned map needs more room for the same rectangle.
  const scale = Math.min(
    freeWidth / (east * Math.abs(cosine) + south * Math.abs(sine)),
    freeHeight / (east * Math.abs(sine) + south * Math.abs(cosine)),
  );
  const [aside, down] = [(right - left) / 2 / scale, (bottom - top) / 2 / scale];
  const center = new MercatorCoordinate(
    (a.x + b.x) / 2 + aside * cosine - down * sine,
    (a.y + b.y) / 2 + aside * sine + down * cosine,
  ).toLngLat();
  return { center, zoom: Math.log2(scale / TILE_SIZE) };
};

import type { Feature } from '@maplibre/vt-pbf';
import type { ChartObject } from '../objects/chartObject';
import { type TilePlace, toTile } from './tileGeometry';

/** Of the arcs around a light, in tile units; it has the same size in every view up to the closest tiles. */
const RADIUS = 270;

/** Arcs that show in which directions a light has which of its colours, with a line at each change. */
export const sectorFeatures = (tile: TilePlace, lights: ChartObject[]): Feature[] =>
  lights.flatMap(({ x, y, light, fromZoom }) => {
    const [middleX, middleY] = toTile(tile)([x, y]);
    const pointAt = (bearing: number, radius: number): [number, number] => [
      Math.round(middleX + radius * Math.sin((bearing * Math.PI) / 180)),
      Math.round(middleY - radius * Math.cos((bearing * Math.PI) / 180)),
    ];
    const sectors = light && light.sectors.length > 1 ? light.sectors : [];
    return sectors.map(({ colour, from, to }): Feature => {
      const arc = Array.from({ length: 13 }, (_, part) => pointAt(from + ((to - from) * part) / 12, RADIUS));
      const limits = [from, to].map((bearing) => [pointAt(bearing, 0), pointAt(bearing, 1.2 * RADIUS)]);
      return { type: 2, geometry: [arc, ...limits], tags: { colour, from_zoom: fromZoom + 1 } };
    });
  });

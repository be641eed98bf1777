import type { Feature } from '@maplibre/vt-pbf';
import { type Depths, depthAt } from '../depth/depths';
import type { Town, Towns } from '../objects/towns';
import { nameSide } from './nameSide';
import { pointFeature, type TilePlace } from './tileGeometry';

/** People who live in a town that each view names, beginning with the widest one. */
const LEAST_PEOPLE = [3_000_000, 1_000_000, 400_000, 150_000, 50_000, 15_000, 4000, 1500];
const WIDEST = 4;

/** The land is drawn no higher than this: there the water is more than 3 km away. */
const INLAND = -119;

/** The widest view that names a town. Those by the water come earlier: a chart is read from there. */
const fromZoom = ({ population, x, y }: Town, depths: Depths): number => {
  const step = LEAST_PEOPLE.findIndex((least) => population >= least);
  const isByTheWater = depthAt(depths, x, y) > INLAND;
  return WIDEST + (step < 0 ? LEAST_PEOPLE.length : step) - (isByTheWater ? 2 : 0);
};

export const townFeatures = (tile: TilePlace, towns: Towns, depths: Depths): Feature[] =>
  towns.around(tile.z, tile.x, tile.y).flatMap((town) => {
    const { name, population, x, y, id } = town;
    const from_zoom = fromZoom(town, depths);
    if (from_zoom > tile.z + 1) {
      return [];
    }
    const tags = { name, population, kind: 'town', from_zoom, side: nameSide(depths, tile.z, town) };
    return pointFeature(tile, [x, y], tags, id);
  });

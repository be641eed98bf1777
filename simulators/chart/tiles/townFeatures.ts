import type { Feature } from '@maplibre/vt-pbf';
import type { Town, Towns } from '../objects/towns';
import { pointFeature, type TilePlace } from './tileGeometry';

/** The widest view that names a town. */
const fromZoom = ({ population }: Town): number => {
  const steps = [3_000_000, 1_000_000, 400_000, 150_000, 50_000, 15_000, 4000, 1500];
  const step = steps.findIndex((least) => population >= least);
  return 4 + (step < 0 ? steps.length : step);
};

export const townFeatures = (tile: TilePlace, towns: Towns): Feature[] =>
  towns
    .around(tile.z, tile.x, tile.y)
    .filter((town) => fromZoom(town) <= tile.z + 1)
    .flatMap((town) => {
      const { name, population, x, y, id } = town;
      return pointFeature(tile, [x, y], { name, population, kind: 'town', from_zoom: fromZoom(town) }, id);
    });

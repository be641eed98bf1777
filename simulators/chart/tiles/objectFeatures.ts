/*
 * Turns chart objects into tagged points, sorted into source layers by their kind, and ruled areas
 * into polygons of the same tile. Points outside the tile are dropped by pointFeature, while areas
 * are passed on uncut.
 */
import type { Feature } from '@maplibre/vt-pbf';
import type { ChartObject } from '../objects/chartObject';
import type { RuledArea } from '../objects/ruledAreas';
import { areaFeature, pointFeature, type TilePlace, toTile } from './tileGeometry';

const LAYERS: Partial<Record<ChartObject['kind'], string>> = {
  UWTROC: 'UWTROC',
  WRECKS: 'UWTROC',
  OBSTRN: 'UWTROC',
  SMCFAC: 'HARBOURS',
  HRBFAC: 'HARBOURS',
  MORFAC: 'SHARED',
};

/** Dangers, harbours and marks by their source layers, and areas with rules. */
export const objectFeatures = (
  tile: TilePlace,
  { objects, areas }: { objects: ChartObject[]; areas: RuledArea[] },
): Record<string, Feature[]> => {
  // Each layer that LAYERS names needs a list here: the optional push below would silently drop
  // objects of a layer without one.
  const layers: Record<string, Feature[]> = { UWTROC: [], HARBOURS: [], SHARED: [], NAVMAR: [] };
  for (const { id, kind, x, y, symbol, fromZoom, name, depth, light } of objects) {
    // Tags left undefined are removed later, so an object without a light has neither light nor
    // height.
    const tags = {
      obj_type: kind,
      symbol,
      name,
      from_zoom: fromZoom,
      valsou: depth,
      light: light && `${light.character} ${light.height}m ${light.range}M`,
      height: light?.height,
    };
    layers[LAYERS[kind] ?? 'NAVMAR']?.push(...pointFeature(tile, [x, y], tags, id));
  }
  const toTilePoint = toTile(tile);
  return {
    ...layers,
    AREAS: areas.map(({ kind, outline, name, zone }) =>
      areaFeature([outline.map(toTilePoint)], { obj_type: kind, name, zone }),
    ),
  };
};

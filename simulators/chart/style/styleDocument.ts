/*
 * Puts the sources, sprite, glyphs and layers of a chart into one style document. The look is
 * settled first, then the palette that suits its pictures, and both go to the area and point
 * layers, with the areas underneath.
 */
import type { SourceSpecification, StyleSpecification } from '@maplibre/maplibre-gl-style-spec';
import { CLOSEST_TILES } from '../tiles/tileGeometry';
import { areaLayers } from './areaLayers';
import { depthSteps } from './depthColours';
import { type Look, officialLook } from './look';
import { type ChartStyle, overLandPictures, overPictures } from './palettes';
import { pointLayers } from './pointLayers';

/**
 * Beyond `maxzoom` the renderer enlarges the closest tiles instead of asking for more.
 */
const picture = (address: string): SourceSpecification => ({
  type: 'raster',
  tiles: [address],
  tileSize: 256,
  maxzoom: CLOSEST_TILES,
});

/**
 * The document by which the map renderer draws the chart. `files` is where glyphs and symbols are, `charts` where
 * tiles and pictures come from.
 */
export const styleDocument = (
  style: ChartStyle,
  given: Look,
  files: string,
  charts = files,
): StyleSpecification => {
  const { isOfficial } = style;
  const source = isOfficial ? 'tovric-enconly' : 'tovric-standard';
  // Has to come before the palette: an official look has no satellite pictures, so it keeps the
  // style's own colours.
  const look = isOfficial ? officialLook(given) : given;
  const palette = {
    everywhere: overPictures(style.palette),
    land: overLandPictures(style.palette),
    none: style.palette,
  }[look.satellite];
  // The depth steps are part of the tile address, so new edges of own colours make the renderer
  // fetch new tiles.
  return {
    version: 8,
    name: 'Chart',
    sprite: `${files}/${palette.symbols}`,
    glyphs: `${files}/glyphs/{fontstack}/{range}.pbf`,
    sources: {
      [source]: {
        type: 'vector',
        tiles: [`${charts}/tiles/{z}/{x}/{y}.pbf?depths=${depthSteps(look)}`],
        maxzoom: CLOSEST_TILES,
        attribution: 'Coastlines © OpenStreetMap contributors. Not for navigation.',
      },
      ...(look.satellite === 'none'
        ? {}
        : { satellite: picture(`${charts}/satellite/${look.satellite}/{z}/{x}/{y}.png`) }),
      ...(look.reliefOpacity > 0 ? { relief: picture(`${charts}/relief/{z}/{x}/{y}.png`) } : {}),
    },
    layers: [...areaLayers(source, look, palette), ...pointLayers(source, look, palette)],
  };
};

import { type Feature, fromGeojsonVt } from '@maplibre/vt-pbf';
import { depthAreas } from '../depth/depthAreas';
import { gridToTile } from '../depth/grid';
import { roundCorners } from '../geometry/rings';
import type { Box } from '../geometry/world';
import { builtUpAreas } from '../objects/builtUpAreas';
import { soundingsIn } from '../objects/soundings';
import { WATER_NAMES } from '../objects/waterNames';
import { BEYOND, type SeaChart } from '../seaChart';
import { objectFeatures } from './objectFeatures';
import { isWhole, keepParts } from './onBoard';
import { sectorFeatures } from './sectorFeatures';
import { areaFeature, CLOSEST_TILES, EXTENT, pointFeature, type TilePlace, toTile } from './tileGeometry';
import { townFeatures } from './townFeatures';

/** The widest view in which single depths are told. */
const SOUNDINGS_FROM = 10;
/** Closer views have no more of them. */
const MOST_SOUNDINGS_FROM = 15;

/** The widest view that shows where towns end. */
const TOWNS_FROM = 8;

const WHOLE_TILE: [number, number][][] = [
  [
    [0, 0],
    [EXTENT, 0],
    [EXTENT, EXTENT],
    [0, EXTENT],
    [0, 0],
  ],
];

/** Who made the data: coasts come from OpenStreetMap, the widest views from Natural Earth. */
const provider = (z: number) => (z < 4 ? 'NE' : 'OSM');

const waterNames = (tile: TilePlace): Feature[] =>
  WATER_NAMES.filter(({ fromZoom, untilZoom }) => tile.z >= fromZoom - 1 && tile.z <= untilZoom).flatMap(
    ({ name, kind, fromZoom, untilZoom, point }) =>
      pointFeature(tile, point, { name, kind, from_zoom: fromZoom, until_zoom: untilZoom }),
  );

/** Less than the rim that is drawn around each tile: what happens to its corners stays out of sight. */
const WIDEST_CORNER = 24;

const softened = (outline: [number, number][]) => {
  const ring = roundCorners(roundCorners(outline.slice(0, -1), WIDEST_CORNER), WIDEST_CORNER);
  const whole = ring.map(([x, y]): [number, number] => [Math.round(x), Math.round(y)]);
  return [...whole, whole[0] ?? [0, 0]];
};

/** One tile of the chart, or parts of it, with its depth areas and lines at the given depths. */
export const drawVectorTile = async (
  chart: SeaChart,
  tile: TilePlace,
  depths: readonly number[],
  parts?: readonly Box[],
): Promise<Uint8Array> => {
  const { z, x, y } = tile;
  const isClose = z > 11;
  const coast = await chart.coastAt(z, x, y);
  const measured = await chart.depthsAt(z, x, y);
  const waters = depthAreas(measured, depths, BEYOND, EXTENT, isClose);
  const closestView = z < CLOSEST_TILES ? z : MOST_SOUNDINGS_FROM;
  const soundings = z < SOUNDINGS_FROM ? [] : soundingsIn(measured, depths, tile, closestView);
  const toTilePoint = toTile(tile);

  const towns = await chart.objects.towns();
  const houses = z < TOWNS_FROM ? [] : builtUpAreas(measured, towns.around(z, x, y));

  const layers: Record<string, Feature[]> = {
    BASE_AREAS: [
      // Under the depths, which leave out bays that a wide view is too coarse for.
      areaFeature(WHOLE_TILE, { obj_type: 'SEAARE' }),
      ...waters.flatMap(({ from, polygons }, index) =>
        polygons.map((rings) =>
          areaFeature(rings, { obj_type: 'DEPARE', drval1: from, drval2: depths[index + 1] ?? 11_000 }),
        ),
      ),
      ...coast.landIn(z, x, y).flatMap((land) => {
        const outlines = land.type === 3 ? land.geometry : [];
        return areaFeature(isClose ? outlines.map(softened) : outlines, { obj_type: 'LNDARE' });
      }),
      ...houses.map((rings) =>
        areaFeature(
          rings.map((ring) => ring.map(gridToTile(measured.grid, BEYOND, EXTENT))),
          { obj_type: 'BUAARE' },
        ),
      ),
    ],
    DEPCNT: waters
      .filter(({ from }) => from > 0)
      .map(({ from, polygons }) => ({ type: 2, geometry: polygons.flat(), tags: { valdco: from } })),
    SOUNDG: soundings.map(({ metres, fromZoom, ...place }) => ({
      type: 1,
      geometry: [toTilePoint([place.x, place.y])],
      tags: { valsou: metres, from_zoom: fromZoom },
    })),
    NAMES: [...waterNames(tile), ...townFeatures(tile, towns, measured)],
    ATTRIBUTION: [areaFeature(WHOLE_TILE, { srcprv: provider(z) })],
    SECTORS: sectorFeatures(tile, await chart.objects.lights(z, x, y)),
    ...objectFeatures(tile, await chart.objects.in(z, x, y)),
  };
  if (parts && !isWhole(parts)) {
    for (const [name, features] of Object.entries(layers)) {
      layers[name] = keepParts(features, parts);
    }
  }
  return fromGeojsonVt(
    Object.fromEntries(Object.entries(layers).map(([name, features]) => [name, { features }])),
    { version: 2, extent: EXTENT },
  );
};

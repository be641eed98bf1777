/*
 * Finds the chart objects and areas within a distance of a point, for a map at a given zoom. The
 * point and its padding become world coordinates, the tiles that this circle may touch are read
 * one after another, and what lies near enough is turned into one common shape, with its position
 * back in degrees.
 */
import { metresAcross, toLngLat, toWorld } from '../geometry/world';
import type { ChartObject } from '../objects/chartObject';
import type { ChartObjects } from '../objects/chartObjects';
import type { RuledArea } from '../objects/ruledAreas';

/** An object near a point, before it has any texts. */
export type QuickInfo = Pick<ChartObject, 'kind' | 'symbol' | 'name' | 'depth' | 'side' | 'light'> & {
  fid: number;
  zone?: string | undefined;
  geometry: GeoJSON.Point;
};

interface Question {
  longitude: number;
  latitude: number;
  /** Metres around the point. */
  padding: number;
  /** The zoom of the map: only what it shows can be meant. */
  level: number;
}

const pointAt = (x: number, y: number): GeoJSON.Point => ({ type: 'Point', coordinates: toLngLat([x, y]) });

/**
 * The mean of the corners, which is also the point that an area's distance is measured from; its
 * outline isn't tested.
 */
const middleOf = ({ outline }: RuledArea): [number, number] => [
  outline.reduce((sum, [x]) => sum + x, 0) / outline.length,
  outline.reduce((sum, [, y]) => sum + y, 0) / outline.length,
];

const ofArea = (area: RuledArea): QuickInfo => ({
  fid: area.id,
  kind: area.kind,
  symbol: area.kind === 'ACHARE' ? 'anchorage' : 'reserve',
  name: area.name,
  zone: area.zone,
  geometry: pointAt(...middleOf(area)),
});

const ofObject = ({ id, kind, symbol, name, depth, side, light, x, y }: ChartObject): QuickInfo => ({
  fid: id,
  kind,
  symbol,
  name,
  depth,
  side,
  light,
  geometry: pointAt(x, y),
});

export const quickInfo = async (
  objects: ChartObjects,
  { longitude, latitude, padding, level }: Question,
  hiddenKinds: readonly string[],
): Promise<QuickInfo[]> => {
  const [x, y] = toWorld([longitude, latitude]);
  // From metres to world units, at the scale of this latitude, so that it compares directly with x
  // and y.
  const reach = padding / metresAcross(y);
  // Tiles have whole zooms: a level of 9.7 reads tiles of zoom 9, and 15.2 those of 13. The filter
  // below still compares fromZoom with the unrounded level.
  const z = Math.min(13, Math.max(0, Math.floor(level)));
  // Near the edge of the world the circle reaches past the first or last tile, so both ends are
  // held in range.
  const tileAt = (place: number) => Math.min(2 ** z - 1, Math.max(0, Math.floor(place * 2 ** z)));
  const found: QuickInfo[] = [];
  for (let column = tileAt(x - reach); column <= tileAt(x + reach); column++) {
    for (let row = tileAt(y - reach); row <= tileAt(y + reach); row++) {
      const tile = await objects.in(z, column, row);
      const near = tile.objects.filter(
        (object) => object.fromZoom <= level && Math.hypot(object.x - x, object.y - y) <= reach,
      );
      const areas = tile.areas.filter((area) => {
        const [middleX, middleY] = middleOf(area);
        return Math.hypot(middleX - x, middleY - y) <= reach;
      });
      found.push(...near.map(ofObject), ...areas.map(ofArea));
    }
  }
  return found.filter(({ kind }) => !hiddenKinds.includes(kind));
};

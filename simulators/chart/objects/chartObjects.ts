/*
 * Gathers the objects and ruled areas of a tile from two caches of larger pieces. Harbours and
 * lights depend on the coast and are found per coast cell; moorings, shoal objects, areas and
 * their buoys depend on the depths and are found per square. A request works out which cell and
 * squares its tile needs, fills the caches where they lack them, and cuts the result to the tile.
 * The list of towns is loaded once and shared by both.
 */
import { CELL_ZOOM, type CellKey } from '../coast/coastFile';
import { Cache } from '../geometry/cache';
import { tileBox } from '../geometry/world';
import type { SeaChart } from '../seaChart';
import type { ChartObject } from './chartObject';
import { harboursOf } from './harbours';
import { lightsOf } from './headlands';
import { buoysAround, type RuledArea, ruledAreasIn } from './ruledAreas';
import { sharedMooringsIn } from './sharedMoorings';
import { shoalObjectsIn } from './shoalObjects';
import { Towns } from './towns';

/** What depends on the depths is found square by square of this zoom. */
const SQUARE_ZOOM = 12;
/** The widest view that shows buoys and areas. */
const BUOYS_FROM = 11;

interface Square {
  objects: ChartObject[];
  areas: RuledArea[];
}

/** Everything that stands on the chart beside land and water. */
export class ChartObjects {
  private readonly cells = new Cache<ChartObject[]>(64);
  private readonly squares = new Cache<Square>(512);
  private loading?: Promise<Towns>;

  constructor(private readonly chart: SeaChart) {}

  towns(): Promise<Towns> {
    // The promise is kept rather than its result, so calls that arrive during the load share it.
    this.loading ??= Towns.load();
    return this.loading;
  }

  /** When the coast has changed. */
  forget() {
    // Both caches hold what was derived from the coast or the depths; the towns come from neither
    // and stay.
    this.cells.clear();
    this.squares.clear();
  }

  /** Lights and harbours. */
  private cell(column: number, row: number): Promise<ChartObject[]> {
    const key: CellKey = `${column}/${row}`;
    return this.cells.get(key, async () => {
      const coast = await this.chart.coastAt(CELL_ZOOM, column, row);
      const towns = await this.towns();
      return [...harboursOf(towns.in(column, row), coast.shores), ...lightsOf(coast.land, key, towns)];
    });
  }

  /** Lights in a tile and a little around it, so that what they throw isn't cut off at its edge. */
  async lights(z: number, x: number, y: number): Promise<ChartObject[]> {
    // Shifting right by the difference in zoom gives the cell around a tile: three zooms closer,
    // column 45 lies in cell column 45 >> 3 = 5.
    const shift = z - CELL_ZOOM;
    const box = tileBox(z, x, y, 0.15 * 2 ** -z);
    const objects = shift < 0 ? [] : await this.cell(x >> shift, y >> shift);
    return objects.filter(
      ({ light, x: worldX, y: worldY }) =>
        light && worldX > box.minX && worldX < box.maxX && worldY > box.minY && worldY < box.maxY,
    );
  }

  private square(column: number, row: number): Promise<Square> {
    return this.squares.get(`${column}/${row}`, async () => {
      const depths = await this.chart.depthsAt(SQUARE_ZOOM, column, row);
      const towns = await this.towns();
      const box = tileBox(SQUARE_ZOOM, column, row);
      // The areas come first because the buoys are placed on their corners.
      const areas = ruledAreasIn(box, depths, towns);
      const objects = [
        ...sharedMooringsIn(box, depths, towns),
        ...shoalObjectsIn(box, depths, towns),
        ...buoysAround(areas, depths),
      ];
      return { objects, areas };
    });
  }

  async in(z: number, x: number, y: number): Promise<Square> {
    if (z < CELL_ZOOM) {
      return { objects: [], areas: [] };
    }
    const { minX, minY, maxX, maxY } = tileBox(z, x, y);
    // The lower edges belong to the tile and the upper ones don't, so an object on a shared edge
    // isn't in both neighbours.
    const isInside = (object: ChartObject) =>
      object.x >= minX && object.x < maxX && object.y >= minY && object.y < maxY;
    const shift = z - CELL_ZOOM;
    const large = await this.cell(x >> shift, y >> shift);
    const squares: Promise<Square>[] = [];
    // Squares along each side of the tile: 2 at zoom 11, and 1 from zoom 12 on.
    const side = 2 ** Math.max(0, SQUARE_ZOOM - z);
    // At zoom 11, column 5 starts at square column 10; at zoom 14, column 41 lies within square
    // column 41 >> 2 = 10.
    const [left, top] =
      z < SQUARE_ZOOM ? [x * side, y * side] : [x >> (z - SQUARE_ZOOM), y >> (z - SQUARE_ZOOM)];
    for (let index = 0; z >= BUOYS_FROM && index < side * side; index++) {
      squares.push(this.square(left + (index % side), top + Math.floor(index / side)));
    }
    const found = await Promise.all(squares);
    // Cells and squares can be larger than the tile, so objects are filtered. Areas are passed on
    // whole, with all those of each square that was read.
    return {
      objects: [...large, ...found.flatMap(({ objects }) => objects)].filter(isInside),
      areas: found.flatMap(({ areas }) => areas),
    };
  }
}

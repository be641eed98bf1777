import { depthAt } from '../chart/depth/depths';
import type { WorldPoint } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import { goStraight } from './cells';

/** Cells along the side of one of the chart's tiles, and tiles along the side of the waters. */
const CELLS = 256;
export const TILES = 8;
export const SIDE = CELLS * TILES;

/** What a cell has in place of a depth: nobody has looked there yet, a shore lies in it, or it is land. */
export const UNSEEN = 0;
export const SHORE = -1;
export const LAND = -2;

/** A part of the chart in cells, numbered row by row. It is measured only where the way leads. */
export class Waters {
  readonly depths = new Float32Array(SIDE * SIDE);
  private readonly scale: number;
  private readonly left: number;
  private readonly top: number;

  constructor(
    private readonly chart: SeaChart,
    private readonly zoom: number,
    [middleX, middleY]: WorldPoint,
  ) {
    this.scale = CELLS * 2 ** zoom;
    this.left = Math.round(middleX * 2 ** zoom) - TILES / 2;
    this.top = Math.round(middleY * 2 ** zoom) - TILES / 2;
  }

  /** In cells, from the north-western corner. */
  inCells([x, y]: WorldPoint): [number, number] {
    return [x * this.scale - this.left * CELLS, y * this.scale - this.top * CELLS];
  }

  toPoint([column, row]: readonly [number, number]): WorldPoint {
    return [(column + this.left * CELLS) / this.scale, (row + this.top * CELLS) / this.scale];
  }

  /** Measures the tile in which a cell lies. */
  async look(cell: number) {
    const column = CELLS * Math.floor((cell % SIDE) / CELLS);
    const row = CELLS * Math.floor(cell / SIDE / CELLS);
    const tiles = 2 ** this.zoom;
    const tileY = this.top + row / CELLS;
    const across = this.left + column / CELLS;
    // East of the date line the chart begins anew.
    const tileX = ((across % tiles) + tiles) % tiles;
    const isOnChart = tileY >= 0 && tileY < tiles;
    const measured = isOnChart ? await this.chart.depthsAt(this.zoom, tileX, tileY) : undefined;
    for (let down = 0; down < CELLS; down++) {
      const y = (tileY + (down + 0.5) / CELLS) / tiles;
      for (let right = 0; right < CELLS; right++) {
        const x = (tileX + (right + 0.5) / CELLS) / tiles;
        const depth = measured ? depthAt(measured, x, y) : LAND;
        this.depths[(row + down) * SIDE + column + right] = depth > 0 ? depth : LAND;
      }
    }
    if (isOnChart) {
      const { shores } = await this.chart.coastAt(this.zoom, tileX, tileY);
      this.close(shores, [column - tileX * CELLS, row - tileY * CELLS], [column, row]);
    }
  }

  /** No way leads through a cell that a shore touches: so none can cross land, however narrow. */
  private close(shores: Float64Array, [aside, below]: [number, number], [left, top]: [number, number]) {
    const isInside = (column: number, row: number) =>
      column >= left && column < left + CELLS && row >= top && row < top + CELLS;
    const closeCell = (column: number, row: number) => {
      const cell = row * SIDE + column;
      if (isInside(column, row) && (this.depths[cell] ?? 0) > 0) {
        this.depths[cell] = SHORE;
      }
      return true;
    };
    for (let at = 0; at < shores.length; at += 4) {
      const fromX = (shores[at] ?? 0) * this.scale + aside;
      const fromY = (shores[at + 1] ?? 0) * this.scale + below;
      const toX = (shores[at + 2] ?? 0) * this.scale + aside;
      const toY = (shores[at + 3] ?? 0) * this.scale + below;
      const isNear =
        Math.max(fromX, toX) >= left &&
        Math.min(fromX, toX) < left + CELLS &&
        Math.max(fromY, toY) >= top &&
        Math.min(fromY, toY) < top + CELLS;
      if (isNear) {
        goStraight([fromX, fromY], [toX, toY], closeCell);
      }
    }
  }
}

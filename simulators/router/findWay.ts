import FlatQueue from 'flatqueue';
import { writtenDepth } from '../chart/depth/depths';
import type { WorldPoint } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import { goStraight } from './cells';
import { LAND, SHORE, SIDE, TILES, UNSEEN, Waters } from './waters';

export interface Craft {
  /** Metres of water that it needs. */
  draught: number;
  /** How many times its length a stretch is worth going around, by the metres under the keel, from few to many. */
  unease: readonly (readonly [lessThan: number, effort: number])[];
}

export interface Way {
  points: WorldPoint[];
  /** The least depth between each point and the next. */
  depths: number[];
}

/** Cells around both ends in which the way may be too shallow or pass a shore: people start at a jetty, or in a town. */
const HARBOUR = 40;
const TOO_SHALLOW = 30;
const ALONG_THE_SHORE = 60;
const OVER_LAND = 600;

/** Above 1 a way is found sooner, and may be that much longer than the best. */
const HASTE = 1.5;

/** To the neighbours of a cell, the nearer ones first. */
const STEPS = [-SIDE, -1, 1, SIDE, -SIDE - 1, -SIDE + 1, SIDE - 1, SIDE + 1];

type Cell = [column: number, row: number];

const cellOf = (number: number): Cell => [number % SIDE, Math.floor(number / SIDE)];
const middleOf = (number: number): Cell => [(number % SIDE) + 0.5, Math.floor(number / SIDE) + 0.5];
const numberOf = ([column, row]: Cell) => Math.floor(row) * SIDE + Math.floor(column);

class Search {
  /** Of getting to a cell: 0 when nobody was there, below zero when it is final. */
  private readonly costs = new Float32Array(SIDE * SIDE);
  private readonly before = new Int32Array(SIDE * SIDE);
  /** By the depth in decimetres. */
  private readonly efforts: Float32Array;

  constructor(
    private readonly waters: Waters,
    private readonly ends: [Cell, Cell],
    { draught, unease }: Craft,
  ) {
    this.efforts = Float32Array.from({ length: 1000 }, (_, decimetres) => {
      const water = decimetres / 10 - draught;
      return water <= 0 ? Infinity : (unease.find(([lessThan]) => water < lessThan)?.[1] ?? 1);
    });
  }

  private effortOf(cell: number): number {
    const depth = this.waters.depths[cell] ?? LAND;
    const effort = depth > 0 ? (this.efforts[Math.floor(10 * depth)] ?? 1) : Infinity;
    if (effort < Infinity || !this.isInHarbour(cell)) {
      return effort;
    }
    return depth > 0 ? TOO_SHALLOW : depth === SHORE ? ALONG_THE_SHORE : OVER_LAND;
  }

  isInHarbour(cell: number): boolean {
    const [[startX, startY], [goalX, goalY]] = this.ends;
    const column = cell % SIDE;
    const row = Math.floor(cell / SIDE);
    return (
      Math.hypot(startX - column, startY - row) < HARBOUR || Math.hypot(goalX - column, goalY - row) < HARBOUR
    );
  }

  /** Spreads from a cell, always on where the least effort is left by a guess, until it is there (A*). */
  private async spread(
    start: number,
    guess: (cell: number) => number,
    isThere: (cell: number) => boolean,
  ): Promise<number | undefined> {
    const { waters, costs, before } = this;
    const queue = new FlatQueue();
    if (waters.depths[start] === UNSEEN) {
      await waters.look(start);
    }
    costs[start] = 1;
    queue.push(start, 0);
    for (let cell = queue.pop(); cell !== undefined; cell = queue.pop()) {
      const cost = costs[cell] ?? 0;
      const column = cell % SIDE;
      const row = Math.floor(cell / SIDE);
      if (cost < 0) {
        continue;
      }
      costs[cell] = -cost;
      if (isThere(cell)) {
        return cell;
      }
      if (column === 0 || row === 0 || column === SIDE - 1 || row === SIDE - 1) {
        continue;
      }
      for (const step of STEPS) {
        const next = cell + step;
        const known = costs[next] ?? 0;
        if (known < 0) {
          continue;
        }
        if (waters.depths[next] === UNSEEN) {
          await waters.look(next);
        }
        const isAslant = step !== 1 && step !== -1 && step !== SIDE && step !== -SIDE;
        const effort = isAslant ? this.effortAslant(cell, next) : this.effortOf(next);
        const sum = cost + effort * (isAslant ? Math.SQRT2 : 1);
        if (sum < Infinity && (known === 0 || sum < known)) {
          costs[next] = sum;
          before[next] = cell;
          queue.push(next, sum + guess(next));
        }
      }
    }
    return undefined;
  }

  /** Not past the corner of a closed cell. */
  private effortAslant(cell: number, next: number): number {
    const aside = cell - (cell % SIDE) + (next % SIDE);
    const ahead = next - (next % SIDE) + (cell % SIDE);
    return Math.max(this.effortOf(next), this.effortOf(aside), this.effortOf(ahead));
  }

  /** And forgets them, so that the search can begin anew. */
  private takeCostsAround(middle: number): Map<number, number> {
    const taken = new Map<number, number>();
    const reach = HARBOUR + 2;
    for (let row = -reach; row <= reach; row++) {
      for (let cell = middle + row * SIDE - reach; cell <= middle + row * SIDE + reach; cell++) {
        const cost = this.costs[cell];
        if (cost) {
          taken.set(cell, Math.abs(cost));
          this.costs[cell] = 0;
        }
      }
    }
    return taken;
  }

  /** The cells from one end to the other with the least effort, or nearly so. */
  async run(): Promise<number[] | undefined> {
    const [start, goal] = [numberOf(this.ends[0]), numberOf(this.ends[1])];
    const [goalX, goalY] = cellOf(goal);
    const away = (cell: number) => Math.hypot((cell % SIDE) - goalX, Math.floor(cell / SIDE) - goalY);
    // What the last stretch into a harbour costs is known first: else all the sea would be searched for a better one.
    const end = await this.spread(
      goal,
      () => 0,
      (cell) => cell === start || away(cell) > HARBOUR,
    );
    if (end === undefined) {
      return undefined;
    }
    const lastStretch = Math.abs(this.costs[end] ?? 0);
    const harbour = this.takeCostsAround(goal);
    const arrived = await this.spread(
      start,
      (cell) => {
        const left = away(cell) - HARBOUR;
        return left > 0 ? lastStretch + HASTE * left : (harbour.get(cell) ?? lastStretch);
      },
      (cell) => cell === goal,
    );
    if (arrived === undefined) {
      return undefined;
    }
    const cells = [goal];
    for (let cell = goal; cell !== start; ) {
      cell = this.before[cell] ?? start;
      cells.push(cell);
    }
    return cells.reverse();
  }

  /** Leaves out the cells between which the way is straight, and no worse for that. */
  private corners(cells: number[]): Cell[] {
    const [start, goal] = this.ends;
    // Who starts in a town goes aboard at the shore.
    const afloat = cells.filter((cell) => this.waters.depths[cell] !== LAND);
    const points = afloat.map((cell) =>
      cell === numberOf(start) ? start : cell === numberOf(goal) ? goal : middleOf(cell),
    );
    if (points.length < 2) {
      return [start, goal];
    }
    const efforts = afloat.map((cell) => this.effortOf(cell));
    const corners = points.slice(0, 1);
    let from = 0;
    let most = efforts[0] ?? 0;
    for (let to = 2; to < points.length; to++) {
      const [corner, end] = [points[from], points[to]];
      most = Math.max(most, efforts[to - 1] ?? 0);
      const isOneWater = most >= TOO_SHALLOW === (efforts[to] ?? 0) >= TOO_SHALLOW;
      const isEasy = (column: number, row: number) => this.effortOf(row * SIDE + column) <= most;
      if (corner && end && !(isOneWater && goStraight(corner, end, isEasy))) {
        from = to - 1;
        most = efforts[from] ?? 0;
        corners.push(points[from] ?? corner);
      }
    }
    return [...corners, points.at(-1) ?? goal];
  }

  private leastDepth(from: Cell, to: Cell): number {
    let least = Infinity;
    goStraight(from, to, (column, row) => {
      least = Math.min(least, this.waters.depths[row * SIDE + column] ?? 0);
      return true;
    });
    return writtenDepth(Math.max(0, least));
  }

  along(cells: number[]): Way {
    const corners = this.corners(cells);
    return {
      points: corners.map((corner) => this.waters.toPoint(corner)),
      depths: corners.slice(1).map((corner, index) => this.leastDepth(corners[index] ?? corner, corner)),
    };
  }
}

const join = (ways: Way[]): Way => ({
  points: ways.flatMap(({ points }, index) => (index === 0 ? points : points.slice(1))),
  depths: ways.flatMap(({ depths }) => depths),
});

/** The chart's zoom for ways of some 10 km, and for the farthest. Each step out makes cells twice as wide. */
const CLOSEST = 11;
const WIDEST = 6;
/** From here on the chart knows each island, farther out only those of an atlas. */
const ISLANDS = 8;
/** Cells of a way that are looked at more closely at a time. */
const PIECE = 400;

/** Each from twice as far out as the last, until a way is found around whatever lies between. */
const LOOKS = 3;

/** A way by water, or nothing where there is none. */
export const findWay = async (
  chart: SeaChart,
  from: WorldPoint,
  to: WorldPoint,
  craft: Craft,
  widest = WIDEST,
): Promise<Way | undefined> => {
  const middle: WorldPoint = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
  const span = Math.max(Math.abs(from[0] - to[0]), Math.abs(from[1] - to[1]));
  let looks = 0;
  for (let zoom = CLOSEST; zoom >= widest && looks < LOOKS; zoom--) {
    if (span * 2 ** zoom > (zoom === CLOSEST ? 2.5 : TILES / 2)) {
      continue;
    }
    looks++;
    const waters = new Waters(chart, zoom, middle);
    const search = new Search(waters, [waters.inCells(from), waters.inCells(to)], craft);
    const cells = await search.run();
    if (!cells?.some((cell) => waters.depths[cell] !== LAND)) {
      // Perhaps there is one further around.
      continue;
    }
    const last = cells.length - 1;
    const out = cells.findIndex((cell) => !search.isInHarbour(cell));
    const back = cells.findLastIndex((cell) => !search.isInHarbour(cell));
    if (zoom === CLOSEST || out >= back) {
      return search.along(cells);
    }
    const cuts = [0, out];
    for (let cut = out + PIECE; zoom < ISLANDS && cut < back; cut += PIECE) {
      cuts.push(cut);
    }
    const ways: Way[] = [];
    for (const [index, end] of [...cuts.slice(1), back, last].entries()) {
      const piece = cells.slice(cuts[index] ?? back, end + 1);
      const way = search.along(piece);
      const isRough = index === 0 || end === last || zoom < ISLANDS;
      const [start = from, goal = to] = [way.points[0], way.points.at(-1)];
      const closer =
        isRough &&
        (await findWay(chart, index === 0 ? from : start, end === last ? to : goal, craft, zoom + 1));
      ways.push(closer || way);
    }
    return join(ways);
  }
  return undefined;
};

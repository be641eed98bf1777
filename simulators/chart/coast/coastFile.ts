import { open, writeFile } from 'node:fs/promises';
import { brotliCompressSync, brotliDecompressSync, constants } from 'node:zlib';
import type { Polygon } from '../geometry/rings';
import type { WorldPoint } from '../geometry/world';

/** The world's coast is kept in the tiles of this zoom, each with a margin around it. */
export const CELL_ZOOM = 8;
/** Wide enough that the depth at a tile's edge knows the shore beyond it. */
export const CELL_MARGIN = 0.1 * 2 ** -CELL_ZOOM;

export type CellKey = `${number}/${number}`;

/** Of the world's width: each is about half a metre. */
const UNITS = 2 ** 26;

/** Steps from corner to corner, in whole units. */
const written = (polygon: Polygon, units: number): number[][] =>
  polygon.map((ring) => {
    let penX = 0;
    let penY = 0;
    return ring.flatMap(([x, y]) => {
      const stepX = Math.round(x * units) - penX;
      const stepY = Math.round(y * units) - penY;
      penX += stepX;
      penY += stepY;
      return [stepX, stepY];
    });
  });

const read = (rings: number[][], units: number): Polygon =>
  rings.map((steps) => {
    let penX = 0;
    let penY = 0;
    return Array.from({ length: steps.length / 2 }, (_, index): WorldPoint => {
      penX += steps[2 * index] ?? 0;
      penY += steps[2 * index + 1] ?? 0;
      return [penX / units, penY / units];
    });
  });

export const packLand = (land: Polygon[], quality = 5, units = UNITS): Buffer =>
  brotliCompressSync(JSON.stringify(land.map((polygon) => written(polygon, units))), {
    params: { [constants.BROTLI_PARAM_QUALITY]: quality },
  });

export const unpackLand = (packed: Buffer, units = UNITS): Polygon[] =>
  JSON.parse(brotliDecompressSync(packed).toString()).map((rings: number[][]) => read(rings, units));

type Index = Record<CellKey, [offset: number, length: number]>;

/** One file: the length of the index, the index, then the packed cells one after another. */
export const writeCoast = async (file: string, cells: Map<CellKey, Buffer>) => {
  const index: Index = {};
  let offset = 0;
  for (const [key, cell] of cells) {
    index[key] = [offset, cell.length];
    offset += cell.length;
  }
  const head = Buffer.from(JSON.stringify(index));
  const length = Buffer.alloc(4);
  length.writeUInt32LE(head.length);
  await writeFile(file, Buffer.concat([length, head, ...cells.values()]));
};

export class CoastFile {
  private constructor(
    private readonly file: string,
    private readonly index: Index,
    private readonly start: number,
  ) {}

  static async open(file: string): Promise<CoastFile | undefined> {
    const handle = await open(file).catch(() => undefined);
    if (!handle) {
      return undefined;
    }
    try {
      const length = Buffer.alloc(4);
      await handle.read(length, 0, 4, 0);
      const head = Buffer.alloc(length.readUInt32LE());
      await handle.read(head, 0, head.length, 4);
      return new CoastFile(file, JSON.parse(head.toString()), 4 + head.length);
    } finally {
      await handle.close();
    }
  }

  /** The land in and around a cell; nothing where the file says nothing of it. */
  async land(key: CellKey): Promise<Polygon[] | undefined> {
    const place = this.index[key];
    if (!place) {
      return undefined;
    }
    const handle = await open(this.file);
    try {
      const packed = Buffer.alloc(place[1]);
      await handle.read(packed, 0, place[1], this.start + place[0]);
      return unpackLand(packed);
    } finally {
      await handle.close();
    }
  }
}

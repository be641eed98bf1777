/*
 * Answers the requests of a map renderer for glyphs, sprite sheets and tiles. Glyphs and sheets
 * are read from disk, while vector, satellite and relief tiles are drawn on request from the chart
 * that `chart()` resolves to. The three tile routes share `answerTile`: it checks the tile's
 * place, asks `findParts` what the device can show of it, and settles the caching headers around
 * the route's own `draw`.
 */
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { refuse } from '../http/refusal';
import { type Call, get, type Handler, param, serve } from '../http/routes';
import type { Box } from './geometry/world';
import { writePng } from './pictures/png';
import { drawReliefPicture } from './pictures/reliefPicture';
import { drawSatellitePicture } from './pictures/satellitePicture';
import type { SeaChart } from './seaChart';
import { CLOSEST_TILES, type TilePlace } from './tiles/tileGeometry';
import { drawVectorTile } from './tiles/vectorTile';

const SYMBOLS = path.join(import.meta.dirname, 'symbols', 'files');

/** What comes with the engine may be kept by the browser for as long as it likes. */
const LASTING = { 'cache-control': 'public, max-age=86400' };
const PROTOBUF = { 'content-type': 'application/x-protobuf' };
const PNG = { 'content-type': 'image/png' };

const wholeNumber = (call: Call, name: string) => {
  const text = param(call, name);
  // One to seven digits and nothing else: `12` passes, while `-1`, `1.5` and `1e3` are refused
  // before Number could accept them.
  return /^\d{1,7}$/.test(text) ? Number(text) : refuse('NOT_FOUND');
};

const tileOf = (call: Call) => {
  const [z, x, y] = [wholeNumber(call, 'z'), wholeNumber(call, 'x'), wholeNumber(call, 'y')];
  // A zoom has 2 ** z tiles each way: at zoom 3, x and y run from 0 to 7, and 8 is refused.
  return z <= CLOSEST_TILES && x < 2 ** z && y < 2 ** z ? { z, x, y } : refuse('NOT_FOUND');
};

const depthsOf = ({ url }: Call) => {
  const depths = (url.searchParams.get('depths') ?? '0').split(',').map(Number);
  // `depths=0,5,10` gives [0, 5, 10] and a missing parameter gives [0]; `5,x` contains NaN and is
  // refused, as are more than 64 depths.
  return depths.length <= 64 && depths.every(Number.isFinite) ? depths : refuse('VALIDATION');
};

/** The parts of a tile that the engine of a device can show; nothing when that is all of it. */
export type FindParts = (device: string, tile: TilePlace) => readonly Box[] | undefined;

const PICTURE_SIZE = 256;
const noPicture = () => writePng(PICTURE_SIZE, new Uint8Array(4 * PICTURE_SIZE ** 2));

/** What the map renderer loads by the addresses in a style document. */
export const createChartFiles = (chart: () => Promise<SeaChart>, findParts: FindParts): Handler => {
  /** The browser has to ask each time whether it may still show what it has: the map server may be out of reach. */
  const answerTile = async (
    call: Call,
    headers: Record<string, string>,
    draw: (tile: TilePlace, parts?: readonly Box[]) => Promise<Uint8Array>,
  ) => {
    const tile = tileOf(call);
    const parts = findParts(param(call, 'device'), tile);
    // An empty list is truthy, so a tile of which the device shows nothing is answered here too.
    // The etag below holds only the edition and couldn't tell answers with different parts apart,
    // hence `no-store`.
    if (parts) {
      const drawing = await draw(tile, parts);
      return new Response(new Uint8Array(drawing), { headers: { ...headers, 'cache-control': 'no-store' } });
    }
    const tag = { 'cache-control': 'no-cache', etag: `"${param(call, 'edition')}"` };
    // Comparing before drawing means that a 304 costs no drawing at all.
    return call.request.headers.get('if-none-match') === tag.etag
      ? new Response(null, { status: 304, headers: tag })
      : new Response(new Uint8Array(await draw(tile)), { headers: { ...headers, ...tag } });
  };

  return serve([
    get('/:edition/glyphs/:font/:range.pbf', async (call) => {
      const range = /^\d+-\d+$/.exec(param(call, 'range'))?.[0] ?? refuse('NOT_FOUND');
      const file = await readFile(path.join(SYMBOLS, `${range}.pbf.gz`)).catch(() => refuse('NOT_FOUND'));
      // The bytes go out still gzipped, as they lie on disk; without `content-encoding` the
      // browser wouldn't unpack them.
      return new Response(file, {
        headers: { ...LASTING, ...PROTOBUF, 'content-encoding': 'gzip' },
      });
    }),
    get('/:edition/:sheet', async (call) => {
      const [name] =
        /^(?:day|night)(?:@2x)?\.(?:json|png)$/.exec(param(call, 'sheet')) ?? refuse('NOT_FOUND');
      const type = name.endsWith('json') ? 'application/json' : 'image/png';
      const file = await readFile(path.join(SYMBOLS, name));
      return new Response(file, { headers: { ...LASTING, 'content-type': type } });
    }),
    get('/:edition/:device/tiles/:z/:x/:y.pbf', (call) =>
      answerTile(call, PROTOBUF, async (tile, parts) =>
        drawVectorTile(await chart(), tile, depthsOf(call), parts),
      ),
    ),
    get('/:edition/:device/satellite/:coverage/:z/:x/:y.png', (call) =>
      answerTile(call, PNG, async (tile, parts) =>
        parts?.length === 0
          ? noPicture()
          : drawSatellitePicture(await chart(), tile, param(call, 'coverage') === 'land'),
      ),
    ),
    get('/:edition/:device/relief/:z/:x/:y.png', (call) =>
      answerTile(call, PNG, async (tile, parts) =>
        parts?.length === 0 ? noPicture() : drawReliefPicture(await chart(), tile),
      ),
    ),
  ]);
};

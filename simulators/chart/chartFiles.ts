import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { refuse } from '../http/refusal';
import { type Call, get, type Handler, param, serve } from '../http/routes';
import { drawReliefPicture } from './pictures/reliefPicture';
import { drawSatellitePicture } from './pictures/satellitePicture';
import type { SeaChart } from './seaChart';
import { CLOSEST_TILES } from './tiles/tileGeometry';
import { drawVectorTile } from './tiles/vectorTile';

const SYMBOLS = path.join(import.meta.dirname, 'symbols', 'files');

/** What is drawn once may be kept by the browser for as long as it likes. */
const LASTING = { 'cache-control': 'public, max-age=86400' };
const PROTOBUF = { ...LASTING, 'content-type': 'application/x-protobuf' };

const wholeNumber = (call: Call, name: string) => {
  const text = param(call, name);
  return /^\d{1,7}$/.test(text) ? Number(text) : refuse('NOT_FOUND');
};

const tileOf = (call: Call) => {
  const [z, x, y] = [wholeNumber(call, 'z'), wholeNumber(call, 'x'), wholeNumber(call, 'y')];
  return z <= CLOSEST_TILES && x < 2 ** z && y < 2 ** z ? { z, x, y } : refuse('NOT_FOUND');
};

const depthsOf = ({ url }: Call) => {
  const depths = (url.searchParams.get('depths') ?? '0').split(',').map(Number);
  return depths.length <= 64 && depths.every(Number.isFinite) ? depths : refuse('VALIDATION');
};

const picture = (file: Buffer) =>
  new Response(new Uint8Array(file), { headers: { ...LASTING, 'content-type': 'image/png' } });

/** What the map renderer loads by the addresses in a style document: the same for every device. */
export const createChartFiles = (chart: () => Promise<SeaChart>): Handler =>
  serve([
    get('/:edition/glyphs/:font/:range.pbf', async (call) => {
      const range = /^\d+-\d+$/.exec(param(call, 'range'))?.[0] ?? refuse('NOT_FOUND');
      const file = await readFile(path.join(SYMBOLS, `${range}.pbf.gz`)).catch(() => refuse('NOT_FOUND'));
      return new Response(file, { headers: { ...PROTOBUF, 'content-encoding': 'gzip' } });
    }),
    get('/:edition/:sheet', async (call) => {
      const [name] =
        /^(?:day|night)(?:@2x)?\.(?:json|png)$/.exec(param(call, 'sheet')) ?? refuse('NOT_FOUND');
      const type = name.endsWith('json') ? 'application/json' : 'image/png';
      const file = await readFile(path.join(SYMBOLS, name));
      return new Response(file, { headers: { ...LASTING, 'content-type': type } });
    }),
    get('/:edition/tiles/:z/:x/:y.pbf', async (call) => {
      const tile = await drawVectorTile(await chart(), tileOf(call), depthsOf(call));
      return new Response(new Uint8Array(tile), { headers: PROTOBUF });
    }),
    get('/:edition/satellite/:coverage/:z/:x/:y.png', async (call) => {
      const isLandOnly = param(call, 'coverage') === 'land';
      return picture(await drawSatellitePicture(await chart(), tileOf(call), isLandOnly));
    }),
    get('/:edition/relief/:z/:x/:y.png', async (call) =>
      picture(await drawReliefPicture(await chart(), tileOf(call))),
    ),
  ]);

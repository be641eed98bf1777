import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { refuse } from '../http/refusal';
import { type Call, get, type Handler, param, serve } from '../http/routes';
import { SeaChart } from './seaChart';
import { STYLES } from './style/palettes';
import { styleDocument } from './style/styleDocument';
import { drawVectorTile } from './tiles/vectorTile';

const GLYPHS = path.join(import.meta.dirname, 'symbols', 'files');

/** What is drawn once may be kept by the browser for as long as it likes. */
const LASTING = { 'cache-control': 'public, max-age=86400' };

const glyphs: Handler = async (call) => {
  const range = /^\d+-\d+$/.exec(param(call, 'range'))?.[0] ?? refuse('NOT_FOUND');
  const file = await readFile(path.join(GLYPHS, `${range}.pbf.gz`)).catch(() => refuse('NOT_FOUND'));
  return new Response(file, {
    headers: { ...LASTING, 'content-type': 'application/x-protobuf', 'content-encoding': 'gzip' },
  });
};

const wholeNumber = (call: Call, name: string) => {
  const text = param(call, name);
  return /^\d{1,7}$/.test(text) ? Number(text) : refuse('NOT_FOUND');
};

const depthsOf = ({ url }: Call) => {
  const depths = (url.searchParams.get('depths') ?? '0').split(',').map(Number);
  return depths.length <= 64 && depths.every(Number.isFinite) ? depths : refuse('VALIDATION');
};

/** Plays the native chart engine: see the README beside this file. */
export const createChartEngine = (): Handler => {
  let opened: Promise<SeaChart> | undefined;
  const chart = () => {
    opened ??= SeaChart.open();
    return opened;
  };

  return serve([
    get('/:device/glyphs/:font/:range.pbf', glyphs),
    get('/:device/tiles/:z/:x/:y.pbf', async (call) => {
      const [z, x, y] = [wholeNumber(call, 'z'), wholeNumber(call, 'x'), wholeNumber(call, 'y')];
      if (z > 13 || x >= 2 ** z || y >= 2 ** z) {
        return refuse('NOT_FOUND');
      }
      const tile = await drawVectorTile(await chart(), z, x, y, depthsOf(call));
      return new Response(new Uint8Array(tile), {
        headers: { ...LASTING, 'content-type': 'application/x-protobuf' },
      });
    }),
    get('/:device/relay/style', (call) => {
      const style = STYLES[call.url.searchParams.get('styleId') ?? ''] ?? refuse('NOT_FOUND');
      const engine = `${call.url.origin}/chart-engine/${param(call, 'device')}`;
      return Response.json(
        styleDocument({ palette: style.palette, isOfficial: style.isOfficial ?? false, engine }),
      );
    }),
  ]);
};

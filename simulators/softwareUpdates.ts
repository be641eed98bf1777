import { createHash } from 'node:crypto';
import { FYRN_EDGE_MODEL, PELLAR_PRODUCT_CODE, QUESSA_PRODUCT_CODE, QZR } from '../src/devices/device/models';
import { publishedFirmware } from './boat/motors/motorFirmware';
import { refuse } from './http/refusal';
import { get, type Handler, param, serve } from './http/routes';

const SIZE = 2_000_000;

/** Each file of its own bytes, the same on every run. */
const contentOf = (name: string) => {
  const [, motor, version] = /^(\w+)-([\d.]+)\.swup$/.exec(name) ?? [];
  if (version && motor === 'quessa') {
    return publishedFirmware(version);
  }
  const seed = createHash('sha256').update(name).digest();
  const content = Buffer.alloc(SIZE, seed);
  // There an older trolling motor finds which version it has got.
  if (version) content.fill(0, 12, 31).write(version, 12);
  return content;
};

/** By their names: whom each is for. The boat's units begin with the version before. */
const FILES = {
  'chartplotter-65.1.220.upd': { Models: ['Strait 12', 'Strait 16'], AppVersion: '65.1.220' },
  'compact-64.3.12.upd': { Models: ['Reef 7', 'Reef 9'], AppVersion: '64.3.12' },
  'cockpit-2.5.31.zip': { Models: [QZR], AppVersion: '2.5.31' },
  'processor-2.2.0.upd': { Models: [FYRN_EDGE_MODEL], AppVersion: '2.2.0' },
  'pellar-3.1.0.swup': { ProductCode: PELLAR_PRODUCT_CODE, SWVersion: '3.1.0' },
  'quessa-1.9.0.swup': { ProductCode: QUESSA_PRODUCT_CODE, SWVersion: '1.9.0' },
};
const names = Object.keys(FILES);

const manifest: Handler = ({ url }) => {
  const entries = Object.entries(FILES).map(([name, whom]) => {
    const content = contentOf(name);
    return {
      ...whom,
      File: `${url.origin}/updates/files/${name}`,
      Size: content.length,
      sha1: createHash('sha1').update(content).digest('hex'),
    };
  });
  return Response.json({
    MFDs: entries.filter((entry) => 'Models' in entry),
    N2K: entries.filter((entry) => 'ProductCode' in entry),
  });
};

/** Where the makers publish which software there is. Their lists for testers say the same. */
export const softwareUpdates: Handler = serve([
  get('/files/:name', (call) => {
    const name = param(call, 'name');
    if (!names.includes(name)) {
      return refuse('NOT_FOUND');
    }
    const content = contentOf(name);
    // Whoever has lost the connection fetches the rest.
    const [, start = 0] = /^bytes=(\d+)-$/.exec(call.request.headers.get('Range') ?? '')?.map(Number) ?? [];
    if (start >= content.length) {
      return new Response(null, { status: 416 });
    }
    const rest = content.subarray(start);
    const headers = { 'Content-Length': String(rest.length) };
    return new Response(rest, { status: start > 0 ? 206 : 200, headers });
  }),
  get('{/*path}', manifest),
]);

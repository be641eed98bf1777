/*
 * Fetches the world's land once into a temporary folder, then writes one simplified, packed file
 * for each of the WIDE_VIEWS.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { packLand } from './coastFile';
import { generalise } from './generalise';
import { WIDE_VIEWS } from './wideViews';
import { fetchWorldData } from './worldData';

const folder = mkdtempSync(path.join(tmpdir(), 'coast-'));
try {
  const world = fetchWorldData(folder);
  for (const { file, zoom, units } of Object.values(WIDE_VIEWS)) {
    // `wideViewLand` must unpack with the same `units`, or the land comes out at another scale.
    const packed = packLand(generalise(world, zoom), 11, units);
    writeFileSync(file, packed);
    console.log(`${path.basename(file)}: ${packed.length} bytes`);
  }
} finally {
  rmSync(folder, { recursive: true, force: true });
}

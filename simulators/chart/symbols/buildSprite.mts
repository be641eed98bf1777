import { writeFile } from 'node:fs/promises';
import path from 'node:path';
import CanvasKitInit from 'canvaskit-wasm';
import { DANGERS } from './drawings/dangers';
import { HARBOURS } from './drawings/harbours';
import { PLACES } from './drawings/places';
import { SEAMARKS } from './drawings/seamarks';
import { TIDES } from './drawings/tides';
import { drawSpriteSheet } from './spriteSheet';

const kit = await CanvasKitInit();
const drawings = { ...SEAMARKS, ...DANGERS, ...HARBOURS, ...PLACES, ...TIDES };
for (const [name, pixelRatio] of [
  ['sprite', 1],
  ['sprite@2x', 2],
] as const) {
  const { image, index } = drawSpriteSheet(kit, drawings, pixelRatio);
  const file = path.join(import.meta.dirname, 'files', name);
  await writeFile(`${file}.png`, image);
  await writeFile(`${file}.json`, `${JSON.stringify(index)}\n`);
  console.log(`${name}.png: ${Object.keys(index).length} symbols, ${image.length} bytes`);
}

/*
 * Draws all the chart's symbols into sprite sheets, by day and by night and each at two pixel
 * ratios, and writes every sheet as an image with its JSON index.
 */
import { writeFile } from 'node:fs/promises';
import path from 'node:path';
import CanvasKitInit from 'canvaskit-wasm';
import { DANGERS } from './drawings/dangers';
import { HARBOURS } from './drawings/harbours';
import { PLACES } from './drawings/places';
import { SEAMARKS } from './drawings/seamarks';
import { atNight } from './drawings/shapes';
import { TIDES } from './drawings/tides';
import { TOWNS } from './drawings/towns';
import { drawSpriteSheet } from './spriteSheet';

const kit = await CanvasKitInit();
const day = { ...SEAMARKS, ...DANGERS, ...HARBOURS, ...PLACES, ...TIDES, ...TOWNS };
/**
 * Night keeps the names of the day, so a style can change sheets without changing its layers.
 */
const night = Object.fromEntries(Object.entries(day).map(([name, drawing]) => [name, atNight(drawing)]));

for (const [time, drawings] of Object.entries({ day, night })) {
  for (const pixelRatio of [1, 2]) {
    const { image, index } = drawSpriteSheet(kit, drawings, pixelRatio);
    const file = path.join(import.meta.dirname, 'files', pixelRatio === 1 ? time : `${time}@${pixelRatio}x`);
    await writeFile(`${file}.png`, image);
    await writeFile(`${file}.json`, `${JSON.stringify(index)}\n`);
    console.log(`${path.basename(file)}.png: ${Object.keys(index).length} symbols, ${image.length} bytes`);
  }
}

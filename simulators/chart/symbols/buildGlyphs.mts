/*
 * Draws the font into gzipped glyph files, one for each range of 256 characters, and prints their
 * sizes.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import CanvasKitInit from 'canvaskit-wasm';
import { drawGlyphRange } from './glyphRange';

/** Latin with all its accents, Greek, Cyrillic, punctuation and signs. */
const RANGES = [0, 256, 512, 768, 1024, 7680, 8192, 8448];
const FONT = '@expo-google-fonts/noto-sans-display/400Regular/NotoSansDisplay_400Regular.ttf';

const kit = await CanvasKitInit();
const font = await readFile(createRequire(import.meta.url).resolve(FONT));
// Each start is a multiple of 256, since the renderer asks for fixed blocks: 1024 gives the file
// 1024-1279.pbf.gz.
for (const first of RANGES) {
  const file = path.join(import.meta.dirname, 'files', `${first}-${first + 255}.pbf.gz`);
  const packed = gzipSync(drawGlyphRange(kit, font, 'NotoSansRegular', first), { level: 9 });
  await writeFile(file, packed);
  console.log(`${path.basename(file)}: ${packed.length} bytes`);
}

import { readFileSync } from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { GorlinFontIcons } from '../../src/design/icons/fontIcons';
import { gorlinIconSelection } from '../../src/design/icons/gorlinIconSelection';
import { findTable } from './fontFile';

const file = readFileSync(path.resolve(import.meta.dirname, '../../assets/fonts/GorlinIcons.ttf'));
const font = new DataView(file.buffer, file.byteOffset, file.byteLength);

/** The glyph of each code point, from the font's table of code point ranges (format 12). */
function readCharacterMap(): Map<number, number> {
  const { offset } = findTable(font, 'cmap');
  const subtables = Array.from({ length: font.getUint16(offset + 2) }, (_, i) => {
    return offset + font.getUint32(offset + 8 + i * 8);
  });
  const ranges = subtables.find((subtable) => font.getUint16(subtable) === 12) ?? 0;
  const glyphs = new Map<number, number>();
  for (let group = 0; group < font.getUint32(ranges + 12); group += 1) {
    const at = ranges + 16 + group * 12;
    const [first, last, glyph] = [font.getUint32(at), font.getUint32(at + 4), font.getUint32(at + 8)];
    for (let code = first; code <= last; code += 1) glyphs.set(code, glyph + code - first);
  }
  return glyphs;
}

function outlineBytes(glyph: number): number {
  const { offset } = findTable(font, 'loca');
  const isLong = font.getInt16(findTable(font, 'head').offset + 50) === 1;
  const start = (index: number) =>
    isLong ? font.getUint32(offset + index * 4) : font.getUint16(offset + index * 2) * 2;
  return start(glyph + 1) - start(glyph);
}

test('each name of the icon font has an outline of its own in the font file', () => {
  const characters = readCharacterMap();
  const glyphs = Object.values(GorlinFontIcons).map((name) => {
    const glyph = characters.get(gorlinIconSelection[name]) ?? 0;
    return { name, glyph, isDrawn: outlineBytes(glyph) > 0 };
  });
  expect(glyphs.filter(({ glyph, isDrawn }) => glyph === 0 || !isDrawn)).toEqual([]);
  expect(new Set(glyphs.map(({ glyph }) => glyph)).size).toBe(267);
});

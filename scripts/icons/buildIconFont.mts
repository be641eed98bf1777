/**
 * Builds the icon font and its glyph table from the drawings in `assets/icons/glyphs`. Run it with
 * `npm run build:icons` after a change of a drawing or of the names in `src/design/icons/fontIcons.ts`, and
 * commit what it writes.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { GorlinFontIcons } from '../../src/design/icons/fontIcons';
import { buildFontFile, FONT_GRID, type Glyph } from './fontFile';
import { createOutliner } from './outline';

const FAMILY = 'GorlinIcons';
const FIRST_CODE_POINT = 0xe900;

const root = path.resolve(import.meta.dirname, '../..');
const drawings = path.join(root, 'assets/icons/glyphs');

function selectionTable(glyphs: Glyph[]): string {
  const rows = glyphs.map(({ name, codePoint }) => {
    const key = /^\w+$/.test(name) ? name : `'${name}'`;
    return `  ${key}: 0x${codePoint.toString(16)},`;
  });
  return `// Written by \`npm run build:icons\` together with the font file.
import type { GorlinFontIconName } from './fontIcons';

/** The code point of each glyph in the icon font. */
export const gorlinIconSelection: Readonly<Record<GorlinFontIconName, number>> = {
${rows.join('\n')}
};
`;
}

const names = Object.values(GorlinFontIcons);
const known = new Set<string>(names);
const strangers = (await readdir(drawings)).filter((file) => !known.has(path.basename(file, '.svg')));
if (strangers.length) throw new Error(`no icon is named after ${strangers.join(', ')}`);

const outline = await createOutliner(FONT_GRID);
const glyphs: Glyph[] = [];
for (const [index, name] of names.entries()) {
  const svg = await readFile(path.join(drawings, `${name}.svg`), 'utf8');
  glyphs.push({ name, codePoint: FIRST_CODE_POINT + index, outline: outline(svg) });
}

await writeFile(path.join(root, `assets/fonts/${FAMILY}.ttf`), buildFontFile(FAMILY, glyphs));
await writeFile(path.join(root, 'src/design/icons/gorlinIconSelection.ts'), selectionTable(glyphs));
console.log(`${glyphs.length} glyphs`);

import svg2ttf from 'svg2ttf';

export const FONT_GRID = { emSize: 1024, ascent: 960, descent: -64 };

export type Glyph = { name: string; codePoint: number; outline: string };

function svgFont(family: string, glyphs: Glyph[]): string {
  const { emSize, ascent, descent } = FONT_GRID;
  const rows = glyphs.map(
    ({ name, codePoint, outline }) =>
      `<glyph glyph-name="${name}" unicode="&#x${codePoint.toString(16)};" d="${outline}"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${family}" horiz-adv-x="${emSize}">
<font-face font-family="${family}" units-per-em="${emSize}" ascent="${ascent}" descent="${descent}"/>
<missing-glyph horiz-adv-x="${emSize}"/>
${rows.join('\n')}
</font></defs></svg>`;
}

export function findTable(font: DataView, wanted: string) {
  const count = font.getUint16(4);
  for (let record = 12; record < 12 + count * 16; record += 16) {
    const tag = String.fromCharCode(...[0, 1, 2, 3].map((i) => font.getUint8(record + i)));
    if (tag === wanted) {
      return { record, offset: font.getUint32(record + 8), length: font.getUint32(record + 12) };
    }
  }
  throw new Error(`the font has no table "${wanted}"`);
}

function checksum(font: DataView, offset: number, length: number): number {
  let sum = 0;
  for (let at = offset; at < offset + length; at += 4) sum = (sum + font.getUint32(at)) >>> 0;
  return sum;
}

/**
 * The converter adds a line gap of 9 % and counts it into the height that browsers on Windows go by, which
 * would set every icon a point too low there.
 */
function removeLineGap(font: DataView): void {
  const os2 = findTable(font, 'OS/2');
  font.setInt16(os2.offset + 72, 0);
  font.setUint16(os2.offset + 74, FONT_GRID.ascent);
  font.setUint32(os2.record + 4, checksum(font, os2.offset, Math.ceil(os2.length / 4) * 4));
  const adjustment = findTable(font, 'head').offset + 8;
  font.setUint32(adjustment, 0);
  font.setUint32(adjustment, (0xb1b0afba - checksum(font, 0, font.byteLength)) >>> 0);
}

export function buildFontFile(family: string, glyphs: Glyph[]): Uint8Array {
  const { buffer } = svg2ttf(svgFont(family, glyphs), {
    // A fixed time, so that the same drawings give the same file.
    ts: 0,
    description: 'The icons of the application',
    copyright: 'Drawings in part from Tabler Icons, MIT License: see GorlinIcons-LICENSE.txt',
    url: '',
  });
  removeLineGap(new DataView(buffer.buffer, buffer.byteOffset, buffer.byteLength));
  return buffer;
}

import type { CanvasKit, Font } from 'canvaskit-wasm';

/** Pixels that a glyph is drawn in, the empty ones around it, and how far its distances reach. */
const SIZE = 24;
const BORDER = 3;
const REACH = 8;
/** Share of the values that lie inside of a glyph. */
const INSIDE = 0.25;
/** Drawn so much larger, and then measured. */
const DETAIL = 4;
/** The renderer measures heights from the top of a line. */
const LINE_TOP = 26;

interface Glyph {
  id: number;
  bitmap: Uint8Array;
  width: number;
  height: number;
  left: number;
  top: number;
  advance: number;
}

/** For each pixel how far the nearest one is whose state differs, found among those that can matter. */
const distancesOf = (isInk: (x: number, y: number) => boolean, width: number, height: number): Uint8Array => {
  const reach = REACH * DETAIL;
  const bitmap = new Uint8Array(width * height);
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      const x = column * DETAIL + DETAIL / 2;
      const y = row * DETAIL + DETAIL / 2;
      const inside = isInk(x, y);
      let square = reach * reach;
      for (let down = -reach; down <= reach; down++) {
        for (let right = -reach; right <= reach; right++) {
          const away = right * right + down * down;
          if (away < square && isInk(x + right, y + down) !== inside) {
            square = away;
          }
        }
      }
      const distance = (Math.sqrt(square) - 0.5) / DETAIL;
      const value = 1 - INSIDE - (inside ? -distance : distance) / REACH;
      bitmap[row * width + column] = Math.round(255 * Math.min(1, Math.max(0, value)));
    }
  }
  return bitmap;
};

const drawGlyph = (kit: CanvasKit, font: Font, character: number): Glyph | undefined => {
  const [glyph] = font.getGlyphIDs(String.fromCodePoint(character));
  if (!glyph) {
    return undefined;
  }
  const [left = 0, top = 0, right = 0, bottom = 0] = font.getGlyphBounds([glyph]);
  const first = Math.floor(left / DETAIL);
  const highest = Math.floor(top / DETAIL);
  const width = Math.ceil(right / DETAIL) - first;
  const height = Math.ceil(bottom / DETAIL) - highest;
  const advance = Math.round((font.getGlyphWidths([glyph])[0] ?? 0) / DETAIL);
  if (width <= 0 || height <= 0) {
    return { id: character, bitmap: new Uint8Array(), width: 0, height: 0, left: 0, top: 0, advance };
  }

  const columns = (width + 2 * BORDER) * DETAIL;
  const rows = (height + 2 * BORDER) * DETAIL;
  const surface = kit.MakeSurface(columns, rows);
  const canvas = surface?.getCanvas();
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  canvas?.clear(kit.TRANSPARENT);
  canvas?.drawGlyphs([glyph], [0, 0], (BORDER - first) * DETAIL, (BORDER - highest) * DETAIL, font, paint);
  const pixels = canvas?.readPixels(0, 0, {
    width: columns,
    height: rows,
    colorType: kit.ColorType.RGBA_8888,
    alphaType: kit.AlphaType.Unpremul,
    colorSpace: kit.ColorSpace.SRGB,
  });
  surface?.delete();
  const isInk = (x: number, y: number) =>
    x >= 0 && y >= 0 && x < columns && y < rows && (pixels?.[4 * (y * columns + x) + 3] ?? 0) > 127;
  return {
    id: character,
    bitmap: distancesOf(isInk, columns / DETAIL, rows / DETAIL),
    width,
    height,
    left: first,
    top: -highest - LINE_TOP,
    advance,
  };
};

// The renderer reads glyphs as protocol buffers: a tag, then a number or so many bytes.

const number = (value: number): number[] =>
  value < 128 ? [value] : [(value % 128) + 128, ...number(Math.floor(value / 128))];
const signed = (value: number) => number(value < 0 ? -2 * value - 1 : 2 * value);
const field = (tag: number, value: number[]) => Buffer.from([tag << 3, ...value]);
const bytes = (tag: number, ...content: Uint8Array[]) => {
  const joined = Buffer.concat(content);
  return Buffer.concat([Buffer.from([(tag << 3) | 2, ...number(joined.length)]), joined]);
};

const write = (glyph: Glyph) =>
  bytes(
    3,
    field(1, number(glyph.id)),
    ...(glyph.bitmap.length ? [bytes(2, glyph.bitmap)] : []),
    field(3, number(glyph.width)),
    field(4, number(glyph.height)),
    field(5, signed(glyph.left)),
    field(6, signed(glyph.top)),
    field(7, number(glyph.advance)),
  );

/** The 256 characters from `first` on, as the map renderer wants them. */
export const drawGlyphRange = (kit: CanvasKit, fontFile: Uint8Array, name: string, first: number): Buffer => {
  const typeface = kit.Typeface.MakeTypefaceFromData(new Uint8Array(fontFile).buffer);
  const font = new kit.Font(typeface, SIZE * DETAIL);
  const glyphs = Array.from({ length: 256 }, (_, index) => drawGlyph(kit, font, first + index));
  return bytes(
    1,
    bytes(1, Buffer.from(name)),
    bytes(2, Buffer.from(`${first}-${first + 255}`)),
    ...glyphs.filter((glyph) => glyph !== undefined).map(write),
  );
};

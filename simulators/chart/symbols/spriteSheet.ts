/*
 * Packs drawings into one image and tells where each one is. A first pass only assigns places,
 * because the surface can't be made before the height of all rows is known; a second pass paints
 * each drawing at its place. The index is in pixels of the image, while the packing counts in
 * units of the drawings.
 */
import type { Canvas, CanvasKit } from 'canvaskit-wasm';
import type { Drawing, Shape } from './drawings/shapes';

interface SpriteImage {
  x: number;
  y: number;
  width: number;
  height: number;
  pixelRatio: number;
}

export interface SpriteSheet {
  image: Uint8Array;
  index: Record<string, SpriteImage>;
}

const SHEET_WIDTH = 420;

const drawShape = (kit: CanvasKit, canvas: Canvas, shape: Shape) => {
  const { outline, fill, stroke, width = 1, opacity = 1, at = [0, 0], scale = 1 } = shape;
  const path = kit.Path.MakeFromSVGString(outline);
  if (!path) throw new Error(`no outline can be read from ${outline}`);
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  paint.setStrokeCap(kit.StrokeCap.Round);
  paint.setStrokeJoin(kit.StrokeJoin.Round);
  paint.setStrokeWidth(width);
  canvas.save();
  // Moved first and scaled second, so the shift keeps its size while the outline and its line
  // width grow.
  canvas.translate(...at);
  canvas.scale(scale, scale);
  // The fill goes first, or it would cover the inner half of the line.
  for (const [colour, style] of [
    [fill, kit.PaintStyle.Fill],
    [stroke, kit.PaintStyle.Stroke],
  ] as const) {
    if (colour) {
      paint.setStyle(style);
      paint.setColor(kit.parseColorString(colour));
      // Must follow setColor, which sets the alpha too.
      paint.setAlphaf(opacity);
      canvas.drawPath(path, paint);
    }
  }
  canvas.restore();
};

/** Sets the drawings in rows, the highest first, a pixel apart. */
export const drawSpriteSheet = (
  kit: CanvasKit,
  drawings: Record<string, Drawing>,
  pixelRatio: number,
): SpriteSheet => {
  const index: SpriteSheet['index'] = {};
  const placed = Object.entries(drawings).sort(([, one], [, other]) => other.height - one.height);
  let [x, y, rowHeight] = [0, 0, 0];
  for (const [name, { width, height }] of placed) {
    // Drawings 22 wide and 30 high take 23 each: the 18th ends at 413 and fits, the 19th would end
    // at 436 and starts a new row at y 31.
    if (x + width > SHEET_WIDTH) {
      [x, y, rowHeight] = [0, y + rowHeight + 1, 0];
    }
    index[name] = {
      x: x * pixelRatio,
      y: y * pixelRatio,
      width: width * pixelRatio,
      height: height * pixelRatio,
      pixelRatio,
    };
    x += width + 1;
    rowHeight = Math.max(rowHeight, height);
  }

  const surface = kit.MakeSurface(SHEET_WIDTH * pixelRatio, (y + rowHeight) * pixelRatio);
  if (!surface) throw new Error('there is nothing to draw on');
  const canvas = surface.getCanvas();
  canvas.clear(kit.TRANSPARENT);
  for (const [name, { shapes }] of placed) {
    const { x: left = 0, y: top = 0 } = index[name] ?? {};
    canvas.save();
    // The index already holds pixels, so this comes before the scaling; after it, the ratio would
    // count twice.
    canvas.translate(left, top);
    canvas.scale(pixelRatio, pixelRatio);
    for (const shape of shapes) {
      drawShape(kit, canvas, shape);
    }
    canvas.restore();
  }
  const image = surface.makeImageSnapshot().encodeToBytes();
  if (!image) throw new Error('the sheet could not be written');
  return { image, index };
};

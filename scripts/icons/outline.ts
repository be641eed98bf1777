import CanvasKitInit, { type CanvasKit, type Path } from 'canvaskit-wasm';
import { type Contour, orientContours, type Point, writeContours } from './contours';
import { type Ink, readStrokes } from './drawing';

/** The square on which every glyph is drawn, in units of its SVG file. */
const DRAWING_SIZE = 24;

function certain(path: Path | null): Path {
  if (!path) throw new Error('the outline could not be computed');
  return path;
}

const COORDINATES = [2, 2, 4, 5, 6, 0];

function readContours(kit: CanvasKit, path: Path): Contour[] {
  const contours: Contour[] = [];
  const commands = path.toCmds();
  let pen: Point = [0, 0];
  for (let at = 0; at < commands.length; ) {
    const verb = commands[at] ?? kit.CLOSE_VERB;
    const [x1 = 0, y1 = 0, x2 = 0, y2 = 0, x3 = 0, y3 = 0] = commands.subarray(at + 1);
    at += 1 + (COORDINATES[verb] ?? 0);
    if (verb === kit.CLOSE_VERB) continue;
    if (verb === kit.MOVE_VERB) {
      pen = [x1, y1];
      contours.push({ start: pen, pieces: [] });
      continue;
    }
    const piece: Point[] = [[x1, y1]];
    if (verb === kit.QUAD_VERB) piece.push([x2, y2]);
    if (verb === kit.CUBIC_VERB) piece.push([x2, y2], [x3, y3]);
    if (verb === kit.CONIC_VERB) {
      // Skia keeps circular arcs as conics, which fonts lack: the nearest cubic curve takes their place.
      const pull = (4 * x3) / (3 * (1 + x3));
      const towards = ([x, y]: Point): Point => [x + pull * (x1 - x), y + pull * (y1 - y)];
      piece.splice(0, 1, towards(pen), towards([x2, y2]), [x2, y2]);
    }
    pen = piece.at(-1) ?? pen;
    contours.at(-1)?.pieces.push(piece);
  }
  return contours;
}

export type GlyphGrid = { emSize: number; ascent: number };

/**
 * Gives a function that turns a drawing into the one outline that a font can hold: lines become areas, what
 * overlaps is joined, and white parts are taken away from what lies under them.
 */
export async function createOutliner({ emSize, ascent }: GlyphGrid): Promise<(svg: string) => string> {
  const kit: CanvasKit = await CanvasKitInit();
  const scale = emSize / DRAWING_SIZE;
  // A font counts upwards from its baseline, a drawing downwards from its top.
  const toFontGrid = [scale, 0, 0, 0, -scale, ascent];
  const roundPen = { precision: 0.2, cap: kit.StrokeCap.Round, join: kit.StrokeJoin.Round };

  return (svg) => {
    let glyph = new kit.PathBuilder().detach();
    const lay = (area: Path, ink: Ink) => {
      const operation = ink === 'white' ? kit.PathOp.Difference : kit.PathOp.Union;
      glyph = certain(kit.Path.MakeFromOp(glyph, area, operation));
    };
    for (const { outline, fill, stroke, strokeWidth } of readStrokes(svg)) {
      const path = certain(kit.Path.MakeFromSVGString(outline));
      const placed = new kit.PathBuilder().addPath(path, toFontGrid)?.detach() ?? certain(null);
      if (fill !== 'none') lay(placed, fill);
      if (stroke !== 'none') {
        lay(certain(placed.makeStroked({ ...roundPen, width: strokeWidth * scale })), stroke);
      }
    }
    return writeContours(orientContours(readContours(kit, glyph)));
  };
}

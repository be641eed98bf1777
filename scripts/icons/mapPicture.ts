import CanvasKitInit, { type Canvas, type CanvasKit } from 'canvaskit-wasm';
import { readStrokes, type Stroke } from './drawing';

/** The chart draws its pictures with as many pixels to the point. */
const PIXEL_RATIO = 2;
/** Of a halo, on each side of a line, in points. */
const HALO = 1.5;
/** Of a disc's diameter, what the drawing on it takes. */
const ON_DISC = 0.68;

/** A coloured ground for texts of the chart. Its drawing stands at the left. */
interface Plate {
  width: number;
  colour: string;
  roundTop?: boolean;
  roundBottom?: boolean;
}

export interface MapPicture {
  /** The text of a square SVG file in one ink. */
  drawing?: string;
  /** In points; of a plate, its height. */
  size: number;
  ink?: string;
  /** Keeps the drawing apart from any chart under it. */
  halo?: string;
  /** A disc with a white rim under the drawing. */
  disc?: string;
  plate?: Plate;
}

const sideOf = (svg: string): number => {
  const side = /viewBox="0 0 ([\d.]+) \1"/.exec(svg)?.[1];
  if (!side) throw new Error('a picture for the chart is drawn on a square that begins at 0 0');
  return Number(side);
};

const drawDisc = (kit: CanvasKit, canvas: Canvas, colour: string, size: number) => {
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  for (const [ink, radius] of [
    ['#ffffff', size / 2],
    [colour, size / 2 - 1.5],
  ] as const) {
    paint.setColor(kit.parseColorString(ink));
    canvas.drawCircle(size / 2, size / 2, radius, paint);
  }
};

const CORNER = 6;

const drawPlate = (kit: CanvasKit, canvas: Canvas, plate: Plate, height: number) => {
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  paint.setColor(kit.parseColorString(plate.colour));
  const [top, bottom] = [plate.roundTop ? CORNER : 0, plate.roundBottom ? CORNER : 0];
  const corners = [top, top, top, top, bottom, bottom, bottom, bottom];
  canvas.drawRRect(Float32Array.of(0, 0, plate.width, height, ...corners), paint);
};

const drawStroke = (kit: CanvasKit, canvas: Canvas, stroke: Stroke, colour: string, halo = 0) => {
  const path = kit.Path.MakeFromSVGString(stroke.outline);
  if (!path) throw new Error(`no outline can be read from ${stroke.outline}`);
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  paint.setStrokeCap(kit.StrokeCap.Round);
  paint.setStrokeJoin(kit.StrokeJoin.Round);
  for (const [ink, style, width] of [
    [stroke.fill, kit.PaintStyle.Fill, 0],
    [halo && stroke.fill !== 'none' ? stroke.fill : 'none', kit.PaintStyle.Stroke, 2 * halo],
    [stroke.stroke, kit.PaintStyle.Stroke, stroke.strokeWidth + 2 * halo],
  ] as const) {
    if (ink === 'none') continue;
    paint.setStyle(style);
    paint.setStrokeWidth(width);
    const parsed = kit.parseColorString(colour);
    paint.setColor(parsed);
    paint.setAlphaf(stroke.opacity * (parsed[3] ?? 1));
    paint.setBlendMode(ink === 'white' ? kit.BlendMode.DstOut : kit.BlendMode.SrcOver);
    canvas.drawPath(path, paint);
  }
};

/** Gives a function that makes a PNG file of a picture for the chart. */
export const createMapPainter = async () => {
  const kit = await CanvasKitInit();

  return ({ drawing, size, ink = '#ffffff', halo, disc, plate }: MapPicture): Uint8Array => {
    const surface = kit.MakeSurface((plate?.width ?? size) * PIXEL_RATIO, size * PIXEL_RATIO);
    if (!surface) throw new Error('there is nothing to draw on');
    const canvas = surface.getCanvas();
    canvas.clear(kit.TRANSPARENT);
    canvas.scale(PIXEL_RATIO, PIXEL_RATIO);
    if (disc) drawDisc(kit, canvas, disc, size);
    if (plate) drawPlate(kit, canvas, plate, size);

    // A layer of its own, so that what is cut out shows the disc and not what lies behind the picture.
    canvas.saveLayer();
    if (drawing) {
      const side = sideOf(drawing);
      const shown = disc || plate ? ON_DISC * size : size;
      canvas.translate((size - shown) / 2, (size - shown) / 2);
      canvas.scale(shown / side, shown / side);
      const strokes = readStrokes(drawing);
      if (halo) {
        for (const stroke of strokes) drawStroke(kit, canvas, stroke, halo, (HALO * side) / shown);
      }
      for (const stroke of strokes) drawStroke(kit, canvas, stroke, ink);
    }
    canvas.restore();

    const file = surface.makeImageSnapshot().encodeToBytes();
    if (!file) throw new Error('the picture could not be written');
    return file;
  };
};

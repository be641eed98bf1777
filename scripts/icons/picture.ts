import CanvasKitInit, { type Canvas, type CanvasKit } from 'canvaskit-wasm';
import { readStrokes } from './drawing';

/** In units of the drawing: its middle, the square that everybody sees, and the one that Android asks for. */
const MIDDLE = 54;
const SEEN = 96;
const WITH_MARGIN = (SEEN * 108) / 72;

export interface Picture {
  /** Of the square, in pixels. */
  size: number;
  ink: string;
  /** Without one it is transparent. */
  ground?: string;
  /** Of the ground, as a part of its size. */
  cornerRadius?: number;
  /** Leaves room around the drawing, of which launchers cut off as much as they like. */
  hasMargin?: boolean;
}

const drawStrokes = (kit: CanvasKit, canvas: Canvas, svg: string, ink: string) => {
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  paint.setStrokeCap(kit.StrokeCap.Round);
  for (const { outline, fill, stroke, strokeWidth, opacity } of readStrokes(svg)) {
    const path = kit.Path.MakeFromSVGString(outline);
    if (!path) throw new Error(`no outline can be read from ${outline}`);
    const [style, colour] = fill === 'none' ? [kit.PaintStyle.Stroke, stroke] : [kit.PaintStyle.Fill, fill];
    paint.setStyle(style);
    paint.setStrokeWidth(strokeWidth);
    paint.setColor(kit.parseColorString(ink));
    paint.setAlphaf(opacity);
    paint.setBlendMode(colour === 'white' ? kit.BlendMode.DstOut : kit.BlendMode.SrcOver);
    canvas.drawPath(path, paint);
  }
};

/** Gives a function that makes a PNG file of a drawing. */
export const createPainter = async () => {
  const kit: CanvasKit = await CanvasKitInit();

  return (svg: string, { size, ink, ground, cornerRadius = 0, hasMargin }: Picture): Uint8Array => {
    const surface = kit.MakeSurface(size, size);
    if (!surface) throw new Error('there is nothing to draw on');
    const canvas = surface.getCanvas();
    canvas.clear(kit.TRANSPARENT);
    if (ground) {
      const paint = new kit.Paint();
      paint.setAntiAlias(true);
      paint.setColor(kit.parseColorString(ground));
      const corner = cornerRadius * size;
      canvas.drawRRect(kit.RRectXY(kit.XYWHRect(0, 0, size, size), corner, corner), paint);
    }
    // A layer of its own, so that what is cut out shows the ground and not what lies behind the picture.
    canvas.saveLayer();
    const shown = hasMargin ? WITH_MARGIN : SEEN;
    canvas.scale(size / shown, size / shown);
    canvas.translate(shown / 2 - MIDDLE, shown / 2 - MIDDLE);
    drawStrokes(kit, canvas, svg, ink);
    canvas.restore();
    const file = surface.makeImageSnapshot().encodeToBytes();
    if (!file) throw new Error('the picture could not be written');
    return file;
  };
};

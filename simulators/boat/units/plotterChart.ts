/*
 * Draws square tiles of the sea chart as images for a plotter's screen, and tells the depth at a
 * point. A tile is built up in layers: water by depth, then land, then depths in figures, so the
 * order of drawing decides what covers what. Finished tiles are asked for through a cache, by zoom
 * and position.
 */
import type { CanvasKit, Font, Image } from 'canvaskit-wasm';
import { depthAreas } from '../../chart/depth/depthAreas';
import { depthAt } from '../../chart/depth/depths';
import { Cache } from '../../chart/geometry/cache';
import type { WorldPoint } from '../../chart/geometry/world';
import { soundingsIn } from '../../chart/objects/soundings';
import { BEYOND, SeaChart } from '../../chart/seaChart';
import { STYLES } from '../../chart/style/palettes';
import { EXTENT } from '../../chart/tiles/tileGeometry';

/** Of a tile, in points. */
export const TILE = 512;
/** The width of a depth in figures. */
const FIGURE = 28;
/** Metres at which the water changes its colour. */
const DEPTHS = [0, 3, 10, 30];

type Ring = readonly (readonly number[])[];
/**
 * Gives an SVG path with one closed part for each ring: the points 0 0, 4 0 and 4 4 become `M0 0L4
 * 0L4 4Z`.
 */
const outlineOf = (rings: readonly Ring[]) =>
  rings.map((ring) => `M${ring.map(([x, y]) => `${x} ${y}`).join('L')}Z`).join('');

/** The chart that a plotter has on board: the one that phones get, as a picture. */
export class PlotterChart {
  private readonly tiles = new Cache<Image>(64);

  constructor(
    private readonly kit: CanvasKit,
    private readonly font: Font,
  ) {}

  /** Metres of water at a point. */
  async depthAt([x, y]: WorldPoint, z = 12) {
    const sea = await SeaChart.openHomeWaters();
    // World coordinates run from 0 to 1 across all tiles. At zoom 12 there are 4096 in a row, so x
    // = 0.5 falls in tile 2048.
    const scale = 2 ** z;
    return depthAt(await sea.depthsAt(z, Math.floor(x * scale), Math.floor(y * scale)), x, y);
  }

  tile(z: number, x: number, y: number) {
    return this.tiles.get(`${z}/${x}/${y}`, () => this.draw(z, x, y));
  }

  private async draw(z: number, x: number, y: number) {
    const { kit } = this;
    const sea = await SeaChart.openHomeWaters();
    const surface = kit.MakeSurface(TILE, TILE);
    if (!surface) throw new Error('there is nothing to draw on');
    const canvas = surface.getCanvas();
    const paint = new kit.Paint();
    paint.setAntiAlias(true);
    // Fills the rings, and strokes their edge if it has a colour. The width of 10 is in units of
    // the tile's extent, as the canvas is scaled while this runs.
    const fill = (rings: readonly Ring[], colour: string, edge?: string) => {
      const path = kit.Path.MakeFromSVGString(outlineOf(rings));
      if (!path) return;
      // With even-odd filling a ring inside another becomes a hole, whichever way its points run.
      path.setFillType(kit.FillType.EvenOdd);
      paint.setStyle(kit.PaintStyle.Fill);
      paint.setColor(kit.parseColorString(colour));
      canvas.drawPath(path, paint);
      if (edge) {
        paint.setStyle(kit.PaintStyle.Stroke);
        paint.setStrokeWidth(10);
        paint.setColor(kit.parseColorString(edge));
        canvas.drawPath(path, paint);
      }
      // CanvasKit objects live in WebAssembly memory, which the garbage collector does not free.
      path.delete();
    };

    const palette = STYLES.default?.palette;
    if (!palette) throw new Error('there are no colours');
    const { depths: colours, depthLine, depthText, land: landColour, shore } = palette;
    const depths = await sea.depthsAt(z, x, y);
    // Whatever no depth area covers keeps the colour of the shallowest water.
    canvas.clear(kit.parseColorString(colours[0]));
    canvas.save();
    // Geometry comes in units of the extent; this brings it to 512 points. It is undone before the
    // figures, which are placed in points.
    canvas.scale(TILE / EXTENT, TILE / EXTENT);
    for (const { from, polygons } of depthAreas(depths, DEPTHS, BEYOND, EXTENT, true)) {
      // An area from 10 metres has index 2 and takes the third colour. A depth that is not in the
      // list takes the fourth.
      for (const rings of polygons) fill(rings, colours[DEPTHS.indexOf(from)] ?? colours[3], depthLine);
    }
    for (const land of (await sea.coastAt(z, x, y)).landIn(z, x, y)) {
      if (land.type === 3) fill(land.geometry, landColour, shore);
    }
    canvas.restore();
    paint.setStyle(kit.PaintStyle.Fill);
    paint.setColor(kit.parseColorString(depthText));
    for (const { x: worldX, y: worldY, metres } of soundingsIn(depths, DEPTHS, { z, x, y }, z)) {
      // From world to points in this tile: at zoom 1, in column 1, a worldX of 0.75 gives (1.5 -
      // 1) * 512 = 256. Figures are drawn just where left is under 484 and top over 14.
      const [left, top] = [(worldX * 2 ** z - x) * TILE, (worldY * 2 ** z - y) * TILE];
      // The next tile would cut it off.
      if (left < TILE - FIGURE && top > FIGURE / 2) {
        // Shallow depths get a decimal: 7.46 reads 7.5, and 12.4 reads 12.
        canvas.drawText(metres.toFixed(metres < 10 ? 1 : 0), left, top, paint, this.font);
      }
    }
    // The snapshot must come before the surface is deleted.
    const image = surface.makeImageSnapshot();
    for (const used of [paint, surface]) used.delete();
    return image;
  }
}

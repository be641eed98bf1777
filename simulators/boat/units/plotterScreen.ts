/*
 * Draws the screen of a simulated chartplotter with CanvasKit. Position, course and the other
 * figures are worked out from the clock at each drawing, so no timer moves the boat. Presses, taps
 * and drags only change fields; nothing is painted until points or picture asks for it. Both go
 * through draw, which paints on one shared surface: first the chart or the sonar, then the
 * figures, the menu, the ring of a touch and the veil on top.
 */
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import CanvasKitInit, { type Canvas, type CanvasKit, type Font, type Surface } from 'canvaskit-wasm';
import { toLngLat, toWorld, type WorldPoint } from '../../chart/geometry/world';
import { SMALL_FAIRWAYS } from '../../fairways/passage';
import { PlotterChart, TILE } from './plotterChart';

/** Of the screen, in points. */
export const WIDTH = 960;
export const HEIGHT = 540;
/** Of the column with figures. */
const FIGURES = 190;
/**
 * 960 less 190 leaves 770 points, so the middle of the chart is at x = 385 and not at 480.
 */
const CHART = WIDTH - FIGURES;

const FACE = path.join(import.meta.dirname, '../../../assets/fonts/NotoSansDisplaySemiCondensed-Medium.ttf');

/** Up and down the fjord, again and again. */
const [WAY] = SMALL_FAIRWAYS;
const KNOTS = 24;
/** Metres in a millisecond. */
const SPEED = (KNOTS * 1852) / 3_600_000;
/**
 * Levels of zoom. Each step doubles the scale, so level 15 shows things 16 times as large as level
 * 11.
 */
const [CLOSEST, WIDEST] = [15, 11];

/** Where the boat is, and where it goes, as an angle from north. */
const boatAt = (time: number): { position: WorldPoint; course: number } => {
  if (!WAY) throw new Error('there is no fairway');
  // One lap is the way out and back. On a way of 1000 m, 1300 m into the lap is 2000 - 1300 = 700
  // m from its start, going back.
  const metres = (time * SPEED) % (2 * WAY.length);
  const isBack = metres > WAY.length;
  const { position, heading } = WAY.at(isBack ? 2 * WAY.length - metres : metres);
  // Going back turns the heading round: 250° becomes 430° and, after the remainder, 70°. The
  // result is in radians.
  const course = ((heading + (isBack ? 180 : 0)) % 360) * (Math.PI / 180);
  return { position: toWorld(position), course };
};

const degrees = (value: number, letters: string) => {
  // The sign goes into the letter, the second one for values below zero, and the padding keeps two
  // digits before the point: 7.0875 with 'EW' becomes E 7°05.250'.
  const whole = Math.floor(Math.abs(value));
  const minutes = ((Math.abs(value) - whole) * 60).toFixed(3).padStart(6, '0');
  return `${letters[value < 0 ? 1 : 0]} ${whole}°${minutes}'`;
};

interface Means {
  kit: CanvasKit;
  surface: Surface;
  chart: PlotterChart;
  fonts: Record<'small' | 'middle' | 'large', Font>;
}

const prepare = async (): Promise<Means> => {
  const [kit, face] = await Promise.all([CanvasKitInit(), readFile(FACE)]);
  // A Buffer may be a view into a larger block of memory. The copy has an ArrayBuffer with the
  // bytes of the font and nothing else.
  const typeface = kit.Typeface.MakeTypefaceFromData(new Uint8Array(face).buffer);
  const surface = kit.MakeSurface(WIDTH, HEIGHT);
  if (!surface) throw new Error('there is nothing to draw on');
  const fonts = {
    small: new kit.Font(typeface, 15),
    middle: new kit.Font(typeface, 20),
    large: new kit.Font(typeface, 46),
  };
  return { kit, surface, fonts, chart: new PlotterChart(kit, fonts.small) };
};

/** What a simulated chartplotter shows while somebody looks, and what it does when it is touched. */
export class PlotterScreen {
  /**
   * Holds the promise and not its result, so that drawings which overlap at the start share one
   * kit and one surface.
   */
  private means?: Promise<Means>;
  private zoom = 14;
  private page: 'chart' | 'sonar' = 'chart';
  private isMenuOpen = false;
  private isDim = false;
  /** Where a finger was last, for the circle that spreads from there. */
  private touched?: { x: number; y: number; at: number };
  /**
   * In coordinates of the world, so it stays at its place on the chart while the boat, the zoom
   * and the pan change.
   */
  private mark?: WorldPoint;
  /** By what the chart was dragged away from the boat. */
  private pan = { x: 0, y: 0 };
  /**
   * The last place of the finger in a drag. A tap clears it, so the next drag starts afresh.
   */
  private dragged?: { x: number; y: number };

  /** By the names that both families have for their keys. */
  press(key: string) {
    if (key === 'ZOOMIN') this.zoom = Math.min(CLOSEST, this.zoom + 1);
    if (key === 'ZOOMOUT') this.zoom = Math.max(WIDEST, this.zoom - 1);
    if (key === 'PAGE') this.page = this.page === 'chart' ? 'sonar' : 'chart';
    // Back to the chart with the boat in the middle. The zoom stays as it was.
    if (key === 'KEYCODE_HOME') {
      this.page = 'chart';
      this.pan = { x: 0, y: 0 };
    }
    if (key === 'MENU') this.isMenuOpen = !this.isMenuOpen;
    if (key === 'POWER' || key === 'KEYCODE_POWER') this.isDim = !this.isDim;
    if (key === 'MOB' || key === 'WAYPOINT') this.mark = boatAt(Date.now()).position;
  }

  /**
   * The middle of the chart follows the boat, less the pan: a drag to the right moves the chart
   * right and therefore its centre left. The pan is kept in points, so the same pan is half the
   * distance one level closer.
   */
  private get centre(): WorldPoint {
    const scale = TILE * 2 ** this.zoom;
    const [x, y] = boatAt(Date.now()).position;
    return [x - this.pan.x / scale, y - this.pan.y / scale];
  }

  /** A place on the screen, in parts of its width and height. Outside of it nothing happens. */
  tap(partX: number, partY: number) {
    const [x, y] = [partX * WIDTH, partY * HEIGHT];
    if (x < 0 || y < 0 || x > WIDTH || y > HEIGHT) {
      return;
    }
    this.touched = { x, y, at: Date.now() };
    this.dragged = undefined;
    const scale = TILE * 2 ** this.zoom;
    // An open menu swallows the tap wherever it lands: it closes, and no mark is set.
    if (this.isMenuOpen) this.isMenuOpen = false;
    else if (this.page === 'chart' && x < CHART) {
      const [centreX, centreY] = this.centre;
      // The reverse of onScreen in drawChart: x = 385 is the centre itself, and x = 485 lies 100
      // points to the right of it.
      this.mark = [centreX + (x - CHART / 2) / scale, centreY + (y - HEIGHT / 2) / scale];
    }
  }

  drag(partX: number, partY: number) {
    const now = { x: partX * WIDTH, y: partY * HEIGHT };
    // The first call of a movement compares the place with itself and so moves nothing. From then
    // on the pan grows by the steps between calls.
    const { x, y } = this.dragged ?? now;
    // A jump is the beginning of another movement.
    if (Math.hypot(now.x - x, now.y - y) < 120) {
      this.pan = { x: this.pan.x + now.x - x, y: this.pan.y + now.y - y };
    }
    this.dragged = now;
  }

  private async draw() {
    this.means ??= prepare();
    const means = await this.means;
    const canvas = means.surface.getCanvas();
    const depth = await means.chart.depthAt(boatAt(Date.now()).position);
    // The figures come afterwards because tiles may reach beyond the chart's 770 points, and the
    // column must cover them.
    if (this.page === 'chart') await this.drawChart(means, canvas);
    else this.drawSonar(means, canvas, depth);
    this.drawFigures(means, canvas, depth);
    return means;
  }

  /**
   * Without a width the paint fills, with one it strokes. Whoever asks for it must delete it,
   * because the garbage collector does not free the memory of CanvasKit.
   */
  private pen({ kit }: Means, colour: string, width = 0) {
    const paint = new kit.Paint();
    paint.setAntiAlias(true);
    paint.setColor(kit.parseColorString(colour));
    if (width > 0) {
      paint.setStyle(kit.PaintStyle.Stroke);
      paint.setStrokeWidth(width);
    }
    return paint;
  }

  private async drawChart(means: Means, canvas: Canvas) {
    // Counts in tiles here, while the scale in tap and centre counts in points.
    const scale = 2 ** this.zoom;
    const [centreX, centreY] = this.centre;
    const onScreen = ([x, y]: WorldPoint) =>
      [CHART / 2 + (x - centreX) * scale * TILE, HEIGHT / 2 + (y - centreY) * scale * TILE] as const;
    // The upper left corner of the screen, in tiles. If left is 8600.25, column 8600 begins a
    // quarter of a tile outside the screen. Three columns therefore fill 770 points only while
    // TILE is at least 385.
    const [left, top] = [centreX * scale - CHART / 2 / TILE, centreY * scale - HEIGHT / 2 / TILE];
    const columns = Array.from({ length: 3 }, (_, at) => Math.floor(left) + at);
    const rows = Array.from({ length: 3 }, (_, at) => Math.floor(top) + at);
    const tiles = await Promise.all(
      columns.flatMap((x) =>
        rows.map(async (y) => ({ x, y, image: await means.chart.tile(this.zoom, x, y) })),
      ),
    );
    const over = new means.kit.Paint();
    // Nothing shows through a chart, and mixing takes time.
    over.setBlendMode(means.kit.BlendMode.Src);
    for (const { x, y, image } of tiles) {
      canvas.drawImage(image, Math.round((x - left) * TILE), Math.round((y - top) * TILE), over);
    }
    over.delete();

    // Asked again, since loading tiles takes time. The boat may have moved a little, but onScreen
    // keeps the centre that the tiles were chosen for.
    const { position, course } = boatAt(Date.now());
    const [x, y] = onScreen(position);
    const line = this.pen(means, '#d4351c', 2);
    const hull = this.pen(means, '#1b1f22');
    const edge = this.pen(means, '#ffffff', 2);
    // On the screen y grows downwards, hence the minus: course 0 points up, and 90° points right.
    canvas.drawLine(x, y, x + 900 * Math.sin(course), y - 900 * Math.cos(course), line);
    const shape = means.kit.Path.MakeFromSVGString('M0 -22C9 -10 10 4 8 16H-8C-10 4 -9 -10 0 -22Z');
    // The hull is drawn around the origin with its bow up, so the canvas moves to the boat first
    // and then turns about it. Restoring keeps the mark below upright.
    canvas.save();
    canvas.translate(x, y);
    canvas.rotate((course * 180) / Math.PI, 0, 0);
    if (shape) {
      canvas.drawPath(shape, hull);
      canvas.drawPath(shape, edge);
      shape.delete();
    }
    canvas.restore();

    if (this.mark) {
      const [markX, markY] = onScreen(this.mark);
      canvas.drawLine(markX - 16, markY, markX + 16, markY, line);
      canvas.drawLine(markX, markY - 16, markX, markY + 16, line);
      const [longitude, latitude] = toLngLat(this.mark);
      const text = `${degrees(latitude, 'NS')}  ${degrees(longitude, 'EW')}`;
      canvas.drawRect(means.kit.XYWHRect(markX + 12, markY + 10, 232, 28), hull);
      const ink = this.pen(means, '#ffffff');
      canvas.drawText(text, markX + 20, markY + 30, ink, means.fonts.small);
      ink.delete();
    }
    for (const used of [line, hull, edge]) used.delete();
  }

  /** The bottom that went by under the boat, the newest at the right. */
  private drawSonar(means: Means, canvas: Canvas, depth: number) {
    canvas.clear(means.kit.parseColorString('#04122b'));
    const column = 6;
    // Counts quarters of a second. Each moves the picture one column of 6 points to the left, so
    // 129 columns show about 32 seconds.
    const now = Math.floor(Date.now() / 250);
    const inks = ['#f3c53a', '#d8661f', '#7c2d10'].map((colour) => this.pen(means, colour));
    for (let at = 0; at * column < CHART; at++) {
      const time = now - at;
      // The waves depend on the time of a column alone, so a shape keeps its form as it moves.
      // Depth counts up to 60 m, which gives 360 give or take 38 and stays above the lower edge at
      // 540.
      const bottom = 120 + Math.min(depth, 60) * 4 + 26 * Math.sin(time / 17) + 12 * Math.sin(time / 5.3);
      const x = CHART - (at + 1) * column;
      inks.forEach((ink, band) => {
        // Each band reaches down past the screen, and the next covers all but its upper 18 points.
        canvas.drawRect(means.kit.XYWHRect(x, bottom + band * 18, column, HEIGHT), ink);
      });
      if (time % 61 < 9)
        canvas.drawRect(means.kit.XYWHRect(x, bottom * 0.6 + 3 * (time % 5), column, 7), inks[1]!);
    }
    for (const ink of inks) ink.delete();
  }

  private drawFigures(means: Means, canvas: Canvas, depth: number) {
    const { kit, fonts } = means;
    const ground = this.pen(means, '#10161b');
    const label = this.pen(means, '#8fa3b0');
    const ink = this.pen(means, '#ffffff');
    canvas.drawRect(kit.XYWHRect(CHART, 0, FIGURES, HEIGHT), ground);
    const course = Math.round((boatAt(Date.now()).course * 180) / Math.PI);
    // The shown speed swings between 23.4 and 24.6, while the boat itself keeps to 24 knots.
    const speed = KNOTS + 0.6 * Math.sin(Date.now() / 3000);
    const figures = [
      ['SOG  kn', speed.toFixed(1)],
      ['COG  °T', String(course).padStart(3, '0')],
      ['DEPTH  m', depth.toFixed(1)],
      ['TIME', new Date().toISOString().slice(11, 19)],
    ] as const;
    figures.forEach(([name, value], at) => {
      canvas.drawText(name, CHART + 16, 34 + at * 132, label, fonts.middle);
      canvas.drawText(value, CHART + 16, 86 + at * 132, ink, at === 3 ? fonts.middle : fonts.large);
    });
    if (this.isMenuOpen) {
      canvas.drawRect(kit.XYWHRect(0, 0, 260, HEIGHT), ground);
      ['Chart', 'Sonar', 'Radar', 'Waypoints', 'Routes', 'Settings'].forEach((name, at) => {
        canvas.drawText(name, 28, 60 + at * 66, ink, fonts.middle);
      });
    }
    // The ring grows from a radius of 14 to 64 points within 900 ms and is then gone. Without a
    // touch the age is infinite, and nothing is drawn.
    const age = this.touched ? Date.now() - this.touched.at : Number.POSITIVE_INFINITY;
    if (this.touched && age < 900) {
      const ring = this.pen(means, '#ff9f1c', 5);
      canvas.drawCircle(this.touched.x, this.touched.y, 14 + age / 18, ring);
      ring.delete();
    }
    // Comes last, so that it darkens the menu and the ring too.
    if (this.isDim) {
      const veil = this.pen(means, 'rgba(0, 0, 0, 0.55)');
      canvas.drawRect(kit.XYWHRect(0, 0, WIDTH, HEIGHT), veil);
      veil.delete();
    }
    for (const used of [ground, label, ink]) used.delete();
  }

  /** Four bytes for each point: red, green, blue and opacity. */
  async points(): Promise<Uint8Array> {
    const { kit, surface } = await this.draw();
    const points = surface.getCanvas().readPixels(0, 0, {
      width: WIDTH,
      height: HEIGHT,
      colorType: kit.ColorType.RGBA_8888,
      alphaType: kit.AlphaType.Unpremul,
      colorSpace: kit.ColorSpace.SRGB,
    });
    // When nothing could be read, the answer is empty; otherwise it has 960 × 540 × 4 = 2,073,600
    // bytes.
    return points instanceof Uint8Array ? points : new Uint8Array();
  }

  /** As a file. */
  async picture(): Promise<Uint8Array> {
    const { surface } = await this.draw();
    const image = surface.makeImageSnapshot();
    const file = image.encodeToBytes();
    image.delete();
    return file ?? new Uint8Array();
  }
}

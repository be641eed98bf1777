import path from 'node:path';
import { Coast } from './coast/coast';
import { CELL_ZOOM, CoastFile } from './coast/coastFile';
import { naturalCoast } from './coast/naturalCoast';
import { overviewLand } from './coast/overview';
import { wideViewLand } from './coast/wideViews';
import type { WorldCoast } from './coast/worldCoast';
import { type Depths, measureDepths } from './depth/depths';
import { OpenSea } from './depth/openSea';
import { Cache } from './geometry/cache';
import { tileBox } from './geometry/world';
import { ChartObjects } from './objects/chartObjects';

/** The waters around Oslo come with the code; the rest of the world is fetched when somebody looks there. */
const HOME_WATERS = path.join(import.meta.dirname, 'coast', 'homeWaters.coast');

/** Points that a tile's depths go beyond its edges. */
export const BEYOND = 3;

let homeWaters: Promise<SeaChart> | undefined;

/** Everything that the chart is drawn from. */
export class SeaChart {
  readonly objects = new ChartObjects(this);
  private readonly coasts = new Cache<Coast>(48);
  private readonly depths = new Cache<Depths>(256);
  private readonly wideViews: Partial<Record<'continent' | 'country' | 'coast', Coast>> = {};
  private openSea?: OpenSea;

  private constructor(
    private files: CoastFile[],
    private readonly world: WorldCoast | undefined,
    private readonly onNews: () => void,
  ) {}

  /** Without the coasts of the world, `onNews` is called when they have come. */
  static async open(world?: WorldCoast, onNews = () => {}): Promise<SeaChart> {
    const files = await Promise.all([world?.open(), CoastFile.open(HOME_WATERS)]);
    return new SeaChart(
      files.filter((file) => !!file),
      world,
      onNews,
    );
  }

  /** The chart without the coasts of the world. It never changes, so that all may share what has been measured. */
  static openHomeWaters(): Promise<SeaChart> {
    homeWaters ??= SeaChart.open();
    return homeWaters;
  }

  private async fetchWorld() {
    const file = await this.world?.prepare();
    if (file && !this.files.includes(file)) {
      this.files = [file, ...this.files];
      this.coasts.clear();
      this.depths.clear();
      this.objects.forget();
      this.onNews();
    }
  }

  /** So that the first view doesn't wait for what every view needs. */
  async warmUp() {
    await this.objects.towns();
    await this.depthsAt(0, 0, 0);
  }

  private wideView(z: number): Coast {
    const view = z < 4 ? 'continent' : z < 6 ? 'country' : 'coast';
    this.wideViews[view] ??= new Coast(view === 'continent' ? overviewLand('50m') : wideViewLand(view));
    return this.wideViews[view];
  }

  private async cell(x: number, y: number): Promise<Coast> {
    for (const file of this.files) {
      const land = await file.land(`${x}/${y}`);
      if (land) {
        return new Coast(land.map((polygon) => polygon.map(naturalCoast)));
      }
    }
    this.fetchWorld();
    return this.wideView(CELL_ZOOM);
  }

  async coastAt(z: number, x: number, y: number): Promise<Coast> {
    if (z < CELL_ZOOM) {
      return this.wideView(z);
    }
    const column = x >> (z - CELL_ZOOM);
    const row = y >> (z - CELL_ZOOM);
    return this.coasts.get(`${column}/${row}`, () => this.cell(column, row));
  }

  depthsAt(z: number, x: number, y: number): Promise<Depths> {
    return this.depths.get(`${z}/${x}/${y}`, async () => {
      const { shores } = await this.coastAt(z, x, y);
      this.openSea ??= new OpenSea(overviewLand('110m'));
      return measureDepths(tileBox(z, x, y), shores, this.openSea, z > 12 || z < 6 ? 64 : 128, BEYOND);
    });
  }
}

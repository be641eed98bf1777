/*
 * Checks the chart from its coasts to finished tiles and answers, with no coasts of the world to
 * fetch. One chart is opened before the tests and shared by them, so what its caches hold from one
 * test can serve the next. Vector tiles are drawn to bytes and decoded again, so that the checks
 * see what a map would read. The last test needs no chart.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { VectorTile } from '@mapbox/vector-tile';
import Pbf from 'pbf';
import { beforeAll, describe, expect, it } from 'vitest';
import { depthAt } from './depth/depths';
import { toWorld } from './geometry/world';
import { describeObject } from './info/describe';
import { quickInfo } from './info/quickInfo';
import { soundingsIn } from './objects/soundings';
import { landMask } from './pictures/landMask';
import { SeaChart } from './seaChart';
import { initialSettings } from './settings/chartSettings';
import { lookOf } from './style/look';
import { STYLES } from './style/palettes';
import { styleDocument } from './style/styleDocument';
import { drawVectorTile } from './tiles/vectorTile';

let chart: SeaChart;
beforeAll(async () => {
  chart = await SeaChart.open();
});

const tileAt = (z: number, longitude: number, latitude: number) => {
  const [x, y] = toWorld([longitude, latitude]);
  // Zoom 12 has 4096 tiles to a side, so a world x of 0.53 gives 2170.88 and falls in column 2170.
  return { z, x: Math.floor(x * 2 ** z), y: Math.floor(y * 2 ** z) };
};
/** Among the islands outside Tønsberg. */
const ISLANDS = [10.5, 59.1] as const;

describe('the chart of the Oslo fjord', () => {
  it('is the same on every run', async () => {
    const tile = tileAt(12, ...ISLANDS);
    // A second chart starts with empty caches and has to work the tile out anew. From
    // openHomeWaters every call would get the same chart.
    const other = await SeaChart.open();
    expect(await drawVectorTile(other, tile, [0, 5])).toEqual(await drawVectorTile(chart, tile, [0, 5]));
  });

  it('has tiles whose depths meet at their edges', async () => {
    const { z, x, y } = tileAt(12, ...ISLANDS);
    const [left, right] = await Promise.all([chart.depthsAt(z, x, y), chart.depthsAt(z, x + 1, y)]);
    const { columns, rows } = left.grid;
    // One column of depths from top to bottom, in whole tenths of a metre, so that tiny
    // differences in the arithmetic don't count.
    const shared = (metres: Float32Array, column: number) =>
      Array.from({ length: rows }, (_, row) => Math.round(10 * (metres[row * columns + column] ?? 0)));
    // A tile at this zoom has 128 steps and so 129 points, plus the margin on both sides. With a
    // margin of 3 there are 135 columns, and column 131 of the left tile must equal column 3 of
    // the right one.
    const beyond = (columns - 129) / 2;
    expect(shared(left.metres, columns - 1 - beyond)).toEqual(shared(right.metres, beyond));
  });

  it('has in its tiles what the style draws', async () => {
    const style = STYLES.default;
    if (!style) throw new Error('There is no default style');
    const { layers } = styleDocument(style, lookOf(initialSettings(), []), '');
    const drawn = new Set(
      layers.flatMap((layer) => ('source-layer' in layer ? [layer['source-layer']] : [])),
    );
    const tile = new VectorTile(new Pbf(await drawVectorTile(chart, tileAt(10, ...ISLANDS), [0, 10])));
    const near = new VectorTile(new Pbf(await drawVectorTile(chart, tileAt(11, ...ISLANDS), [0, 10])));
    // Equality works both ways: a source layer that the style draws but neither tile has fails,
    // and so does one in the tiles that no style layer draws.
    expect(Object.keys({ ...tile.layers, ...near.layers }).sort()).toEqual([...drawn].sort());
    const waters = near.layers.BASE_AREAS;
    const depths = Array.from(
      { length: waters?.length ?? 0 },
      (_, index) => waters?.feature(index).properties,
    );
    // All properties have to match, so an extra one on the area would fail too.
    expect(depths).toContainEqual({ obj_type: 'DEPARE', drval1: 10, drval2: 11_000 });
    expect(depths).toContainEqual({ obj_type: 'LNDARE' });
  });

  it('keeps the islands of an archipelago in wide views, and writes names of towns ashore', async () => {
    const tile = tileAt(6, 22, 60.1);
    const { layers } = new VectorTile(new Pbf(await drawVectorTile(chart, tile, [0, 10])));
    // A layer that the tile lacks gives an empty list, so the test fails at its expectation and
    // not on a missing object.
    const features = (name: string) =>
      Array.from({ length: layers[name]?.length ?? 0 }, (_, index) => layers[name]?.feature(index));
    const land = features('BASE_AREAS').filter((area) => area?.properties.obj_type === 'LNDARE');
    // Each polygon's rings are counted, not the features, because one feature can hold many
    // islands.
    expect(land.flatMap((area) => area?.loadGeometry() ?? []).length).toBeGreaterThan(300);
    // With the sea west of Rauma, a name written ashore runs east from the town, so "left" is the
    // edge of the name that meets it.
    const sides = Object.fromEntries(
      features('NAMES').map((place) => [place?.properties.name, place?.properties.side]),
    );
    // The sea is to the west of the one and to the east of the other.
    expect(sides).toMatchObject({ Rauma: 'left', Gävle: 'right' });
  });

  it('writes depths on the water, and more of them the closer one looks', async () => {
    const { layers } = new VectorTile(new Pbf(await drawVectorTile(chart, tileAt(13, ...ISLANDS), [0, 10])));
    const features = (name: string) =>
      Array.from({ length: layers[name]?.length ?? 0 }, (_, index) => layers[name]?.feature(index));
    const land = features('BASE_AREAS')
      .filter((area) => area?.properties.obj_type === 'LNDARE')
      .flatMap((area) => area?.loadGeometry() ?? []);
    // One pixel for each point on the screen.
    const isLand = landMask(
      land.map((ring) => ring.map(({ x, y }) => [x, y])),
      512,
    );
    const figures = features('SOUNDG').map((figure) => {
      const [{ x = 0, y = 0 } = {}] = figure?.loadGeometry()[0] ?? [];
      // Eight tile units make one pixel of the mask, as 8 × 512 = 4096: a figure at x 1000 stands
      // in column 125.
      return { fromZoom: Number(figure?.properties.from_zoom), x: Math.floor(x / 8), y: Math.floor(y / 8) };
    });
    // Looks 4 pixels to either side, since a figure has some width. Columns are held within 0 to
    // 511, or the index would run into a neighbouring row.
    const touching = ({ x, y }: { x: number; y: number }) =>
      [-4, 4].some((aside) => isLand[y * 512 + Math.min(511, Math.max(0, x + aside))]);
    // Without land in the mask, the next check would pass whatever the figures did.
    expect(isLand.includes(1)).toBe(true);
    expect(figures.filter(({ fromZoom }) => fromZoom === 13).filter(touching)).toEqual([]);
    const seenFrom = (zoom: number) => figures.filter(({ fromZoom }) => fromZoom <= zoom).length;
    // Two zooms closer, the same tile covers 16 times as many pixels. An even density would bring
    // 16 times the figures, and half of that is the bound.
    expect(seenFrom(15)).toBeGreaterThan(8 * seenFrom(13));
  });

  it('tells how little water is over a shoal, and nowhere more than there is', async () => {
    const tile = tileAt(13, ...ISLANDS);
    const depths = await chart.depthsAt(tile.z, tile.x, tile.y);
    const told = soundingsIn(depths, [0, 10], tile, 13);
    expect(told.filter(({ x, y, metres }) => metres > depthAt(depths, x, y))).toEqual([]);
    // A bed at 30 metres with 20 metres of water over the shoal differs by 10 and counts; with 25
    // it doesn't.
    const isHigh = ({ x, y }: { x: number; y: number }) =>
      depthAt(depths, x, y, 'bed') - depthAt(depths, x, y) > 8;
    expect(told.filter(isHigh).length).toBeGreaterThan(1);
  });

  it('tells what stands near a point, with symbols that exist', async () => {
    const symbols = JSON.parse(
      readFileSync(path.join(import.meta.dirname, 'symbols/files/day.json'), 'utf8'),
    );
    const question = { longitude: ISLANDS[0], latitude: ISLANDS[1], padding: 9000, level: 13 };
    const found = await quickInfo(chart.objects, question, []);
    expect(new Set(found.map(({ kind }) => kind)).size).toBeGreaterThan(5);
    expect(found.map(({ symbol }) => symbol).filter((symbol) => !(symbol in symbols))).toEqual([]);
    // Hiding one kind has to take away exactly its own objects, with nothing else moving up into
    // their place.
    expect(await quickInfo(chart.objects, question, ['UWTROC'])).toHaveLength(
      found.filter(({ kind }) => kind !== 'UWTROC').length,
    );
  });
});

it('puts an object into words', () => {
  const light = { character: 'Fl R 3s', height: 7, range: 5 };
  const buoy = { fid: 7, kind: 'BOYLAT', symbol: 'buoy_can_red', side: 'port', name: 'Tjøme 3', light };
  // The light becomes a reference of its own buoy, without a fid. Its height of 7 metres is told
  // as 7 × 3.28 = 22.97, rounded to 23 feet, while the range keeps its number.
  expect(describeObject(buoy, 'es', true)).toEqual({
    fid: 7,
    description: 'Boya lateral, babor',
    category_description: 'Boya lateral',
    attributes: [{ ic_name: 'buoy_can_red' }, { key: 'Nombre', value: 'Tjøme 3' }],
    references: [
      {
        description: 'Luz',
        category_description: 'Luz',
        attributes: [
          { ic_name: 'flare', ic_off_x: 6, ic_off_y: -8 },
          { key: 'Característica', value: 'Fl R 3s' },
          { key: 'Altura', value: '23 ft' },
          { key: 'Alcance', value: '5 M' },
        ],
      },
    ],
  });
});

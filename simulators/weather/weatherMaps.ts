/*
 * Serves the weather of one moment for a map tile, either as a PNG coloured by a scale or as a
 * JSON list of arrows. Both ways check the tile, turn the run and the hour into a time, and ask
 * `weatherAt` for places spread over the tile. Since the two share the same weather and the same
 * projection, colours and arrows agree with each other.
 */
import { toLngLat } from '../chart/geometry/world';
import { writePng } from '../chart/pictures/png';
import { refuse } from '../http/refusal';
import { get, param, type Route } from '../http/routes';
import { momentOf } from './forecastRun';
import { painter, SCALES } from './overlayColours';
import { weatherAt } from './weather';

interface Tile {
  z: number;
  x: number;
  y: number;
}

/**
 * A missing, negative or fractional number fails the pattern and is refused as not found. Seven
 * digits are enough for zoom 22, whose last column is 4194303.
 */
const tileOf = ([z, x, y]: (string | null)[], closest: number): Tile => {
  const [zoom = 0, column = 0, row = 0] = [z, x, y].map((text) =>
    /^\d{1,7}$/.test(text ?? '') ? Number(text) : refuse('NOT_FOUND'),
  );
  // Zoom z has 2 ** z columns and rows, counted from 0: at zoom 2 the last is 3.
  return zoom <= closest && column < 2 ** zoom && row < 2 ** zoom
    ? { z: zoom, x: column, y: row }
    : refuse('NOT_FOUND');
};

/**
 * `across` and `down` run from 0 to 1 within the tile. Half across tile 1 at zoom 2 is (1 + 0.5) /
 * 4 = 0.375 of the world.
 */
const placeIn = ({ z, x, y }: Tile, across: number, down: number) =>
  toLngLat([(x + across) / 2 ** z, (y + down) / 2 ** z]);

/** Pixels along the edge of a picture. */
const SIZE = 256;
/** The map enlarges the pictures for closer views. */
const CLOSEST_PICTURES = 2;
/** Colours are mixed between the corners of squares of so many pixels: the map asks for 41 pictures at once. */
const SQUARE = 2;

const drawPicture = (kind: string, time: number, tile: Tile) => {
  const colourOf = painter(SCALES[kind] ?? refuse('NOT_FOUND'));
  const weather = weatherAt(time);
  // 128 squares in a row have 129 corners. The outermost lie on the tile's edge, where the
  // neighbouring tile computes the same places, so no seam shows.
  const corners = SIZE / SQUARE + 1;
  // Three parts to a corner, kept as fractions so that rounding happens once, after mixing.
  const colours = Float32Array.from({ length: 3 * corners * corners });
  for (let index = 0; index < corners * corners; index++) {
    const [across, down] = [index % corners, Math.floor(index / corners)];
    const place = placeIn(tile, across / (corners - 1), down / (corners - 1));
    colours.set(colourOf(weather(...place)), 3 * index);
  }

  // Nothing shines through: two hours lie above each other.
  const pixels = new Uint8Array(4 * SIZE * SIZE).fill(255);
  for (let row = 0; row < SIZE; row++) {
    for (let column = 0; column < SIZE; column++) {
      // Taken at the pixel's middle. Column 255 is at 127.75, so its left corner is 127 and the
      // one to the right, 128, still exists.
      const [across, down] = [(column + 0.5) / SQUARE, (row + 0.5) / SQUARE];
      const [right, below] = [across % 1, down % 1];
      const corner = 3 * (Math.floor(down) * corners + Math.floor(across));
      // Red, green and blue in turn, each mixed along the upper edge, along the lower edge and
      // then between the two. The fourth byte of the pixel is left at 255.
      for (let part = corner; part < corner + 3; part++) {
        const upper = (colours[part] ?? 0) * (1 - right) + (colours[part + 3] ?? 0) * right;
        const next = part + 3 * corners;
        const lower = (colours[next] ?? 0) * (1 - right) + (colours[next + 3] ?? 0) * right;
        pixels[4 * (row * SIZE + column) + part - corner] = Math.round(upper * (1 - below) + lower * below);
      }
    }
  }
  return writePng(SIZE, pixels);
};

/** Side by side in a tile. */
const ARROWS = 8;

/**
 * Arrows stand in the middle of their fields, from 1/16 to 15/16 of the tile, so the spacing goes
 * on evenly into the next tile. A direction of 359.6 is told as 360.
 */
const arrowsIn = (time: number, tile: Tile) => {
  const weather = weatherAt(time);
  return Array.from({ length: ARROWS * ARROWS }, (_, index) => {
    const [column, row] = [index % ARROWS, Math.floor(index / ARROWS)];
    const [lon, lat] = placeIn(tile, (column + 0.5) / ARROWS, (row + 0.5) / ARROWS);
    return { lon, lat, deg: Math.round(weather(lon, lat).windFrom) };
  });
};

/** The weather laid over the chart: pictures in the colours of the legend, and arrows that say where wind comes from. */
export const weatherMaps: Route[] = [
  get('/map/png/:run/:picture/:z/:x/:y.png', (call) => {
    // "wind9" is split into "wind" and "9". A name of another form leaves both parts empty.
    const [, kind = '', hour = ''] = /^([a-z]+)(\d+)$/.exec(param(call, 'picture')) ?? [];
    const tile = tileOf([param(call, 'z'), param(call, 'x'), param(call, 'y')], CLOSEST_PICTURES);
    const picture = drawPicture(kind, momentOf(param(call, 'run'), hour), tile);
    return new Response(new Uint8Array(picture), {
      headers: { 'content-type': 'image/png', 'cache-control': 'public, max-age=86400' },
    });
  }),
  get('/weather/wind', ({ url: { searchParams } }) => {
    // A tile costs 64 places at any zoom, so arrows may be asked for much closer than pictures.
    const tile = tileOf([searchParams.get('z'), searchParams.get('x'), searchParams.get('y')], 22);
    return Response.json(arrowsIn(momentOf(searchParams.get('published'), searchParams.get('hour')), tile));
  }),
];

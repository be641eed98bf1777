import { GeoJSONVT } from '@maplibre/geojson-vt';
import type { Polygon } from '../geometry/rings';

/** Land, ready to be cut into tiles and to be measured from. */
export class Coast {
  /** The ends of its shores, four numbers for each piece: x and y, x and y. */
  readonly shores: Float64Array;
  private readonly tiles: GeoJSONVT;

  constructor(readonly land: Polygon[]) {
    const corners = land.reduce(
      (sum, polygon) => sum + polygon.reduce((all, ring) => all + ring.length, 0),
      0,
    );
    this.shores = new Float64Array(4 * corners);
    let at = 0;
    for (const ring of land.flat()) {
      let previous = ring.at(-1) ?? [0, 0];
      for (const corner of ring) {
        [this.shores[at], this.shores[at + 1]] = previous;
        [this.shores[at + 2], this.shores[at + 3]] = corner;
        at += 4;
        previous = corner;
      }
    }
    this.tiles = new GeoJSONVT(
      {
        type: 'Feature',
        properties: {},
        geometry: {
          type: 'MultiPolygon',
          coordinates: land.map((polygon) => polygon.map((ring) => [...ring, ring[0] ?? [0, 0]])),
        },
      },
      { coordinates: 'unitSquare', wrap: false, maxZoom: 14, indexMaxZoom: 0, tolerance: 2 },
    );
  }

  /** The land's outlines within a tile, in the tile's own units. */
  landIn(z: number, x: number, y: number) {
    return this.tiles.getTile(z, x, y)?.features ?? [];
  }
}

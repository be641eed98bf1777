/*
 * Answers a request for one latitude and longitude with a GeoJSON collection of one point, which
 * says either how deep the water is there or that it is land. The depths come from the tile at the
 * closest zoom that holds the point.
 */
import { refuse } from '../../http/refusal';
import { get, type Route } from '../../http/routes';
import { depthAt, writtenDepth } from '../depth/depths';
import { toWorld } from '../geometry/world';
import type { SeaChart } from '../seaChart';
import { CLOSEST_TILES } from '../tiles/tileGeometry';

/** The chart at one point, over the internet and for everybody. */
export const pointFeatures = (chart: () => Promise<SeaChart>): Route[] => [
  get('/map/features/tovric-nautical-v3', async ({ url }) => {
    // Number(null) and Number('') are 0, a real coordinate, so a missing or empty parameter
    // becomes NaN instead.
    const [latitude = Number.NaN, longitude = Number.NaN] = ['lat', 'lon'].map((key) =>
      Number(url.searchParams.get(key) || Number.NaN),
    );
    // Written as a negation because comparisons with NaN are false: unreadable numbers are refused
    // along with those out of range.
    if (!(Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180)) {
      return refuse('VALIDATION');
    }
    const [x, y] = toWorld([longitude, latitude]);
    // A place of exactly 1 would give a tile one past the last.
    const tileAt = (place: number) =>
      Math.min(2 ** CLOSEST_TILES - 1, Math.floor(place * 2 ** CLOSEST_TILES));
    const depths = await (await chart()).depthsAt(CLOSEST_TILES, tileAt(x), tileAt(y));
    const depth = writtenDepth(depthAt(depths, x, y));
    const feature: GeoJSON.Feature = {
      type: 'Feature',
      geometry: { type: 'Point', coordinates: [longitude, latitude] },
      properties: depth > 0 ? { type: 'DEPARE', drval1: depth } : { type: 'LNDARE' },
    };
    return Response.json({ type: 'FeatureCollection', features: [feature] });
  }),
];

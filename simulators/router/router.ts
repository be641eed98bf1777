import { type LngLat, toLngLat, toWorld } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import { isRecord } from '../http/record';
import { refuse } from '../http/refusal';
import { get, type Handler, serve } from '../http/routes';
import { lowestBridge } from './bridges';
import { type Craft, findWay } from './findWay';

/** A boat keeps to deep water, a small one takes the short way between the islands. */
const UNEASE: Record<string, Craft['unease']> = {
  boat: [
    [4, 8],
    [12, 3],
  ],
  boat_small: [[0.5, 3]],
};

const positionOf = (location: unknown): LngLat => {
  const { lat, lon } = isRecord(location) ? location : {};
  // Beyond 180 degrees lies the other side of the date line, and the way back is told on the same side.
  return typeof lat === 'number' && typeof lon === 'number' && Math.abs(lat) <= 85 && Math.abs(lon) <= 540
    ? [lon, lat]
    : refuse('VALIDATION');
};

const questionOf = (text: string | null) => {
  let asked: unknown;
  try {
    asked = JSON.parse(text ?? '');
  } catch {
    refuse('INVALID_CONTENT');
  }
  const { costing, locations, costing_options: options } = isRecord(asked) ? asked : {};
  const boat = isRecord(options) && isRecord(options.boat) ? options.boat : {};
  const draught = Number(boat.erg_draft ?? 0);
  const positions = Array.isArray(locations) ? locations.map(positionOf) : [];
  const unease = UNEASE[String(costing)];
  return unease && positions.length > 1 && positions.length <= 50 && draught >= 0
    ? { craft: { draught, unease }, positions }
    : refuse('VALIDATION');
};

/** Finds ways for boats from each location to the next, over the depths of the chart. */
export const router = (chart: () => Promise<SeaChart>): Handler =>
  serve([
    get('/route/route', async ({ url }) => {
      const { craft, positions } = questionOf(url.searchParams.get('json'));
      const features: GeoJSON.Feature[] = [];
      for (const [index, to] of positions.slice(1).entries()) {
        const from = positions[index] ?? to;
        const way = await findWay(await chart(), toWorld(from), toWorld(to), craft);
        const { points, depths } = way ?? refuse('NOT_FOUND');
        const coordinates = points.map(toLngLat);
        const clearance = lowestBridge(coordinates);
        features.push({
          type: 'Feature',
          geometry: { type: 'LineString', coordinates },
          properties: {
            depth_res: Object.fromEntries(depths.entries()),
            // In kilometres, as every length here.
            ...(clearance !== undefined && { overhead: clearance / 1000 }),
          },
        });
      }
      return Response.json({ type: 'FeatureCollection', features });
    }),
  ]);

/*
 * Finds harbours near a point, takes in places that users suggest, and sets or clears a user's
 * home harbour. The search reads the chart alone, whereas a home harbour can be one of the user's
 * own suggestions or a harbour of the chart.
 */
import { metresAcross, toWorld, type WorldPoint } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import { askedPosition } from '../geocoder';
import { isRecord, recordBody, requiredText } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, limitOf, post, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';
import { type Harbour, harbourOf, harboursAround } from './harbours';

/**
 * Takes the scale at the first point for both, which is close enough over the short distances
 * compared here.
 */
const metresFrom =
  ([x, y]: WorldPoint) =>
  ({ geometry }: Harbour) => {
    const [otherX, otherY] = toWorld(geometry.coordinates);
    return Math.hypot(otherX - x, otherY - y) * metresAcross(y);
  };

/** Harbours that everybody sees, and the one that a user starts from. */
export const publicPlaceRoutes = (
  { asUser, itemsOf, users }: Cloud,
  openChart: () => Promise<SeaChart>,
): Route[] => [
  get('/api/v1/public/places', async (call) => {
    const chart = await openChart();
    const [x, y] = toWorld(askedPosition(call));
    // An absent or empty distance means 24 km. harboursAround reads whole cells of the chart, so
    // harbours farther away than asked can be among them and have to be filtered out.
    const farthest = Number(call.url.searchParams.get('distance') || 24_000);
    const category = call.url.searchParams.get('category');
    const away = metresFrom([x, y]);
    const found = (await harboursAround(chart, [x, y]))
      .filter((harbour) => away(harbour) <= farthest && (!category || harbour.category === category))
      .sort((one, other) => away(one) - away(other));
    // Cut after sorting, so that a limit keeps the nearest.
    return Response.json(found.slice(0, limitOf(call)));
  }),

  post(
    '/api/v1/public/places',
    asUser(async (user, { request }) => {
      const sent = await recordBody(request);
      requiredText(sent, 'name');
      if (!isRecord(sent.geometry)) {
        refuse('VALIDATION');
      }
      // published comes after the spread, so a sender can't publish a place by saying so.
      const place = { ...sent, category_id: sent.category, published: false };
      return Response.json(itemsOf(user, 'public_places').create(place));
    }),
  ),

  put(
    '/api/v1/user/home_harbour',
    asUser(async (user, { request }) => {
      const id = requiredText(await recordBody(request), 'home_harbour');
      // The user's own places go first, and the chart is opened only if the id isn't among them.
      const known = itemsOf(user, 'public_places').find(id) ?? (await harbourOf(await openChart(), id));
      const place = known ?? refuse('NOT_FOUND');
      return Response.json(users.setHomeHarbour(user, { ...place, id }));
    }),
  ),

  del(
    '/api/v1/user/home_harbour',
    asUser((user) => Response.json(users.setHomeHarbour(user, null))),
  ),
];

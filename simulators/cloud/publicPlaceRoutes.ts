import { CELL_ZOOM } from '../chart/coast/coastFile';
import { metresAcross, toLngLat, toWorld, type WorldPoint } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import { askedPosition } from '../geocoder';
import { isRecord, type JsonRecord, recordBody, requiredText } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, limitOf, post, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';

const CELLS = 2 ** CELL_ZOOM;

interface Harbour extends JsonRecord {
  _id: string;
  geometry: { type: 'Point'; coordinates: [number, number] };
}

/** The harbours of the chart. Their ids tell in which cell of it they lie. */
const harboursIn = async (chart: SeaChart, column: number, row: number): Promise<Harbour[]> => {
  const { objects } = await chart.objects.in(CELL_ZOOM, column, row);
  return objects
    .filter(({ kind }) => kind === 'SMCFAC' || kind === 'HRBFAC')
    .map(({ id, name, x, y }) => ({
      _id: `harbour-${column}-${row}-${id}`,
      name,
      category: 'Marina',
      category_id: 'Marina',
      published: true,
      geometry: { type: 'Point', coordinates: toLngLat([x, y]) },
    }));
};

const harbourOf = async (chart: SeaChart, id: string) => {
  const [, column, row] = /^harbour-(\d+)-(\d+)-/.exec(id) ?? [];
  return column && row
    ? (await harboursIn(chart, Number(column), Number(row))).find(({ _id }) => _id === id)
    : undefined;
};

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
    const farthest = Number(call.url.searchParams.get('distance') || 24_000);
    const category = call.url.searchParams.get('category');
    const cells = [-1, 0, 1].flatMap((right) =>
      [-1, 0, 1].map((down) =>
        harboursIn(chart, Math.floor(x * CELLS) + right, Math.floor(y * CELLS) + down),
      ),
    );
    const away = metresFrom([x, y]);
    const found = (await Promise.all(cells))
      .flat()
      .filter((harbour) => away(harbour) <= farthest && (!category || harbour.category === category))
      .sort((one, other) => away(one) - away(other));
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
      const place = { ...sent, category_id: sent.category, published: false };
      return Response.json(itemsOf(user, 'public_places').create(place));
    }),
  ),

  put(
    '/api/v1/user/home_harbour',
    asUser(async (user, { request }) => {
      const id = requiredText(await recordBody(request), 'home_harbour');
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

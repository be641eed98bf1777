/*
 * Serves a guide to ports and moorings, made of places written by hand and of harbours and
 * anchorages found in the sea chart. A request for a place or a search first passes the signature
 * check. Then the chart is opened and its finds are turned into guide places, which go out whole
 * for a single place and as summaries for a search.
 */
import { createHash } from 'node:crypto';
import { toWorld } from './chart/geometry/world';
import type { SeaChart } from './chart/seaChart';
import { harbourOf, harboursUnder } from './cloud/harbours';
import { anchorageOf, anchoragesUnder } from './cloud/publicPlaces/anchorages';
import { boxAround, metresFrom } from './cloud/publicPlaces/area';
import { harbourIdOf, isInGuide } from './cloud/publicPlaces/guideIds';
import { askedPosition } from './geocoder';
import { BY_HAND, type GuidePlace, mooring, port, summary, whole } from './guidePlaces';
import { refuse } from './http/refusal';
import { get, type Handler, param, serve } from './http/routes';
import { pictureOf } from './pictures/pictures';

/** What the partner has agreed on with the makers of the application. */
const KEY = '00000000-0000-4000-8000-000000000001';
const SECRET = '00000000-0000-4000-8000-000000000002';

/** Only the makers of the application know the secret, and every path has a signature of its own. */
const signed =
  (handle: Handler): Handler =>
  (call) => {
    // The signed text is the path without its leading slash, followed by the secret: for /ports/12
    // it starts with "ports/12".
    const signature = createHash('md5')
      .update(call.path.slice(1) + SECRET)
      .digest('hex');
    const { headers } = call.request;
    return headers.get('x-app-key') === KEY && headers.get('x-app-signature') === signature
      ? handle(call)
      : refuse('ACCESS_DENIED');
  };

/** The partner's guide to ports and anchorages. */
export const cruisingGuide = (openChart: () => Promise<SeaChart>): Handler => {
  const portOf = async (id: number) => {
    const harbour = await harbourOf(await openChart(), harbourIdOf(id));
    // A harbour that the chart knows but the guide leaves out counts as not found, just as the
    // search skips it.
    return harbour && isInGuide(harbour) ? port(harbour) : undefined;
  };
  const mooringOf = async (id: number) => {
    const anchorage = await anchorageOf(await openChart(), id);
    return anchorage && mooring(anchorage);
  };

  const one = (kind: GuidePlace['kind'], find: (id: number) => Promise<GuidePlace | undefined>): Handler =>
    signed(async (call) => {
      const id = Number(param(call, 'id'));
      // Places written by hand win over the chart. The kind must fit too, so a mooring written by
      // hand isn't served as a port.
      const byHand = BY_HAND.find((place) => place.id === id && place.kind === kind);
      const place = byHand ?? (await find(id)) ?? refuse('NOT_FOUND');
      return Response.json(whole(place, call));
    });

  const around: Handler = async (call) => {
    const position = askedPosition(call, ['longitude', 'latitude']);
    const distance = Number(call.url.searchParams.get('distance'));
    const kinds = call.url.searchParams.get('kinds')?.split(',') ?? [];
    // The negated comparison also catches NaN: distance=abc is refused, and so is a missing
    // distance, which becomes 0. One unknown kind spoils the whole list, as in port,marina.
    if (!(distance > 0) || !kinds.length || !kinds.every((kind) => kind === 'port' || kind === 'mooring')) {
      refuse('VALIDATION');
    }
    const chart = await openChart();
    const point = toWorld(position);
    const box = boxAround(point, distance);
    const found = [
      ...BY_HAND,
      ...(kinds.includes('port') ? (await harboursUnder(chart, box)).filter(isInGuide).map(port) : []),
      ...(kinds.includes('mooring') ? (await anchoragesUnder(chart, box)).map(mooring) : []),
    ];
    const away = metresFrom(point);
    // The box is only a first sieve: one that reaches 1000 m each way has corners some 1414 m off.
    // The places written by hand haven't been sieved at all, neither by kind nor by distance.
    const wanted = found
      .filter((place) => kinds.includes(place.kind) && away(place.position) <= distance)
      .sort((one, other) => away(one.position) - away(other.position));
    return Response.json(wanted.map((place) => summary(place, call)));
  };

  return serve([
    get('/search/around', signed(around)),
    get('/ports/:id', one('port', portOf)),
    get('/moorings/:id', one('mooring', mooringOf)),
    get('/photos/:name', async (call) => (await pictureOf(param(call, 'name'))) ?? refuse('NOT_FOUND')),
  ]);
};

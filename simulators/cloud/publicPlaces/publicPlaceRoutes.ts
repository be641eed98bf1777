/*
 * Answers HTTP calls about public places by joining two helpers: PublicPlaces finds a place, and
 * Reviews adds or changes what users say of it. Routes that concern one place look it up first, so
 * an unknown id is refused before anything is written. Searches, single places and pictures are
 * open to everybody; the other routes run through `asUser`. The home harbor goes to the cloud's
 * users instead.
 */
import type { SeaChart } from '../../chart/seaChart';
import { askedPosition } from '../../geocoder';
import { isRecord, optionalText, recordBody, requiredText } from '../../http/record';
import { refuse } from '../../http/refusal';
import { type Call, del, get, limitOf, param, post, put, type Route } from '../../http/routes';
import { pictureOf } from '../../pictures/pictures';
import type { Cloud } from '../cloud';
import { newId } from '../ids';
import { boxBetween } from './area';
import { isPosition, PublicPlaces } from './publicPlaces';
import { Reviews } from './reviews';

const REPORT_REASONS = ['spam', 'abuse', 'wrong', 'offensive', 'mistake'];

/**
 * A missing or empty parameter takes the usual value, while the text "0" counts as given and stays
 * 0. Negative numbers and texts that aren't numbers both fail the comparison and are refused.
 */
const amount = ({ url }: Call, name: string, usual: number): number => {
  const value = Number(url.searchParams.get(name) || usual);
  return value >= 0 ? value : refuse('VALIDATION');
};

/** Places that everybody sees, with what people say of them, and the harbor that a user starts from. */
export const publicPlaceRoutes = (cloud: Cloud, openChart: () => Promise<SeaChart>): Route[] => {
  const { asUser, itemsOf, users } = cloud;
  const places = new PublicPlaces(cloud, openChart);
  const reviews = new Reviews(cloud);

  const asked = async (call: Call) => {
    const position = askedPosition(call);
    // A second corner turns the search into a box; otherwise `distance` is a radius in metres.
    const isBox = call.url.searchParams.has('lon2');
    return isBox
      ? places.inBox(boxBetween(position, askedPosition(call, ['lon2', 'lat2'])))
      : places.around(position, amount(call, 'distance', 24_000));
  };

  return [
    get('/api/v1/public/places', async (call) => {
      const category = call.url.searchParams.get('category');
      // Filtering comes before paging, so `offset` counts places of the asked category only.
      const found = (await asked(call)).filter(({ category_id }) => !category || category_id === category);
      const offset = amount(call, 'offset', 0);
      // Without the lower bound of 0, a limit of -5 at offset 0 would become slice(0, -5) and
      // return all but the last five places.
      const page = found.slice(offset, offset + Math.max(0, limitOf(call) ?? 1000));
      // Reviews are read per place, so only the page is rated, not everything found.
      return Response.json(page.map((place) => reviews.rated(place)));
    }),

    get('/api/v1/public/places/:id', async (call) =>
      Response.json(reviews.reviewed(await places.find(param(call, 'id')))),
    ),

    post(
      '/api/v1/public/places',
      asUser(async (user, { request }) => {
        const { geometry, ...sent } = await recordBody(request);
        requiredText(sent, 'name');
        if (!isRecord(geometry) || !isPosition(geometry.coordinates)) {
          refuse('VALIDATION');
        }
        // These fields come after what was sent, so a caller can't set `published` or a different
        // `category_id`. Being unpublished also keeps invented reviews away from the place.
        const place = { ...sent, geometry, category_id: requiredText(sent, 'category'), published: false };
        return Response.json(itemsOf(user, 'public_places').create(place));
      }),
    ),

    post(
      '/api/v1/public/places/:id/suggestions',
      asUser(async (_user, call) => {
        const { _id } = await places.find(param(call, 'id'));
        const { message, properties } = await recordBody(call.request);
        // The suggestion is only echoed with a new id; the place stays as it is.
        return message === 'user-edit' && isRecord(properties)
          ? Response.json({ _id: newId(), _place_id: _id, message, properties })
          : refuse('VALIDATION');
      }),
    ),

    put(
      '/api/v1/public/places/:id/reviews',
      asUser(async (user, call) => {
        const place = await places.find(param(call, 'id'));
        reviews.put(user, place, await recordBody(call.request));
        return Response.json(reviews.reviewed(place));
      }),
    ),

    del(
      '/api/v1/public/places/:id/reviews/:reviewId',
      asUser(async (user, call) => {
        reviews.remove(user, await places.find(param(call, 'id')), param(call, 'reviewId'));
        return Response.json({});
      }),
    ),

    put(
      '/api/v1/public/places/:id/reviews/:reviewId/votes',
      asUser(async (user, call) => {
        const place = await places.find(param(call, 'id'));
        const vote = await recordBody(call.request);
        return Response.json(reviews.vote(user, place, param(call, 'reviewId'), vote));
      }),
    ),

    put(
      '/api/v1/public/places/:id/images/:photoId/reports',
      asUser(async (user, call) => {
        const { images } = await places.find(param(call, 'id'));
        const photoId = param(call, 'photoId');
        // The photo must belong to the place in the path, or the report is refused even if the
        // photo exists elsewhere.
        if (!Array.isArray(images) || !images.some(({ _id }) => _id === photoId)) {
          refuse('NOT_FOUND');
        }
        const report = await recordBody(call.request);
        if (!REPORT_REASONS.includes(requiredText(report, 'reason'))) {
          refuse('VALIDATION');
        }
        reviews.report(user, photoId, { reason: report.reason, comment: optionalText(report, 'comment') });
        return Response.json({});
      }),
    ),

    get('/pictures/:name', async (call) => (await pictureOf(param(call, 'name'))) ?? refuse('NOT_FOUND')),

    put(
      '/api/v1/user/home_harbour',
      asUser(async (user, { request }) => {
        const id = requiredText(await recordBody(request), 'home_harbour');
        // `id` is written after the spread, so the harbor carries the id that was asked for beside
        // its own fields.
        return Response.json(users.setHomeHarbour(user, { ...(await places.find(id)), id }));
      }),
    ),

    del(
      '/api/v1/user/home_harbour',
      asUser((user) => Response.json(users.setHomeHarbour(user, null))),
    ),
  ];
};

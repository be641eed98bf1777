/*
 * Lists, creates, changes and deletes a user's places, routes and tracks. The factories below each
 * build a handler for one kind, and the table at the end binds them to the paths and versions of
 * the API. All of them work on the Items of the user whom asUser found. Single items and lists are
 * answered through shown, while changes of many answer only with the ids that the sender doesn't
 * know yet.
 */
import { type JsonRecord, oneOrMany, optionalText, recordListBody, textListBody } from '../http/record';
import { refuse } from '../http/refusal';
import { type Call, del, get, type Handler, limitOf, param, post, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';
import type { Kind } from './itemKinds';
import type { DeletionStatus, Item } from './items';
import { removeRoutes } from './routePoints';
import { withMarkedPlaces } from './trackPlaces';
import type { User } from './users';

const statusOf = ({ url }: Call): DeletionStatus => {
  const status = url.searchParams.get('deletion_status') ?? 'all';
  return status === 'all' || status === 'active' || status === 'deleted' ? status : refuse('VALIDATION');
};

/** Which ids the cloud gave, by the place of each record in the sent list. */
type NewIds = { index: number; _id: string }[];

/** The user's places, routes and tracks, each in the versions of the API that the application speaks. */
export const itemRoutes = ({ asUser, database, itemsOf }: Cloud): Route[] => {
  // Runs on the way out only: what withMarkedPlaces adds goes into the answer, not into the stored
  // item.
  const shown = (user: User, item: Item): Item => withMarkedPlaces(item, itemsOf(user, 'places'));

  const list = (kind: Kind): Handler =>
    asUser((user, call) => {
      const items = itemsOf(user, kind).list(limitOf(call), statusOf(call));
      return Response.json(items.map((item) => shown(user, item)));
    });

  const one = (kind: Kind): Handler =>
    asUser((user, call) => {
      const item = itemsOf(user, kind).find(param(call, 'id')) ?? refuse('NOT_FOUND');
      return Response.json(shown(user, item));
    });

  // With numbered, each answer also carries its place in the sent list, so that the sender can
  // match the new ids to its own records.
  const create = (kind: Kind, numbered = false): Handler =>
    asUser(async (user, { request }) => {
      const items = itemsOf(user, kind);
      const createOne = (sent: JsonRecord, index: number): JsonRecord => {
        // An answer can get lost on its way, and then the same creation comes again.
        const item = items.byClientKey(sent) ?? items.create(sent);
        return { ...shown(user, item), ...(numbered && { index }) };
      };
      const answer = await oneOrMany(request, (sent) => database.transaction(() => sent.map(createOne)));
      return Response.json(answer);
    });

  const change = (kind: Kind): Handler =>
    asUser(async (user, call) => {
      const items = itemsOf(user, kind);
      const changeOne = (sent: JsonRecord) => {
        // Looked up once the body has come, so that replace carries the cloud's own fields over
        // from the record as it is now and not as it was before the wait.
        const known = items.find(param(call, 'id')) ?? refuse('NOT_FOUND');
        return shown(user, items.replace(known, sent));
      };
      return Response.json(await oneOrMany(call.request, (sent) => sent.map(changeOne)));
    });

  // The stored items come back only as the list of new ids, which answer can wrap: the places send
  // an empty object when there is nothing to tell.
  const changeMany = (kind: Kind, answer = (created: NewIds): unknown => created): Handler =>
    asUser(async (user, { request, url }) => {
      const items = itemsOf(user, kind);
      const mayCreate = url.searchParams.get('upsert') === 'true';
      const changeOne = (sent: JsonRecord): Item | undefined => {
        // The cloud's id goes first. A record without one, or with one that isn't found, can still
        // be known by its client key, and then it changes that item instead of making a second
        // one.
        const known = items.find(optionalText(sent, '_id') ?? '') ?? items.byClientKey(sent);
        if (known) {
          return items.replace(known, sent);
        }
        // Without upsert an unknown record is passed over. Its undefined keeps its place in the
        // list, because the next step compares by index.
        return mayCreate ? items.create(sent) : undefined;
      };
      const sent = await recordListBody(request);
      const stored = database.transaction(() => sent.map(changeOne));
      // Tells every id that differs from the sent one, so also that of an older item found by its
      // client key. If "a" is known and [{ _id: "a" }, { client_id: "k" }] is stored as "a" and
      // "b", the answer is [{ index: 1, _id: "b" }].
      const created = stored.flatMap((item, index) =>
        item && item._id !== sent[index]?._id ? [{ index, _id: item._id }] : [],
      );
      return Response.json(answer(created));
    });

  // Shared by the deletions of one and of many. Items go to the bin, where a list with
  // deletion_status=deleted still finds them, unless the call asks for delete_permanently=true.
  const remove = (user: User, kind: Kind, ids: string[], { url }: Call): Response => {
    const isForGood = url.searchParams.get('delete_permanently') === 'true';
    const items = itemsOf(user, kind);
    return database.transaction(() => {
      // Routes that go for good can take places with them, so removeRoutes gets the places as
      // well, and the answer names those that went. A route that only goes to the bin takes the
      // common way below.
      if (isForGood && kind === 'routes') {
        return Response.json({ deletedPlaceIds: removeRoutes(items, itemsOf(user, 'places'), ids) });
      }
      for (const id of ids) {
        isForGood ? items.remove(id) : items.toBin(id);
      }
      return Response.json({});
    });
  };

  // Deleting what is already gone succeeds: a refusal would bring it back on the phone that asked again.
  const removeOne = (kind: Kind): Handler =>
    asUser((user, call) => remove(user, kind, [param(call, 'id')], call));

  const removeMany = (kind: Kind): Handler =>
    asUser(async (user, call) => remove(user, kind, await textListBody(call.request), call));

  return [
    get('/api/v2/places', list('places')),
    post('/api/v2/places', create('places')),
    put('/api/v2/places/:id', change('places')),
    del('/api/v2/places/:id', removeOne('places')),
    post('/api/v3/places', create('places')),
    put(
      '/api/v3/places',
      changeMany('places', (upserted) => (upserted.length ? { upserted } : {})),
    ),
    del('/api/v3/places', removeMany('places')),

    get('/api/v4/routes', list('routes')),
    post('/api/v4/routes', create('routes')),
    put('/api/v4/routes/:id', change('routes')),
    del('/api/v4/routes/:id', removeOne('routes')),
    del('/api/v2/routes/:id', removeOne('routes')),
    post('/api/v4/bulk/routes', create('routes', true)),
    put('/api/v4/bulk/routes', changeMany('routes')),
    del('/api/v4/bulk/routes', removeMany('routes')),

    get('/api/v1/tracks', list('tracks')),
    post('/api/v1/tracks', create('tracks')),
    get('/api/v1/tracks/:id', one('tracks')),
    put('/api/v1/tracks/:id', change('tracks')),
    del('/api/v1/tracks/:id', removeOne('tracks')),
    put('/api/v3/tracks', changeMany('tracks')),
    del('/api/v3/tracks', removeMany('tracks')),
  ];
};

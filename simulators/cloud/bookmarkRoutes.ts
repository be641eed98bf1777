/*
 * Serves the routes by which a signed-in user lists, keeps, bins, restores and removes bookmarks,
 * stored as that user's items of the kind `bookmarks`. Binning only sets `deleted`, and restoring
 * or adding again clears it. Both deletions and the restoring go through `change`, which finds
 * bookmarks with `named` and alters them in one transaction. Each bookmark sent back passes
 * through `shown`.
 */
import type { SeaChart } from '../chart/seaChart';
import { optionalText, recordBody, requiredText, textListBody } from '../http/record';
import { refuse } from '../http/refusal';
import { type Call, del, get, limitOf, param, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';
import type { Item } from './items';
import { PublicPlaces } from './publicPlaces/publicPlaces';
import type { User } from './users';

const OWN = 'public_place';
const TYPES = [OWN, 'navily_public_place'];

/** The application reads the id under either name. */
const shown = (bookmark: Item) => ({ ...bookmark, id: bookmark._id });

/** Public places that users keep among their own. The partner's are known by their ids alone. */
export const bookmarkRoutes = (cloud: Cloud, openChart: () => Promise<SeaChart>): Route[] => {
  // These can be taken off the cloud because `asUser` and `itemsOf` are arrow functions held in
  // fields and keep their `this`. A plain method such as `send` would lose it.
  const { asUser, database, itemsOf } = cloud;
  const places = new PublicPlaces(cloud, openChart);
  const bookmarksOf = (user: User) => itemsOf(user, 'bookmarks');

  /** By its own id, or by that of the place. */
  const named = (user: User, id: string) =>
    bookmarksOf(user)
      .list()
      .filter(({ _id, object_id }) => _id === id || object_id === id);

  const binned = { deleted: true };
  const inUse = { deleted: false };
  // All ids are looked up before the first change, and an error in any change rolls back the
  // others. An id that fits no bookmark is passed over, and the answer is the same empty record.
  const change = (user: User, ids: string[], changeOne: (bookmark: Item) => void) => {
    database.transaction(() => ids.flatMap((id) => named(user, id)).forEach(changeOne));
    return Response.json({});
  };
  // Anything but exactly `true`, or no parameter at all, means the bin.
  const isForGood = ({ url }: Call) => url.searchParams.get('delete_permanently') === 'true';

  return [
    get(
      '/api/v1/user/bookmarks/types/:type',
      asUser((user, call) => {
        const bookmarks = bookmarksOf(user).list(limitOf(call));
        const type = param(call, 'type');
        return Response.json(bookmarks.filter(({ object_type }) => object_type === type).map(shown));
      }),
    ),

    put(
      '/api/v1/user/bookmarks',
      asUser(async (user, { request }) => {
        const sent = await recordBody(request);
        const id = requiredText(sent, 'object_id');
        const type = optionalText(sent, 'object_type') ?? OWN;
        if (!TYPES.includes(type)) {
          refuse('VALIDATION');
        }
        // A place that is already kept, even in the bin, is put back into use. No second bookmark
        // is made, and the rest of what was sent is not stored.
        const [known] = named(user, id);
        if (known) {
          return Response.json(shown(bookmarksOf(user).patch(known, inUse)));
        }
        const place = type === OWN ? { public_place: await places.find(id) } : {};
        // What is spread last wins: the checked type and the place that was found replace whatever
        // the caller sent under those names.
        return Response.json(shown(bookmarksOf(user).create({ ...sent, object_type: type, ...place })));
      }),
    ),

    del(
      '/api/v1/user/bookmarks/:id',
      asUser((user, call) =>
        change(user, [param(call, 'id')], (bookmark) => bookmarksOf(user).patch(bookmark, binned)),
      ),
    ),

    del(
      '/api/v1/batches/bookmarks',
      asUser(async (user, call) => {
        const bookmarks = bookmarksOf(user);
        // The ids are awaited before `change` is called, since the work inside a transaction is
        // synchronous and cannot wait for a body.
        return change(user, await textListBody(call.request), (bookmark) =>
          isForGood(call) ? bookmarks.remove(bookmark._id) : bookmarks.patch(bookmark, binned),
        );
      }),
    ),

    put(
      '/api/v1/batches/bookmarks/restore',
      asUser(async (user, { request }) =>
        change(user, await textListBody(request), (bookmark) => bookmarksOf(user).patch(bookmark, inUse)),
      ),
    ),
  ];
};

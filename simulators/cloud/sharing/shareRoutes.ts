/*
 * Lets recipients list, change, bin and remove the shares that they keep. A share holds only a
 * reference and the recipient's settings; `shareOf` fetches the item behind it at each reading.
 * Changes touch the recipient's share and leave the owner's item alone. The batch routes run in
 * one transaction, so a failure halfway undoes the whole batch.
 */
import {
  isRecord,
  type JsonRecord,
  optionalText,
  recordBody,
  recordListBody,
  textListBody,
} from '../../http/record';
import { refuse } from '../../http/refusal';
import { del, get, limitOf, param, put, type Route } from '../../http/routes';
import type { Cloud } from '../cloud';
import type { Item, Items } from '../items';
import { sharedItem } from './sharedItem';

/** The recipient's side alone. The application reads the id under either name. */
const bare = ({ _id, object_type, user_settings, deleted = false, created_at, updated_at }: Item) => ({
  _id,
  id: _id,
  object_type,
  user_settings,
  deleted,
  created_at,
  updated_at,
});

/** With the item behind it; nothing when its owner has deleted that for good. */
export const shareOf = (cloud: Cloud, share: Item): JsonRecord | undefined => {
  // The item goes under the name of its type, so a shared route arrives in a field called `route`.
  const shared = sharedItem(cloud, share);
  return shared && { ...bare(share), [shared.object_type]: shared.item };
};

/** What a user may change: how the item shows on their chart, and whether it lies in their bin. */
const change = (shares: Items, share: Item, { user_settings, deleted }: JsonRecord) =>
  shares.patch(share, {
    ...(isRecord(user_settings) && { user_settings }),
    ...(typeof deleted === 'boolean' && { deleted }),
    updated_at: new Date().toISOString(),
  });

/** Items of other people's that a user keeps. */
export const shareRoutes = (cloud: Cloud): Route[] => {
  const { asUser, database, itemsOf } = cloud;

  return [
    get(
      '/api/v1/user/shares',
      asUser((user, call) => {
        // The limit applies before shares without an item are dropped: of ten shares with two
        // items gone, eight are returned.
        const shares = itemsOf(user, 'shares').list(limitOf(call));
        return Response.json(
          shares.map((share) => shareOf(cloud, share)).filter((share) => share !== undefined),
        );
      }),
    ),

    put(
      '/api/v1/user/shares/:id',
      asUser(async (user, call) => {
        const shares = itemsOf(user, 'shares');
        const share = shares.find(param(call, 'id')) ?? refuse('NOT_FOUND');
        // The answer leaves out the item, since only the recipient's side has changed.
        return Response.json(bare(change(shares, share, await recordBody(call.request))));
      }),
    ),

    del(
      '/api/v1/user/shares/:id',
      asUser((user, call) => {
        itemsOf(user, 'shares').remove(param(call, 'id'));
        return Response.json({});
      }),
    ),

    put(
      '/api/v1/batches/shares',
      asUser(async (user, { request }) => {
        const shares = itemsOf(user, 'shares');
        // The body is read before the transaction begins, because its callback runs without
        // waiting.
        const changes = await recordListBody(request);
        database.transaction(() => {
          for (const sent of changes) {
            const share = shares.find(optionalText(sent, '_id') ?? '');
            // Unknown ids are passed over, so one vanished share doesn't stop the rest of the
            // batch.
            share && change(shares, share, sent);
          }
        });
        return Response.json({});
      }),
    ),

    del(
      '/api/v1/user/shares',
      asUser(async (user, { request, url }) => {
        const shares = itemsOf(user, 'shares');
        const ids = await textListBody(request);
        // Only the exact text "true" removes for good; anything else moves the shares to the bin.
        const isForGood = url.searchParams.get('delete_permanently') === 'true';
        database.transaction(() => {
          for (const id of ids) {
            isForGood ? shares.remove(id) : shares.toBin(id);
          }
        });
        return Response.json({});
      }),
    ),
  ];
};

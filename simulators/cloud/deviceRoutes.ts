/*
 * Serves the list of a user's devices and the claims to products, which are kept apart: devices
 * are items of each user, while claims are rows in `owners` with the product as their key. `shown`
 * brings the two together for each answer, matching a device's `local_id` with the claimed
 * product. Registering a device therefore claims nothing; claiming and giving up have routes of
 * their own.
 */
import { recordBody, requiredText } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, limitOf, param, post, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';
import { helpFor } from './deviceHelp';
import type { Item } from './items';
import type { User } from './users';

/**
 * The devices that a user has registered. They know no bin, and each stands in the list once. A product has one owner,
 * whoever else has registered it.
 */
export const deviceRoutes = ({ asUser, database, itemsOf }: Cloud): Route[] => {
  const devicesOf = (user: User) => itemsOf(user, 'connected_devices');

  const ownerOf = (product: string) => database.text('SELECT owner FROM owners WHERE product = ?', product);
  // Worked out for every answer and never stored, so a claim by somebody else shows at once. With
  // no owner both flags are false; with another owner `has_owner` is true and
  // `current_user_is_owner` false. The added fields come last and win over those in the record.
  const shown = (user: User, device: Item): Item => {
    const owner = ownerOf(String(device.local_id));
    return {
      ...device,
      ...helpFor(device),
      has_owner: owner !== undefined,
      current_user_is_owner: owner === user._id,
    };
  };

  return [
    get(
      '/api/v1/connected_devices',
      asUser((user, call) =>
        Response.json(
          devicesOf(user)
            .list(limitOf(call))
            .map((device) => shown(user, device)),
        ),
      ),
    ),

    post(
      '/api/v1/connected_devices',
      asUser(async (user, { request }) => {
        const devices = devicesOf(user);
        const sent = await recordBody(request);
        // The same device sent again is found by its client key and replaced, which keeps the list
        // free of doubles.
        const known = devices.byClientKey(sent);
        return Response.json(shown(user, known ? devices.replace(known, sent) : devices.create(sent)));
      }),
    ),

    put(
      '/api/v1/connected_devices/:id',
      asUser(async (user, call) => {
        const devices = devicesOf(user);
        const sent = await recordBody(call.request);
        const known = devices.find(param(call, 'id')) ?? refuse('NOT_FOUND');
        return Response.json(shown(user, devices.replace(known, sent)));
      }),
    ),

    del(
      '/api/v1/connected_devices/:id',
      asUser((user, call) => {
        devicesOf(user).remove(param(call, 'id'));
        return Response.json({});
      }),
    ),

    post(
      '/api/v1/connected_devices/owner',
      asUser(async (user, { request }) => {
        const product = requiredText(await recordBody(request), 'serial_number');
        // A product without an owner counts as the caller's own here, so only one claimed by
        // somebody else is refused.
        if ((ownerOf(product) ?? user._id) !== user._id) {
          refuse('ACCESS_DENIED');
        }
        // The check above has to come first: the product is the primary key, so `OR REPLACE` would
        // take it from another owner. For the same owner a repeated claim changes nothing.
        database.run('INSERT OR REPLACE INTO owners VALUES (?, ?)', product, user._id);
        return Response.json({});
      }),
    ),

    del(
      '/api/v1/connected_devices/owner/:product',
      asUser((user, call) => {
        const product = param(call, 'product');
        // The number of deleted rows: 1 for the caller's own claim, 0 if the product is free or
        // another's. Both of the latter end as `NOT_FOUND`.
        const isTheirs = database.run(
          'DELETE FROM owners WHERE product = ? AND owner = ?',
          product,
          user._id,
        );
        return isTheirs ? Response.json({}) : refuse('NOT_FOUND');
      }),
    ),
  ];
};

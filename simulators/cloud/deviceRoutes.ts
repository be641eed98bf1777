import { recordBody } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, limitOf, param, post, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';
import type { User } from './users';

/** The devices that a user has registered. They know no bin, and each stands in the list once. */
export const deviceRoutes = ({ asUser, itemsOf }: Cloud): Route[] => {
  const devicesOf = (user: User) => itemsOf(user, 'connected_devices');

  return [
    get(
      '/api/v1/connected_devices',
      asUser((user, call) => Response.json(devicesOf(user).list(limitOf(call)))),
    ),

    post(
      '/api/v1/connected_devices',
      asUser(async (user, { request }) => {
        const devices = devicesOf(user);
        const sent = await recordBody(request);
        const known = devices.byClientKey(sent);
        return Response.json(known ? devices.replace(known, sent) : devices.create(sent));
      }),
    ),

    put(
      '/api/v1/connected_devices/:id',
      asUser(async (user, call) => {
        const devices = devicesOf(user);
        const sent = await recordBody(call.request);
        const known = devices.find(param(call, 'id')) ?? refuse('NOT_FOUND');
        return Response.json(devices.replace(known, sent));
      }),
    ),

    del(
      '/api/v1/connected_devices/:id',
      asUser((user, call) => {
        devicesOf(user).remove(param(call, 'id'));
        return Response.json({});
      }),
    ),
  ];
};

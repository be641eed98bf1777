import { DELETE_ITEMS_PERMANENTLY } from '@/core/config';
import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, fetchOpts, HTTP_METHODS } from '@/core/rest';
import { fetchOpts as fetchOptsWithToken } from '@/core/rest/storeRequests';
import { itemAddress } from '../items/itemAddress';
import { isServerId } from '../items/itemIds';
import type { Route } from './route';

const { DELETE, POST, PUT } = HTTP_METHODS;

/** The cloud draws the line of an older route itself, from its points. */
const withoutLine = ({ geometry: _geometry, ...route }: Route): Route => route;

const withoutLocalId = ({ _id, ...fields }: Route): Route => (isServerId(_id) ? { _id, ...fields } : fields);

const saveTarget = ({ _id }: Route) =>
  isServerId(_id)
    ? { url: itemAddress(API.ROUTES_V4, _id), method: PUT }
    : { url: API.ROUTES_V4, method: POST };

export const postRouteV4Effect = (route: Route, token: string): OfflineEffect => {
  const { url, method } = saveTarget(route);
  return { url, opts: fetchOpts({ method, token, body: withoutLocalId(route) }) };
};

/** Saves a route of the older form. */
export const postRouteEffect = (route: Route): OfflineEffect => {
  const { url, method } = saveTarget(route);
  return { url, opts: fetchOptsWithToken(method, [withoutLocalId(withoutLine(route))]) };
};

export const postRoutesEffect = (routes: Route[]): OfflineEffect => ({
  url: API.BULK_ROUTES_V4,
  opts: fetchOptsWithToken(POST, routes.map(withoutLine)),
});

export const putRoutesEffect = (routes: Route[], token: string): OfflineEffect => ({
  url: API.BULK_ROUTES_V4,
  opts: fetchOpts({ method: PUT, token, body: routes }),
});

export const upsertRoutesEffect = (routes: Route[]): OfflineEffect => ({
  url: API.BULK_ROUTES_V4,
  params: 'upsert=true',
  opts: fetchOptsWithToken(PUT, routes.map(withoutLine)),
});

export const deleteRoutesEffect = (
  ids: string[],
  token: string,
  deletePermanently: boolean = DELETE_ITEMS_PERMANENTLY,
): OfflineEffect => ({
  url: `${API.BULK_ROUTES_V4}?delete_permanently=${deletePermanently}`,
  opts: fetchOpts({ method: DELETE, token, body: ids }),
});

export const deleteRouteEffect = (
  { _id }: Route,
  deletePermanently: boolean = DELETE_ITEMS_PERMANENTLY,
): OfflineEffect => ({
  url: `${itemAddress(API.ROUTES_V4, _id)}?delete_permanently=${deletePermanently}`,
  opts: fetchOptsWithToken(DELETE),
});

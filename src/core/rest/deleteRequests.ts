import { DELETE_ITEMS_PERMANENTLY } from '../config';
import { API } from './apiList';
import { constructEndpoint, fetchOpts, HTTP_METHODS, type RequestOptions } from './options';

/** Base address of the version that deletes in a collection. */
export const getDeleteAPI = (collection: string) =>
  ['places', 'routes'].includes(collection) ? API.API_LIST.RESTV2 : API.API_LIST.REST;

const WITH_BIN = ['places', 'routes', 'tracks'];

export const deleteItemEffect =
  (collection: string) =>
  (
    item: { _id: string },
    token: string,
    permanently: boolean = DELETE_ITEMS_PERMANENTLY,
  ): { url: string; opts: RequestOptions } => ({
    url: constructEndpoint(
      `${getDeleteAPI(collection)}/${collection}/${encodeURIComponent(item._id)}`,
      WITH_BIN.includes(collection) ? { delete_permanently: permanently } : undefined,
    ),
    opts: fetchOpts({ method: HTTP_METHODS.DELETE, token }),
  });

import { get, limitOf, param, type Route } from '../http/routes';
import type { Cloud } from './cloud';

/** What a user keeps of other people's: bookmarked public places, and shares that they accepted. */
export const collectionRoutes = ({ asUser, itemsOf }: Cloud): Route[] => [
  get(
    '/api/v1/user/bookmarks/types/:type',
    asUser((user, call) => {
      const bookmarks = itemsOf(user, 'bookmarks').list(limitOf(call));
      return Response.json(bookmarks.filter(({ object_type }) => object_type === param(call, 'type')));
    }),
  ),

  get(
    '/api/v1/user/shares',
    asUser((user, call) => Response.json(itemsOf(user, 'shares').list(limitOf(call)))),
  ),
];

import { get, limitOf, type Route } from '../http/routes';
import type { Cloud } from './cloud';

/** Items of other people's that a user keeps. */
export const collectionRoutes = ({ asUser, itemsOf }: Cloud): Route[] => [
  get(
    '/api/v1/user/shares',
    asUser((user, call) => Response.json(itemsOf(user, 'shares').list(limitOf(call)))),
  ),
];

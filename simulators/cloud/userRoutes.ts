/*
 * Lets people read, change and delete their own account and set its password. asUser hands the
 * handlers the user they act on, so no path names one.
 */
import { optionalText, recordBody, requiredText } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, post, put, type Route } from '../http/routes';
import type { Cloud } from './cloud';

export const userRoutes = ({ asUser, users }: Cloud): Route[] => [
  get(
    '/api/v1/user',
    asUser((user) => Response.json(user)),
  ),

  put(
    '/api/v1/user',
    asUser(async (user, { request }) => Response.json(users.change(user, await recordBody(request)))),
  ),

  post(
    '/api/v1/user/password_changes',
    asUser(async (user, { request }) => {
      const body = await recordBody(request);
      const isFirst = !user.login_options.includes('password');
      // An account without a password, such as one made through Facebook, gets its first without
      // proof of an old one. setPassword then adds 'password' to login_options, so the next change
      // does ask for it.
      if (!isFirst && !(await users.hasPassword(user, optionalText(body, 'password') ?? ''))) {
        refuse('INVALID_LOGIN');
      }
      return Response.json(await users.setPassword(user, requiredText(body, 'new_password')));
    }),
  ),

  // The address is named as well, so that an old token can't delete another account than the one meant.
  del(
    '/api/v2/users',
    asUser((user, { url }) => {
      if (url.searchParams.get('email')?.toLowerCase() !== user.email.toLowerCase()) {
        refuse('ACCESS_DENIED');
      }
      users.remove(user);
      return Response.json({});
    }),
  ),
];

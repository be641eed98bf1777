import { post, type Route } from '../http/routes';
import type { Cloud } from './cloud';

/** Takes what users write to the people who help. The log of requests shows it. */
export const supportRoutes = ({ asUser }: Cloud): Route[] => [
  post(
    '/api/v1/users/email_support',
    asUser(() => Response.json({ email_sent: 'yes' })),
  ),
];

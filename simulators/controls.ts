/*
 * Steers the running simulators over HTTP: it gives and clears orders, ends tokens and sign-ons,
 * and shows the requests, mails and forms received. It keeps no state of its own, but works on the
 * orders, the log and the cloud that the caller passes in.
 */
import type { Cloud } from './cloud/cloud';
import { isRecord, isText, type JsonRecord, recordBody, requiredText } from './http/record';
import { refuse } from './http/refusal';
import { del, get, type Handler, post, type Route, serve } from './http/routes';
import type { Order, Orders } from './orders';
import type { ReceivedRequest } from './requestLog';

/**
 * Lets an absent field through but refuses one of the wrong type: times 2 passes, while times "2"
 * or null ends in VALIDATION.
 */
const optional = <T>(value: unknown, isValid: (value: unknown) => value is T): T | undefined =>
  value === undefined || isValid(value) ? value : refuse('VALIDATION');

const isNumber = (value: unknown): value is number => typeof value === 'number';
const isDrop = (value: unknown): value is 'request' | 'answer' => value === 'request' || value === 'answer';

/**
 * Fields not named here are dropped. Only body goes on unchecked, whatever JSON it holds.
 */
const orderOf = (sent: JsonRecord): Order => ({
  method: optional(sent.method, isText),
  path: optional(sent.path, isText),
  times: optional(sent.times, isNumber),
  delay: optional(sent.delay, isNumber),
  status: optional(sent.status, isNumber),
  drop: optional(sent.drop, isDrop),
  body: sent.body,
});

/** The same orders and the same log as tests have, for whoever sits at a terminal. */
export const createControls = (
  cloud: Cloud,
  orders: Orders,
  requests: ReceivedRequest[],
  others: Route[],
): Handler => {
  // For work without a result worth sending. What it returns is ignored, such as the entries that
  // splice(0) takes out when it empties the shared log in place.
  const done = (work: () => void) => () => {
    work();
    return Response.json({});
  };

  return serve([
    ...others,
    get('/orders', () => Response.json(orders.list())),
    post('/orders', async ({ request }) => {
      // The order is checked in full before it is added, so a refused one leaves the list as it
      // was.
      orders.add(orderOf(await recordBody(request)));
      return Response.json(orders.list());
    }),
    del(
      '/orders',
      done(() => orders.clear()),
    ),
    post(
      '/expire-tokens',
      done(() => orders.expireTokens()),
    ),
    post(
      '/end-sign-ons',
      done(() => orders.endSignOns()),
    ),
    post('/token-lifetime', async ({ request }) => {
      const { seconds } = await recordBody(request);
      orders.setTokenLifetime(isNumber(seconds) ? seconds : refuse('VALIDATION'));
      return Response.json({});
    }),
    post('/identity-token', async ({ request }) => {
      const { service, claims } = await recordBody(request);
      const isKnown = service === 'account-service' || service === 'facebook';
      if (!isKnown || !isRecord(claims)) {
        return refuse('VALIDATION');
      }
      // Signing in takes sub for the person's id, so a token without it would be of no use.
      const sub = requiredText(claims, 'sub');
      return Response.json({ token: await orders.identityToken(service, { ...claims, sub }) });
    }),
    get('/requests', () => Response.json(requests)),
    del(
      '/requests',
      done(() => requests.splice(0)),
    ),
    get('/mails', () => Response.json(cloud.mails)),
    get('/forms', () => Response.json(cloud.forms)),
  ]);
};

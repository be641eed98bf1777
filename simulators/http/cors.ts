import type { IncomingHttpHeaders } from 'node:http';

const LOOPBACK = /^https?:\/\/(localhost|[\w-]+\.localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/** A stranger's page can have its own name lead here, but not a bare address. */
const BARE_ADDRESS = /^http:\/\/([\d.]+|\[[\da-f:]+\])(:\d+)?$/;

/**
 * Pages of this machine may call; a page from the internet, open in the same browser, may not. An Android phone names the
 * address that it calls as the origin of its websockets.
 */
export const isForeign = ({ origin, host }: IncomingHttpHeaders) =>
  origin !== undefined &&
  !LOOPBACK.test(origin) &&
  !(BARE_ADDRESS.test(origin) && origin === `http://${host}`);

export const corsHeaders = (headers: IncomingHttpHeaders): Record<string, string> => {
  const { origin, 'access-control-request-headers': askedHeaders } = headers;
  return origin === undefined || isForeign(headers)
    ? {}
    : {
        'access-control-allow-origin': origin,
        'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
        // Named one by one: a wildcard would leave out Authorization.
        ...(askedHeaders && { 'access-control-allow-headers': askedHeaders }),
        'access-control-max-age': '600',
        vary: 'Origin',
      };
};

const LOOPBACK = /^https?:\/\/(localhost|[\w-]+\.localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/** Pages of this machine may call; a page from the internet, open in the same browser, may not. */
export const isForeign = (origin: string | undefined) => origin !== undefined && !LOOPBACK.test(origin);

export const corsHeaders = (origin?: string, askedHeaders?: string): Record<string, string> =>
  origin === undefined || isForeign(origin)
    ? {}
    : {
        'access-control-allow-origin': origin,
        'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
        // Named one by one: a wildcard would leave out Authorization.
        ...(askedHeaders && { 'access-control-allow-headers': askedHeaders }),
        'access-control-max-age': '600',
        vary: 'Origin',
      };

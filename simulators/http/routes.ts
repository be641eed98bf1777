import { type MatchFunction, match } from 'path-to-regexp';
import { Refusal } from './refusal';

export interface Call {
  request: Request;
  /** The address as it was called. Links in answers begin with its origin. */
  url: URL;
  /** What follows the service's own prefix. */
  path: string;
  params: Partial<Record<string, string | string[]>>;
}

/** `Response.error()` cuts the connection. */
export type Handler = (call: Call) => Response | Promise<Response>;

export interface Route {
  method: string;
  matches: MatchFunction<Call['params']>;
  handle: Handler;
}

const routeOf =
  (method: string) =>
  (path: string, handle: Handler): Route => ({ method, matches: match(path), handle });

export const get = routeOf('GET');
export const post = routeOf('POST');
export const put = routeOf('PUT');
export const del = routeOf('DELETE');

/** The first route that fits answers; the order of the table counts. */
export const serve =
  (routes: Route[]): Handler =>
  (call) => {
    const method = call.request.method === 'HEAD' ? 'GET' : call.request.method;
    for (const route of routes) {
      const found = route.method === method && route.matches(call.path);
      if (found) {
        return route.handle({ ...call, params: found.params });
      }
    }
    throw new Refusal('NOT_FOUND');
  };

export const param = ({ params }: Call, name: string): string => {
  const value = params[name];
  if (typeof value !== 'string') {
    throw new Error(`The route has no parameter ${name}`);
  }
  return value;
};

export const limitOf = ({ url }: Call) =>
  Number.parseInt(url.searchParams.get('limit') ?? '', 10) || undefined;

import type { FormPart } from '@/platform';

export const HTTP_METHODS = { GET: 'GET', POST: 'POST', PUT: 'PUT', DELETE: 'DELETE' } as const;
export type HttpMethod = keyof typeof HTTP_METHODS;

/** The header that carries the application's own token. */
export const tokenHeader = 'x-api-token';

export type Headers = Record<string, string>;
export type JsonValue = unknown;

/** What the HTTP client gets, but for the marker that tells prepared options from a caller's wishes. */
export interface RequestOptions {
  constructedByOrvane: true;
  method: HttpMethod;
  headers: Headers;
  credentials: 'omit';
  mode: 'cors';
  cache: 'no-cache';
  body?: string | FormData | FormPart[];
}

export interface RequestWishes {
  method?: HttpMethod;
  headers?: Headers;
  /** Leave the token header out. */
  omitHeaders?: boolean;
  body?: JsonValue;
  token?: string;
  /** Send the token as a bearer token. */
  bearer?: boolean;
}

export const headerConfig = (
  token?: string,
  omitHeaders = false,
  contentType = 'application/json',
  bearer = false,
): Headers => {
  if (bearer) {
    return { 'Content-Type': contentType, Authorization: `Bearer ${token}` };
  }
  if (token && !omitHeaders) {
    return { 'Content-Type': contentType, [tokenHeader]: token };
  }
  return { 'Content-Type': 'application/json' };
};

const bodyText = (body: JsonValue) => (body instanceof FormData ? body : JSON.stringify(body));

export const fetchOpts = ({
  method = HTTP_METHODS.GET,
  headers,
  omitHeaders = false,
  body,
  token,
  bearer = false,
}: RequestWishes): RequestOptions => ({
  constructedByOrvane: true,
  method,
  headers: { ...headerConfig(token, omitHeaders, undefined, bearer), ...headers },
  credentials: 'omit',
  mode: 'cors',
  cache: 'no-cache',
  ...(body ? { body: bodyText(body) } : {}),
});

export type QueryParameters = Record<string, string | number | boolean | null | undefined>;

/** The query text without its question mark. Absent values are left out, a null is written. */
export const fetchParams = (parameters?: QueryParameters): string =>
  Object.entries(parameters ?? {})
    .flatMap(([key, value]) =>
      value === undefined ? [] : [`${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`],
    )
    .join('&');

export const constructEndpoint = (url: string, parameters?: QueryParameters): string => {
  const query = fetchParams(parameters);
  return query ? `${url}?${query}` : url;
};

import type { SendHttp } from './http';

/** A form needs a boundary in its content type, which only the layer that writes the form knows. */
const headersFor = (headers: Record<string, string>, body: string | FormData | undefined) =>
  body instanceof FormData
    ? Object.fromEntries(Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'content-type'))
    : headers;

export const sendHttp: SendHttp = (address, { method, headers, body }) =>
  fetch(address, {
    method,
    headers: headersFor(headers, body),
    body,
    credentials: 'omit',
    mode: 'cors',
    cache: 'no-cache',
  });

/*
 * Wraps fetch for the tests: one function calls the item service and gives back status and parsed
 * body, another uses it to register a user whose token later calls need.
 */
import type { Simulators } from '../server';

interface Sent {
  token?: string | undefined;
  headers?: Record<string, string>;
  body?: unknown;
}

/** Speaks to the item service as the application does. Paths begin with the version, as in `v2/places`. */
export const clientOf =
  ({ origin }: Simulators) =>
  async (method: string, path: string, { token, headers, body }: Sent = {}) => {
    // A form gets no content type here, because fetch has to write it together with the boundary.
    const isForm = body instanceof FormData;
    const response = await fetch(`${origin}/items/api/${path}`, {
      method,
      headers: {
        ...(!isForm && { 'Content-Type': 'application/json' }),
        ...(token !== undefined && { 'x-api-token': token }),
        ...headers,
      },
      body: isForm ? body : JSON.stringify(body),
    });
    // Rejects when the answer isn't JSON, whatever its status.
    return { status: response.status, body: await response.json() };
  };

export type Client = ReturnType<typeof clientOf>;

export const signUp = async (call: Client, email: string) => {
  const details = { source: 'local', email, password: 'fair-winds', create_token: true };
  const { body } = await call('POST', 'v1/registrations', { body: details });
  return { id: body._id, token: body.token.token, refreshToken: body.token.refresh_token };
};

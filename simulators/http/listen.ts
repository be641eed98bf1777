/*
 * Runs an HTTP server whose answers are made with the web's `Request` and `Response`. `answering`
 * turns foreign pages away, settles preflights itself and passes other requests on with their body
 * read; errors become refusals. `listen` puts this on a port, adds the websockets, and returns the
 * port in use with a function that closes everything.
 */
import { once } from 'node:events';
import { createServer, type IncomingMessage, type RequestListener, type ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { corsHeaders, isForeign } from './cors';
import { Refusal } from './refusal';
import { acceptSockets, type SocketHandler } from './sockets';

/** No answer at all cuts the connection. */
export type Answering = (request: Request) => Promise<Response | undefined>;

type Log = (line: string) => void;

const toRequest = async (incoming: IncomingMessage, outgoing: ServerResponse): Promise<Request> => {
  const { method = 'GET', url, headers } = incoming;
  const gone = new AbortController();
  // This also fires after a finished answer; before that, it tells the answerer that the caller
  // has gone.
  outgoing.once('close', () => gone.abort());
  const body = await buffer(incoming);
  // An empty body is left out, because `Request` throws when a GET or HEAD has one.
  return new Request(`http://${headers.host}${url}`, {
    method,
    headers: Object.entries(headers).map(([name, value]): [string, string] => [name, String(value)]),
    signal: gone.signal,
    ...(body.length && { body }),
  });
};

const toRefusal = (error: unknown, log: Log): Response => {
  if (error instanceof Refusal) {
    return error.toResponse();
  }
  // Only unexpected errors are logged with their stack; the caller learns no more than the general
  // SYSTEM refusal.
  log(error instanceof Error ? `${error.stack}` : String(error));
  return new Refusal('SYSTEM').toResponse();
};

/** Translates between Node's requests and the web's. */
export const answering = (answer: Answering, log: Log): RequestListener => {
  const respond = async (incoming: IncomingMessage, outgoing: ServerResponse) => {
    // Checked before the body is read, so a foreign page causes no work.
    if (isForeign(incoming.headers)) {
      return new Refusal('ACCESS_DENIED').toResponse();
    }
    // A preflight needs nothing but the CORS headers, which are added below when the response is
    // written.
    if (incoming.method === 'OPTIONS') {
      return new Response(null, { status: 204 });
    }
    return answer(await toRequest(incoming, outgoing));
  };

  return async (incoming, outgoing) => {
    const { method, url, headers } = incoming;
    const response = await respond(incoming, outgoing).catch((error) => toRefusal(error, log));
    // Without the query, which may hold an e-mail address or a key.
    log(`${method} ${url?.replace(/\?.*/, '')} ${response?.status ?? 'dropped'}`);
    if (response) {
      outgoing.writeHead(response.status, {
        ...Object.fromEntries(response.headers),
        ...corsHeaders(headers),
      });
      outgoing.end(Buffer.from(await response.arrayBuffer()));
    } else {
      outgoing.destroy();
    }
  };
};

/** Serves this machine alone, unless `host` is an address that others reach. */
export const listen = async (
  port: number,
  host: string,
  answer: Answering,
  log: Log,
  findSocketHandler: (url: URL) => SocketHandler | undefined,
) => {
  const server = createServer(answering(answer, log));
  // A connection that is closed amid the next request would look like a bad network.
  server.keepAliveTimeout = 0;
  const endSockets = acceptSockets(server, findSocketHandler);
  server.listen(port, host);
  // Port 0 lets the system choose, so the number is known only from here on. A port in use makes
  // this wait reject.
  await once(server, 'listening');

  const address = server.address();
  return {
    port: typeof address === 'object' && address ? address.port : port,
    // The websockets are ended first: `closeAllConnections` leaves upgraded connections alone, and
    // the server's 'close' event waits for them.
    close: async () => {
      endSockets();
      server.close();
      server.closeAllConnections();
      await once(server, 'close');
    },
  };
};

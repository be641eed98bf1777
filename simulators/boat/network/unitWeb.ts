import { createAnswerReader } from '../../../src/platform/http/readAnswer';
import { bytesOf, joined, requestHead } from '../../../src/platform/tcp/bytes';
import type { ConnectTcp } from '../../../src/platform/tcp/tcp';
import type { Call } from '../../http/routes';
import type { PhoneAboard } from './phoneAboard';

/** All that a unit says before it hangs up. */
const ask = (connectTcp: ConnectTcp, address: string, request: string) =>
  new Promise<Uint8Array>((resolve, reject) => {
    let received = new Uint8Array();
    const connection = connectTcp(
      { address, port: 80 },
      {
        onOpen: () => void connection.send(bytesOf(request)).catch(reject),
        onBytes: (bytes) => {
          received = joined(received, bytes);
        },
        onEnd: (error) => (error ? reject(error) : resolve(received)),
      },
    );
  });

/** What a unit serves on the web, for the browser in which a page is a phone: it reaches no unit by itself. */
export const unitWeb = async ({ connectTcp }: PhoneAboard, address: string, { request, url }: Call) => {
  const path = url.href.slice(url.href.indexOf(`/${address}`) + address.length + 1) || '/';
  const authorization = request.headers.get('authorization');
  const head = requestHead('GET', new URL(`http://${address}${path}`), {
    ...(authorization && { Authorization: authorization }),
    // No application gets a script into a page that a browser shows: the unit has to do it.
    'X-Shown-In': 'browser',
    Connection: 'close',
  });
  try {
    const received = await ask(connectTcp, address, head);
    const reader = createAnswerReader('GET');
    const { status, headers, body } = reader.add(received) ?? reader.end();
    const type = headers.get('content-type') ?? 'text/plain';
    return new Response(new Uint8Array(Buffer.from(body)), { status, headers: { 'content-type': type } });
  } catch {
    return new Response('The unit does not answer', { status: 504 });
  }
};

import { createTcpHttp } from '../../../src/platform/http/tcpHttp';
import type { PhoneAboard } from './phoneAboard';

/** The page that a unit has for a browser, as far as the phone reaches the unit. */
export const unitPage = async ({ connectTcp }: PhoneAboard, address: string) => {
  const answer = await createTcpHttp(connectTcp)(`http://${address}/relayed`, {
    method: 'GET',
    headers: {},
  }).catch(() => undefined);
  return answer
    ? new Response(await answer.text(), {
        status: answer.status,
        headers: { 'content-type': 'text/html; charset=utf-8' },
      })
    : new Response('The unit does not answer', { status: 504 });
};

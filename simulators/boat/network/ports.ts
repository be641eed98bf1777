import { createServer } from 'node:http';
import { type Answering, answering } from '../../http/listen';
import { acceptSockets, type SocketHandler } from '../../http/sockets';
import type { Port } from './unit';

interface WebPort {
  /** As a service of the cloud does. Without an answer the connection breaks. */
  answer?: Answering;
  /** Gets each websocket, and the address at which it was opened. */
  connect?: SocketHandler;
  /** Makes it HTTPS and WSS. */
  certificate?: string;
}

/** A web service of a unit, websockets, or both. */
export const webPort = ({ answer = async () => undefined, connect, certificate }: WebPort): Port => {
  const server = createServer(answering(answer, () => {}));
  acceptSockets(server, () => connect);
  return { serve: (connection) => server.emit('connection', connection), certificate };
};

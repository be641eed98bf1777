import { type Route, serve } from '../../http/routes';
import type { SocketHandler } from '../../http/sockets';
import { webPort } from '../network/ports';

/** A web service of routes, as those of the cloud are, and perhaps of websockets. */
export const restPort = (routes: Route[], connect?: SocketHandler) => {
  const handle = serve(routes);
  return webPort({
    connect,
    answer: async (request) => {
      const url = new URL(request.url);
      const answer = await handle({ request, url, path: url.pathname, params: {} });
      return answer.type === 'error' ? undefined : answer;
    },
  });
};

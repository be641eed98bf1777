import { type Route, serve } from '../../http/routes';
import { webPort } from '../network/ports';

/** A web service of routes, as those of the cloud are. */
export const restPort = (routes: Route[]) => {
  const handle = serve(routes);
  return webPort({
    answer: async (request) => {
      const url = new URL(request.url);
      return handle({ request, url, path: url.pathname, params: {} });
    },
  });
};

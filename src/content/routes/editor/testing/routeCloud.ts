import type { CloudAnswer, SentRequest } from '@/app/testing/run';
import type { Route } from '../../route';

export type Router = (address: string) => CloudAnswer | Promise<CloudAnswer>;

/** Straight there, over a point halfway. */
export const straightWay: Router = (address) => {
  const asked: { locations: { lat: number; lon: number }[] } = JSON.parse(
    new URL(address).searchParams.get('json') ?? '',
  );
  const [from, to] = asked.locations.map(({ lon, lat }) => [lon, lat]);
  const middle = [0, 1].map((axis) => ((from?.[axis] ?? 0) + (to?.[axis] ?? 0)) / 2);
  const feature = {
    geometry: { type: 'LineString', coordinates: [from, middle, to] },
    properties: { depth_res: { 0: 5, 1: 5 } },
  };
  return [200, { features: [feature] }];
};

/** For tests: the router, and a cloud that keeps routes and knows by the phone's ids which it has already. */
export class SimulatedRouteCloud {
  router: Router = straightWay;
  readonly routes = new Map<string | undefined, Route>();

  answer = ({ method, address, body }: SentRequest): CloudAnswer | Promise<CloudAnswer> => {
    if (address.includes('/route/route')) {
      return this.router(address);
    }
    if (address.endsWith('/user')) {
      return [200, { _id: 'u', user_settings: {} }];
    }
    if (!address.includes('/routes')) {
      return [200, []];
    }
    if (method === 'GET') {
      return [200, [...this.routes.values()]];
    }
    const [sent = {}]: Route[] = [JSON.parse(String(body))].flat();
    const route = { ...sent, _id: sent._id ?? `server-${sent.client_id}` };
    this.routes.set(route.client_id, route);
    return [200, route];
  };
}

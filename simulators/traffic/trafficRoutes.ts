/*
 * Answers questions about the traffic over HTTP, from the same fleet that the live connection
 * reports. One set of routes gives a user's keys and the details behind an id, the other searches
 * around a position. Both read traffic.fleet during the request, so a replaced fleet shows at
 * once.
 */
import type { Cloud } from '../cloud/cloud';
import { askedPosition } from '../geocoder';
import { isRecord } from '../http/record';
import { refuse } from '../http/refusal';
import { get, type Handler, param, type Route, serve } from '../http/routes';
import { reportOf, type Source } from './fleet';
import { trafficKeysOf, userOf } from './keys';
import { isWithin, type Traffic } from './traffic';

/** What the item service knows of the traffic: a user's keys, and the boats of others. */
export const trafficAccountRoutes = (cloud: Cloud, traffic: Traffic): Route[] => [
  get(
    '/api/v1/user/radar',
    cloud.asUser((user) => Response.json(trafficKeysOf(cloud, user))),
  ),
  get(
    '/api/v1/radars/info/:id',
    cloud.asUser((_, call) => {
      const id = param(call, 'id');
      const vessel = traffic.fleet.find((one) => one.id === id);
      // An id can be that of a user instead of a vessel. The boat of the user counts only where
      // the fleet has no details for the id.
      const boat = userOf(cloud, id)?.boat_info;
      return Response.json(
        vessel?.details ??
          (isRecord(boat)
            ? { BoatType: boat.type, Radio: boat.mmsi, Callsign: boat.callsign, Type: 'Phone' }
            : refuse('NOT_FOUND')),
      );
    }),
  ),
];

/** The vessels around a position, before the live connection tells of them. */
export const vesselSearch = (cloud: Cloud, traffic: Traffic): Handler =>
  serve([
    get(
      '/v1/search/:kind',
      cloud.asUser((_, call) => {
        const [lon, lat] = askedPosition(call);
        const radius = Number(call.url.searchParams.get('radius') ?? 100);
        const sources: Source[] = param(call, 'kind') === 'vessels' ? ['radar', 'ais'] : ['radar'];
        // Reports are made before filtering, as type and place are read from them. In each item
        // the place is lifted out of loc, and tracking_id is named client_id.
        const items = traffic.fleet
          .map((vessel) => reportOf(vessel, Date.now()))
          .filter(({ type, loc }) => sources.includes(type) && isWithin(radius, { lat, lon }, loc))
          .map(({ tracking_id: client_id, loc, ...report }) => ({ client_id, ...loc, ...report }));
        return Response.json({ items });
      }),
    ),
  ]);

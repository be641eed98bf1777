import { call, delay, put, race, select } from 'typed-redux-saga';
import { API, CorruptedJSONError, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getAutoRouteSettings } from '@/core/settings/selectors';
import type { Coordinates } from '@/measures/geodesy';
import {
  createManualRouteLegGroup,
  type RouteLegsGroup,
  RouteLegsGroupType,
  type RouterFeature,
  transformAutoRouteFeaturesToLegsGroup,
} from '../legsGroups';
import type { RoutePlace } from '../route';
import type { RoutePlaces } from '../routePoints';
import { getAutoRouteLegFailure, getAutoRouteLegRequest } from './routeEditorState';
import { nearStart } from './routeGeoJson';

/** Whom the router looks for a way for. */
export const AUTO_ROUTE_PROFILES = { BOAT: 'boat', BOAT_SMALL: 'boat_small' } as const;
export type AutoRouteProfile = (typeof AUTO_ROUTE_PROFILES)[keyof typeof AUTO_ROUTE_PROFILES];

/** Milliseconds. On a half-dead link nobody would get to save or undo for minutes. */
export const ROUTER_TIMEOUT = 30_000;

/** Asks the router for a way over all positions, in water that is deeper than the threshold. */
export const callGetRoute = async (
  positions: readonly Coordinates[],
  depthThreshold?: number,
  costing: AutoRouteProfile = AUTO_ROUTE_PROFILES.BOAT,
) => {
  const question = {
    costing,
    locations: positions.map(([lon, lat]) => ({ lat, lon })),
    costing_options: { boat: { erg_draft: depthThreshold } },
    responseFormat: 'geojson',
  };
  const address = `${API.AUTO_ROUTE}/route`;
  const answer = await networkRequest<{ features: RouterFeature[] }>(address, HTTP_METHODS.GET, undefined, {
    json: JSON.stringify(question),
  });
  if (!Array.isArray(answer.features)) {
    throw new CorruptedJSONError(address, JSON.stringify(answer));
  }
  return answer;
};

export interface LegsGroupData {
  legsGroup: RouteLegsGroup;
  routePlaces: RoutePlaces;
}

/** The router's way from one point to another, or a straight leg that is marked as failed. */
export function* getAutoRouteLegsGroup(
  positions: readonly Coordinates[],
  start: RoutePlace,
  end: RoutePlace,
) {
  const { depthThreshold } = yield* select(getAutoRouteSettings);
  yield* put(getAutoRouteLegRequest());
  try {
    const { answer } = yield* race({
      answer: call(callGetRoute, positions, depthThreshold),
      isLate: delay(ROUTER_TIMEOUT),
    });
    if (!answer) {
      throw new Error("The router hasn't answered");
    }
    return transformAutoRouteFeaturesToLegsGroup(answer.features, start, end, depthThreshold);
  } catch (error) {
    yield* put(getAutoRouteLegFailure(error));
    return createManualRouteLegGroup(start, end, true);
  }
}

export function* generateRouteLegsGroupData(
  start: RoutePlace,
  destination: RoutePlace,
  type?: RouteLegsGroupType,
) {
  const end = nearStart(start, destination);
  if (type === RouteLegsGroupType.Manual) {
    return createManualRouteLegGroup(start, end);
  }
  const positions = [start.geometry.coordinates, end.geometry.coordinates];
  return yield* getAutoRouteLegsGroup(positions, start, end);
}

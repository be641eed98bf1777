import { isAction, type UnknownAction } from '@reduxjs/toolkit';
import { getNonRoutePlaces, PLACES_ACTION_TYPES } from '@/content/places/placesState';
import { getIsAvailable } from '@/content/routes/autoRoute/autoRouteState';
import { getRoutes, ROUTES_ACTION_TYPES } from '@/content/routes/routesState';
import { TRACKS_ACTION_TYPES } from '@/content/tracks/tracksActions';
import { getTracks } from '@/content/tracks/tracksState';
import { ANALYTICS_NAMES } from '@/core/config';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { getHaveAccountPassword } from '@/core/session/accountSelectors';
import { getUserSuccess } from '@/core/session/authActions';
import type { AppMiddleware, RootState } from '@/core/store/types';
import { analyticsAttribute } from '@/core/telemetry/reports';
import { OFFLINE_MAPS_ACTION_TYPES } from '@/features/offlineCharts/offlineMapsState';
import { disconnectReasons, getKeysSuccess, socketDisconnect } from '@/features/traffic/trafficState';
import {
  getUserSatisfactionDialogResponse,
  setUserSatisfactionDialogResponse,
} from '@/settings/rating/appRatingState';
import { getPayload } from './events/eventRow';

const { ATTRIBUTES } = ANALYTICS_NAMES;

type Value = (state: RootState, action: UnknownAction) => unknown;

/** What is noted about a user after which action. A value that is undefined leaves the attribute as it is. */
const ATTRIBUTE_OF: Partial<Record<string, [name: string, value: Value]>> = {
  [PLACES_ACTION_TYPES.POST_PLACE_REQUEST]: [
    ATTRIBUTES.SAVED_PLACES,
    (state) => getNonRoutePlaces(state).length,
  ],
  [TRACKS_ACTION_TYPES.POST_TRACK_REQUEST]: [ATTRIBUTES.SAVED_TRACKS, (state) => getTracks(state).length],
  [ROUTES_ACTION_TYPES.POST_ROUTE_REQUEST]: [ATTRIBUTES.SAVED_ROUTES, (state) => getRoutes(state).length],
  [getUserSuccess.type]: [ATTRIBUTES.HAVE_ACCOUNT_PASSWORD, getHaveAccountPassword],
  [setUserSatisfactionDialogResponse.type]: [
    ATTRIBUTES.USER_SATISFACTION_DIALOG_RESPONSE,
    getUserSatisfactionDialogResponse,
  ],
  [getKeysSuccess.type]: [ATTRIBUTES.RADAR_ENABLED, () => true],
  [socketDisconnect.type]: [
    ATTRIBUTES.RADAR_ENABLED,
    // The socket also closes in the background, or when the network is lost.
    (_state, action) => (getPayload(action).reason === disconnectReasons.ON_DISABLE ? false : undefined),
  ],
  [OFFLINE_MAPS_ACTION_TYPES.ANALYTICS_ATTRIBUTE]: [
    ATTRIBUTES.DOWNLOADED_OFFLINE_AREAS_COUNT,
    (_state, action) => {
      const { packs } = getPayload(action);
      return Array.isArray(packs) ? packs.length : undefined;
    },
  ],
  [setScreenConfig.type]: [ATTRIBUTES.AUTO_ROUTE_ENABLED, getIsAvailable],
};

/** Keeps what the makers know of the users as a whole up to date. */
export const attributeTracking: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    const attribute = isAction(action) && ATTRIBUTE_OF[action.type];
    if (attribute) {
      const [name, read] = attribute;
      analyticsAttribute(name, read(getState(), action));
    }
    return result;
  };

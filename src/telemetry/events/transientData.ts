/*
 * Gathers from the state what accompanies every event and lays it over the event's own parameters.
 * A caller may pass a GetPlatformData function, such as getPlatformTrackingData; its values
 * override the event's but yield to those added after it.
 */
import { getMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY } from '@/chart/modes/rootModes';
import { NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { getMayNameUser, getUserData } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import { getAppLaunchCount } from '@/settings/rating/appRatingState';
import type { EventParams } from './eventRow';

export type GetPlatformData = (state: RootState) => EventParams;

export const getPlatformTrackingData: GetPlatformData = (state) => {
  const names: Partial<Record<string, string>> = { [ACTIVITY.PLAN]: 'plan', [ACTIVITY.NAVIGATE]: 'navigate' };
  // An activity other than the two named is told as 'unknown'.
  return { map_activity_mode: names[getMapOverlayActivity(state)] ?? 'unknown' };
};

/**
 * Adds what every event tells. It wins over an event's own parameters, which keep their places: the first 25 reach every
 * service.
 */
export const appendTransientTrackingData = (
  state: RootState,
  params: EventParams = {},
  getPlatformData?: GetPlatformData,
): EventParams => {
  // Without user data both fields are undefined and left out below. A sso_migrated of false is
  // still sent, while quarn_id also needs mayNameUser.
  const { sso_migrated, quarn_id } = getUserData(state) ?? {};
  const mayNameUser = getMayNameUser(state);
  return {
    ...params,
    ...getPlatformData?.(state),
    ...getRemoteScreenConfig(state),
    app_identifier: NATIVE_APP_IDENTIFIER,
    device_session_count: getAppLaunchCount(state),
    ...(typeof sso_migrated === 'boolean' && { sso_migrated }),
    ...(mayNameUser && quarn_id && { quarn_id }),
  };
};

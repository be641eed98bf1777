import { isAction, type UnknownAction } from '@reduxjs/toolkit';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { DEBUG_ANALYTCS } from '@/core/developer/switches';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { getMayNameUser, getUserData, getUserId } from '@/core/session/accountSelectors';
import { updateUserConsentData } from '@/core/session/authActions';
import type { AppMiddleware, RootState } from '@/core/store/types';
import { getChangeProp } from '@/core/telemetry/eventLog';
import { analyticsIdentify } from '@/core/telemetry/identity';
import { segmentSetup } from '@/core/telemetry/productAnalytics';
import { analyticsException, segmentTrack } from '@/core/telemetry/reports';
import { i18n } from '@/i18n/texts';
import { getAppLaunchCount, increaseAppLaunchCounter } from '@/settings/rating/appRatingState';
import { EVENT_MAP } from './events/eventMap';
import { EVENTS } from './events/eventNames';
import { getLogAction } from './events/logAction';
import { appendTransientTrackingData, getPlatformTrackingData } from './events/transientData';

/** What product analytics may know of a user: without consent, nothing but the language. */
const getMainUserTraits = (state: RootState, mayNameUser: boolean) => {
  const { email, first_name, last_name, quarn_id } = getUserData(state) ?? {};
  return {
    ...getRemoteScreenConfig(state),
    ...(mayNameUser && { email, first_name, last_name, quarn_id }),
    language: i18n.currentLocale().slice(0, 2),
  };
};

/** The consent is in the settings before it is told. */
const identify = (state: RootState) => {
  const mayNameUser = getMayNameUser(state);
  const userId = (mayNameUser && getUserId(state)) || '';
  analyticsIdentify(userId, getMainUserTraits(state, mayNameUser)).catch(analyticsException);
};

const handleLaunchCounter = (state: RootState) => {
  if (getAppLaunchCount(state) <= 1 && !DEBUG_ANALYTCS) {
    segmentTrack(
      EVENTS.SESSION.INITIAL_APP_LAUNCH,
      appendTransientTrackingData(state, {}, getPlatformTrackingData),
    );
  }
};

/** Tells product analytics what the actions mean. It reads the state that they have led to. */
export const segmentTracking: AppMiddleware = ({ getState }) => {
  segmentSetup();
  const logAction = getLogAction(segmentTrack, EVENT_MAP, getPlatformTrackingData);

  const track = (action: UnknownAction) => {
    const state = getState();
    if (updateUserConsentData.match(action)) {
      identify(state);
    }
    logAction(action, state);
    if (increaseAppLaunchCounter.match(action)) {
      handleLaunchCounter(state);
    }
  };

  return (next) => (action) => {
    const result = next(action);
    if (isAction(action) && (!IS_TEST_BUILD || getChangeProp())) {
      track(action);
    }
    return result;
  };
};

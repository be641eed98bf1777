import { createAction } from '@reduxjs/toolkit';
import { ageOf, minutes } from '@/measures/time';
import { platform } from '@/platform';
import { isLostNetwork } from '@/platform/http/lostNetwork';
import { isRecord } from '@/platform/isRecord';
import { ANALYTICS_NAMES } from '../config';
import { IS_TEST_BUILD } from '../config/buildSettings';
import { perRun, store } from '../store/holder';
import { getChangeProp, logEventName } from './eventLog';
import { aboutFailure } from './impersonal';
import { getAnalyticsInstance } from './productAnalytics';

/** Without it for that long, a failure has passed. */
const PASSED = minutes(10);
const lastTimes = perRun(() => new Map<string, number>());

/** By what a failure is known again. After an address or a line comes what may differ each time: a position, an answer. */
const nameOf = (failure: unknown) => {
  const { name, httpStatus, code, message } = isRecord(failure) ? failure : { message: failure };
  return [name, httpStatus, code, message].join(' ').split(/[?\n]/, 1).join();
};

/**
 * Whether the makers don't know of it yet. What fails with each position, or each try, tells nothing new, but would take
 * the line from the user for as long as it lasts.
 */
export const isNewFailure = (failure: unknown) => {
  const times = lastTimes();
  const name = nameOf(failure);
  const last = times.get(name);
  times.set(name, Date.now());
  return last === undefined || ageOf(last) > PASSED;
};

/**
 * Reports an error to the makers. The user sees nothing of it. A lost network is no fault of ours, and on a weak link the
 * reports of it would lose the next request too.
 */
export const analyticsException = (error: unknown, fatal = false) => {
  // What ends the application is told also where it did no harm before.
  if (isLostNetwork(error) || !(isNewFailure(error) || fatal)) {
    return;
  }
  const { appCenter, crashReporter } = platform().telemetry;
  const told = aboutFailure(error);
  // An error's message and stack are no data of its own: they go with the crash report.
  const ownData = isRecord(error) && told instanceof Error ? { code: error.code } : told;
  appCenter.trackEvent(ANALYTICS_NAMES.EVENTS.EXCEPTION, { errorString: JSON.stringify(ownData), fatal });
  crashReporter.captureException(told);
};

export const catchError = createAction('ANALYTICS/CATCH_ERROR', (error: unknown) => ({ payload: { error } }));

/** Reports an error that was dealt with where it happened. */
export const dispatchCatchError = (error: unknown) => {
  store().dispatch(catchError(error));
};

export const analyticsEvent = (category: string, action: string, label = 'N/A', value?: unknown) =>
  platform().telemetry.appCenter.trackEvent(action, { category, label, value });

/** Longer names are cut by the service, each at another place. */
const LONGEST_VIEW = 40;

export const analyticsView = (screenName: string) => {
  const { firebase, appCenter } = platform().telemetry;
  const sanitizedView = screenName.slice(0, LONGEST_VIEW);
  firebase.logEvent(sanitizedView, {});
  appCenter.trackEvent(ANALYTICS_NAMES.EVENTS.SCREENVIEW, { sanitizedView });
};

/** Notes something about the user that holds until it is noted anew. */
export const analyticsAttribute = (name: string, value: unknown) => {
  if (value !== null && value !== undefined && value !== '') {
    platform().telemetry.firebase.setUserProperty(name, JSON.stringify(value));
  }
};

const MOST_MIRRORED_PROPERTIES = 25;

/** `isLive` marks what is asked of a partner's service as no trial of a developer's. */
export const segmentTrack = (name: string, properties: Record<string, unknown> = {}, isLive = false) => {
  if (getChangeProp()) {
    logEventName(name);
  }
  // Automated tests are no use of the application.
  if (IS_TEST_BUILD) {
    return;
  }
  getAnalyticsInstance()?.track(name, isLive ? { ...properties, develop: false } : properties);
  platform().telemetry.firebase.logEvent(
    name.replaceAll(' ', '_'),
    Object.fromEntries(Object.entries(properties).slice(0, MOST_MIRRORED_PROPERTIES)),
  );
};

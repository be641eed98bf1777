import { createAction } from '@reduxjs/toolkit';
import { platform } from '@/platform';
import { ANALYTICS_NAMES } from '../config';
import { IS_TEST_BUILD } from '../config/buildSettings';
import { store } from '../store/holder';
import { getBreadcrumbs } from './breadcrumbs';
import { getChangeProp, logEventName } from './eventLog';
import { redact } from './redact';

/** Reports an error to the makers. The user sees nothing of it. */
export const analyticsException = (error: unknown, fatal = false) => {
  const report = redact(error);
  platform().telemetry.event(ANALYTICS_NAMES.EVENTS.EXCEPTION, { error: JSON.stringify(report), fatal });
  platform().telemetry.error({ error: report, fatal, breadcrumbs: [...getBreadcrumbs()] });
};

/** Starts crash reporting. Nothing personal goes with a report, whatever is asked for: see `redact`. */
export const initSentry = () => platform().onUncaughtError(analyticsException);

export const catchError = createAction('ANALYTICS/CATCH_ERROR', (error: unknown) => ({ payload: { error } }));

/** Reports an error that was dealt with where it happened. */
export const dispatchCatchError = (error: unknown) => {
  store().dispatch(catchError(error));
};

export const analyticsEvent = (category: string, action: string, label = 'N/A') =>
  platform().telemetry.event(action, { category, label });

/** Longer names are cut by the service, each at another place. */
const LONGEST_VIEW = 40;

export const analyticsView = (screenName: string) => {
  const name = screenName.slice(0, LONGEST_VIEW);
  platform().telemetry.event(name, {});
  platform().telemetry.event(ANALYTICS_NAMES.EVENTS.SCREENVIEW, { screen_name: name });
};

export const segmentTrack = (name: string, properties: Record<string, unknown> = {}) => {
  if (getChangeProp()) {
    logEventName(name);
  }
  // Automated tests are no use of the application.
  if (!IS_TEST_BUILD) {
    platform().telemetry.event(name, properties);
  }
};

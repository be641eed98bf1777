import { platform } from '@/platform';
import type { Breadcrumb, CrashEvent } from '@/platform/telemetry/telemetry';
import { APP_VERSION, SENTRY_DSN } from '../config';
import { STORE_IDS } from '../config/edition';
import { getMayNameUser } from '../session/accountSelectors';
import { store } from '../store/holder';
import { redact } from './redact';

export const SENTRY_BREADCRUMB_TYPE = { HTTP: 'http', NAVIGATION: 'navigation', DEFAULT: 'default' } as const;
type BreadcrumbType = (typeof SENTRY_BREADCRUMB_TYPE)[keyof typeof SENTRY_BREADCRUMB_TYPE];

/** A lost network is no fault of ours, and a record that was thrown tells nothing but its fields' names. */
const isIgnored = ({ type, value = '' }: { type?: string; value?: string }) =>
  (type === 'TypeError' && value === 'Network request failed') ||
  (type === 'Error' && value.startsWith('Non-Error exception captured with keys'));

const beforeSend = (event: CrashEvent) =>
  event.exception?.values?.some((value) => value && isIgnored(value)) ? null : event;

/**
 * Starts crash reporting, again for each user. Only who agreed to be known may be told by what their device sends: what
 * led to an error until then goes with their consent.
 */
export const initSentry = (allowPersonalData: boolean) => {
  const build = platform().device.buildNumber();
  const { crashReporter } = platform().telemetry;
  if (!allowPersonalData) {
    crashReporter.clearBreadcrumbs();
  }
  crashReporter.init({
    dsn: SENTRY_DSN.ORVANE_NATIVE,
    sendDefaultPii: allowPersonalData,
    release: `${STORE_IDS.ANDROID}@${APP_VERSION}+${build}`,
    dist: build,
    beforeSend,
  });
};

export const setSentryUserContext = (context: Record<string, unknown>) =>
  platform().telemetry.crashReporter.setExtras(context);

/**
 * Actions carry lists of thousands of places, whole files and parts of the screen: the trail tells how much that was, and
 * without the user's consent nothing of it.
 */
const MOST_ENTRIES = 300;

export const captureActionBreadcrumb = ({
  type = SENTRY_BREADCRUMB_TYPE.DEFAULT,
  message,
  data = {},
  category = 'action',
  level = 'info',
}: Partial<Omit<Breadcrumb, 'type'>> & { type?: BreadcrumbType }) =>
  platform().telemetry.crashReporter.addBreadcrumb({
    type,
    message,
    data: getMayNameUser(store().getState()) ? redact(data, MOST_ENTRIES) : {},
    category,
    level,
  });

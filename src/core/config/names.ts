import { SERVICE_KEYS } from './buildSettings';
import { AppSchemes, NATIVE_APP_IDENTIFIER, WebAppLinks } from './edition';

export const APP_VERSION = '3.0.0';

/** The edition's own URL scheme; the account service's sign-on comes back through it. */
export const APP_SCHEME = AppSchemes[NATIVE_APP_IDENTIFIER];

/** Opened by the progress notification of background work. */
export const DEEP_LINK = `app.${WebAppLinks[NATIVE_APP_IDENTIFIER]}://app`;

/** Store page of the partner cruising guide's own application. */
export const NAVILY_APP = 'https://store.cruising-guide.example/app';

const crashProject = (project: number) =>
  `https://${SERVICE_KEYS.crashReports}@crashes.tovric.example/${project}`;
export const SENTRY_DSN = {
  ORVANE_NATIVE: crashProject(1),
  ORVANE_WEB: crashProject(2),
  WEB_ACCOUNT: crashProject(3),
};
export const GOOGLE_API_KEY = SERVICE_KEYS.video;

export const NAVILY_PUBLIC_KEY = SERVICE_KEYS.cruisingGuide;
export const NAVILY_SECRET_KEY = SERVICE_KEYS.cruisingGuideSecret;

export const ANALYTICS_NAMES = {
  ATTRIBUTES: {
    SAVED_PLACES: 'Saved places',
    SAVED_ROUTES: 'Saved routes',
    SAVED_TRACKS: 'Saved tracks',
    HAVE_ACCOUNT_PASSWORD: 'Have account password',
    USER_SATISFACTION_DIALOG_RESPONSE: 'User satisfaction dialog response',
    RADAR_ENABLED: 'Radar enabled',
    DOWNLOADED_OFFLINE_AREAS_COUNT: 'Downloaded offline area count',
    AUTO_ROUTE_ENABLED: 'Autoroute enabled',
  },
  EVENTS: { SCREENVIEW: 'Screenview', EXCEPTION: 'Exception', SOURCE_ATTRIBUTION: 'source-attribution' },
  FACEBOOK: { EVENTS: { LOGIN: 'login', REGISTER: 'register' } },
} as const;

export const FIREBASE_TRACE_NAMES = {
  TELVAR: {
    INITIALISED_FIRST_TIME: 'telvar_initialised_first_time',
    INITIALISED: 'telvar_initialised',
    CHARTS_IS_READY: 'telvar_charts_is_ready',
  },
} as const;

/** Chart layers that the map asks about at a pressed point. */
export const ORVANE_INFO_FEATURES = {
  NAVIGATION_MARKS: 'NAVMAR',
  DEPTH_COLLECTION: 'DEPCOL',
  DASHED_AREAS: 'DSHARE_AREA',
  UWTROC: 'UWTROC',
} as const;

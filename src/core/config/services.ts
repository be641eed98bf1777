import {
  IS_PRODUCTION_BUILD,
  MARKETING_API_TOKEN,
  MARKETING_PROJECT_TOKEN,
  SERVICE_KEYS,
  SERVICES_ORIGIN,
} from './buildSettings';
import { BUILT_EDITION, NATIVE_APP_IDENTIFIER, WebAppLinks } from './edition';
import { RELAY_PORTS } from './editions';

/** One path prefix of the services' origin for each host, so that one machine can serve them all. */
const host = (service: string) => `${SERVICES_ORIGIN}/${service}`;
/** The web sites of the brands, whose pages the application shows. */
const site = (...pieces: string[]) => [host('sites'), ...pieces].join('/');
const stageHost = (service: string) => `${SERVICES_ORIGIN}/stage/${service}`;
const socket = (address: string) => address.replace(/^http/, 'ws');

export const PROD = {
  REST: `${host('items')}/api/v1`,
  RESTV2: `${host('items')}/api/v2`,
  RESTV3: `${host('items')}/api/v3`,
  RESTV4: `${host('items')}/api/v4`,
  QUARN_REST: host('account-service'),
  SEARCH: host('geocoder'),
  WS: `${socket(host('traffic'))}/v1/ws`,
  RADAR: `${host('traffic')}/v1`,
  RADARV2: `${host('traffic')}/v2`,
  AIS: `${host('gateway')}/api/marinetraffic/api/exportvessels/`,
  WEATHER_WORLD_ONLINE: `${host('marine-forecast')}/premium/v1/marine.ashx`,
  WEATHER_MET: `${host('met')}/weatherapi/locationforecast/2.0/classic`,
  OPEN_STREET_MAP: `${host('nominatim')}/reverse`,
  ORVANE_STYLE_URL: `${host('assets')}/map-assets/v22/orvane-root-style.json`,
  MAP_SNAPSHOT_STYLE_URL: `${host('assets')}/map-assets/v22/orvane-style.json`,
  MAP_SNAPSHOT_STYLE_URL_WEB: `${host('assets')}/map-assets/v23/orvane-style.json`,
  TRACKS: `${host('tracks')}/tracks`,
  ROOT_MAP_ASSET_URL: `${host('assets')}/map-assets/`,
  AUTO_ROUTE: host('router'),
  TILESERVER_POINT: `${host('maps')}/map/features/tovric-nautical-v3`,
  NAVILY: host('cruising-guide'),
  YOUTUBE: `${host('videos')}/youtube/v3/videos`,
};
export type ServiceAddresses = typeof PROD;

export const STAGE_API: ServiceAddresses = {
  ...PROD,
  REST: `${stageHost('items')}/api/v1`,
  RESTV2: `${stageHost('items')}/api/v2`,
  RESTV3: `${stageHost('items')}/api/v3`,
  RESTV4: `${stageHost('items')}/api/v4`,
  SEARCH: stageHost('geocoder'),
  WS: `${socket(stageHost('traffic'))}/v1/ws`,
  RADAR: `${stageHost('traffic')}/v1`,
  RADARV2: `${stageHost('traffic')}/v2`,
  ORVANE_STYLE_URL: `${host('assets')}/map-assets/v22/orvane-root-style-test.json`,
  MAP_SNAPSHOT_STYLE_URL: `${host('assets')}/map-assets/v22/orvane-style-test.json`,
  MAP_SNAPSHOT_STYLE_URL_WEB: `${host('assets')}/map-assets/v23/orvane-style-test.json`,
  TRACKS: `${stageHost('tracks')}/tracks`,
  AUTO_ROUTE: stageHost('router'),
  TILESERVER_POINT: `${stageHost('maps')}/map/features/tovric-nautical-v3`,
};

export const API: ServiceAddresses = IS_PRODUCTION_BUILD ? PROD : STAGE_API;

const LOCAL_PORT = RELAY_PORTS[NATIVE_APP_IDENTIFIER] ?? 8443;
const LOCAL_URL = `https://localhost:${LOCAL_PORT}`;
const MAP_SERVER = host('chart-maps');
const MAP_SERVER_STAGE = stageHost('chart-maps');
const STYLES_PATH = '/pqa/resources/style_indexes/v11/style_index.json';

/** The chart engine on the phone itself, and where it gets its charts. */
export const TELVAR = {
  LOCAL_PORT,
  LOCAL_URL,
  MAP_SERVER,
  MAP_SERVER_STAGE,
  STYLES_PATH,
  STYLE_INDEX_URL: MAP_SERVER + STYLES_PATH,
  STYLE_INDEX_URL_STAGE: MAP_SERVER_STAGE + STYLES_PATH,
  SET_STYLE_URL: `${LOCAL_URL}/relay/style?styleId=`,
} as const;

/** The chart engine's online twin for tides and currents: its stage service in every build. */
export const TELVAR_PROXY_URL = stageHost('chart-proxy');

const { PRODUCTION_QUARN_CONFIG, STAGING_QUARN_CONFIG } = BUILT_EDITION;
export const QUARN_CONFIG = IS_PRODUCTION_BUILD ? PRODUCTION_QUARN_CONFIG : STAGING_QUARN_CONFIG;
export const QUARN_SCOPES = ['openid', 'profile', 'account', 'offline_access'];

const UPDATES = host('updates');
const UPDATES_DEV = stageHost('updates');
const UPDATES_BUCKET = host('updates-bucket');

/** Where the makers publish which software their units should have. All but the first are for the makers themselves. */
export const UPDATE_MANIFESTS = {
  PRODUCTION: `${UPDATES}/updates.WEB.json`,
  DEVELOPMENT: `${UPDATES_DEV}/updates.WEB.json`,
  TEST_PLAYGROUND: `${UPDATES_BUCKET}/updates.json`,
  LORVEX_DEVELOPMENT: `${UPDATES_DEV}/LORVEX/Development/updates.WEB.json`,
  VYX_TEST: `${UPDATES_BUCKET}/updates.sqa.WEB.json`,
  RELEASE_KEY_TEST: `${UPDATES_DEV}/SQA-Release-key-test/updates.WEB.json`,
  /** On the phone itself. */
  MOCK: 'http://localhost:28888/updates.WEB.json',
} as const;

/** Takes the sailing data that phones bring from sailing processors. */
export const SENSOR_LOG_SERVICE = host('sensor-logs');

/** Answers 200 whenever the internet, not just some network, is there. */
export const REACHABILITY_URL = host('reachability');

const brandDomain = WebAppLinks[NATIVE_APP_IDENTIFIER];
const shareRoot = `https://${IS_PRODUCTION_BUILD ? 'share' : 'share-stage'}.${brandDomain}`;

/** Services behind the facilities of the platform. */
export const SERVICE_ADDRESSES = {
  /** Only the simulated world has one, and that speaks plainly. */
  boat: SERVICES_ORIGIN.startsWith('http:') ? host('simulators/boat') : undefined,
  chartEngine: host('chart-engine'),
  remoteConfig: host('remote-config'),
  referralLinks: host('links/referral'),
  dynamicLinks: host('links/dynamic'),
  events: host('analytics'),
  errors: host('crash-reports'),
  socialNetwork: {
    dialog: host('social-network/dialog/oauth'),
    applicationId: SERVICE_KEYS.socialNetwork,
  },
};

export const MARKETING_PROJECT = {
  projectToken: MARKETING_PROJECT_TOKEN || BUILT_EDITION.marketing.projectToken,
  apiToken: MARKETING_API_TOKEN || BUILT_EDITION.marketing.apiToken,
  baseUrl: host('marketing'),
};

export const URLS = {
  RESET_PASSWORD_URL_SCHEME: `https://account.${brandDomain}/password/reset-password`,
  ACCOUNT_APP_URL_SCHEME: `https://account.${brandDomain}`,
  ACCOUNT_APP_STAGE_URL_SCHEME: `https://account-stage.${brandDomain}`,
  MAP_LEGEND: 'https://legend.tovric.example',
  SUPPORT_EMAIL: 'support@tovric.example',
  WIND_ARROWS_SERVICE_URL: `${host('maps')}/weather/wind`,
  WEATHER_OVERLAY_SERVICE_URL: `${host('maps')}/map/png`,
  APP_SHARE_CONTENT: shareRoot,
  /** The chart in the browser, of the edition's own brand. */
  CHART_WEB_APP: `https://${brandDomain}`,
  /** The same for every edition. */
  WEB_APP: `https://${WebAppLinks['orvane-app-native']}`,
  /** Shows a document that a phone can't draw by itself. */
  DOCUMENT_VIEWER: host('documents'),
  /** The maker's documents about the boat's devices. */
  DOCUMENTS: `${host('documents')}/files`,
  /** Knows to whose account a sailing processor belongs. */
  DEVICE_PAIRING: host('device-pairing'),
  /** Takes what the owners of new devices fill in. */
  OWNER_FORMS: host('newsletters'),
  /** Plays the videos of which the video service tells. */
  VIDEO_SITE: host('videos'),
  /** Shows a picture of each. */
  VIDEO_PICTURES: host('video-pictures'),
  HOLLENT_PRIVACY_URL: site('hollent.example', 'privacy-policy'),
  HOLLENT_DATA_SUBJECT_ACCESS_FORM_URL: 'https://hollent.example/dsar',
};

export const NATIVE_URLS = {
  TOVRIC_START: site(`www.${WebAppLinks['orvane-app-native']}`),
  BRIVEL_START: site(`www.${WebAppLinks['brivel-app-native']}`),
  CALDRIN_START: site(`www.${WebAppLinks['caldrin-app-native']}`),
  DOVRAK_START: site(`www.${WebAppLinks['dovrak-app-native']}`),
  TOVRIC_TOS: site(`share.${brandDomain}`, 'tos.html'),
};

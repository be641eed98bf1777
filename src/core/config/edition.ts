import { EDITION } from './buildSettings';
import { AppIdentifierType, AppName, EDITIONS, isEdition, WebAppLinks } from './editions';

export { AppIdentifierType, AppName, AppSchemes, WebAppLinks } from './editions';

if (!isEdition(EDITION)) {
  throw new Error(`No edition is called ${EDITION}. Use one of ${Object.keys(EDITIONS).join(', ')}.`);
}

/** The edition that was built. */
export const BUILT_EDITION = EDITIONS[EDITION];
export const {
  NATIVE_APP_IDENTIFIER,
  APP_NAME,
  PRIMARY_BRAND_COLOR,
  DEFAULT_PRIMARY_COLOR,
  BACKGROUND_BRAND_COLOR,
  InitialLoadingScreenColors,
  STORE_IDS,
  TOKENS,
  PRODUCTION_QUARN_CONFIG,
  STAGING_QUARN_CONFIG,
} = BUILT_EDITION;

export const isBrivelApp = () => NATIVE_APP_IDENTIFIER === AppIdentifierType.Brivel;
export const isCaldrinApp = () => NATIVE_APP_IDENTIFIER === AppIdentifierType.Caldrin;
export const isDovrakApp = () => NATIVE_APP_IDENTIFIER === AppIdentifierType.Dovrak;
export const isBrandedApp = () => NATIVE_APP_IDENTIFIER !== AppIdentifierType.Tovric;

export const WebAppKey = {
  Tovric: 'orvane-web',
  Brivel: 'brivel-web',
  Caldrin: 'caldrin-web',
  Dovrak: 'dovrak-web',
} as const;

type WebBrand = 'tovric' | 'dovrak' | 'brivel' | 'caldrin';

export const brandEnvMappingToKeys: Record<WebBrand, string> = {
  tovric: WebAppKey.Tovric,
  dovrak: WebAppKey.Dovrak,
  brivel: WebAppKey.Brivel,
  caldrin: WebAppKey.Caldrin,
};

export const brandEnvMappingToDomains: Record<WebBrand, string> = {
  tovric: WebAppLinks[AppIdentifierType.Tovric],
  dovrak: WebAppLinks[AppIdentifierType.Dovrak],
  brivel: WebAppLinks[AppIdentifierType.Brivel],
  caldrin: WebAppLinks[AppIdentifierType.Caldrin],
};

export const brandAppNameMappingToDomains: Record<string, string> = {
  [AppName.Tovric]: brandEnvMappingToDomains.tovric,
  [AppName.Dovrak]: brandEnvMappingToDomains.dovrak,
  [AppName.Brivel]: brandEnvMappingToDomains.brivel,
  [AppName.Caldrin]: brandEnvMappingToDomains.caldrin,
};

/** Root addresses of the brands' shared links. */
export const brandEnvMappingToDynamicLinksRootDomains = {
  Brivel: `https://link.${brandEnvMappingToDomains.brivel}`,
  Caldrin: `https://link.${brandEnvMappingToDomains.caldrin}`,
  Dovrak: `https://link.${brandEnvMappingToDomains.dovrak}`,
  Orvane: `https://link.${brandEnvMappingToDomains.tovric}`,
};

/** A web build of one brand names it here; a phone has no such setting. */
export const getWebAppKey = (webBrand?: WebBrand): string =>
  webBrand ? brandEnvMappingToKeys[webBrand] : WebAppKey.Tovric;

export const getAnalyticsIdentifier = (globalRecord: object): string =>
  Object.hasOwn(globalRecord, 'GLOBAL') ? NATIVE_APP_IDENTIFIER : getWebAppKey();

/** The name that texts use: the default edition is "Orvane" to its makers and "Tovric" to its users. */
export const nameTransform = (name: string): string => (/orvane/i.test(name) ? 'Tovric' : name);

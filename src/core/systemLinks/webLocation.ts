import { URLS } from '../config';

/** A window, or something with the same address. */
interface WebLocation {
  location: { hostname: string; href: string };
}

/** Tells the account's web application which host to come back to. */
export const AUTHENTICATION_TARGET_KEY = 'authTarget';

export const getHostnameFromURL = (web?: WebLocation) => web?.location.hostname;

export const getAuthenticationURL = (web?: WebLocation, environment?: string) => {
  const root = environment === 'stage' ? URLS.ACCOUNT_APP_STAGE_URL_SCHEME : URLS.ACCOUNT_APP_URL_SCHEME;
  return web && `${root}?${AUTHENTICATION_TARGET_KEY}=${web.location.hostname}`;
};

/** The first value of that name, whatever the case; the empty text when there is none. */
export const getURLParamValue = (web?: WebLocation, name?: string) => {
  if (!web || !name) {
    return undefined;
  }
  const pairs = [...web.location.href.toLowerCase().matchAll(/[?&]([^=&#]*)=([^&#]*)/g)];
  const value = pairs.find(([, key]) => key === name.toLowerCase())?.[2] ?? '';
  return decodeURIComponent(value.replaceAll('+', ' '));
};

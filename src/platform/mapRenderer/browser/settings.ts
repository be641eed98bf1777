import type { MapRendererSettings } from '../mapRenderer';

let settings: MapRendererSettings | undefined;

export const setSettings = (given: MapRendererSettings) => {
  settings = given;
};

/** A map server of a deployment may ask for the key of its account. */
export const withAccessToken = (address: string): string => {
  const token = settings?.accessToken;
  return token ? `${address}${address.includes('?') ? '&' : '?'}access_token=${token}` : address;
};

export const logError = ({ message }: Error) => {
  if (!settings?.onLog({ level: 'error', message })) {
    console.error(message);
  }
};

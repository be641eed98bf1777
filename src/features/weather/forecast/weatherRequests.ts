import { API } from '@/core/config';
import { NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import {
  constructEndpoint,
  fetchOpts,
  HTTP_METHODS,
  networkRequest,
  type QueryParameters,
} from '@/core/rest';
import { dispatchCatchError } from '@/core/telemetry/reports';
import type { Position } from '@/measures/geodesy';
import { platform } from '@/platform';
import { isLostNetwork, lostNetwork } from '@/platform/http/lostNetwork';
import { WEATHER_WORLD_ONLINE_API_KEY, WEATHER_WORLD_ONLINE_CONFIG } from './forecastHours';
import type { MarineAnswer } from './marineForecast';

/** The answer as a text, whatever its status: who reads it finds out whether it is a forecast. */
export const callGetWeatherMet = async ([lon, lat]: Position): Promise<string> => {
  const { http, device } = platform();
  const answer = await http(constructEndpoint(API.WEATHER_MET, { lon, lat }), {
    method: HTTP_METHODS.GET,
    // The service wants to know who asks. An iPhone says so by itself.
    headers: device.os === 'android' ? { 'User-Agent': NATIVE_APP_IDENTIFIER } : {},
  });
  return answer.text();
};

/** The key stands in the address, and so do addresses in errors. */
const withoutKey = (error: unknown) => {
  if (isLostNetwork(error)) {
    return lostNetwork('No forecast came');
  }
  return error instanceof Error
    ? new Error(error.message.replaceAll(encodeURIComponent(WEATHER_WORLD_ONLINE_API_KEY), ''))
    : error;
};

export const callGetWeatherWorldOnline = async (
  [longitude, latitude]: Position,
  options?: QueryParameters,
): Promise<MarineAnswer> => {
  try {
    return await networkRequest<MarineAnswer>(
      API.WEATHER_WORLD_ONLINE,
      HTTP_METHODS.GET,
      fetchOpts({ omitHeaders: true }),
      {
        key: WEATHER_WORLD_ONLINE_API_KEY,
        q: `${latitude},${longitude}`,
        ...WEATHER_WORLD_ONLINE_CONFIG,
        ...options,
      },
    );
  } catch (error) {
    const harmless = withoutKey(error);
    dispatchCatchError(harmless);
    throw harmless;
  }
};

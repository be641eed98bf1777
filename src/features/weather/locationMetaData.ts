import { API } from '@/core/config';
import { NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { constructEndpoint, HTTP_METHODS } from '@/core/rest';
import type { Position } from '@/measures/geodesy';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';

interface LocationMetaData {
  address?: { city?: string };
}

const isMetaData = (answer: unknown): answer is LocationMetaData =>
  isRecord(answer) && (answer.address === undefined || isRecord(answer.address));

/** Where a position lies, as people say it. Null where the service doesn't know; it fails where nobody answers. */
export const callGetLocationMetaData = async ([lon, lat]: Position): Promise<LocationMetaData | null> => {
  const answer = await platform().http(
    constructEndpoint(API.OPEN_STREET_MAP, { lat, lon, format: 'json', addressdetails: 1 }),
    // The service wants to know who asks.
    { method: HTTP_METHODS.GET, headers: { 'User-Agent': NATIVE_APP_IDENTIFIER } },
  );
  try {
    const body: unknown = JSON.parse(await answer.text());
    return answer.status >= 200 && answer.status < 300 && isMetaData(body) ? body : null;
  } catch {
    return null;
  }
};

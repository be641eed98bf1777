import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { API, NAVILY_PUBLIC_KEY, NAVILY_SECRET_KEY } from '@/core/config';
import { HTTP_METHODS, networkRequest } from '@/core/rest';
import { segmentTrack } from '@/core/telemetry/reports';
import { PLACE_CATEGORIES_MAP } from '../../places/categories';
import type { NavilyPlace } from './partnerPlace';

/** The partner's words for the two kinds of places that it knows. */
export const NavilyPlaceFetchType = { Anchoring: 'moorings', Marina: 'ports' } as const;
type FetchType = (typeof NavilyPlaceFetchType)[keyof typeof NavilyPlaceFetchType];

export const getNavilyCategoryFetchType = (category?: string): FetchType =>
  category === PLACE_CATEGORIES_MAP.ANCHORING ? NavilyPlaceFetchType.Anchoring : NavilyPlaceFetchType.Marina;

/** The partner knows us by a signature of the path. The secret itself never leaves. */
export const generateKeys = (path: string) => ({
  'X-App-Key': NAVILY_PUBLIC_KEY,
  'X-App-Signature': bytesToHex(md5(utf8ToBytes(path + NAVILY_SECRET_KEY))),
});

export const callNavilyPlace = (type: FetchType, id: string | number) => {
  const path = `${type}/${encodeURIComponent(id)}`;
  segmentTrack('Navily Place', { type, id });
  return networkRequest<Partial<NavilyPlace>>(`${API.NAVILY}/${path}`, HTTP_METHODS.GET, {
    headers: generateKeys(path),
  });
};

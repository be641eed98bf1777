import { dispatchCatchError } from '@/core/telemetry/reports';
import { i18n } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { withTimeout } from '@/measures/time';
import { PLACE_CATEGORIES_MAP } from '../../places/categories';
import { callFullReverseGeocode } from '../../publicPlaces/nearby/getPublicPlacesNearby';
import { getComputedPlaces, NavilyPlaceCategoryType } from '../../publicPlaces/partner/partnerData';
import { callNavilySearchAround, getPlacesWithNavilyData } from '../../publicPlaces/partner/partnerRequests';
import type { PublicPlace } from '../../publicPlaces/publicPlace';

/** Milliseconds that places of our own wait for what the partner adds. */
const PATIENCE = 10_000;

/** What the partner adds to our own places, which have enough to show without it. */
const orNothing = <Found>(answer: Promise<Found[]>): Promise<Found[]> =>
  withTimeout(answer, PATIENCE).catch((error) => {
    dispatchCatchError(error);
    return [];
  });

/** The partner knows more of marinas: its record stands for both. */
const getMarinasAround = async (center: Position): Promise<PublicPlace[]> => {
  const { MARINA } = PLACE_CATEGORIES_MAP;
  const own = await callFullReverseGeocode(center, null, MARINA);
  const partners = await orNothing(getPlacesWithNavilyData(center, MARINA, i18n));
  return partners.length > 0 ? [...own.filter(({ navily_id }) => !navily_id), ...partners] : own;
};

/** The public places of a category around a point; of all of them where it is empty. */
export const getPlacesAround = async (center: Position, category: string): Promise<PublicPlace[]> => {
  switch (category) {
    case PLACE_CATEGORIES_MAP.ANCHORING:
      return getPlacesWithNavilyData(center, category, i18n);
    case PLACE_CATEGORIES_MAP.MARINA:
      return getMarinasAround(center);
    default:
      return getComputedPlaces(
        await Promise.all([
          callFullReverseGeocode(center, null, category),
          orNothing(callNavilySearchAround(center, NavilyPlaceCategoryType.Marina)),
        ]),
      );
  }
};

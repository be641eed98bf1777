import { dispatchCatchError } from '@/core/telemetry/reports';
import { i18n } from '@/i18n/texts';
import { withTimeout } from '@/measures/time';
import type { PublicPlace } from '../publicPlace';
import { getComputedNavilyData } from './partnerData';
import type { PartnerFields } from './partnerPlace';
import { callNavilyPlace, getNavilyCategoryFetchType } from './partnerRequests';

/** All that the partner knows of a place. */
export const fetchPartnerFields = async (
  partnerId: string,
  category?: string,
  own?: PublicPlace,
): Promise<PartnerFields> => {
  const { id, ...place } = await callNavilyPlace(getNavilyCategoryFetchType(category), partnerId);
  if (id === undefined) {
    throw new Error(`The partner has told nothing of the place ${partnerId}`);
  }
  return getComputedNavilyData({ ...place, id }, own, i18n, category);
};

/** Milliseconds that what we have ourselves waits for what the partner adds. */
const PATIENCE = 10_000;

/** An answer of the partner's where we can do without: nothing when it fails or takes too long. */
export const ifPartnerTells = <Answer>(answer: Promise<Answer>) =>
  withTimeout(answer, PATIENCE).catch((error): undefined => {
    dispatchCatchError(error);
  });

/** The same for a place of our own, which has enough to show without it. */
export const addPartnerFields = async (
  partnerId: string,
  category: string | undefined,
  own: PublicPlace,
): Promise<PartnerFields> => (await ifPartnerTells(fetchPartnerFields(partnerId, category, own))) ?? {};

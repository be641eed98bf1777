import { createAction } from '@reduxjs/toolkit';
import { ON_BOARDING } from '@/chart/hints/hintKeys';
import { getHintsStatus } from '@/chart/hints/hintsState';
import { AppIdentifierType, isBrandedApp, NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { getIsDeferredLink } from '@/core/links/deepLinking';
import { getBrandedOnBoardingSeenCount } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';

/** What an edition is called in records that leave the application. */
export const NativeAppIdentifierKey = {
  [AppIdentifierType.Tovric]: 'tovric',
  [AppIdentifierType.Brivel]: 'brivel',
  [AppIdentifierType.Caldrin]: 'caldrin',
  [AppIdentifierType.Dovrak]: 'dovrak',
} as const;
export const nativeAppIdentifier = NativeAppIdentifierKey[NATIVE_APP_IDENTIFIER];

/** In so many sessions the hardware brands' editions lead their user to a device. */
export const BRANDED_ON_BOARDING_MAX_COUNT = 2;

export const getShouldShowBrandedOnboarding = (state: RootState): boolean =>
  !getIsDeferredLink(state) &&
  isBrandedApp() &&
  (getBrandedOnBoardingSeenCount(state) ?? 0) < BRANDED_ON_BOARDING_MAX_COUNT;

/** Only the account's own record of hints says so. */
export const getIsOnboardingComplete = (state: RootState): boolean =>
  Boolean(getHintsStatus(state)[ON_BOARDING]);

export const getShouldShowOnboarding = (state: RootState): boolean =>
  !getIsOnboardingComplete(state) && !getShouldShowBrandedOnboarding(state);

/** Steps of the onboarding that analytics hears of. */
export const ONBOARDING_ACTION_TYPES = {
  ONBOARDING_ENTRY_VIEWED: 'ONBOARDING/ENTRY_VIEWED',
  ONBOARDING_STARTED: 'ONBOARDING/STARTED',
} as const;

export const analyticEventOnboardingStarted = createAction(ONBOARDING_ACTION_TYPES.ONBOARDING_STARTED);

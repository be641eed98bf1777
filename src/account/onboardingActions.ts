import { createAction } from '@reduxjs/toolkit';

/** Steps of the onboarding that analytics hears of. */
export const ONBOARDING_ACTION_TYPES = {
  ONBOARDING_ENTRY_VIEWED: 'ONBOARDING/ENTRY_VIEWED',
  ONBOARDING_STARTED: 'ONBOARDING/STARTED',
} as const;

export const analyticEventOnboardingStarted = createAction(ONBOARDING_ACTION_TYPES.ONBOARDING_STARTED);

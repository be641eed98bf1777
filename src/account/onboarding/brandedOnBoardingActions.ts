import { createAction } from '@reduxjs/toolkit';

/** What becomes of the hardware brands' invitation to connect a device. */
export const BRANDED_ONBOARDING_ACTION_TYPES = {
  ONBOARDING_VIEWED: 'BRANDED/ONBOARDING_VIEWED',
  ONBOARDING_CONNECT_DEVICE: 'BRANDED/ONBOARDING_CONNECT_DEVICE',
  ONBOARDING_NOT_NOW: 'BRANDED/ONBOARDING_NOT_NOW',
  ONBOARDING_DISMISS: 'BRANDED/ONBOARDING_DISMISS',
} as const;
const types = BRANDED_ONBOARDING_ACTION_TYPES;

export const setOnboardingViewed = createAction(types.ONBOARDING_VIEWED);
export const setConnectDevice = createAction(types.ONBOARDING_CONNECT_DEVICE);
export const setNotNow = createAction(types.ONBOARDING_NOT_NOW);
export const setDontShowAgain = createAction(types.ONBOARDING_DISMISS);

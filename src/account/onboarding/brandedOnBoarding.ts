import { createAction } from '@reduxjs/toolkit';
import { all, call, put, select, take } from 'typed-redux-saga';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getBrandedOnBoardingSeenCount } from '@/core/session/accountSelectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { BRANDED_ON_BOARDING_MAX_COUNT, getShouldShowBrandedOnboarding } from './onboardingDue';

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

/** A trolling motor paired with the phone, or any device added to the account. */
const CONNECTED = ['TROLLING/PAIR_PHONE_SUCCESS', 'ADD_CONNECTED_DEVICE/ADD_SUCCESS'];

const saveCount = (brandedOnBoardingSeenCount: number) =>
  call(() => store().dispatch(updateUserSettings({ brandedOnBoardingSeenCount })));

function* connectDevice() {
  yield* take(setConnectDevice.match);
  navigationUtils.reset(['MapWrapperScreen', 'AddDeviceListScreen'], 1);
  yield* take(CONNECTED);
  yield* saveCount(BRANDED_ON_BOARDING_MAX_COUNT);
}

function* dismiss() {
  yield* take(setDontShowAgain.match);
  navigationUtils.reset(['MapWrapperScreen']);
  yield* saveCount(BRANDED_ON_BOARDING_MAX_COUNT);
}

function* notNow() {
  yield* take(setNotNow.match);
  navigationUtils.reset(['MapWrapperScreen']);
}

/** Counts the sessions in which the hardware brands lead their user to a device, and follows the answer. */
export function* brandedOnBoardingSaga() {
  if (yield* select(getShouldShowBrandedOnboarding)) {
    yield* put(setOnboardingViewed());
    yield* saveCount(((yield* select(getBrandedOnBoardingSeenCount)) ?? 0) + 1);
    yield* all([call(connectDevice), call(dismiss), call(notNow)]);
  }
}

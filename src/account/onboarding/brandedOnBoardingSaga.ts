import { all, call, put, select, take } from 'typed-redux-saga';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getBrandedOnBoardingSeenCount } from '@/core/session/accountSelectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { BRANDED_ON_BOARDING_MAX_COUNT, getShouldShowBrandedOnboarding } from '../onboardingDue';
import {
  setConnectDevice,
  setDontShowAgain,
  setNotNow,
  setOnboardingViewed,
} from './brandedOnBoardingActions';

/** A trolling motor paired with the phone, or any device added to the account. */
const CONNECTED = ['TROLLING/PAIR_PHONE_SUCCESS', 'ADD_CONNECTED_DEVICE/ADD_SUCCESS'];

// On the store itself, so that the outbox hears of it.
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

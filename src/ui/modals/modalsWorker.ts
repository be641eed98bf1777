import { put, select, spawn, takeLatest } from 'typed-redux-saga';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { landingModalWorker } from './landing/landingModalWorker';
import { isShowModal } from './modalsState';
import { ModalType } from './modalTypes';

function* setAutoRouteDisclaimerWasShown() {
  yield* put(setUserSettingsState({ autoRouteDisclaimerWasShown: true }, yield* select()));
}

/** What some modals set going as they open. It outlives the next opening. */
const BEGINNINGS: Partial<Record<ModalType, () => Generator>> = {
  [ModalType.Landing]: landingModalWorker,
  [ModalType.AutoRoutingDisclaimer]: setAutoRouteDisclaimerWasShown,
};

export function* modalsWorker() {
  yield* takeLatest(isShowModal, function* ({ payload }) {
    const begin = BEGINNINGS[payload.type];
    if (begin) {
      yield* spawn(begin);
    }
  });
}

import { eventChannel } from 'redux-saga';
import { call, fork, select } from 'typed-redux-saga';
import { internalUserEmailCheck } from '@/core/developer/internalUsers';
import { GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING } from '@/core/developer/toggles';
import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getIsLoggedIn, getUserEmail } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import { guarded, takeEach } from '@/core/tasks/guarded';
import { platform } from '@/platform';
import { removeSharedStates } from './shareState';

const DIALOG = 'DeveloperDialogFetchStore';
/** Whoever is here has what a shake would bring. */
const BEHIND_DIALOG = [DIALOG, 'ProtocolsDebugMain'];

/** The record of who has signed out may still be here. */
const getIsInternalUser = (state: RootState) =>
  getIsLoggedIn(state) && internalUserEmailCheck(getUserEmail(state) ?? '');

const tidyUp = guarded(function* () {
  yield* call(removeSharedStates);
});

function* showingDeveloperDialog() {
  const route = navigationUtils.getCurrentRoute() ?? '';
  devWarn('Current Screen is: ', route);
  const isWanted = GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING() && (yield* select(getIsInternalUser));
  if (isWanted && !BEHIND_DIALOG.includes(route)) {
    navigationUtils.navigate(DIALOG);
  }
}

/** Opens the developers' screen when one of the makers' own people shakes the phone. */
export function* developerDialogSaga() {
  yield* fork(tidyUp);
  const shakes = eventChannel<'ShakeEvent'>((tell) => platform().onShake(() => tell('ShakeEvent')));
  yield* takeEach(shakes, showingDeveloperDialog);
}

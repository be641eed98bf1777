import { put, race, select, take } from 'typed-redux-saga';
import { setVisibleHint } from '@/chart/hints/hintsState';
import { getLandingModalSeenCount } from '@/core/session/accountSelectors';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { hideModal } from '../modalsState';
import { LANDING_MODAL_MAX_LAUNCH_COUNT } from '../modalTypes';
import { landingModalNotShow, landingModalSetClose, landingModalSetOption } from './landingActions';
import { HINT_OF_OPTION } from './landingOptions';

/** Waits for the answer to one showing of the landing menu, and counts it. */
export function* landingModalWorker() {
  const seenCount = (yield* select(getLandingModalSeenCount)) ?? 0;
  const answer = yield* race({
    option: take(landingModalSetOption.match),
    close: take(landingModalSetClose.match),
    notShow: take(landingModalNotShow.match),
  });
  const hint = answer.option && HINT_OF_OPTION[answer.option.payload.option];
  if (hint) {
    yield* put(setVisibleHint(hint));
  }
  yield* put(hideModal());
  const landingModalSeenCount = answer.notShow ? LANDING_MODAL_MAX_LAUNCH_COUNT : seenCount + 1;
  yield* put(setUserSettingsState({ landingModalSeenCount }, yield* select()));
}

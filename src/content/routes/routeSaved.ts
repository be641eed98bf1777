import { delay, fork, put, select, take } from 'typed-redux-saga';
import { logWarning } from '@/core/liveLog/liveLog';
import type { Commit } from '@/core/outbox/queuedChange';
import { getSavedRoutesCount } from '@/core/session/accountSelectors';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { t } from '@/i18n/texts';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { POPUPS_TYPES, setShowHint, setShowSnackbar } from '@/ui/popups/popupsState';
import { resetState } from './editor/editRouteActions';

/** So many saved routes teach that a route can be tapped. */
const HINTED_ROUTES = 5;
/** After the snackbar, milliseconds. */
const HINT_DELAY = 5000;

function* shareOnRequest() {
  yield* take(POPUPS_TYPES.FIRE_ACTION);
  logWarning("Routes can't be shared yet");
}

/** The cloud has taken a route from the editor. */
export function* showRouteSavedWorker({ meta }: Commit<unknown>) {
  if (!meta?.success) {
    return;
  }
  yield* put(resetState());
  yield* put(setShowSnackbar(null));
  yield* put(setShowHint(null));
  const count = (yield* select(getSavedRoutesCount)) ?? 0;
  yield* put(setUserSettingsState({ routesSavedCount: count + 1 }, yield* select()));
  yield* put(showMiniToast({ message: t('route_saved_default') }));
  yield* fork(shareOnRequest);
  if (count < HINTED_ROUTES) {
    yield* delay(HINT_DELAY);
    yield* put(setShowHint({ text: t('tap_route_hint') }));
  }
}

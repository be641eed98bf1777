import { createAction } from '@reduxjs/toolkit';
import { call, delay, fork, put, select, take } from 'typed-redux-saga';
import { selectItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import {
  getMapOverlayRootMode,
  getMapOverlayRootModeStack,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { INSPECTOR_MODES } from '@/chart/modes/rootModes';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import type { Commit } from '@/core/outbox/queuedChange';
import { getSavedRoutesCount } from '@/core/session/accountSelectors';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { setShowHint, setShowSnackbar } from '@/ui/popups/popupsState';
import { findStored } from '../items/itemLists';
import { NAVIGATION_REFERRER, shareItem } from '../items/shares/shareItem';
import {
  getAutoRouteLoadingState,
  getEditedRoute,
  getIsDrawingRoute,
  getIsSavedRouteShown,
  isEditRoutePayload,
  resetState,
} from './editor/routeEditorState';
import { ROUTE_TYPES, type Route } from './route';
import { getRoutes } from './routesState';

/** So many saved routes teach that a route can be tapped. */
const HINTED_ROUTES = 5;
/** Until the word that it is saved has gone, and from then to the hint, in milliseconds. */
const OFFER_DELAY = 2000;
const HINT_DELAY = 3000;

/** Shows a saved route on the chart. The editor closes for that; an inspector stays. */
export const showSavedRoute =
  (route: Route): AppThunk =>
  (dispatch, getState) => {
    const [bottom] = getMapOverlayRootModeStack(getState());
    if (bottom && getIsDrawingRoute(getState())) {
      dispatch(setMapOverlayRootMode(bottom));
    }
    const hasInspector = INSPECTOR_MODES.includes(getMapOverlayRootMode(getState()));
    dispatch(selectItemAndResetBottomSheet(toSelectedItem(route), true, 0, !hasInspector));
  };

/** The editor is done with what was saved, unless the user has gone on drawing, or draws another route by now. */
const leaveEditorOf =
  (answer: Route): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const isItsRoute = answer.client_id && answer.client_id === getEditedRoute(state)?.client_id;
    if (!isItsRoute || !getIsSavedRouteShown(state) || getAutoRouteLoadingState(state)) {
      return;
    }
    const route = getIsDrawingRoute(state) && findStored(getRoutes(state, true), answer);
    dispatch(resetState());
    if (route) {
      dispatch(showSavedRoute(route));
    }
  };

const shareSavedRoute = createAction('ROUTE/SHARE_SAVED_ROUTE');

/** Others can have the route now. */
function* offerShare(route: Route) {
  yield* put(
    setShowSnackbar({ text: route.name ?? '', actionName: t('share'), actionType: shareSavedRoute.type }),
  );
  yield* take(shareSavedRoute);
  const item = { ...route, item_type: ROUTE_TYPES.ROUTE };
  yield* call(() => store().dispatch(shareItem(item, NAVIGATION_REFERRER.SNACKBAR)));
}

/** The cloud has taken a route. */
export function* showRouteSavedWorker({ meta, payload }: Commit<Route | Route[]>) {
  if (!meta?.success) {
    return;
  }
  const answer = isEditRoutePayload(payload) ? payload : payload[0];
  yield* call(() => store().dispatch(leaveEditorOf(answer ?? {})));
  yield* put(setShowSnackbar(null));
  yield* put(setShowHint(null));
  const count = (yield* select(getSavedRoutesCount)) ?? 0;
  yield* put(setUserSettingsState({ routesSavedCount: count + 1 }, yield* select()));
  yield* put(showMiniToast({ message: t('route_saved_default') }));
  yield* delay(OFFER_DELAY);
  if (answer && !(yield* select(getIsDrawingRoute))) {
    yield* fork(offerShare, answer);
  }
  if (count < HINTED_ROUTES) {
    yield* delay(HINT_DELAY);
    yield* put(setShowHint({ text: t('tap_route_hint') }));
  }
}

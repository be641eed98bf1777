import type { Action } from '@reduxjs/toolkit';
import { call, fork, put, race, select, take } from 'typed-redux-saga';
import * as hints from '@/chart/hints/hintKeys';
import {
  addHintToBundle,
  removeHintFromBundle,
  setHintsBundle,
  startGoodWeatherHHHintsGuide,
  startRuroHintsGuide,
  startTrafficHintsGuide,
  startWaypointsHintsGuide,
  startWeatherOverlayHintsGuide,
  startWindOverlayTimelineHintsGuide,
} from '@/chart/hints/hintsBundleState';
import { updateOverlaySeenCount } from '@/chart/hints/hintsState';
import { mapEvents } from '@/chart/mapEvents';
import { mainScreenStands } from '@/chart/modes/mainScreenStands';
import { setMapOverlayActivityWithBottomSheetPositionMiddle } from '@/chart/modes/overlayActions';
import { popMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { deactivateAutoRouteMode } from '@/content/routes/autoRoute/autoRouteActions';
import { reset } from '@/content/routes/lineEditor/editRouteState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { takeEvery, takeLatest } from '@/core/tasks/guarded';

const show = (...bundle: string[]) => put(setHintsBundle(bundle));

/** With the chart in sight: a sheet covers the bubbles, and hides the buttons that they point at. */
function* goToMainScreen() {
  yield* mainScreenStands();
  yield* put(deactivateAutoRouteMode());
  yield* put(reset());
  yield* put(popMapOverlayRootMode());
  navigationUtils.navigate('MapWrapperScreen');
  yield* call(() =>
    store().dispatch(setMapOverlayActivityWithBottomSheetPositionMiddle(ACTIVITY.HOME, true)),
  );
  // The change of the mode raises the sheet first.
  setTimeout(() => mapEvents.emit('onSheetWanted', 0));
}

function* nextRootMode(): Generator<unknown, RootMode> {
  const { payload } = yield* take(setMapOverlayRootMode.match);
  return payload.mode;
}

function* waypointsTour() {
  yield* goToMainScreen();
  yield* show(hints.PRESS_TO_WAYPOINT);
  if ((yield* nextRootMode()) === ROOT_MODE.FULL_INSPECTOR) {
    yield* show(hints.SAVE_PLACE);
    if ((yield* nextRootMode()) === ROOT_MODE.PLACES_EDIT) {
      yield* show(hints.EDIT_ICON_AND_COLOR, hints.EDIT_COORDINATES);
      yield* race([
        take(
          (action: Action) =>
            setMapOverlayRootMode.match(action) && action.payload.mode === ROOT_MODE.ACTIVITY,
        ),
        take(popMapOverlayRootMode.match),
      ]);
    }
  }
  yield* show();
}

function* hintAtStartPoint() {
  if ((yield* nextRootMode()) === ROOT_MODE.EDIT_LOCATION) {
    yield* put(addHintToBundle(hints.CHOOSE_POINT_SAVE));
  }
}

/** On the way to routes to choose from, the user says between which points. */
const POINT_CHOICE: RootMode[] = [
  ROOT_MODE.ROUTE_SET_TO_FROM,
  ROOT_MODE.ROUTE_CHOOSE_SELECTION,
  ROOT_MODE.ROUTE_EDIT_LOCATION_SBC,
];

/** How to see the weather along a route. */
function* routeWeatherTour() {
  yield* goToMainScreen();
  yield* show(hints.PRESS_TO_PLOT);
  if ((yield* nextRootMode()) !== ROOT_MODE.FULL_INSPECTOR) {
    yield* show();
    return;
  }
  yield* show(hints.ROUTE_TO_CREATE);
  let mode = yield* nextRootMode();
  while (POINT_CHOICE.includes(mode)) {
    mode = yield* nextRootMode();
  }
  if (mode !== ROOT_MODE.AUTO_ROUTE) {
    yield* show();
    return;
  }
  yield* show(hints.SELECT_WHERE_TO_START, hints.TAP_ON_WEATHER);
  yield* fork(hintAtStartPoint);
  yield* take('AUTO_ROUTE/SET_WAYPOINTS');
  yield* show();
  yield* take('AUTO_ROUTE/SET_WARNING_CALLOUTS');
  yield* show(hints.TAP_ON_WEATHER);
}

/** One hint, until the user goes somewhere. */
const singleHintTour = (hint: string, begin = goToMainScreen) =>
  function* () {
    yield* begin();
    yield* show(hint);
    yield* nextRootMode();
    yield* put(removeHintFromBundle(hint));
  };

function* forecastTimeTour() {
  yield* show(hints.WEATHER_OVERLAY_TIMELINE);
  yield* take('WEATHER_OVERLAY/SET_WIND_OVERLAY_TIME');
  yield* take('WEATHER_OVERLAY/SET_WIND_OVERLAY_TIME');
  yield* put(removeHintFromBundle(hints.WEATHER_OVERLAY_TIMELINE));
}

function* storeOverlaySeenCount({ payload: { count } }: ReturnType<typeof updateOverlaySeenCount>) {
  const state = yield* select();
  yield* put(setUserSettingsState({ weatherOverlayHintSeenCount: count }, state));
}

export function* hintsSaga() {
  yield* takeEvery(updateOverlaySeenCount.match, storeOverlaySeenCount);
  const tours = [
    [startWaypointsHintsGuide, waypointsTour],
    [startRuroHintsGuide, routeWeatherTour],
    [startWeatherOverlayHintsGuide, singleHintTour(hints.WEATHER_OVERLAY)],
    // Its notice has just opened the card of the harbor.
    [startGoodWeatherHHHintsGuide, singleHintTour(hints.PLAN_HH, mainScreenStands)],
    [startWindOverlayTimelineHintsGuide, forecastTimeTour],
    [startTrafficHintsGuide, singleHintTour(hints.SEE_FRIENDS_AROUND)],
  ] as const;
  for (const [start, tour] of tours) {
    yield* takeLatest(start.match, tour);
  }
}

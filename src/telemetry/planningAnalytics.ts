import { all, call, put, select, take } from 'typed-redux-saga';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { activateAutoRouteMode, revertBuffer } from '@/content/routes/autoRoute/autoRouteState';
import { ruroWeatherViewed } from '@/content/routes/editor/routeEvents';
import { postRouteSuccess } from '@/content/routes/routesState';
import { onBackgroundStateChange } from '@/core/location/locationState';
import { takeEvery, takeLatest } from '@/core/tasks/guarded';
import { SegmentLifeCycleEvents } from '@/core/telemetry/productAnalytics';
import { segmentTrack } from '@/core/telemetry/reports';
import { getAppLaunchCount } from '@/settings/rating/appRatingState';
import {
  planningAutorouteEdited,
  planningAutorouteEditViewed,
  planningAutorouteSaved,
} from './events/planningActions';

/** Whether the routes were saved, and not taken back. */
function* isSavedInTheEnd() {
  return postRouteSuccess.match(yield* take([revertBuffer.type, postRouteSuccess.type]));
}

/** From the first automatic routes to the one that is saved, however often the user looks and changes. */
function* followAutoRoute() {
  while (true) {
    const action = yield* take([setMapOverlayRootMode.type, postRouteSuccess.type]);
    if (postRouteSuccess.match(action)) {
      yield* put(planningAutorouteSaved());
      return;
    }
    const mode = setMapOverlayRootMode.match(action) ? action.payload.mode : undefined;
    if (mode === ROOT_MODE.MODIFY_AUTO_ROUTE) {
      yield* put(planningAutorouteEditViewed());
      if (yield* isSavedInTheEnd()) {
        yield* put(planningAutorouteEdited());
        return;
      }
    } else if (mode === ROOT_MODE.AUTO_ROUTE_WEATHER && (yield* isSavedInTheEnd())) {
      yield* put(planningAutorouteSaved());
      return;
    }
  }
}

function* autoroutingUsageAnalytics() {
  yield* takeLatest(activateAutoRouteMode.match, followAutoRoute);
}

function* weatherAlongTheRouteUsageAnalytics() {
  yield* takeEvery(setMapOverlayRootMode.match, function* ({ payload: { mode } }) {
    if (mode === ROOT_MODE.AUTO_ROUTE_WEATHER) {
      yield* put(ruroWeatherViewed('auto'));
    } else if (mode === ROOT_MODE.ROUTE_WEATHER) {
      yield* put(ruroWeatherViewed('preview_route'));
    }
  });
}

/** The start itself is told where it happens. */
function* handleLifeCycleEvents() {
  let wasInBackground = false;
  yield* takeEvery(onBackgroundStateChange.match, function* ({ payload: { isBackground } }) {
    const isLaunched = (yield* select(getAppLaunchCount)) > 0;
    if (isLaunched && isBackground !== wasInBackground) {
      const { ApplicationBackgrounded, ApplicationOpened } = SegmentLifeCycleEvents;
      segmentTrack(isBackground ? ApplicationBackgrounded : ApplicationOpened);
      wasInBackground = isBackground;
    }
  });
}

/** Tells how routes are planned, and when the application is left and opened. */
export function* planningAnalytics() {
  yield* all([
    call(autoroutingUsageAnalytics),
    call(weatherAlongTheRouteUsageAnalytics),
    call(handleLifeCycleEvents),
  ]);
}

/*
 * Turns platform callbacks and store actions into thunks dispatched on the store. A message from
 * the platform goes through a channel, waits for the main screen and a signed-in user, and is
 * handed to receiveNotification. FCMAddNotification starts a separate path to
 * manageRemoteNotifications, whose wait depends on the notification's code. Push registration is
 * run again after a sign-in, a loaded user or a changed token.
 */
import { buffers, eventChannel } from 'redux-saga';
import { call, fork, race, select, take } from 'typed-redux-saga';
import { firstScreenStands, mainScreenStands } from '@/chart/modes/mainScreenStands';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getHomeHarborIsSet } from '@/content/places/homeHarbor/homeHarbor';
import { onBackgroundStateChange } from '@/core/location/locationState';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { getUserSuccess, logoutSuccess } from '@/core/session/authActions';
import { isSignIn } from '@/core/session/sessionStarts';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { guarded, takeEach, takeEvery, takeLatest } from '@/core/tasks/guarded';
import { platform } from '@/platform';
import type { DeliveredNotification } from '@/platform/notifications/notifications';
import { manageRemoteNotifications, receiveNotification } from './deliveries';
import { REMOTE_NOTIFICATION_TYPES } from './notificationCatalogue';
import { FCMAddNotification } from './push/pushNotificationsState';
import { configureFirebase, setRemoteNotificationsEnabled } from './push/pushRegistration';
import { planTips } from './tips';

const run = (thunk: AppThunk<unknown>) => call(() => store().dispatch(thunk));

/** Also the one that launched the application. */
const delivered = () =>
  eventChannel<DeliveredNotification>(platform().notifications.subscribe, buffers.expanding());
/**
 * An event channel takes no undefined, so a change is told as a bare true; the new token does not
 * travel with it.
 */
const tokenChanges = () =>
  eventChannel<true>((tell) => platform().notifications.onTokenChange(() => tell(true)));

/** Nobody gets what was for somebody who has signed out: it would act with the next one's token. */
function* isUserThere(ready: () => Generator) {
  yield* firstScreenStands();
  if (!(yield* select(getIsLoggedIn))) {
    return false;
  }
  // A logout during the wait wins the race and cancels ready. Without it, the wait would go on
  // into the next person's session.
  const { hasLeft } = yield* race({ isReady: call(ready), hasLeft: take(logoutSuccess.match) });
  return !hasLeft;
}

const receiveDelivered = guarded(function* () {
  // Opened once, before the loop: the expanding buffer keeps what arrives while an earlier message
  // still waits, and the loop takes them in order of arrival.
  const notifications = yield* call(delivered);
  while (true) {
    const notification = yield* take(notifications);
    if (yield* isUserThere(mainScreenStands)) {
      yield* call(guarded(() => run(receiveNotification(notification))));
    }
  }
});

const followToken = guarded(function* () {
  yield* takeEach(yield* call(tokenChanges), () => run(configureFirebase()));
});

function* registerNewcomer() {
  // They come right after the action that says who signed in.
  yield* take(saveUserTokens.match);
  yield* run(configureFirebase(true));
}

function* onUserLoaded() {
  yield* run(planTips());
  yield* run(configureFirebase());
}

function* onReturn({ payload }: ReturnType<typeof onBackgroundStateChange>) {
  if (!payload.isBackground) {
    yield* run(setRemoteNotificationsEnabled());
  }
}

function* harborOrNextStep() {
  // With a harbor set there is nothing to wait for. Otherwise only a setMapOverlayRootMode
  // dispatched from now on ends the wait.
  if (!(yield* select(getHomeHarborIsSet))) {
    yield* take(setMapOverlayRootMode.match);
  }
}

const { GOOD_WEATHER_HH, STORM_WARNING_HH } = REMOTE_NOTIFICATION_TYPES;
/**
 * Widened to unknown so that includes accepts a code of whatever type.
 */
const OF_HARBOR: readonly unknown[] = [GOOD_WEATHER_HH, STORM_WARNING_HH];

function* onNotification({ payload: { notification } }: ReturnType<typeof FCMAddNotification>) {
  const ready = OF_HARBOR.includes(notification.data.code) ? harborOrNextStep : mainScreenStands;
  if (yield* isUserThere(ready)) {
    yield* run(manageRemoteNotifications(notification));
  }
}

/** What the application tells its user while it is closed, and what it hears from afar. */
export function* pushNotificationsSaga() {
  // fork does not block. receiveDelivered loops without end, so a plain call would keep the
  // watchers below from starting.
  yield* fork(receiveDelivered);
  yield* fork(followToken);
  yield* takeLatest(isSignIn, registerNewcomer);
  yield* takeEvery(getUserSuccess.match, onUserLoaded);
  yield* takeEvery(onBackgroundStateChange.match, onReturn);
  yield* takeLatest(FCMAddNotification.match, onNotification);
}

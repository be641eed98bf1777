import { call, put, select, take } from 'typed-redux-saga';
import { PERSIST_REHYDRATE } from '@/core/persistence/restoreAction';
import { guarded } from '@/core/tasks/guarded';
import { localNotificationById } from '@/notifications/localNotification';
import { LOCAL_NOTIFICATION_TYPES } from '@/notifications/notificationCatalogue';
import { platform } from '@/platform';
import { showToast } from '@/ui/toasts/toastState';
import { getAnchoringAlarmIsEnabled } from './anchoringState';
import { anchorWatch } from './anchorWatch';
import { armedMark } from './armedMark';
import { endNotice } from './endNotice';

/** Whoever believes in an alarm that ended with the application hears of it, until that is read. */
function* tellOfEndedAlarm() {
  const mark = armedMark();
  if (!(yield* call(mark.isThere)) || (yield* select(getAnchoringAlarmIsEnabled))) {
    return;
  }
  yield* put(showToast({ type: 'ANCHORING_ALARM_ENDED', onClose: mark.clear }));
  // The phone may have said so by itself, or be about to. This takes the place of that.
  if (platform().appState.isActive()) {
    endNotice().cancel();
  } else {
    // The system may have started us, and nobody looks.
    localNotificationById(LOCAL_NOTIFICATION_TYPES.ANCHORING_ENDED);
  }
}

/** Watches from the start on, with or without a chart. */
export function* anchoringSaga() {
  yield* call(anchorWatch);
  yield* take(PERSIST_REHYDRATE);
  yield* call(guarded(tellOfEndedAlarm));
}

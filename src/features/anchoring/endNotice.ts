import { perRun } from '@/core/store/holder';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { withTimeout } from '@/measures/time';
import { cancelNotification, scheduleNotification } from '@/notifications/localNotification';
import { LOCAL_NOTIFICATION_TYPES } from '@/notifications/notificationCatalogue';
import { createTurns } from '@/platform/inTurn';

const MINUTE = 60_000;
/** From then on nobody puts it off any more: the application has ended, and the alarm with it. */
const UNTIL_TOLD = 5 * MINUTE;
/** A phone that never answers must not hold up the next word to it. */
const LONGEST_ANSWER = 10_000;

const { ANCHORING_ENDED } = LOCAL_NOTIFICATION_TYPES;

/**
 * The phone itself says that the alarm has ended, where the application couldn't: after an error, an update, or for want of
 * memory. It keeps the notice planned, which is put off for as long as somebody watches.
 */
export const endNotice = perRun(() => {
  // Planning and cancelling are answered late, and may overtake each other.
  const inTurn = createTurns();
  const ask = (work: () => Promise<void>) =>
    inTurn(() => withTimeout(work(), LONGEST_ANSWER, 'The notice of the end')).catch(dispatchCatchError);
  let timer: ReturnType<typeof setInterval> | undefined;
  const putOff = () =>
    ask(async () => {
      // The alarm may have ended while this waited.
      if (timer) await scheduleNotification(ANCHORING_ENDED, Date.now() + UNTIL_TOLD);
    });
  return {
    /** It goes where it is shown, too: for an earlier alarm, or because a clock was put forward. */
    plan() {
      clearInterval(timer);
      timer = setInterval(putOff, MINUTE);
      putOff();
    },
    /** Fulfilled when it neither comes any more nor is shown. */
    cancel() {
      clearInterval(timer);
      timer = undefined;
      return ask(() => cancelNotification(ANCHORING_ENDED));
    },
  };
});

import type { Clock } from './clock';
import type { Answers } from './nativeSide';

// As Android and the package of the notices number them.
const DATA_SYNC = 1;
const LOCATION = 8;
const TIMED_OUT = 9;

const HOUR = 3_600_000;
/** Android 15 ends a service that syncs data for longer. */
const LONGEST_DATA_SYNC = 6 * HOUR;
/** Milliseconds that a service takes to end. */
const UNTIL_ENDED = 900;
/** Milliseconds that the processor works on after something has woken it. */
const UNTIL_ASLEEP = 5000;

interface Notice {
  id: string;
  title: string;
  android: { foregroundServiceTypes: number[] };
}
interface Bridge {
  startTask(id: number, key: string, data: object): void;
  emit(event: string, details: object): void;
}

/** What Android does with an application that isn't in front, on a phone that nobody touches. */
export const createBackground = (clock: Clock, { startTask, emit }: Bridge) => {
  let isInFront = true;
  let awakeUntil = 0;
  let isHeldAwake = false;
  let heldUntil = 0;
  let service: Notice | undefined;
  let dataSync: number | undefined;
  const tasks = new Map<number, () => void>();
  let lastTask = 0;

  const beginTask = (key: string, data: object, onEnd = () => {}) => {
    lastTask += 1;
    tasks.set(lastTask, onEnd);
    startTask(lastTask, key, data);
  };
  const typesOf = (notice: Notice | undefined) => notice?.android.foregroundServiceTypes ?? [];

  const serve = (notice: Notice | undefined) => {
    service = notice;
    if (!typesOf(notice).includes(DATA_SYNC)) {
      clock.cancel(dataSync ?? 0);
      dataSync = undefined;
    } else {
      dataSync ??= clock.start(timeOut, LONGEST_DATA_SYNC);
    }
  };
  const timeOut = () => {
    const event = { type: TIMED_OUT, detail: { notification: service, fgsType: DATA_SYNC } };
    serve(undefined);
    wake();
    if (isInFront) emit('app.notifee.notification-event', event);
    else beginTask('app.notifee.notification-event', event);
  };
  const wake = () => {
    awakeUntil = Date.now() + UNTIL_ASLEEP;
  };

  const answers: Answers = {
    NotifeeApiModule: {
      displayNotification(notice: Notice) {
        if (!isInFront && !service) {
          throw new Error('startForegroundService() not allowed due to mAllowStartForeground false');
        }
        if (!service) {
          const end = () => serve(undefined);
          beginTask('app.notifee.foreground-service-headless-task', { notification: notice }, end);
        }
        serve(notice);
      },
      getDisplayedNotifications: () => (service ? [{ id: service.id }] : []),
      // It answers before the service has ended, which then takes along what began meanwhile.
      stopForegroundService() {
        clock.start(() => serve(undefined), UNTIL_ENDED);
      },
    },
    WakeLock: {
      hold() {
        isHeldAwake = true;
      },
      release() {
        isHeldAwake = false;
      },
      holdBriefly(milliseconds: number) {
        heldUntil = Date.now() + milliseconds;
      },
    },
    HeadlessJsTaskSupport: {
      notifyTaskFinished(id: number) {
        tasks.get(id)?.();
        tasks.delete(id);
      },
    },
  };

  return {
    answers,
    wake,
    isInFront: () => isInFront,
    /** React Native lets timers run while something is in front or a task goes on; a processor that sleeps runs nothing. */
    timersMayRun: (time: number) =>
      isInFront || (tasks.size > 0 && (isHeldAwake || time <= Math.max(awakeUntil, heldUntil))),
    /** Whether positions may come. */
    mayLocate: () => isInFront || typesOf(service).includes(LOCATION),
    bring(toFront: boolean) {
      isInFront = toFront;
      // One that is locked may sleep at once.
      awakeUntil = Date.now();
      emit('appStateDidChange', { app_state: toFront ? 'active' : 'background' });
    },
  };
};
export type Background = ReturnType<typeof createBackground>;

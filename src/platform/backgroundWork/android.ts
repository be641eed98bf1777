import { requireNativeModule } from 'expo';
import { getForegroundPermissionsAsync } from 'expo-location';
import { AppState } from 'react-native';
import notifee, {
  AndroidForegroundServiceType,
  AndroidImportance,
  type Event,
  EventType,
} from 'react-native-notify-kit';
import { createTurns } from '../inTurn';
import type { BackgroundWork, BackgroundWorkKind, WorkNotice } from './backgroundWork';

const CHANNEL = {
  id: 'foreground_notification_channel',
  name: 'Foreground service',
  description: 'Allows to work your app in the background',
  importance: AndroidImportance.LOW,
};
const NOTICE = 'backgroundWork';
const BUTTON = 'button';

/** An event that the package's types lack: Android has ended the service. */
const TIMED_OUT: number = 9;

/** Written in `modules/wake-lock`. */
const wakeLock = requireNativeModule<{ hold(): void; release(): void }>('WakeLock');

/** Android has one service for us, with one notification. */
const shown = new Map<BackgroundWorkKind, WorkNotice>();
const inTurn = createTurns();
/** Android has ended the service. It lets another one begin when the application is in front. */
let hasTimedOut = false;
let tellEnd: Parameters<BackgroundWork['onEnd']>[0] = () => {};

const noticeOfAll = () => shown.get('position') ?? shown.get('charts') ?? shown.get('download');

const onEvent = async ({ type, detail }: Event) => {
  if (type === EventType.ACTION_PRESS && detail.pressAction?.id === BUTTON) {
    noticeOfAll()?.button?.onPress();
  }
  if (type === TIMED_OUT) {
    hasTimedOut = true;
    finishTask();
    for (const [kind, notice] of shown) tellEnd(notice, kind);
  }
};
notifee.onForegroundEvent(onEvent);
notifee.onBackgroundEvent(onEvent);

/** Timers run in the background for as long as this task lasts. */
let finishTask = () => {};
notifee.registerForegroundService(
  () =>
    new Promise((resolve) => {
      finishTask = resolve;
    }),
);

/** Milliseconds that a service takes to end. One that is begun meanwhile would end with it. */
const UNTIL_ENDED = 1000;

/** Answers once another service may begin. The package does so as soon as it has asked Android. */
const endService = async () => {
  finishTask();
  await notifee.stopForegroundService();
  await new Promise((resolve) => setTimeout(resolve, UNTIL_ENDED));
};

/**
 * The service outlives scripts that are started anew. It would show for ever what an earlier run has begun, and start no task
 * for this one, whose timers would stand still in the background.
 */
const endLeftOver = async () => {
  const shownStill = await notifee.getDisplayedNotifications();
  if (shownStill.some(({ id }) => id === NOTICE)) await endService();
};
inTurn(endLeftOver).catch(() => {});

const post = async () => {
  if (hasTimedOut && AppState.currentState !== 'active') {
    return;
  }
  hasTimedOut = false;
  const notice = noticeOfAll();
  if (!notice) {
    await endService();
    return;
  }
  const { title, text, button, progress } = notice;
  await notifee.createChannel(CHANNEL);
  await notifee.displayNotification({
    id: NOTICE,
    title,
    body: text,
    android: {
      channelId: CHANNEL.id,
      smallIcon: 'notification_icon',
      asForegroundService: true,
      // Whatever else goes on comes along: Android ends a service that is said to sync data after six hours.
      foregroundServiceTypes: [
        shown.has('position')
          ? AndroidForegroundServiceType.FOREGROUND_SERVICE_TYPE_LOCATION
          : AndroidForegroundServiceType.FOREGROUND_SERVICE_TYPE_DATA_SYNC,
      ],
      ongoing: true,
      onlyAlertOnce: true,
      pressAction: { id: 'default' },
      actions: button && [{ title: button.text, pressAction: { id: BUTTON } }],
      progress:
        progress === undefined
          ? undefined
          : progress === 'unknown'
            ? { indeterminate: true }
            : { max: 100, current: Math.round(100 * progress) },
    },
  });
};

AppState.addEventListener('change', (state) => {
  if (hasTimedOut && state === 'active') {
    inTurn(post).catch(() => {});
  }
});

export const backgroundWork: BackgroundWork = {
  show: (kind, notice) =>
    inTurn(async () => {
      // Android ends the application that begins this service without the permission.
      if (kind === 'position' && !(await getForegroundPermissionsAsync()).granted) {
        throw new Error('The user has not allowed positions');
      }
      shown.set(kind, notice);
      await post();
    }),
  end: (kind) =>
    inTurn(async () => {
      if (shown.delete(kind)) await post();
    }),
  onEnd(listener) {
    tellEnd = listener;
  },
  stayAwake: async (isNeeded) => (isNeeded ? wakeLock.hold() : wakeLock.release()),
};

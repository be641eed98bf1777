import { getForegroundPermissionsAsync } from 'expo-location';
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
const BUTTON = 'button';

const TYPES = {
  position: AndroidForegroundServiceType.FOREGROUND_SERVICE_TYPE_LOCATION,
  charts: AndroidForegroundServiceType.FOREGROUND_SERVICE_TYPE_DATA_SYNC,
  download: AndroidForegroundServiceType.FOREGROUND_SERVICE_TYPE_DATA_SYNC,
} satisfies Record<BackgroundWorkKind, AndroidForegroundServiceType>;

/** Android has one service for us, with one notification. */
const shown = new Map<BackgroundWorkKind, WorkNotice>();
const inTurn = createTurns();

const noticeOfAll = () => shown.get('position') ?? shown.get('charts') ?? shown.get('download');

const onEvent = async ({ type, detail }: Event) => {
  if (type === EventType.ACTION_PRESS && detail.pressAction?.id === BUTTON) {
    noticeOfAll()?.button?.onPress();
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

const post = async () => {
  const notice = noticeOfAll();
  if (!notice) {
    finishTask();
    await notifee.stopForegroundService();
    return;
  }
  const { title, text, button, progress } = notice;
  await notifee.createChannel(CHANNEL);
  await notifee.displayNotification({
    id: 'backgroundWork',
    title,
    body: text,
    android: {
      channelId: CHANNEL.id,
      smallIcon: 'notification_icon',
      asForegroundService: true,
      foregroundServiceTypes: [...new Set([...shown.keys()].map((kind) => TYPES[kind]))],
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
};

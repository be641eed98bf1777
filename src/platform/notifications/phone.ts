/*
 * Posts, plans and withdraws notifications through expo-notifications, and turns what the system
 * tells of them into the application's own form. Both show and plan go through schedule and then
 * see to what is left under the same id, so that the newer one takes the older one's place.
 * Arrivals and presses reach the listener by way of toDelivered. The last token is shared by
 * registerForMessages and onTokenChange, which so tells a new token from a repeated one.
 */
import { requireNativeModule } from 'expo';
import {
  AndroidAudioUsage,
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  addPushTokenListener,
  cancelAllScheduledNotificationsAsync,
  cancelScheduledNotificationAsync,
  clearLastNotificationResponse,
  dismissAllNotificationsAsync,
  dismissNotificationAsync,
  getAllScheduledNotificationsAsync,
  getLastNotificationResponse,
  getNotificationChannelAsync,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type NotificationPermissionsStatus,
  type NotificationResponse,
  type NotificationTriggerInput,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
  unregisterForNotificationsAsync,
} from 'expo-notifications';
import { AppState, Platform } from 'react-native';
import type { DeliveredNotification, Notification, Notifications } from './notifications';

/** An iPhone keeps what a message from afar carries beside its content. */
const dataOf = ({ trigger, content }: NotificationResponse['notification']['request']) => ({
  ...(trigger && 'payload' in trigger ? trigger.payload : undefined),
  ...content.data,
});

/**
 * The foreground is read at the moment of telling, not when the notification was posted. One
 * without a text gives an empty message.
 */
const toDelivered = (
  { request }: NotificationResponse['notification'],
  userInteraction: boolean,
): DeliveredNotification => ({
  id: request.identifier,
  message: request.content.body ?? '',
  data: dataOf(request),
  userInteraction,
  foreground: AppState.currentState === 'active',
});

/** An iPhone may let them through on trial, without having asked. */
const isAllowed = ({ granted, ios }: NotificationPermissionsStatus) =>
  granted || ios?.status === IosAuthorizationStatus.PROVISIONAL;

/** The package's own function answers with its first failure until the application ends. */
const tokens = requireNativeModule<{ getDevicePushTokenAsync(): Promise<string> }>('ExpoPushTokenManager');
/** An iPhone gives up the older of two questions. */
let question: Promise<string> | undefined;

/** Android tells of the token after every question for it, too. */
let lastToken: unknown;

/**
 * A given id goes into the data too, over one that stands there already, so that it comes back
 * with the delivery. Without one, the data stays as it is and the system picks the identifier.
 */
const schedule = async (
  { id, title, message, data, isUrgent }: Notification,
  trigger: NotificationTriggerInput,
) => {
  await scheduleNotificationAsync({
    identifier: id,
    content: {
      title,
      body: message,
      data: id === undefined ? data : { ...data, id },
      ...(isUrgent && { interruptionLevel: 'timeSensitive' }),
    },
    trigger,
  });
};

const show = async (notification: Notification) => {
  const { id, channel } = notification;
  const isAndroid = Platform.OS === 'android';
  // Neither trigger names a time, so it is posted at once; Android's says only which channel it
  // belongs to.
  await schedule(notification, isAndroid ? { channelId: channel } : null);
  // An iPhone forgets by itself what was planned under the same id.
  if (isAndroid && id !== undefined) await cancelScheduledNotificationAsync(id);
};

export const notifications: Notifications = {
  configure() {
    setNotificationHandler({
      handleNotification: async () => ({
        shouldShowBanner: true,
        shouldShowList: true,
        shouldPlaySound: true,
        shouldSetBadge: false,
      }),
    });
  },
  requestPermission: async () => isAllowed(await requestPermissionsAsync()),
  hasPermission: async () => isAllowed(await getPermissionsAsync()),
  async createChannel({ id, name, description, sound, vibrate }) {
    // A channel that exists is left as it is, whatever the new values say.
    if (Platform.OS === 'android' && !(await getNotificationChannelAsync(id))) {
      await setNotificationChannelAsync(id, {
        name,
        description,
        importance: AndroidImportance.HIGH,
        // Without a file's name it has the phone's own sound; without a usage, that of an ordinary notification.
        ...(sound === 'alarm' ? { audioAttributes: { usage: AndroidAudioUsage.ALARM } } : { sound: null }),
        enableVibrate: vibrate,
      });
    }
  },
  show,
  async plan(notification, time) {
    // A time that has passed, or is just now, takes the way of show, which also withdraws what was
    // still planned under the id.
    if (time <= Date.now()) {
      await show(notification);
      return;
    }
    const { id, channel } = notification;
    await schedule(notification, {
      type: SchedulableTriggerInputTypes.DATE,
      date: time,
      channelId: channel,
    });
    // What is shown under this id is out of date now. Without an id there is nothing to replace.
    if (id !== undefined) await dismissNotificationAsync(id);
  },
  planned: async () => (await getAllScheduledNotificationsAsync()).map(({ identifier }) => identifier),
  async cancel(id) {
    // The caller needn't know whether it is still planned or already shown, so both are taken
    // back.
    await cancelScheduledNotificationAsync(id);
    await dismissNotificationAsync(id);
  },
  async cancelAll() {
    await cancelAllScheduledNotificationsAsync();
    await dismissAllNotificationsAsync();
  },
  subscribe(listener) {
    // The one that launched us may be told by both ways.
    let last = '';
    const tellPress = ({ notification }: NotificationResponse) => {
      // The date is part of it because an id may be used again: the same id posted an hour later
      // is another press, while the same notification told twice is one.
      const press = `${notification.request.identifier} ${notification.date}`;
      if (press !== last) {
        last = press;
        listener(toDelivered(notification, true));
      }
    };
    const subscriptions = [
      addNotificationReceivedListener((notification) => listener(toDelivered(notification, false))),
      addNotificationResponseReceivedListener(tellPress),
    ];
    // Asked for after the listeners are in place, so that no press falls between the two. It is
    // cleared before it is told, or the next to subscribe would hear of it again.
    const launch = getLastNotificationResponse();
    if (launch) {
      clearLastNotificationResponse();
      tellPress(launch);
    }
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  },
  takesMessages: true,
  async registerForMessages() {
    // Calls that come while a question is under way share its promise. It is forgotten on failure
    // as well as on success, so that a later call asks anew instead of getting the old failure.
    question ??= tokens.getDevicePushTokenAsync().finally(() => {
      question = undefined;
    });
    const token = await question;
    lastToken = token;
    return token;
  },
  unregisterForMessages: () => unregisterForNotificationsAsync(),
  onTokenChange(listener) {
    const subscription = addPushTokenListener(({ data }) => {
      // After a token "a" was given, hearing "a" again stays silent, while "b" is remembered and
      // told once.
      if (data !== lastToken) {
        lastToken = data;
        listener();
      }
    });
    return () => subscription.remove();
  },
};

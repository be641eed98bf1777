import {
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  cancelAllScheduledNotificationsAsync,
  cancelScheduledNotificationAsync,
  clearLastNotificationResponse,
  dismissAllNotificationsAsync,
  dismissNotificationAsync,
  getAllScheduledNotificationsAsync,
  getLastNotificationResponse,
  getNotificationChannelAsync,
  type NotificationResponse,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
  unregisterForNotificationsAsync,
} from 'expo-notifications';
import { AppState, Platform } from 'react-native';
import type { DeliveredNotification, Notifications } from './notifications';

const toDelivered = (
  { request }: NotificationResponse['notification'],
  isPressed: boolean,
): DeliveredNotification => ({
  id: request.identifier,
  message: request.content.body ?? '',
  data: request.content.data ?? {},
  isPressed,
  isInFront: AppState.currentState === 'active',
});

export const notifications: Notifications = {
  async configure() {
    setNotificationHandler({
      handleNotification: async () => ({
        shouldShowBanner: true,
        shouldShowList: true,
        shouldPlaySound: true,
        shouldSetBadge: false,
      }),
    });
    if (Platform.OS === 'android') {
      await requestPermissionsAsync();
    }
  },
  async createChannel({ id, name }) {
    if (Platform.OS !== 'android' || (await getNotificationChannelAsync(id))) {
      return false;
    }
    await setNotificationChannelAsync(id, { name, importance: AndroidImportance.HIGH });
    return true;
  },
  async show({ id, title, message, channel, data, time = 0 }) {
    if (Platform.OS === 'ios') {
      // It takes those of an app that never asked, and shows none. Whoever has answered isn't asked again.
      await requestPermissionsAsync();
    }
    const atOnce = Platform.OS === 'android' ? { channelId: channel } : null;
    const later = { type: SchedulableTriggerInputTypes.DATE, date: time, channelId: channel } as const;
    await scheduleNotificationAsync({
      identifier: id,
      content: { title, body: message, data: id === undefined ? data : { ...data, id } },
      trigger: time > Date.now() ? later : atOnce,
    });
  },
  planned: async () => (await getAllScheduledNotificationsAsync()).map(({ identifier }) => identifier),
  async cancel(id) {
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
    const launch = getLastNotificationResponse();
    if (launch) {
      clearLastNotificationResponse();
      tellPress(launch);
    }
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  },
  unregisterForMessages: () => unregisterForNotificationsAsync(),
};

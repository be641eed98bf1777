import {
  AndroidImportance,
  cancelAllScheduledNotificationsAsync,
  dismissAllNotificationsAsync,
  getNotificationChannelAsync,
  requestPermissionsAsync,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
  unregisterForNotificationsAsync,
} from 'expo-notifications';
import { Platform } from 'react-native';
import type { Notifications } from './notifications';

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
  async show({ title, message, channel }) {
    if (Platform.OS === 'ios') {
      // It takes those of an app that never asked, and shows none. Whoever has answered isn't asked again.
      await requestPermissionsAsync();
    }
    await scheduleNotificationAsync({
      content: { title, body: message },
      trigger: Platform.OS === 'android' ? { channelId: channel } : null,
    });
  },
  async cancelAll() {
    await cancelAllScheduledNotificationsAsync();
    await dismissAllNotificationsAsync();
  },
  unregisterForMessages: () => unregisterForNotificationsAsync(),
};

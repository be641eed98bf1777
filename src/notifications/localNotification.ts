import { APP_NAME, nameTransform } from '@/core/config/edition';
import { devWarn } from '@/core/liveLog/developmentLog';
import { logInfo } from '@/core/liveLog/liveLog';
import { platform } from '@/platform';
import type { Notification } from '@/platform/notifications/notifications';
import { type LocalNotificationType, localNotificationTexts } from './notificationCatalogue';

export const DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID = 'default_notification_channel';

export const configurePushNotification = () => {
  platform()
    .notifications.configure()
    .catch((error) => devWarn('Notifications could not be set up', error));
};

/** Makes the channel where it is missing, and says whether it did. */
export const createPushNotificationChannel = ({
  channelId,
  onCreatedCallback,
}: {
  channelId: string;
  onCreatedCallback?: (isCreated: boolean) => void;
}) => {
  platform()
    .notifications.createChannel({ id: channelId, name: nameTransform(APP_NAME) })
    .then(onCreatedCallback)
    .catch((error) => devWarn('The notification channel could not be made', error));
};

const post = (notification: Omit<Notification, 'channel'>) => {
  platform()
    .notifications.show({ ...notification, channel: DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID })
    .catch((error) => devWarn('The notification could not be posted', error));
};

export const localNotification = (title: string, message: string) => {
  logInfo(`Publish a local notification with title ${title}`);
  post({ title, message });
};

/** One of the catalogue, at once. */
export const localNotificationById = (id: LocalNotificationType) => {
  logInfo('Publish a local notification by Id');
  const { title, description } = localNotificationTexts(id);
  post({ id: String(id), title, message: description });
};

/** With data that come back when it is pressed. */
export const customLocalNotification = (
  id: number,
  title: string,
  message: string,
  userInfo: Record<string, unknown>,
) => post({ id: String(id), title, message, data: userInfo });

export const scheduleNotification = (type: LocalNotificationType, time: number) => {
  const { title, description } = localNotificationTexts(type);
  post({ id: String(type), title, message: description, time });
};

export const cancelNotification = (id: number) => {
  platform()
    .notifications.cancel(String(id))
    .catch((error) => devWarn('The notification could not be cancelled', error));
};

export const cancelAllLocalNotifications = () =>
  platform()
    .notifications.cancelAll()
    .catch((error) => devWarn('The notifications could not be cancelled', error));

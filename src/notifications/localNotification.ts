import { APP_NAME, nameTransform } from '@/core/config/edition';
import { devWarn } from '@/core/liveLog/developmentLog';
import { logInfo } from '@/core/liveLog/liveLog';
import { platform } from '@/platform';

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

export const localNotification = (title: string, message: string) => {
  logInfo(`Publish a local notification with title ${title}`);
  platform()
    .notifications.show({ title, message, channel: DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID })
    .catch((error) => devWarn('The notification could not be posted', error));
};

export const cancelAllLocalNotifications = () =>
  platform()
    .notifications.cancelAll()
    .catch((error) => devWarn('The notifications could not be cancelled', error));

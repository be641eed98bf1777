import { devError, devWarn } from '@/core/liveLog/developmentLog';
import { logInfo } from '@/core/liveLog/liveLog';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { Notification } from '@/platform/notifications/notifications';
import { type LocalNotificationType, localNotificationTexts } from './notificationCatalogue';

export const DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID = 'default_notification_channel';

/** Asks whoever starts the application for the first time. Where nobody is asked, the answer is there already. */
export const configurePushNotification = () => {
  const { notifications } = platform();
  notifications.configure();
  notifications
    .requestPermission()
    .then((isAllowed) => logInfo(`Notifications are ${isAllowed ? 'allowed' : 'refused'}`))
    .catch((error) => devWarn('The permission for notifications could not be asked for', error));
};

export const createPushNotificationChannel = () => {
  platform()
    .notifications.createChannel({
      id: DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID,
      name: 'Channel',
      description: 'Default notification channel',
      playSound: false,
      vibrate: true,
    })
    .catch((error) => devError(`Channel ${DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID} not created`, error));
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

/** The phone may end what the application does in the background. */
export const tellOfEndedWork = () =>
  platform().backgroundWork.onEnd(({ title }) => localNotification(title, t('background_work_ended')));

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

const isPlanned = async (type: LocalNotificationType) =>
  (await platform().notifications.planned()).includes(String(type));

/** Plans it again where the phone has forgotten it, as one that the application has just been put on. */
export const reScheduleNotification = async (type: LocalNotificationType, time: number) => {
  // One whose time has passed would be posted at once, and so at every start.
  if (time > Date.now() && !(await isPlanned(type))) {
    scheduleNotification(type, time);
  }
};

export const cancelNotification = (id: number) => {
  platform()
    .notifications.cancel(String(id))
    .catch((error) => devWarn('The notification could not be cancelled', error));
};

/** Leaves one that was shown already where it is. */
export const cancelScheduledNotification = async (type: LocalNotificationType) => {
  if (await isPlanned(type)) {
    cancelNotification(type);
  }
};

export const cancelAllLocalNotifications = () =>
  platform()
    .notifications.cancelAll()
    .catch((error) => devWarn('The notifications could not be cancelled', error));

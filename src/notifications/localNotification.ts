import { devError, devWarn } from '@/core/liveLog/developmentLog';
import { logInfo } from '@/core/liveLog/liveLog';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { Notification, NotificationChannel } from '@/platform/notifications/notifications';
import {
  ALARM_NOTIFICATIONS,
  type LocalNotificationType,
  localNotificationTexts,
} from './notificationCatalogue';

export const DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID = 'default_notification_channel';
const ALARM_CHANNEL_ID = 'anchor_alarm_channel';

/** Asks whoever starts the application for the first time. Where nobody is asked, the answer is there already. */
export const configurePushNotification = () => {
  const { notifications } = platform();
  notifications.configure();
  notifications
    .requestPermission()
    .then((isAllowed) => logInfo(`Notifications are ${isAllowed ? 'allowed' : 'refused'}`))
    .catch((error) => devWarn('The permission for notifications could not be asked for', error));
};

const createChannel = (channel: NotificationChannel) => {
  platform()
    .notifications.createChannel(channel)
    .catch((error) => devError(`Channel ${channel.id} not created`, error));
};

export const createPushNotificationChannel = () =>
  createChannel({
    id: DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID,
    name: 'Channel',
    description: 'Default notification channel',
    sound: 'none',
    vibrate: true,
  });

/** One of its own: the default one is silent, and a phone that knows it lets nobody change that. */
export const createAlarmChannel = () =>
  createChannel({
    id: ALARM_CHANNEL_ID,
    name: t('anchor_alarm'),
    description: t('anchor_alarm_channel'),
    sound: 'alarm',
    vibrate: true,
  });

/** Those of an alarm wake whoever sleeps. */
const file = (notification: Omit<Notification, 'channel'>, isAlarm = false): Notification => ({
  ...notification,
  channel: isAlarm ? ALARM_CHANNEL_ID : DEFAULT_PUSH_NOTIFICATION_CHANNEL_ID,
  isUrgent: isAlarm,
});

const post = (notification: Notification) => {
  platform()
    .notifications.show(notification)
    .catch((error) => devWarn('The notification could not be posted', error));
};

export const localNotification = (title: string, message: string, isAlarm = false) => {
  logInfo(`Publish a local notification with title ${title}`);
  post(file({ title, message }, isAlarm));
};

/** The phone may end what the application does in the background. What watches the boat is worth waking for. */
export const tellOfEndedWork = () =>
  platform().backgroundWork.onEnd(({ title }, kind) =>
    localNotification(title, t('background_work_ended'), kind === 'position'),
  );

const ofCatalogue = (type: LocalNotificationType) => {
  const { title, description } = localNotificationTexts(type);
  return file({ id: String(type), title, message: description }, ALARM_NOTIFICATIONS.includes(type));
};

/** One of the catalogue, at once. */
export const localNotificationById = (id: LocalNotificationType) => {
  logInfo('Publish a local notification by Id');
  post(ofCatalogue(id));
};

/** With data that come back when it is pressed. */
export const customLocalNotification = (
  id: number,
  title: string,
  message: string,
  userInfo: Record<string, unknown>,
) => post(file({ id: String(id), title, message, data: userInfo }));

/** Fulfilled once the phone has answered, whatever that was; so are those that cancel. */
export const scheduleNotification = (type: LocalNotificationType, time: number) =>
  platform()
    .notifications.plan(ofCatalogue(type), time)
    .catch((error) => devWarn('The notification could not be planned', error));

const isPlanned = async (type: LocalNotificationType) =>
  (await platform().notifications.planned()).includes(String(type));

/** Plans it again where the phone has forgotten it, as one that the application has just been put on. */
export const reScheduleNotification = async (type: LocalNotificationType, time: number) => {
  // One whose time has passed would be posted at once, and so at every start.
  if (time > Date.now() && !(await isPlanned(type))) {
    scheduleNotification(type, time);
  }
};

export const cancelNotification = (id: number) =>
  platform()
    .notifications.cancel(String(id))
    .catch((error) => devWarn('The notification could not be cancelled', error));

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

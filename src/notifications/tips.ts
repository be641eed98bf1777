import { getUserSettings } from '@/core/settings/selectors';
import { NotificationStates, resetLocalNotification } from '@/core/settings/userSettingsChange';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { getAppLaunchCount } from '@/settings/rating/appRatingState';
import {
  cancelScheduledNotification,
  reScheduleNotification,
  scheduleNotification,
} from './localNotification';
import {
  LOCAL_NOTIFICATION_TYPES,
  LOCAL_NOTIFICATIONS_SETTINGS_FIELDS,
  NOTIFICATIONS_CONFIG,
} from './notificationCatalogue';
import { getAreNotificationsEnabled } from './push/pushNotificationsState';

/** By then somebody knows the application a little. */
const FIRST_LAUNCH_WITH_TIPS = 5;
/** From this one on, Android plans only what the user lets an application plan. A browser forgets what is planned. */
const FIRST_ANDROID_WITHOUT_TIPS = 14;

/** So many whole days after today, also where a day of summer time ends in between. */
const momentOf = ({ inDays, time }: (typeof NOTIFICATIONS_CONFIG)[number]) => {
  const today = new Date();
  return new Date(today.getFullYear(), today.getMonth(), today.getDate() + inDays + 1, time).getTime();
};

/** Plans each tip once for every account, on whichever phone that is. */
export const planTips = (): AppThunk => (dispatch, getState) => {
  const { os, systemVersion } = platform().device;
  if (os === 'android' && systemVersion() >= FIRST_ANDROID_WITHOUT_TIPS) {
    return;
  }
  if (getAppLaunchCount(getState()) < FIRST_LAUNCH_WITH_TIPS || !getAreNotificationsEnabled(getState())) {
    return;
  }
  for (const tip of NOTIFICATIONS_CONFIG) {
    const field = LOCAL_NOTIFICATIONS_SETTINGS_FIELDS[tip.type];
    const planned =
      getUserSettings(getState()).notificationScheduledAt[field] ?? NotificationStates.notScheduled;
    if (planned === NotificationStates.notScheduled) {
      const moment = momentOf(tip);
      scheduleNotification(tip.type, moment);
      dispatch(resetLocalNotification(field, moment));
    } else if (tip.type === LOCAL_NOTIFICATION_TYPES.TAILORED_WEATHER) {
      if (planned === NotificationStates.cancelled) {
        cancelScheduledNotification(tip.type).catch(dispatchCatchError);
      } else {
        reScheduleNotification(tip.type, planned).catch(dispatchCatchError);
      }
    }
  }
};

import { dialogWithMessage } from '@/core/dialogs/dialog';
import { logWarning } from '@/core/liveLog/liveLog';
import { resetAllLocalNotifications } from '@/core/settings/userSettingsChange';
import type { AppThunk } from '@/core/store/types';
import { openSystemSettings } from '@/core/systemLinks/systemLinks';
import { segmentTrack } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { cancelAllLocalNotifications } from '../localNotification';
import {
  EnableLocalNotifications,
  getAreLocalNotificationsEnabled,
  getAreRemoteNotificationsEnabled,
  getIsFCMPermissionGranted,
  setAllNotificationsDisabled,
} from './pushNotificationsState';
import { unregisterFirebase } from './unregisterFirebase';

/** Local ones are planned on the phone, remote ones come from the cloud. */
export const NotificationKind = { ALL: 'all', LOCAL: 'local', REMOTE: 'remote' } as const;
export type NotificationKind = (typeof NotificationKind)[keyof typeof NotificationKind];

const enableLocal = (): AppThunk => (dispatch) => {
  dispatch(resetAllLocalNotifications());
  dispatch(EnableLocalNotifications(true));
};

const disableLocal = (): AppThunk => (dispatch) => {
  cancelAllLocalNotifications();
  dispatch(EnableLocalNotifications(false));
};

const enableRemote = (): AppThunk => (_dispatch, getState) => {
  if (getIsFCMPermissionGranted(getState())) {
    logWarning("Messages from the cloud aren't built yet: this phone can't be registered for them");
    return;
  }
  dialogWithMessage(t('notifications_alert_title'), t('notifications_alert_content'), [
    { text: t('dont_allow') },
    { text: t('allow'), onPress: openSystemSettings },
  ]);
};

/** Turns notifications on ("1") or off ("0"). */
export const updateNotificationsSettings =
  (value: string, kind: NotificationKind = NotificationKind.ALL): AppThunk =>
  (dispatch, getState) => {
    const isLocal = getAreLocalNotificationsEnabled(getState());
    const isRemote = getAreRemoteNotificationsEnabled(getState());
    const isAll = kind === NotificationKind.ALL;
    const isOn = value === '1';
    if (kind === NotificationKind.REMOTE || (isAll && isRemote !== isOn)) {
      dispatch(isOn ? enableRemote() : unregisterFirebase());
    }
    if (kind === NotificationKind.LOCAL || (isAll && isLocal !== isOn)) {
      dispatch(isOn ? enableLocal() : disableLocal());
    }
    if (isOn ? kind === NotificationKind.LOCAL : isAll) {
      dispatch(setAllNotificationsDisabled(!isOn));
    }
    segmentTrack(isOn ? 'User activate notifications' : 'User deactivate notifications');
  };

/*
 * Carries out the user's choice to turn notifications on or off, for one kind or both.
 * updateNotificationsSettings compares the choice with the push state and starts the thunks
 * needed. Remote ones go through registration with the account service, local ones through flags
 * in the store and the phone's own plan. Where permission is missing, askToAllow points to the
 * system's settings or, where no messages can be taken, says that the browser blocks them.
 */
import { dialog, dialogWithMessage } from '@/core/dialogs/dialog';
import { resetAllLocalNotifications } from '@/core/settings/userSettingsChange';
import type { AppThunk } from '@/core/store/types';
import { openSystemSettings } from '@/core/systemLinks/systemLinks';
import { dispatchCatchError, segmentTrack } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { tellRequestFailure } from '@/ui/dialogs/notices';
import { cancelAllLocalNotifications } from '../localNotification';
import {
  EnableLocalNotifications,
  FCMSetTokenRequestLoading,
  getAreLocalNotificationsEnabled,
  getAreRemoteNotificationsEnabled,
  getIsFCMPermissionGranted,
  setAllNotificationsDisabled,
} from './pushNotificationsState';
import { getFCMPermission, setRemoteNotificationsEnabled, unregisterFirebase } from './pushRegistration';

/** Local ones are planned on the phone, remote ones come from the cloud. */
export enum NOTIFICATIONS_TYPE {
  ALL,
  REMOTE,
  LOCAL,
}

/** The system's own question comes once. After that only its settings help. */
const askToAllow = () =>
  platform().notifications.takesMessages
    ? dialogWithMessage(t('notifications_alert_title'), t('notifications_alert_content'), [
        { text: t('dont_allow') },
        { text: t('allow'), onPress: openSystemSettings },
      ])
    : dialog(t('notifications_blocked_by_browser'));

const enableLocal =
  (isAlone: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(resetAllLocalNotifications());
    dispatch(EnableLocalNotifications(true));
    dispatch(setAllNotificationsDisabled(false));
    // Whoever was not asked at the start, as in a browser, is now.
    await platform().notifications.requestPermission();
    await dispatch(setRemoteNotificationsEnabled());
    // Read again after the line above has recorded the permission. When both kinds are turned on
    // together, enableRemote shows the same dialog, and a second one would follow.
    if (isAlone && !getIsFCMPermissionGranted(getState())) {
      askToAllow();
    }
  };

const disableLocal = (): AppThunk => (dispatch) => {
  cancelAllLocalNotifications();
  dispatch(EnableLocalNotifications(false));
};

const enableRemote = (): AppThunk => (dispatch, getState) => {
  if (getIsFCMPermissionGranted(getState())) {
    // Set before the token is asked for, which can take seconds; getFCMPermission lifts it at its
    // end, also after a failure.
    dispatch(FCMSetTokenRequestLoading(true));
    dispatch(getFCMPermission(tellRequestFailure));
    return;
  }
  askToAllow();
};

/** Turns notifications on ("1") or off ("0"). */
export const updateNotificationsSettings =
  (value: string, kind: NOTIFICATIONS_TYPE = NOTIFICATIONS_TYPE.ALL): AppThunk =>
  (dispatch, getState) => {
    const isLocal = getAreLocalNotificationsEnabled(getState());
    const isRemote = getAreRemoteNotificationsEnabled(getState());
    const isAll = kind === NOTIFICATIONS_TYPE.ALL;
    const isOn = value === '1';
    const { takesMessages } = platform().notifications;
    if (takesMessages && (kind === NOTIFICATIONS_TYPE.REMOTE || (isAll && isRemote !== isOn))) {
      dispatch(isOn ? enableRemote() : unregisterFirebase());
    }
    const isAlone = !isAll || !takesMessages;
    // With ALL, a kind already in the wanted state is left alone: "1" with local on and remote off
    // starts enableRemote only. Where no messages can be taken, isAlone lets the local half run
    // regardless, so permission is asked for again.
    if (kind === NOTIFICATIONS_TYPE.LOCAL || (isAll && (isLocal !== isOn || isAlone))) {
      if (isOn) dispatch(enableLocal(isAlone)).catch(dispatchCatchError);
      else dispatch(disableLocal());
    }
    // disableLocal leaves this flag untouched, so turning off LOCAL alone doesn't set it.
    if (isAll && !isOn) {
      dispatch(setAllNotificationsDisabled(true));
    }
    segmentTrack(isOn ? 'User activate notifications' : 'User deactivate notifications');
  };

import { createAction } from '@reduxjs/toolkit';
import type { OfflineEffect } from '../outbox/queuedChange';
import { API, fetchOpts, HTTP_METHODS } from '../rest';
import { getUserToken } from '../rest/userTokens';
import { getInitialMessagesDisplayed, getUserData } from '../session/accountSelectors';
import { putUserRequest, putUserRollback, putUserSuccess } from '../session/authActions';
import type { AppThunk, RootState } from '../store/types';
import { defaultSettings } from './defaults';
import { getDeviceCountryCode } from './deviceLocale';
import { getUserSettings } from './selectors';
import type {
  NotificationTimes,
  PowerSavingUnit,
  StoredUserSettings,
  UserSettings,
  WeatherPreferences,
} from './userSettings';
import { userSettingsValidator } from './validator';
import { namesOfChange } from './waitingSettings';

/** Events beside a change of settings; analytics hears of them. */
export const USER_SETTINGS = {
  POWER_SAVING_OPTION_CHANGED: 'USER_SETTINGS/POWER_SAVING_OPTION_CHANGED',
  WEATHER_PREFERENCES_CHANGED_ANALYTICS: 'USER_SETTINGS/WEATHER_PREFERENCES_CHANGED_ANALYTICS',
} as const;

export const powerSavingOptionChanged = createAction(
  USER_SETTINGS.POWER_SAVING_OPTION_CHANGED,
  (power_saving_mode?: PowerSavingUnit) => ({ payload: { power_saving_mode } }),
);

const updateSettingsEffect = (user_settings: StoredUserSettings, token: string): OfflineEffect => ({
  url: API.USER,
  opts: fetchOpts({ method: HTTP_METHODS.PUT, token, body: { user_settings, token } }),
});

/** Every change of the settings: it shows at once, and the whole record waits in the outbox for the cloud. */
export const setUserSettingsState = (
  change: Partial<UserSettings> & Record<string, unknown>,
  state: RootState,
) => {
  const previous = getUserData(state);
  const settings = userSettingsValidator(
    { ...previous?.user_settings, ...change },
    undefined,
    getDeviceCountryCode(),
  );
  const user = { ...previous, user_settings: settings };
  return putUserRequest(
    user,
    {
      effect: updateSettingsEffect(settings, getUserToken(state)),
      commit: putUserSuccess(user),
      rollback: putUserRollback(previous),
    },
    namesOfChange(change, { ...previous?.user_settings }),
  );
};

export const weatherPreferencesAnalytics = createAction<
  Partial<WeatherPreferences>,
  typeof USER_SETTINGS.WEATHER_PREFERENCES_CHANGED_ANALYTICS
>(USER_SETTINGS.WEATHER_PREFERENCES_CHANGED_ANALYTICS);

type SettingsChange = Parameters<typeof setUserSettingsState>[0];

export const updateUserSettings =
  (change: SettingsChange, kind?: typeof USER_SETTINGS.POWER_SAVING_OPTION_CHANGED): AppThunk<unknown> =>
  (dispatch, getState) => {
    if (kind === USER_SETTINGS.POWER_SAVING_OPTION_CHANGED) {
      dispatch(powerSavingOptionChanged(change.powerSavingUnit));
    }
    return dispatch(setUserSettingsState(change, getState()));
  };

/** The names of the settings that hold such a value. */
export type SettingOf<Value> = {
  [Key in keyof UserSettings]-?: UserSettings[Key] extends Value ? Key : never;
}[keyof UserSettings];

export const resetUserSetting =
  (name: SettingOf<number>): AppThunk =>
  (dispatch) => {
    dispatch(updateUserSettings({ [name]: 0 }));
  };
export const resetUserSessions = () => resetUserSetting('sessionCount');

export const setInitialMessageDisplayed =
  (message: string): AppThunk =>
  (dispatch, getState) => {
    const displayed = { ...getInitialMessagesDisplayed(getState()), [message]: true };
    dispatch(updateUserSettings({ initial_messages_displayed: displayed }));
  };

/** Any other value is the time for which the notification is planned. */
export const NotificationStates = { notScheduled: 0, cancelled: -1 } as const;

export const resetLocalNotification =
  (kind: keyof NotificationTimes, state: number = NotificationStates.notScheduled): AppThunk =>
  (dispatch, getState) => {
    const { notificationScheduledAt } = getUserSettings(getState());
    dispatch(updateUserSettings({ notificationScheduledAt: { ...notificationScheduledAt, [kind]: state } }));
  };

export const resetAllLocalNotifications = (): AppThunk => (dispatch) => {
  const { notificationScheduledAt } = defaultSettings(getDeviceCountryCode());
  dispatch(updateUserSettings({ notificationScheduledAt }));
};

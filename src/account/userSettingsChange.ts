import { createAction } from '@reduxjs/toolkit';
import { getUserToken } from '@/app/rest/userTokens';
import { getDeviceCountryCode, getDeviceLanguage } from '@/app/settings/deviceLocale';
import { getUserSettings, getUseSystemLanguageValue } from '@/app/settings/selectors';
import type { NotificationTimes, PowerSavingUnit, UserSettings } from '@/app/settings/userSettings';
import { userSettingsValidator } from '@/app/settings/validator';
import type { AppThunk, RootState } from '@/app/store/types';
import { type AvailableLanguage, AvailableLanguages, isAvailableLanguage, setLocale } from '@/app/texts';
import { callUpdateUserSettings } from './accountRequests';
import { getInitialMessagesDisplayed, getUserData, getUserSelectedLanguage } from './accountSelectors';
import { putUserRequest, putUserRollback, putUserSuccess } from './authActions';

/** Events beside a change of settings; analytics hears of them. */
export const USER_SETTINGS = {
  POWER_SAVING_OPTION_CHANGED: 'USER_SETTINGS/POWER_SAVING_OPTION_CHANGED',
  WEATHER_PREFERENCES_CHANGED_ANALYTICS: 'USER_SETTINGS/WEATHER_PREFERENCES_CHANGED_ANALYTICS',
} as const;

export const powerSavingOptionChanged = createAction(
  USER_SETTINGS.POWER_SAVING_OPTION_CHANGED,
  (power_saving_mode?: PowerSavingUnit) => ({ payload: { power_saving_mode } }),
);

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
  return putUserRequest(user, {
    effect: callUpdateUserSettings(settings, getUserToken(state)),
    commit: putUserSuccess(user),
    rollback: putUserRollback(previous),
  });
};

type SettingsChange = Parameters<typeof setUserSettingsState>[0];

export const updateUserSettings =
  (change: SettingsChange, kind?: typeof USER_SETTINGS.POWER_SAVING_OPTION_CHANGED): AppThunk<unknown> =>
  (dispatch, getState) => {
    if (kind === USER_SETTINGS.POWER_SAVING_OPTION_CHANGED) {
      dispatch(powerSavingOptionChanged(change.powerSavingUnit));
    }
    return dispatch(setUserSettingsState(change, getState()));
  };

type NameOf<Value> = {
  [Key in keyof UserSettings]-?: UserSettings[Key] extends Value ? Key : never;
}[keyof UserSettings];

/** Flips what the user's own record says; what it lacks counts as off. */
export const toggleUserSetting =
  (name: NameOf<boolean>): AppThunk =>
  (dispatch, getState) => {
    dispatch(updateUserSettings({ [name]: !getUserData(getState())?.user_settings?.[name] }));
  };

export const resetUserSetting =
  (name: NameOf<number>): AppThunk =>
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

export const resetLocalNotification =
  (kind: keyof NotificationTimes, time = 0): AppThunk =>
  (dispatch, getState) => {
    const { notificationScheduledAt } = getUserSettings(getState());
    dispatch(updateUserSettings({ notificationScheduledAt: { ...notificationScheduledAt, [kind]: time } }));
  };

/** Switches the language of the texts, and remembers it with the account. */
export const setLanguage =
  (language: AvailableLanguage, furtherSettings: Partial<UserSettings> = {}): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await setLocale(language);
    dispatch(updateUserSettings({ selectedLanguage: language, ...furtherSettings }));
  };

/** Follows the phone's language, or goes back to the user's own choice. */
export const toggleSystemLanguage = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const useSystemLanguage = !getUseSystemLanguageValue(getState());
  const chosen = getUserSelectedLanguage(getState());
  const device = getDeviceLanguage();
  const followed = isAvailableLanguage(device) ? device : AvailableLanguages.en;
  await dispatch(setLanguage(useSystemLanguage ? followed : chosen, { useSystemLanguage }));
};

import { reInitTelvarChartSettings } from '@/chart/chartSettings/chartSettingsState';
import { getUserSelectedLanguage } from '@/core/session/accountSelectors';
import type { User } from '@/core/session/user';
import { getDeviceLanguage } from '@/core/settings/deviceLocale';
import { getUseSystemLanguageValue } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { resetRecentDocs } from '@/devices/registry/deviceActions';
import {
  type AvailableLanguage,
  AvailableLanguages,
  isAvailableLanguage,
  prepareLanguage,
  setLocale,
  spokenLanguage,
} from '@/i18n/texts';
import { platform } from '@/platform';

/** The language to switch to at the start of a session; nothing when the selected one may stay. */
const languageToSwitchTo = (follows: boolean, phoneLanguage: string, selectedLanguage: string) => {
  if (follows && isAvailableLanguage(phoneLanguage)) {
    return phoneLanguage === selectedLanguage ? undefined : phoneLanguage;
  }
  const mayStay = follows
    ? selectedLanguage === AvailableLanguages.en
    : isAvailableLanguage(selectedLanguage);
  return mayStay ? undefined : AvailableLanguages.en;
};

interface LanguageSettings {
  useSystemLanguage?: boolean | null;
  selectedLanguage?: string | null;
  /** The phone's, when it was last looked at. */
  systemLanguage?: string | null;
}

interface LanguageChange {
  selectedLanguage: AvailableLanguage;
  systemLanguage: string;
}

/** What changes in a user's settings on a phone that speaks this language; nothing when they agree. */
export const languageChange = (
  { useSystemLanguage, selectedLanguage, systemLanguage }: LanguageSettings,
  phoneLanguage: string,
): LanguageChange | undefined => {
  const language = languageToSwitchTo(
    useSystemLanguage ?? true,
    phoneLanguage,
    selectedLanguage ?? AvailableLanguages.en,
  );
  return (
    language && {
      selectedLanguage: language,
      systemLanguage: systemLanguage && !isAvailableLanguage(phoneLanguage) ? systemLanguage : phoneLanguage,
    }
  );
};

export { isAvailableLanguage as getIsLanguageSupports };

/**
 * Agrees with this phone on the language of somebody who signs in, and speaks it. Later, the change would draw all
 * screens anew, and the onboarding would be lost.
 */
export const agreeOnLanguage = async (user: User): Promise<User> => {
  const change = languageChange(user.user_settings ?? {}, getDeviceLanguage());
  const settings = { ...user.user_settings, ...change };
  const chosen = change || settings.useSystemLanguage === false ? settings.selectedLanguage : undefined;
  // Without the language's texts they speak another one: that is no reason to keep somebody out.
  await setLocale(chosen ?? platform().device.preferredLanguages()[0]).catch(dispatchCatchError);
  return change ? { ...user, user_settings: settings } : user;
};

/** What the next start would speak. */
const localeOf = (state: RootState) =>
  getUseSystemLanguageValue(state)
    ? platform().device.preferredLanguages()[0]
    : getUserSelectedLanguage(state);

/**
 * Speaks what has been chosen on another device. All screens are drawn anew for that, so it depends on what the user does once
 * the texts are there: on a weak line they take a while.
 */
export const speakAccountLanguage =
  (mayDrawAnew: (state: RootState) => boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await prepareLanguage(localeOf(getState()) ?? '');
    if (!mayDrawAnew(getState())) {
      return;
    }
    const before = spokenLanguage();
    await setLocale(localeOf(getState()));
    if (spokenLanguage() !== before) {
      dispatch(resetRecentDocs());
      dispatch(reInitTelvarChartSettings());
    }
  };

/** Switches the language of the texts, and remembers it with the account. */
export const setLanguage =
  (language: AvailableLanguage, renewChartSettings = false): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await setLocale(language);
    dispatch(updateUserSettings({ selectedLanguage: language }));
    dispatch(resetRecentDocs());
    if (renewChartSettings) {
      dispatch(reInitTelvarChartSettings());
    }
  };

/** Follows the phone's language, or stays with the one that is spoken: the account may name that of another phone by now. */
export const toggleSystemLanguage = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const useSystemLanguage = !getUseSystemLanguageValue(getState());
  const chosen = getUserSelectedLanguage(getState());
  const device = getDeviceLanguage();
  const followed = isAvailableLanguage(device) ? device : AvailableLanguages.en;
  const language = useSystemLanguage ? followed : spokenLanguage();

  await setLocale(language);
  store().dispatch(updateUserSettings({ selectedLanguage: language, useSystemLanguage }));
  if (language !== chosen) {
    dispatch(resetRecentDocs());
    dispatch(reInitTelvarChartSettings());
  }
};

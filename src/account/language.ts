import { getDeviceLanguage } from '@/app/settings/deviceLocale';
import { getUseSystemLanguageValue } from '@/app/settings/selectors';
import type { StoredUserSettings, UserSettings } from '@/app/settings/userSettings';
import type { AppThunk } from '@/app/store/types';
import { type AvailableLanguage, AvailableLanguages, isAvailableLanguage, setLocale } from '@/app/texts';
import { resetRecentDocs } from '@/devices/registry/documentActions';
import { reInitTelvarChartSettings } from '@/map/chartSettings/chartSettingsActions';
import { platform } from '@/platform';
import { getUserSelectedLanguage } from './accountSelectors';
import { updateUserSettings } from './userSettingsChange';

export { isAvailableLanguage as getIsLanguageSupports };

/** Speaks to somebody who signs in as their account says, or as the phone does. */
export const speakAsSet = ({ useSystemLanguage, selectedLanguage }: StoredUserSettings = {}) =>
  setLocale(
    useSystemLanguage === false
      ? (selectedLanguage ?? AvailableLanguages.en)
      : platform().device.preferredLanguages()[0],
  );

/** Switches the language of the texts, and remembers it with the account. */
export const setLanguage =
  (
    language: AvailableLanguage,
    renewChartSettings = false,
    furtherSettings: Partial<UserSettings> = {},
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await setLocale(language);
    dispatch(updateUserSettings({ selectedLanguage: language, ...furtherSettings }));
    dispatch(resetRecentDocs());
    if (renewChartSettings) {
      dispatch(reInitTelvarChartSettings());
    }
  };

/** Follows the phone's language, or goes back to the user's own choice. */
export const toggleSystemLanguage = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const useSystemLanguage = !getUseSystemLanguageValue(getState());
  const chosen = getUserSelectedLanguage(getState());
  const device = getDeviceLanguage();
  const followed = isAvailableLanguage(device) ? device : AvailableLanguages.en;
  const language = useSystemLanguage ? followed : chosen;

  await setLocale(language);
  dispatch(updateUserSettings({ selectedLanguage: language, useSystemLanguage }));
  if (language !== chosen) {
    dispatch(resetRecentDocs());
    dispatch(reInitTelvarChartSettings());
  }
};

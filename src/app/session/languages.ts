import { AvailableLanguages, isAvailableLanguage } from '../texts';

interface LanguageState {
  /** The user follows the phone's language. */
  follows: boolean;
  phoneLanguage: string;
  selectedLanguage: string;
}

/** The language to switch to at the start of a session; nothing when the selected one may stay. */
export const languageToSwitchTo = ({ follows, phoneLanguage, selectedLanguage }: LanguageState) => {
  if (follows && isAvailableLanguage(phoneLanguage)) {
    return phoneLanguage === selectedLanguage ? undefined : phoneLanguage;
  }
  const mayStay = follows
    ? selectedLanguage === AvailableLanguages.en
    : isAvailableLanguage(selectedLanguage);
  return mayStay ? undefined : AvailableLanguages.en;
};

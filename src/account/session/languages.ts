import { type AvailableLanguage, AvailableLanguages, isAvailableLanguage } from '@/i18n/texts';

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

import { table as english } from './en';
import type { KeysOf, TextTable, TranslationOf } from './form';

export type { PluralText, TextTable } from './form';
export { english };

/** Every text that exists. A misspelt key does not compile. */
export type TextKey = KeysOf<typeof english>;
export type Translation = TranslationOf<typeof english>;

const translations = {
  es: () => import('./es'),
  fr: () => import('./fr'),
  it: () => import('./it'),
};
export type TranslatedLanguage = keyof typeof translations;

export const isTranslated = (language: string): language is TranslatedLanguage =>
  Object.hasOwn(translations, language);

/** Loads a language's table when it is first needed; English is always there. */
export const loadTable = async (language: TranslatedLanguage): Promise<TextTable> =>
  (await translations[language]()).table;

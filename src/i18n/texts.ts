import { perRun } from '@/core/store/holder';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import {
  english,
  isTranslated,
  loadTable,
  type PluralText,
  type TextKey,
  type TextTable,
  type TranslatedLanguage,
} from '.';

export type { TextKey } from '.';

/** The languages that a user can choose. */
export const AvailableLanguages = { en: 'en', es: 'es', fr: 'fr', it: 'it' } as const;
export type AvailableLanguage = keyof typeof AvailableLanguages;
export const isAvailableLanguage = (code: string): code is AvailableLanguage =>
  Object.hasOwn(AvailableLanguages, code);

export interface TextParameters {
  /** Chooses the plural form, and fills `{{count}}`. */
  count?: number;
  /** Shown when no table holds the key. */
  defaultValue?: string;
  [name: string]: string | number | undefined;
}

const language = perRun<{ locale?: string; ofDevice?: string }>(() => ({}));
const tables: Partial<Record<TranslatedLanguage, TextTable>> = {};

const isPlural = (value: object): value is PluralText => 'one' in value && 'other' in value;

const find = (table: TextTable | undefined, key: string): string | PluralText | undefined => {
  let value: TextTable[string] = table;
  for (const part of key.split('.')) {
    value =
      typeof value === 'object' && value !== null && !isPlural(value) && Object.hasOwn(value, part)
        ? value[part]
        : undefined;
  }
  return typeof value === 'string' || (value && isPlural(value)) ? value : undefined;
};

const formOf = (text: string | PluralText, count: number | undefined): string => {
  if (typeof text === 'string') {
    return text;
  }
  if (count === 0 && text.zero !== undefined) {
    return text.zero;
  }
  return count === 1 ? text.one : text.other;
};

/** Thousands of texts are looked up, and the device is slow to tell its language. */
const deviceLocale = (): string => {
  const known = language();
  known.ofDevice ??= platform().device.preferredLanguages()[0] ?? 'en';
  return known.ofDevice;
};

const currentLocale = (): string => language().locale ?? deviceLocale();

const codeOf = (locale: string) => locale.slice(0, 2).toLowerCase();

/** The language in which users read the application now. Without its texts it is English. */
export const spokenLanguage = (): AvailableLanguage => {
  const code = codeOf(currentLocale());
  return isTranslated(code) && tables[code] ? code : AvailableLanguages.en;
};

const lookUp = (key: string, parameters: TextParameters = {}): string => {
  const code = codeOf(currentLocale());
  const text = (isTranslated(code) ? find(tables[code], key) : undefined) ?? find(english, key);
  if (text === undefined) {
    return parameters.defaultValue ?? key;
  }
  let isFilled = true;
  const filled = formOf(text, parameters.count).replace(
    /\{\{\s*(\w+)\s*\}\}/g,
    (_placeholder, name: string) => {
      isFilled &&= parameters[name] !== undefined;
      return String(parameters[name] ?? '');
    },
  );
  // Some screens don't know every detail that a text has room for. Nobody wants to see the gap.
  return isFilled ? filled : filled.trim();
};

/** Looks texts up in the user's language, and in English what that lacks. */
export const i18n = {
  t: (key: TextKey, parameters?: TextParameters): string => lookUp(key, parameters),
  /** For keys that are put together at run time, such as `month_` and a number. */
  lookUp,
  currentLocale,
};
export type TextLookup = Pick<typeof i18n, 't' | 'lookUp'>;
export const { t } = i18n;

/** Loads the table of a locale's language, so that a lookup finds it. */
export const prepareLanguage = async (locale: string) => {
  const code = codeOf(locale);
  if (isTranslated(code)) {
    tables[code] ??= await loadTable(code);
  }
};

const listeners = perRun(() => new Set<() => void>());

/** Tells whenever another language may be spoken. */
export const hearSpokenLanguage = (listener: () => void) => {
  const heard = listeners();
  heard.add(listener);
  return () => void heard.delete(listener);
};

/** Each choice waits for the one before: a table that loads slowly must not undo a later choice. */
const turns = perRun(createTurns);

/** Every later lookup is in this language. Its table is there before the switch. */
export const setLocale = (locale: string = AvailableLanguages.en) =>
  turns()(async () => {
    await prepareLanguage(locale);
    language().locale = locale;
    for (const listener of listeners()) listener();
  });

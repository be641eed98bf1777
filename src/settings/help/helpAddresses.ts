import { NATIVE_URLS } from '@/core/config';
import { AppIdentifierType, NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import type { AppIdentifier } from '@/core/config/editions';
import { getUserCountry, getUserSelectedLanguage } from '@/core/session/accountSelectors';
import { getUseSystemLanguageValue } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { AvailableLanguages, spokenLanguage } from '@/i18n/texts';

/** Whom a page is for. */
export interface Reader {
  edition: AppIdentifier;
  /** Two small letters, if the account knows it. */
  country?: string;
  /** Chosen in the application instead of the phone's own. */
  language?: string;
}

const { Tovric, Brivel, Caldrin, Dovrak } = AppIdentifierType;

const SITES: Record<AppIdentifier, string> = {
  [Tovric]: NATIVE_URLS.TOVRIC_START,
  [Brivel]: NATIVE_URLS.BRIVEL_START,
  [Caldrin]: NATIVE_URLS.CALDRIN_START,
  [Dovrak]: NATIVE_URLS.DOVRAK_START,
};
export const getUrlStartForBrand = (edition: AppIdentifier = NATIVE_APP_IDENTIFIER) => SITES[edition];

const twice = (code: string) => `${code}-${code}/`;

/** Countries for which the default edition has pages of its own. */
const DEFAULT_EDITION_COUNTRIES = ['us', 'gb', 'au', 'fr', 'it', 'es', 'de'];

const LOCALES: Record<string, string> = {
  gb: 'en-gb/',
  au: 'en-au/',
  ca: 'en-ca/',
  nz: 'en-nz/',
  no: 'nb-no/',
  se: 'sv-se/',
  cn: 'zh-cn/',
  ...Object.fromEntries(['fr', 'it', 'es', 'de', 'nl', 'fi'].map((code) => [code, twice(code)])),
};
const NOT_IN_DOVRAK = ['ca', 'fi', 'cn'];

const EUROPE =
  'al ad am at az ba be bg ch cy cz dk ee ge gr hr hu ie is kz li lt lu lv md me mk mt pl pt ro rs si sk sm tr ua va';
const ASIA_PACIFIC =
  'af am az bd bn bt cn fj ge hk id in jp kh kr kg la lk mm mn my mv np ph pk pg sg sb tj th tl tm to tv tw uz vn vu';
const isIn = (countries: string, code: string) => countries.split(' ').includes(code);

/** A language that was chosen counts before the country, but English is spoken in many. */
const supportCode = ({ country = '', language }: Reader) =>
  language && language !== AvailableLanguages.en ? language : country;

export const getSupportUrlLocalePart = (reader: Reader): string => {
  const { edition, language } = reader;
  const code = supportCode(reader);
  if (edition === Tovric && !DEFAULT_EDITION_COUNTRIES.includes(code)) {
    return '';
  }
  if (code && code === language) {
    return twice(code);
  }
  if (edition === Dovrak && NOT_IN_DOVRAK.includes(code)) {
    return '';
  }
  // Some countries are in both lists: Europe counts.
  return LOCALES[code] ?? (isIn(EUROPE, code) ? 'en-eu/' : isIn(ASIA_PACIFIC, code) ? 'en-sg/' : '');
};

/** As the brands' web sites call the page, spelling included. */
const PAGES: Record<string, Partial<Record<AppIdentifier, string>>> = {
  au: { [Brivel]: 'help--support', [Caldrin]: 'help--support', [Dovrak]: 'service' },
  fr: { [Brivel]: 'help--support', [Caldrin]: 'support-technique', [Dovrak]: 'support-technique' },
  it: { [Brivel]: 'supporto', [Caldrin]: 'supporto', [Dovrak]: 'service' },
  es: { [Brivel]: 'help--support', [Caldrin]: 'soporte', [Dovrak]: 'soporte' },
  de: { [Brivel]: 'hilfe--support', [Caldrin]: 'help--support', [Dovrak]: 'hilfe--support' },
  nz: { [Brivel]: 'help--support', [Caldrin]: 'help--support', [Dovrak]: 'service' },
  no: { [Brivel]: 'hjelp-og-Support', [Caldrin]: 'kundestotte', [Dovrak]: 'service' },
  se: { [Brivel]: 'help--support', [Caldrin]: 'hjalp--support', [Dovrak]: 'service' },
  fi: { [Brivel]: 'help--support', [Caldrin]: 'tuotetuki', [Dovrak]: 'help--support' },
  nl: { [Brivel]: 'help--support', [Caldrin]: 'help--ondersteuning', [Dovrak]: 'service' },
};
const USUAL_PAGE: Record<AppIdentifier, string> = {
  [Tovric]: 'support',
  [Brivel]: 'help-and-support',
  [Caldrin]: 'help--support',
  [Dovrak]: 'help--support',
};

export const getSupportUrlNamePart = (reader: Reader): string =>
  PAGES[supportCode(reader)]?.[reader.edition] ?? USUAL_PAGE[reader.edition];

export const supportAddress = (reader: Reader): string =>
  `${getUrlStartForBrand(reader.edition)}/${getSupportUrlLocalePart(reader)}${getSupportUrlNamePart(reader)}`;

export const readerOf = (state: RootState): Reader => ({
  edition: NATIVE_APP_IDENTIFIER,
  country: getUserCountry(state)?.toLowerCase(),
  language: getUseSystemLanguageValue(state) ? undefined : getUserSelectedLanguage(state),
});

/** The legal pages follow the language of the application, whoever chose it. */
export const legalAddress = (path: string, site = NATIVE_URLS.TOVRIC_START): string => {
  const language = spokenLanguage();
  return `${site}/${language === AvailableLanguages.en ? 'en-gb/' : twice(language)}${path}`;
};

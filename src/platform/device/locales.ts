import { getCalendars, getLocales } from 'expo-localization';

export const localeIdentifier = () => {
  const [{ languageCode, languageTag, regionCode }] = getLocales();
  const language = languageCode ?? languageTag.slice(0, 2);
  return regionCode ? `${language}_${regionCode}` : language;
};

export const preferredLanguages = () => getLocales().map((locale) => locale.languageTag);

export const uses24HourClock = () =>
  getCalendars()[0]?.uses24hourClock ?? !/[AP]M/i.test(new Date().toLocaleTimeString());

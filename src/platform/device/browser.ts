import type { Device } from './device';
import { uses24HourClock } from './locales';
import { hasTabletsRoom } from './tabletsRoom';

/** Asked before the first page is drawn, which the package would hold up to find out how numbers are written. */
const preferredLanguages = () =>
  navigator.languages.length > 0 ? [...navigator.languages] : [navigator.language];

/** Of the page as it is laid out: a keyboard on the screen takes nothing of it. */
const pageSize = () => {
  const { clientWidth: width, clientHeight: height } = document.documentElement;
  return { width, height };
};

export const onResize = (listener: () => void) => {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
};

const localeIdentifier = () => {
  const [tag = 'en'] = preferredLanguages();
  const [, language = tag, region] = /^([a-z]+)(?:-[a-z]{4})?(?:-([a-z]{2}|\d{3}))?(?:-|$)/i.exec(tag) ?? [];
  return region ? `${language}_${region}` : language;
};

export const device: Device = {
  name: () => 'Browser',
  isEmulator: true,
  os: 'android',
  isTablet: () => hasTabletsRoom(pageSize()),
  hasNotch: () => false,
  screenSize: pageSize,
  onResize,
  brightness: async () => null,
  localeIdentifier,
  preferredLanguages,
  uses24HourClock,
  buildNumber: () => '',
  systemVersion: () => Number.POSITIVE_INFINITY,
  statusBarHeight: () => 0,
};

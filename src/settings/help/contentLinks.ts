import { NATIVE_URLS } from '@/core/config';
import { AppIdentifierType } from '@/core/config/edition';
import type { AppIdentifier } from '@/core/config/editions';

const { Tovric, Brivel, Caldrin, Dovrak } = AppIdentifierType;
const { TOVRIC_START, BRIVEL_START, CALDRIN_START, DOVRAK_START } = NATIVE_URLS;

export const TROUBLE_SHOOTING_URLS: Partial<Record<AppIdentifier, string>> = {
  [Dovrak]: `${DOVRAK_START}/help--support/?stPage=guideListPage-1`,
  [Caldrin]: `${CALDRIN_START}/help--support/?stPage=guideListPage-1`,
  [Brivel]: `${BRIVEL_START}/help-and-support/?stPage=guideListPage-1`,
};

export const USER_GUIDES_URLS: Record<AppIdentifier, string> = {
  [Dovrak]: `${DOVRAK_START}/app/help-and-support/`,
  [Caldrin]: `${CALDRIN_START}/help--support/`,
  [Brivel]: `${BRIVEL_START}/app/help-and-support/`,
  [Tovric]: `${TOVRIC_START}/support/`,
};

export const BRANDED_CONTENT_URLS = {
  academy: `${DOVRAK_START}/en-gb/blog/academy/`,
  blog: `${DOVRAK_START}/en-gb/blog/`,
  worldOfCaldrin: `${CALDRIN_START}/help--support/?stPage=guideListPage-1`,
};

/** The simulated service has a video for each of these. */
const videos = (brand: string, count: number) =>
  Array.from({ length: count }, (_, index) => `${brand}_${index}`.padStart(11, '-'));

export const CONTENT_YOUTUBE_VIDEOS_IDS: Partial<Record<AppIdentifier, string[]>> = {
  [Dovrak]: videos('dovrak', 14),
  [Caldrin]: videos('caldrin', 21),
  [Brivel]: videos('brivel', 9),
};

import { APP_NAME } from '@/core/config/edition';
import type { Translation } from '..';
import { wordsFor } from '../words';
import { account } from './account';
import { common } from './common';
import { help } from './help';
import { map } from './map';
import { offlineMaps } from './offlineMaps';
import { onboarding } from './onboarding';
import { placeCategories } from './placeCategories';
import { places } from './places';
import { publicPlaces } from './publicPlaces';
import { routes } from './routes';
import { settings } from './settings';
import { sharing } from './sharing';
import { tracks } from './tracks';
import { traffic } from './traffic';
import { units } from './units';
import { weather } from './weather';

/** Builds the Norwegian table for an edition. */
export const getRawLocales = (appName: string = APP_NAME): Translation => {
  const words = wordsFor(appName);
  return {
    ...common(words),
    ...units(),
    ...account(words),
    ...onboarding(words),
    ...settings(),
    ...help(words),
    ...placeCategories(),
    ...places(),
    ...publicPlaces(),
    ...sharing(words),
    ...routes(),
    ...tracks(),
    ...map(),
    ...offlineMaps(),
    ...weather(),
    ...traffic(words),
  };
};

export const table = getRawLocales();

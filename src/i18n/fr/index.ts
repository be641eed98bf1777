/*
 * Joins the French sections into one flat table and also exports the table for the configured
 * edition. The name is turned into a set of words once, and the sections that mention names
 * receive that same set, so they agree with each other.
 */
import { APP_NAME } from '@/core/config/edition';
import type { Translation } from '..';
import { wordsFor } from '../words';
import { account } from './account';
import { anchorAlarm } from './anchorAlarm';
import { chartplotters } from './chartplotters';
import { common } from './common';
import { dataManagement } from './dataManagement';
import { deviceSetup } from './deviceSetup';
import { devices } from './devices';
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
import { softwareUpdates } from './softwareUpdates';
import { systemReports } from './systemReports';
import { tracks } from './tracks';
import { traffic } from './traffic';
import { trollingMotors } from './trollingMotors';
import { units } from './units';
import { watch } from './watch';
import { weather } from './weather';

/** Builds the French table for an edition. */
export const getRawLocales = (appName: string = APP_NAME): Translation => {
  // The default name applies only when the argument is left out or undefined; an empty string
  // would be passed on as it is.
  const words = wordsFor(appName);
  // Spreading is shallow and the later section wins: a key present in both `devices` and
  // `softwareUpdates` would keep the text of the latter, and a nested group would be replaced
  // whole rather than merged. Keep keys distinct across sections, or the order here starts to
  // matter.
  return {
    ...common(words),
    ...units(),
    ...account(words),
    ...onboarding(words),
    ...settings(),
    ...help(words),
    ...placeCategories(),
    ...places(words),
    ...publicPlaces(words),
    ...dataManagement(words),
    ...sharing(words),
    ...routes(words),
    ...tracks(words),
    ...map(words),
    ...offlineMaps(),
    ...weather(),
    ...traffic(words),
    ...anchorAlarm(),
    ...devices(words),
    ...deviceSetup(words),
    ...chartplotters(words),
    ...softwareUpdates(words),
    ...trollingMotors(words),
    ...watch(),
    ...systemReports(),
  };
};

/**
 * Runs at import, so the configured edition's table is ready before any caller asks. Calling
 * `getRawLocales` with another name returns a separate object and leaves this one as it was.
 */
export const table = getRawLocales();

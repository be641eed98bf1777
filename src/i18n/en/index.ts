/*
 * Merges the English texts of the separate topic modules into one flat table. The application name
 * is first turned into a set of words, which goes to the modules that need it, while the others
 * take no argument. The table for the default name is built once on import, and other names can be
 * built on request.
 */
import { APP_NAME } from '@/app/edition';
import { wordsFor } from '../words';
import { anchoring } from './anchoring';
import { calibration } from './calibration';
import { categories } from './categories';
import { chartplotter } from './chartplotter';
import { chartplotterUpdates } from './chartplotterUpdates';
import { charts } from './charts';
import { dashboard } from './dashboard';
import { dataManagement } from './dataManagement';
import { deviceHelp } from './deviceHelp';
import { deviceInfo } from './deviceInfo';
import { devices } from './devices';
import { feedback } from './feedback';
import { further } from './further';
import { landing } from './landing';
import { mapSettings } from './mapSettings';
import { mirroring } from './mirroring';
import { months } from './months';
import { navigation } from './navigation';
import { network } from './network';
import { offlineMaps } from './offlineMaps';
import { onboarding } from './onboarding';
import { pairing } from './pairing';
import { places } from './places';
import { publicPlaces } from './publicPlaces';
import { reports } from './reports';
import { routeEditor } from './routeEditor';
import { routes } from './routes';
import { sailing } from './sailing';
import { seabeds } from './seabeds';
import { sensorLogs } from './sensorLogs';
import { settings } from './settings';
import { signIn } from './signIn';
import { support } from './support';
import { sync } from './sync';
import { systemReports } from './systemReports';
import { tasks } from './tasks';
import { traffic } from './traffic';
import { transfers } from './transfers';
import { weather } from './weather';

/** Builds the English table for an edition. Every other table is measured against this one. */
export const getRawLocales = (appName: string = APP_NAME) => {
  // Computed once and passed on, so all modules of one table work from the same words.
  const words = wordsFor(appName);
  // Spread order matters: if two modules return the same key, the later one wins without an error.
  // The merge is shallow, so a second module returning `device_info_screen` would replace that
  // whole nested object instead of adding to it. Keep top-level keys unique across modules.
  return {
    ...signIn(words),
    ...settings(words),
    ...categories(),
    ...places(),
    ...routes(words),
    ...offlineMaps(),
    ...traffic(words),
    ...weather(words),
    ...publicPlaces(words),
    ...navigation(words),
    ...charts(words),
    ...onboarding(words),
    ...feedback(words),
    ...support(),
    ...mapSettings(),
    ...chartplotter(words),
    ...dashboard(),
    ...landing(words),
    ...chartplotterUpdates(words),
    ...seabeds(words),
    ...dataManagement(),
    ...network(words),
    ...systemReports(),
    ...routeEditor(),
    ...sync(),
    ...anchoring(),
    ...reports(words),
    ...sailing(),
    ...further(),
    ...months(),
    ...pairing(words),
    ...tasks(),
    ...sensorLogs(),
    ...deviceHelp(),
    ...calibration(),
    ...transfers(),
    ...mirroring(),
    ...deviceInfo(),
    ...devices(),
  };
};

/**
 * Built while the module loads, so everything it calls must be ready by then. Importers share this
 * one object, whereas each call of the function returns a new one.
 */
export const table = getRawLocales();

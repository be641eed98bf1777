/**
 * What is decided when the application is built. The bundler replaces each `process.env.EXPO_PUBLIC_…`
 * by its text, so every one of them has to be written out in full here, and read nowhere else.
 */
const text = (value: string | undefined, fallback: string) => (value ? value : fallback);
const isOn = (value: string | undefined) => value === 'true' || value === '1';

/** Identifier of the edition, see `editions.ts`. */
export const EDITION = text(process.env.EXPO_PUBLIC_EDITION, 'orvane-app-native');

/** Production or stage services, see `config.ts`. */
export const IS_PRODUCTION_BUILD = isOn(process.env.EXPO_PUBLIC_PRODUCTION_BUILD);

/** On only in builds that automated tests drive; it turns off much of what a user meets. */
export const IS_TEST_BUILD = isOn(process.env.EXPO_PUBLIC_TEST_BUILD);

/** Opens the design system's showcase in place of the application. */
export const SHOW_DESIGN_SHOWCASE_BUILD = isOn(process.env.EXPO_PUBLIC_DESIGN_SHOWCASE);

/** Where the services live that the configuration does not name otherwise. */
export const SIMULATORS_ORIGIN = text(process.env.EXPO_PUBLIC_SIMULATORS_ORIGIN, 'http://localhost:28888');

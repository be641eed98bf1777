/**
 * A build is told what it is by short names, as in `EDITION=brivel-app-native npm start`. The bundler writes only
 * those into the code that begin as it wants.
 */
const NAMES = [
  'EDITION',
  'PRODUCTION_BUILD',
  'TEST_BUILD',
  'DESIGN_SHOWCASE',
  'DEVELOPER_SWITCHES',
  'SERVICES_ORIGIN',
  'INTERNAL_USERS',
];

/** For the configuration files that a build begins with, whichever command it is. */
export const tellBundler = () => {
  for (const name of NAMES) {
    const value = process.env[name];
    if (value) {
      process.env[`EXPO_PUBLIC_${name}`] = value;
    }
  }
};

export const bundlerEnvironment = (given: NodeJS.ProcessEnv = process.env): NodeJS.ProcessEnv => ({
  ...given,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  // It would write its own wishes into tsconfig.json.
  EXPO_NO_TYPESCRIPT_SETUP: '1',
});

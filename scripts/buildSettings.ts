/**
 * A build is told what it is by short names, the bundler by long ones: `EDITION=brivel-app-native npm start`.
 */
const NAMES = [
  'EDITION',
  'PRODUCTION_BUILD',
  'TEST_BUILD',
  'DESIGN_SHOWCASE',
  'SERVICES_ORIGIN',
  'INTERNAL_USERS',
];

export const bundlerEnvironment = (given: NodeJS.ProcessEnv = process.env): NodeJS.ProcessEnv => ({
  ...given,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  // It would write its own wishes into tsconfig.json.
  EXPO_NO_TYPESCRIPT_SETUP: '1',
  ...Object.fromEntries(NAMES.flatMap((name) => (given[name] ? [[`EXPO_PUBLIC_${name}`, given[name]]] : []))),
});

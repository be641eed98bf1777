import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { defineConfig } from 'vitest/config';

const root = import.meta.dirname;
const webFirst = [
  '.web.tsx',
  '.web.ts',
  '.web.jsx',
  '.web.js',
  '.tsx',
  '.ts',
  '.jsx',
  '.mjs',
  '.js',
  '.json',
];

// Packages that ship JSX, Flow-free ES modules or `.web` files must go through Vite instead of Node.
const nativePackages = [
  /react-native/,
  /@react-navigation/,
  /@gorhom/,
  /expo/,
  /typed-redux-saga/,
  /@maplibre/,
];

/** Milliseconds: on a busy machine, making a chart is slow, and so is drawing whole screens. */
const PATIENCE = 60_000;
/** Loading a whole application for the first test of a file takes longer still. */
const PATIENCE_AT_FIRST = 120_000;
/** A test that is given up amid a drawing leaves React in the middle of it, and every later one of its thread fails. */
const WITHOUT_END = 1_800_000;

const mainFields = ['module', 'browser', 'main'];

const shared = {
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      {
        find: /^\.\/webUtils(\.js)?$/,
        replacement: path.join(root, 'src/platform/testing/animatedStyles.mjs'),
      },
      { find: /^@\//, replacement: `${path.join(root, 'src')}/` },
      { find: /^@assets\//, replacement: `${path.join(root, 'assets')}/` },
    ],
    extensions: webFirst,
    mainFields,
  },
  // Plain Node has a setting of its own for it.
  ssr: { resolve: { mainFields } },
  define: { __DEV__: 'true' },
};

const filesOf = (folder: string) =>
  readdirSync(path.join(root, folder), { recursive: true, encoding: 'utf8' }).map((file) =>
    path.posix.join(folder, file.replaceAll(path.sep, '/')),
  );

/**
 * What puts something else in the place of a package, or of a browser's function, has its modules for itself: the next file would
 * find it there, too, and a module that an earlier one has loaded goes on with the old one. Tests of other folders get a platform
 * of their own instead.
 */
const pretending = ['src/platform', 'src/map']
  .flatMap(filesOf)
  .filter(
    (file) =>
      /\.test\.tsx?$/.test(file) && /vi\.(mock|hoisted)\(/.test(readFileSync(path.join(root, file), 'utf8')),
  );

/** What measures how a chart follows the hand. */
const ALONE = 'e2e/hand.journey.ts';

const rules = {
  environment: 'node',
  include: ['src/**/*.test.ts', 'simulators/**/*.test.ts', 'scripts/**/*.test.ts'],
  setupFiles: ['./src/platform/testing/setup.ts'],
  server: { deps: { inline: nativePackages } },
  testTimeout: PATIENCE,
  hookTimeout: PATIENCE_AT_FIRST,
} as const;

const screens = {
  environment: 'jsdom',
  include: ['src/**/*.test.tsx'],
  setupFiles: ['./src/platform/testing/setup.ts', './src/platform/testing/setupScreens.ts'],
  server: { deps: { inline: nativePackages } },
  testTimeout: WITHOUT_END,
  hookTimeout: WITHOUT_END,
} as const;

const journeys = {
  environment: 'node',
  globalSetup: './e2e/ownBuild.ts',
  setupFiles: ['./e2e/tellScreens.ts'],
  // The next file finds the waters measured.
  isolate: false,
  testTimeout: 120_000,
  hookTimeout: 60_000,
  // What is waited for comes late on a busy machine.
  expect: { poll: { timeout: 30_000 } },
} as const;

export default defineConfig({
  test: {
    // What was made ready for one run serves the next: most of a short run's time is this.
    experimental: { fsModuleCache: true },
    projects: [
      {
        ...shared,
        test: { ...rules, name: 'rules', exclude: pretending, isolate: false },
      },
      {
        ...shared,
        test: { ...rules, name: 'rules alone', include: pretending.filter((file) => file.endsWith('.ts')) },
      },
      {
        ...shared,
        test: { ...screens, name: 'screens', exclude: pretending, isolate: false },
      },
      {
        ...shared,
        test: {
          ...screens,
          name: 'screens alone',
          include: pretending.filter((file) => file.endsWith('.tsx')),
        },
      },
      {
        ...shared,
        test: {
          ...journeys,
          name: 'journeys',
          include: ['e2e/**/*.journey.ts'],
          exclude: [ALONE],
          // Without a graphics card, several cores draw each chart.
          maxWorkers: 5,
          sequence: { groupOrder: 1 },
        },
      },
      {
        ...shared,
        test: {
          ...journeys,
          name: 'journeys alone',
          include: [ALONE],
          sequence: { groupOrder: 2 },
        },
      },
      {
        ...shared,
        test: {
          name: 'measures',
          environment: 'node',
          include: ['bench/**/*.measure.ts'],
          setupFiles: ['./src/platform/testing/setup.ts'],
          server: { deps: { inline: nativePackages } },
          // One after another: each would measure the others too.
          fileParallelism: false,
          // As users run it: without the checks of a development build.
          env: { NODE_ENV: 'production' },
          testTimeout: 120_000,
        },
      },
    ],
  },
});

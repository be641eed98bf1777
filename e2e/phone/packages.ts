import { execFileSync } from 'node:child_process';
import path from 'node:path';

const AUTOLINKING = 'node_modules/expo-modules-autolinking/bin/expo-modules-autolinking.js';

const autolinking = (command: string) =>
  JSON.parse(
    execFileSync(process.execPath, [AUTOLINKING, command, '--json', '--platform', 'android'], {
      encoding: 'utf8',
    }),
  );

interface ExpoPackages {
  modules: { projects: { sourceDir: string; modules: { classifier: string }[] }[] }[];
}
interface ReactPackages {
  reactNativePath: string;
  dependencies: Record<string, { root: string; platforms: { android?: { sourceDir: string } } }>;
}

/** The packages that a build for Android takes along, as its own tools find them; each with its native folder. */
export const readPackages = () => {
  const { modules }: ExpoPackages = autolinking('resolve');
  const { reactNativePath, dependencies }: ReactPackages = autolinking('react-native-config');
  return {
    expo: modules
      .flatMap(({ projects }) => projects)
      .map(({ sourceDir, modules: classes }) => ({
        folder: sourceDir,
        classes: classes.map(({ classifier }) => classifier),
      })),
    react: [
      { root: reactNativePath, folder: path.join(reactNativePath, 'ReactAndroid') },
      ...Object.values(dependencies).flatMap(({ root, platforms: { android } }) =>
        android ? [{ root, folder: android.sourceDir }] : [],
      ),
    ],
  };
};
export type Packages = ReturnType<typeof readPackages>;

import { readFileSync } from 'node:fs';
import path from 'node:path';
import { type ConfigPlugin, IOSConfig, withAppDelegate, withInfoPlist } from 'expo/config-plugins';

const SOURCE = readFileSync(path.join(__dirname, 'SceneDelegate.swift'), 'utf8');

/** How the generated delegate starts React Native itself, in a window without a scene. */
const START =
  /\n#if os\(iOS\) \|\| os\(tvOS\)\n(\s+window = UIWindow\([\s\S]+?startReactNative\([\s\S]+?\n)#endif\n/;
/** Whoever is started for a position has no scene, and goes on with what needs it. */
const FOR_POSITION = '    if launchOptions?[.location] != nil {\n';

/**
 * What is built with the newest SDK of iOS has to live in a scene, or the system ends it at its start. The project
 * that Expo 56 generates has none.
 */
export const withSceneDelegate: ConfigPlugin = (config) => {
  let changed = IOSConfig.XcodeProjectFile.withBuildSourceFile(config, {
    filePath: 'SceneDelegate.swift',
    contents: SOURCE,
    overwrite: true,
  });
  changed = withInfoPlist(changed, (plist) => {
    plist.modResults.UIApplicationSceneManifest = {
      UIApplicationSupportsMultipleScenes: false,
      UISceneConfigurations: {
        UIWindowSceneSessionRoleApplication: [
          {
            UISceneConfigurationName: 'Default Configuration',
            UISceneDelegateClassName: '$(PRODUCT_MODULE_NAME).SceneDelegate',
          },
        ],
      },
    };
    return plist;
  });
  return withAppDelegate(changed, (delegate) => {
    const { contents } = delegate.modResults;
    // A project that is there already has been changed before.
    if (START.test(contents)) {
      delegate.modResults.contents = contents.replace(
        START,
        (_all, start: string) => `\n${FOR_POSITION}${start.replace(/^(?=.)/gm, '  ')}    }\n`,
      );
    } else if (!contents.includes(FOR_POSITION)) {
      throw new Error(
        'The generated AppDelegate starts React Native in a way that sceneDelegate.ts does not know.',
      );
    }
    return delegate;
  });
};

import { AndroidConfig, type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

const LETTERS = ['fontScale', 'fontWeightAdjustment'];

/**
 * Android makes the window anew for each change of the phone that an application doesn't take itself, and with it go the
 * open page and what was typed there. React Native takes another size of letters, but not another density.
 */
export const withOpenPages: ConfigPlugin = (config) =>
  withAndroidManifest(config, (manifest) => {
    const { $ } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    const taken = $['android:configChanges']?.split('|') ?? [];
    $['android:configChanges'] = [...new Set([...taken, ...LETTERS])].join('|');
    return manifest;
  });

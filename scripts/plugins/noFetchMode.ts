import { type ConfigPlugin, withInfoPlist } from 'expo/config-plugins';

/** `expo-task-manager` asks iPhones to wake the application now and then, whether anything wants that or not. */
export const withoutFetchMode: ConfigPlugin = (config) =>
  withInfoPlist(config, (plist) => {
    const { UIBackgroundModes: modes, ...others } = plist.modResults;
    const wanted = Array.isArray(modes) ? modes.filter((mode) => mode !== 'fetch') : [];
    plist.modResults = wanted.length > 0 ? { ...others, UIBackgroundModes: wanted } : others;
    return plist;
  });

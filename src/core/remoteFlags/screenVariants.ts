import { DEFAULT, DOWNLOAD_OFFLINE_MAPS_FUNNEL, PUBLIC_PLACE_CONTRIBUTION_FUNNEL, VARIANT_A } from './flags';
import type { ScreenConfig } from './remoteFlagsState';

/** Entry screens that the remote configuration may exchange for a variant. */
export const screenConfigs: Record<string, { default_screen: string; variants: Record<string, string> }> = {
  [PUBLIC_PLACE_CONTRIBUTION_FUNNEL]: {
    default_screen: 'PublicPlacesContributeNameScreen',
    variants: { [DEFAULT]: 'PublicPlacesContributeNameScreen' },
  },
  [DOWNLOAD_OFFLINE_MAPS_FUNNEL]: {
    default_screen: 'OfflineMapsDownloadSelectScreen',
    variants: { [DEFAULT]: 'OfflineMapsDownloadSelectScreen', [VARIANT_A]: 'OfflineMapsListScreenVariantA' },
  },
};

export const getDefaultRemoteConfigValues = (value: string = DEFAULT): ScreenConfig =>
  Object.fromEntries(Object.keys(screenConfigs).map((key) => [key, value]));

export const getConfigurableEntryScreens = () =>
  Object.values(screenConfigs).map((config) => config.default_screen);

export const getActiveConfigNameForScreen = (screen: string) =>
  Object.keys(screenConfigs).find((key) => screenConfigs[key]?.default_screen === screen);

export const getActiveScreenForVariant = (config: ScreenConfig | undefined, screen: string) => {
  const key = getActiveConfigNameForScreen(screen);
  return key && config?.[key] ? screenConfigs[key]?.variants[config[key]] : undefined;
};

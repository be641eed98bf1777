import { type ConfigPlugin, withPodfileProperties } from 'expo/config-plugins';

const VERSION = '18.0.0';
const PODS = ['FBSDKCoreKit', 'FBSDKLoginKit', 'FBSDKShareKit', 'FBSDKGamingServicesKit'];

/** Holds the social network's SDK at the version that its React Native package was written for: see docs/traps.md. */
export const withSocialNetworkPods: ConfigPlugin = (config) =>
  withPodfileProperties(config, (properties) => {
    properties.modResults['apple.extraPods'] = JSON.stringify(
      PODS.map((name) => ({ name, version: VERSION })),
    );
    return properties;
  });

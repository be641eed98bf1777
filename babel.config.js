/** What the other thread of a phone needs to run an animation is text in the code. A browser has no such thread. */
const FOR_BROWSERS = { omitNativeOnlyData: true, substituteWebPlatformChecks: true };

module.exports = (api) => {
  const isForBrowsers = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { web: { reanimated: false, worklets: false } }]],
    plugins: [
      // Brings the controls that are used, instead of the whole kit.
      ['react-native-paper/babel', { mappings: require.resolve('./scripts/materialKit.js') }],
      ...(isForBrowsers ? [['react-native-worklets/plugin', FOR_BROWSERS]] : []),
    ],
  };
};

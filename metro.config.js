require('tsx/cjs');
require('./scripts/buildSettings.ts').tellBundler();
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser's database engine.
config.resolver.assetExts.push('wasm');

// What a build is stands in its settings, which the bundler writes into the code: each has a cache of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

// The simulated cloud's data, and what was built: a file that comes and goes there would end the bundler, which watches
// every folder. Packages have a `dist` of their own.
const here = __dirname.replace(/[^\w/]/g, '\\$&');
config.resolver.blockList = [config.resolver.blockList ?? []]
  .flat()
  .concat(/\/\.data\/.*/, new RegExp(`^${here}/dist/.*`));

// On phones the package would come in its form for Node, which needs what only Node has.
config.resolver.resolveRequest = (context, name, platform) =>
  context.resolveRequest(context, name === 'exifreader' ? 'exifreader/src/exif-reader' : name, platform);

// The form in which a browser gets its fonts.
config.resolver.assetExts.push('woff2');

// In browsers a module's code runs when something of it is first used: the chart shows sooner.
config.transformer.getTransformOptions = async (_entries, { platform }) => ({
  transform: { experimentalImportSupport: true, inlineRequires: platform === 'web' },
});

module.exports = config;

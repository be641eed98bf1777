// The tools that read this file can't read TypeScript on every Node that we support.
require('tsx/cjs');
require('./scripts/buildSettings.ts').tellBundler();
module.exports = require('./scripts/appConfig.ts').default;

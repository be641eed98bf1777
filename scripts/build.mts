import { bundlerEnvironment } from './buildSettings';
import { run, script } from './run';

/** `tsx scripts/build.mts web|android|ios`: bundles the application of the edition into dist/. */
const [platform = 'web'] = process.argv.slice(2);

script(() =>
  run('npx', ['expo', 'export', '--platform', platform, '--output-dir', `dist/${platform}`], {
    env: bundlerEnvironment(),
  }),
);

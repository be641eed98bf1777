import { bundlerEnvironment } from './buildSettings';
import { run } from './run';

/** `tsx scripts/build.ts web|android|ios`: bundles the application of the edition into dist/. */
const [platform = 'web'] = process.argv.slice(2);

await run('npx', ['expo', 'export', '--platform', platform, '--output-dir', `dist/${platform}`], {
  env: bundlerEnvironment(),
});

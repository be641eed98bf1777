import { bundlerEnvironment } from './buildSettings';
import { run, script } from './run';
import { finishWebFiles } from './webFiles';

/** `tsx scripts/build.mts web|android|ios`: bundles the application of the edition into dist/. */
const [platform = 'web'] = process.argv.slice(2);

script(async () => {
  const folder = `dist/${platform}`;
  await run('npx', ['expo', 'export', '--platform', platform, '--output-dir', folder], {
    env: bundlerEnvironment(),
  });
  if (platform === 'web') {
    await finishWebFiles(folder);
  }
});

import { provideChromium } from './chromium.mts';
import { run, script } from './run';

/** Everything that has to hold before a change lands. */
script(async () => {
  provideChromium();
  await run('npm', ['run', 'check']);
  await run('npm', ['run', 'unit']);
  await run('npm', ['run', 'e2e']);
});

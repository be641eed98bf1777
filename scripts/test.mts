import { provideChromium } from './chromium.mts';
import { run } from './run';

/** Everything that has to hold before a change lands. */
provideChromium();
await run('npm', ['run', 'check']);
await run('npm', ['run', 'unit']);
await run('npm', ['run', 'e2e']);

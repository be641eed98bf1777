import { afterEach } from 'vitest';
import { screens } from './browser';

// What was on the screens when a journey failed says more than what it waited for. So journeys close them at the very end.
afterEach(async ({ task }) => {
  if (task.result?.state === 'fail') {
    console.log(`${task.name}: ${JSON.stringify(await screens(), null, 2)}`);
  }
});

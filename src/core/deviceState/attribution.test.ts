import { expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { logAttribution } from './attribution';

it('reports each maker of the chart once in a run', async () => {
  const run = await Run.start();
  for (const source of ['NO', 'SE', 'NO']) {
    run.store.dispatch(logAttribution(source));
  }
  const reported = vi.mocked(run.phone.platform.telemetry.appCenter.trackEvent).mock.calls;
  expect(reported.filter(([, properties]) => properties.category === 'source-attribution')).toEqual([
    ['NO', { category: 'source-attribution', label: 'N/A' }],
    ['SE', { category: 'source-attribution', label: 'N/A' }],
  ]);
  run.end();
});

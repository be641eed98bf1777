import { expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { onBackgroundStateChange } from '../location/locationState';
import { updateUserSettings } from '../settings/userSettingsChange';
import { holdAwake } from './screenAwaking';

it('keeps the screen on as its user has set, and while a motor gets its firmware in any case', async () => {
  const run = await Run.start();
  const comeBack = () => {
    run.store.dispatch(onBackgroundStateChange(false));
    return run.phone.awake.at(-1);
  };
  expect(comeBack()).toBe(true);
  run.store.dispatch(updateUserSettings({ overrideDeviceAutolock: false }));
  expect(comeBack()).toBe(false);
  const release = holdAwake();
  expect([run.phone.awake.at(-1), comeBack()]).toEqual([true, true]);
  release();
  expect(run.phone.awake.at(-1)).toBe(false);
  run.end();
});

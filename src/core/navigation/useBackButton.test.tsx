import { act } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from './navigationUtils';
import { useBackButton } from './useBackButton';

const close = vi.fn();
const MapWrapperScreen = () => {
  useBackButton(true, close);
  return null;
};

it('closes what lies over a screen only while no other screen covers that', async () => {
  const run = await Run.start();
  onTestFinished(() => run.end());
  await showScreens(run, { MapWrapperScreen, SettingsScreen: () => null });
  act(() => navigationUtils.navigate('SettingsScreen'));
  run.phone.pressBack();
  expect(close).not.toHaveBeenCalled();
  act(() => navigationUtils.goBack());
  run.phone.pressBack();
  expect(close).toHaveBeenCalledOnce();
});

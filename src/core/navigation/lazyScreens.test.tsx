import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { lazyScreen, screenLayout } from './lazyScreens';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it('waits for code that the internet did not bring, instead of taking everything down', async () => {
  let isOnline = false;
  const Screen = lazyScreen(async () => {
    if (!isOnline) {
      throw new Error('Loading module failed');
    }
    return { default: () => <Text>Here it is</Text> };
  });
  render(screenLayout({ children: <Screen /> }));
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(screen.getByRole('progressbar')).toBeTruthy();
  isOnline = true;
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(screen.getByText('Here it is')).toBeTruthy();
});

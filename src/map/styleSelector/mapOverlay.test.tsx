/*
 * Renders the overlay hidden, then shown, and checks both times whether it can be reached and
 * touched. The close callback is a mock that never hides the overlay, so three ways of closing can
 * be tried on the same open one.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { passTime } from '@/design/testing/fingers';
import { OrvaneMapOverlay } from './OrvaneMapOverlay';

it('slides away and back, and each way of closing asks once', async () => {
  const run = await Run.start();
  const onClosePress = vi.fn();
  const overlay = (isShown: boolean) => (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <OrvaneMapOverlay showOverlay={isShown} onClosePress={onClosePress}>
        <Text>Depths</Text>
      </OrvaneMapOverlay>
    </SafeAreaProvider>
  );
  const { container, rerender } = render(overlay(false));
  // Gives the slide time to end before anything is measured.
  await passTime(400);
  // A query by role skips what is hidden from accessibility, so a hidden overlay counts 0 buttons
  // even if they are mounted.
  const reachable = () => screen.queryAllByRole('button', { name: 'Close' }).length;
  const root = container.firstElementChild!.firstElementChild!;
  const takesTouches = () => getComputedStyle(root.firstElementChild!).pointerEvents === 'auto';
  expect([reachable(), takesTouches()]).toEqual([0, false]);

  rerender(overlay(true));
  await passTime(400);
  expect([reachable(), takesTouches()]).toEqual([1, true]);
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  fireEvent.click(root.firstElementChild!.firstElementChild!);
  run.phone.pressBack();
  // One call each for the button, the element pressed directly and the back key.
  expect(onClosePress).toHaveBeenCalledTimes(3);
  run.end();
});

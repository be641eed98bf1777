/*
 * Checks the progress bar, the spinner, the placeholder and the step by the styles and texts that
 * reach the DOM. Layouts are reported by hand through `layOut`, since the running bar waits for a
 * width before it moves.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { passTime } from '@/design/testing/fingers';
import { layOut } from '@/design/testing/layOut';
import { writtenColor } from '@/design/testing/writtenColor';
import { PaperStep } from '../steps/PaperStep';
import { lightTheme } from '../theme/paperThemes';
import { PaperPlaceholder } from './PaperPlaceholder';
import { PaperProgress } from './PaperProgress';
import { Spinner } from './Spinner';

// The second value is the width of the filling, and `undefined` means that the track has no child.
// A progress of 7 is cut to 1 and fills 100%. The last two rows show that `isE2E` wins over both a
// known progress and a running bar.
test.each([
  [{}, undefined],
  [{ active: true }, '0%'],
  [{ active: true, progress: 0.4 }, '40%'],
  [{ active: true, progress: 7 }, '100%'],
  [{ active: true, progress: 0.4, isE2E: true }, undefined],
  [{ active: true, indeterminate: true, isE2E: true }, undefined],
])('a progress bar with %o is filled to %s', (props, width) => {
  render(<PaperProgress {...props} testID="BAR" />);
  const track = screen.getByTestId('BAR');
  const { height, backgroundColor } = getComputedStyle(track);
  // Holds in each row: the track is 2 high and transparent, filled or not.
  expect([height, backgroundColor]).toEqual(['2px', 'rgba(0, 0, 0, 0)']);
  const filling = track.firstElementChild;
  expect(filling ? getComputedStyle(filling).width : undefined).toBe(width);
});

test('a spinner is white and 30 wide, and draws nothing while disabled', () => {
  const { container, rerender } = render(<Spinner />);
  const { width, height } = getComputedStyle(screen.getByRole('progressbar'));
  expect([width, height, container.querySelector('path')?.getAttribute('fill')]).toEqual([
    '30px',
    '30px',
    '#fff',
  ]);
  rerender(<Spinner disabled />);
  expect(container.childElementCount).toBe(0);
});

// The two boxes are siblings in a fragment, so the container's children are the boxes themselves.
test('a placeholder keeps its pattern, and the next one has another', () => {
  // The first two draws go to the two boxes. If the second rendering drew again, it would get 0.75
  // and the comparison at the end would fail.
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.25).mockReturnValueOnce(0.5).mockReturnValue(0.75);
  const shown = (text: string) => (
    <>
      <PaperPlaceholder text={text} />
      <PaperPlaceholder text={text} />
    </>
  );
  const { container, rerender } = render(shown('soon'));
  const patterns = () =>
    [...container.children].map((box) => {
      // The box's first child is the pattern. Only the rotation is compared, because the shifts
      // after it depend on the size of the window.
      const { backgroundColor, transform } = getComputedStyle(box.firstElementChild!);
      return [backgroundColor, transform.split(' ')[0]];
    });
  const first = patterns();
  // 0.25 gives the hue 360 × 0.25 = 90 and the slant 5 + 20 × 0.25 = 10 degrees. 0.5 gives 180 and
  // 15.
  expect(first).toEqual([
    [writtenColor('hsl(90, 25%, 80%)'), 'rotate(10deg)'],
    [writtenColor('hsl(180, 25%, 80%)'), 'rotate(15deg)'],
  ]);
  rerender(shown('later'));
  expect(patterns()).toEqual(first);
});

// The collected texts start with the number and the title in all three states. What follows is
// nothing, then the content, then the note of completion.
test('a step shows its content while it is the active one, and its note once it is done', () => {
  const onTitlePress = vi.fn();
  const content = { title: 'Connect', completeLabel: 'Connected', contentItem: <Text>Join the boat</Text> };
  const step = (props: object) => (
    <PaperStep stepNumber={2} {...content} {...props} onTitlePress={onTitlePress} />
  );
  const { container, rerender } = render(step({}));
  const texts = [container.textContent];
  rerender(step({ isActiveStep: true }));
  texts.push(container.textContent);
  const circle = screen.getByText('2').parentElement!;
  expect(getComputedStyle(circle).backgroundColor).toBe(writtenColor(lightTheme.colors.primary));
  rerender(step({ isFinishedStep: true }));
  texts.push(container.textContent);
  expect(texts).toEqual(['2Connect', '2ConnectJoin the boat', '2ConnectConnected']);
  // The step is in its finished state here, so this also shows that its title can still be pressed
  // then.
  fireEvent.click(screen.getByRole('button'));
  expect(onTitlePress).toHaveBeenCalledTimes(1);
});

test('a running bar runs from when it has a width until it is taken away', async () => {
  vi.useFakeTimers();
  const { unmount } = render(<PaperProgress active indeterminate testID="BAR" />);
  const bar = screen.getByTestId('BAR');
  // A reported width of 0 must not start anything: no blocks and no timers.
  layOut(bar, 0);
  expect([bar.childElementCount, vi.getTimerCount()]).toEqual([0, 0]);
  // The first real width brings both blocks and starts the cycle, which shows as pending timers.
  layOut(bar, 200);
  expect([bar.childElementCount, vi.getTimerCount() > 0]).toEqual([2, true]);
  // A cycle takes far longer than 100 ms, so one that outlived the bar would still have a timer
  // pending here.
  unmount();
  await passTime(100);
  expect(vi.getTimerCount()).toBe(0);
});

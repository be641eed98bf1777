/*
 * Checks the ring through what it draws: fake timers move the animation on, and the dash
 * attributes of a circle tell how much of it is covered. The first two tests step the clock
 * through a plain move and through a loop, while the last one goes through the sizes and checks
 * their measures and the press.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { passTime } from '../testing/fingers';
import { gorlinLightTheme } from '../theme/themes';
import { GorlinCircularProgress } from './GorlinCircularProgress';
import { GorlinCircularProgressSize } from './progressSizes';

const chips = gorlinLightTheme.gorlinChips;

beforeEach(() => {
  vi.useFakeTimers();
});

const arc = () => document.querySelectorAll('circle')[1]!;
/** The covered part of the ring in percent, as it is drawn. */
const covered = () => {
  // The dash offset is what stays uncovered: an offset of 35% of the dash length gives 100 × (1 -
  // 0.35) = 65.
  const length = Number(arc().getAttribute('stroke-dasharray'));
  return Math.round(100 * (1 - Number(arc().getAttribute('stroke-dashoffset')) / length));
};

test('the ring moves from empty to its progress, and on to the next', async () => {
  const { rerender } = render(<GorlinCircularProgress progress={65} />);
  expect(covered()).toBe(0);
  await passTime(1000);
  expect(covered()).toBeGreaterThan(5);
  expect(covered()).toBeLessThan(60);
  await passTime(1100);
  expect(covered()).toBe(65);
  expect(arc().getAttribute('stroke')).toBe(chips.BrandPrincipleDefault.surface);
  expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe('65');
  // Progress is cut to the range from 0 to 100, so 130 ends as a full ring.
  rerender(<GorlinCircularProgress progress={130} animationDuration={100} />);
  await passTime(150);
  expect(covered()).toBe(100);
});

test('a loop fills from empty again and again, then the ring shows its progress', async () => {
  const { rerender } = render(<GorlinCircularProgress loop progress={40} animationDuration={1000} />);
  // One round takes 150 + 750 + 100 = 1000 ms, exactly one sweep, so the checks fall at the same
  // points of each. With the quadratic easing in and out, the ring is about 4.5% full after 150 ms
  // and 98% after 900 ms.
  for (const _sweep of [1, 2, 3]) {
    await passTime(150);
    expect(covered()).toBeLessThan(15);
    await passTime(750);
    expect(covered()).toBeGreaterThan(85);
    await passTime(100);
  }
  expect(screen.getByRole('progressbar').hasAttribute('aria-valuenow')).toBe(false);
  rerender(<GorlinCircularProgress progress={40} animationDuration={1000} />);
  await passTime(1100);
  expect(covered()).toBe(40);
});

test.each([
  {
    size: GorlinCircularProgressSize.Small,
    stroke: '8',
    outline: '32px',
    place: '8px',
    icon: '28px',
    at: '10px',
  },
  {
    size: GorlinCircularProgressSize.Medium,
    stroke: '16',
    outline: '40px',
    place: '16px',
    icon: '28px',
    at: '22px',
  },
  {
    size: GorlinCircularProgressSize.Large,
    stroke: '24',
    outline: '48px',
    place: '24px',
    icon: '36px',
    at: '30px',
  },
])('a ring of $size is a button with its icon in the middle', (row) => {
  const onPress = vi.fn();
  render(<GorlinCircularProgress size={row.size} iconName="stop" progress={80} onPress={onPress} />);
  const ring = screen.getByRole('button', { name: 'stop, 80%' });
  fireEvent.click(ring);
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(arc().getAttribute('stroke-width')).toBe(row.stroke);
  const [outline, icon] = [...ring.children].slice(-2).map((part) => getComputedStyle(part));
  // The numbers agree with measuresOf: for Medium the outline is 72 - 2 × 16 = 40 wide, and the
  // icon sits at 16 + 6 = 22.
  expect([outline?.width, outline?.top]).toEqual([row.outline, row.place]);
  expect([icon?.fontSize, icon?.top]).toEqual([row.icon, row.at]);
});

/*
 * Drives the switch through a simulated finger and the space bar, then compares its state, its
 * calls and its computed styles. The clock is held, so springs and timers advance only through
 * `passTime`. Positions are read from the carriage's transform, which is where the switch writes
 * them.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { hold, lift, passTime } from '../testing/fingers';
import { writtenColor } from '../testing/writtenColor';
import { gorlinLightTheme } from '../theme/themes';
import { GorlinSwitch } from './GorlinSwitch';

const chips = gorlinLightTheme.gorlinChips;
/**
 * Milliseconds that give a spring time to come to rest before its end position is compared.
 */
const SETTLED = 2000;

beforeEach(() => {
  vi.useFakeTimers();
});

const track = () => screen.getByRole('switch');
const isOn = () => track().getAttribute('aria-checked') === 'true';
/**
 * Finds the parts by their order: the carriage is the track's last child, and within it the halo
 * comes first and the knob last. Reordering them in the switch breaks this helper.
 */
const look = () => {
  const carriage = [...track().children].at(-1)!;
  const { width, height, backgroundColor } = getComputedStyle(track());
  const knob = getComputedStyle(carriage.lastElementChild!);
  return {
    track: [width, height, backgroundColor],
    knob: [knob.width, knob.backgroundColor, knob.borderTopWidth],
    offset: getComputedStyle(carriage).transform,
    halo: getComputedStyle(carriage.firstElementChild!).width,
  };
};

// A travel of 3 still counts as a press and flips the state. One of 8 is a drag, but not over 10,
// so it ends at off from either side.
test.each([
  { from: false, travel: 0, to: true },
  { from: true, travel: 0, to: false },
  { from: false, travel: 3, to: true },
  { from: false, travel: 8, to: false },
  { from: true, travel: 8, to: false },
  { from: false, travel: 30, to: true },
  { from: true, travel: 30, to: true },
  { from: false, travel: -30, to: false },
])('switched from $from by a travel of $travel it is $to, and says so once', async ({ from, travel, to }) => {
  const onValueChange = vi.fn();
  render(<GorlinSwitch value={from} onValueChange={onValueChange} />);
  hold(track(), travel);
  lift(track());
  // One call in all: the click that `lift` sends after a drag must not count as a second decision.
  expect(onValueChange.mock.calls).toEqual([[to]]);
  expect(isOn()).toBe(to);
  // The next press counts again.
  await passTime(1);
  // The millisecond before this lets the timer run that clears the mark of the drag. Without it
  // this click would be ignored.
  fireEvent.click(track());
  expect(isOn()).toBe(!to);
});

test.each([
  { size: 'small', width: '48px', height: '24px', knob: '16px', off: 4, on: 26, halo: '48px' },
  { size: 'large', width: '64px', height: '32px', knob: '24px', off: 4, on: 34, halo: '64px' },
] as const)('a $size knob follows the finger and takes its colours when it is let go', async (row) => {
  const { size, width, height, knob } = row;
  render(<GorlinSwitch value={false} size={size} onValueChange={() => {}} />);
  const off = {
    track: [width, height, writtenColor(chips.UI2Default.surface)],
    knob: [knob, writtenColor(chips.UIInvertedDefault.surface), '0px'],
  };
  expect(look()).toMatchObject({ ...off, offset: `translateX(${row.off}px)`, halo: '0px' });

  // Just over the 10 that switch on. The knob stands at 4 + 11 = 15, while the colours are still
  // those of off.
  hold(track(), 11);
  await passTime(50);
  expect(look()).toMatchObject({ ...off, offset: `translateX(${row.off + 11}px)`, halo: row.halo });

  lift(track());
  await passTime(SETTLED);
  expect(look()).toEqual({
    track: [width, height, writtenColor(chips.BrandPrincipleActive.surface)],
    knob: [knob, writtenColor(chips.UI1Default.surface), '1px'],
    offset: `translateX(${row.on}px)`,
    halo: '0px',
  });
});

test('a disabled switch leaves the finger to what lies behind it', async () => {
  const onValueChange = vi.fn();
  const onRow = vi.fn();
  render(
    // biome-ignore lint/a11y: stands for a pressable row.
    <div onClick={onRow}>
      <GorlinSwitch value disabled onValueChange={onValueChange} />
    </div>,
  );
  // From on, this travel would switch off an enabled switch; here the knob stays at 26.
  hold(track(), -30);
  await passTime(50);
  expect(look()).toMatchObject({ offset: 'translateX(26px)', halo: '0px' });
  lift(track());
  fireEvent.keyDown(track(), { key: ' ' });
  expect(onValueChange).not.toHaveBeenCalled();
  // The single call comes from the click that `lift` sends, which reaches the row through the
  // switch.
  expect(onRow).toHaveBeenCalledTimes(1);
});

test('a finger that the system takes away decides nothing', async () => {
  const onValueChange = vi.fn();
  render(<GorlinSwitch value={false} onValueChange={onValueChange} />);
  // Far enough to switch on if it were let go, so the return to 4 shows that the loss decided
  // nothing.
  hold(track(), 20);
  fireEvent.dragStart(track());
  await passTime(SETTLED);
  expect(look()).toMatchObject({ offset: 'translateX(4px)', halo: '0px' });
  expect(onValueChange).not.toHaveBeenCalled();
});

test('the state is the user’s once the switch shows, and the space bar changes it', () => {
  const onValueChange = vi.fn();
  const { rerender } = render(<GorlinSwitch value={false} onValueChange={onValueChange} />);
  // The new `value` is ignored, because the state was seeded by the first render.
  rerender(<GorlinSwitch value onValueChange={onValueChange} />);
  expect(isOn()).toBe(false);
  fireEvent.keyDown(track(), { key: ' ' });
  expect(isOn()).toBe(true);
  expect(onValueChange.mock.calls).toEqual([[true]]);
});

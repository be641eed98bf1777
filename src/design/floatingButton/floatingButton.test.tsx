/*
 * Runs the button's animation on a faked clock and reads width, opacity and colours from the
 * computed styles. The first test follows the change of size, the second shows that the colour
 * prop reaches the ripple and not the ground.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { hold, passTime } from '../testing/fingers';
import { writtenColor } from '../testing/writtenColor';
import { gorlinLightTheme } from '../theme/themes';
import { ButtonStates } from './buttonStates';
import { GorlinFloatingActionButton } from './GorlinFloatingActionButton';

const chips = gorlinLightTheme.gorlinChips;

const look = () => {
  const button = screen.getByRole('button', { name: 'Add device' });
  // The animated frame lies two elements above the button, with the ripple's container between
  // them. Another wrapper there would make this read the wrong width.
  const frame = getComputedStyle(button.parentElement!.parentElement!);
  const label = getComputedStyle(screen.getByText('ADD DEVICE').parentElement!);
  return { width: Number.parseFloat(frame.width), opacity: Number(label.opacity) };
};

test('it shrinks to its icon from the first moment on, and turns around where it is', async () => {
  vi.useFakeTimers();
  const button = (animation: ButtonStates) => (
    <GorlinFloatingActionButton text="Add device" animation={animation} />
  );
  const { rerender } = render(button(ButtonStates.small));
  // Right after mounting it is still large, although small was asked for: the shrinking is
  // animated from the start.
  expect(look()).toEqual({ width: 180, opacity: 1 });
  // A little more than the 300 that the animation takes, so it has surely ended.
  await passTime(320);
  expect(look()).toEqual({ width: 56, opacity: 0 });

  rerender(button(ButtonStates.large));
  await passTime(150);
  const { width } = look();
  // Well inside 56 and 180, so the button is really caught on its way when it is turned around.
  expect(width).toBeGreaterThan(60);
  expect(width).toBeLessThan(176);
  rerender(button(ButtonStates.small));
  await passTime(32);
  // Only 32 milliseconds after turning around, the width must be near where it was. A jump to
  // either end before shrinking would show here.
  expect(Math.abs(look().width - width)).toBeLessThan(30);
  await passTime(320);
  expect(look().width).toBe(56);
});

test('its colour is the ripple’s alone', async () => {
  vi.useFakeTimers();
  const onPress = vi.fn();
  render(<GorlinFloatingActionButton text="Add device" color="negative" onPress={onPress} />);
  const button = screen.getByRole('button');
  fireEvent.click(button);
  expect(onPress).toHaveBeenCalledTimes(1);
  hold(button);
  await passTime(100);
  // The ground is the button's parent and comes first in the list. The ripple is looked for among
  // all the parts, so its exact place doesn't matter.
  const colors = [button.parentElement!, ...button.querySelectorAll('*')].map(
    (part) => getComputedStyle(part).backgroundColor,
  );
  expect(colors[0]).toBe(writtenColor(chips.BrandPrincipleDefault.surface));
  expect(colors).toContain(writtenColor(chips.NegativePressed.surface));
});

/*
 * Drives GorlinMenu through a small owner that keeps the visible flag, as the menu itself holds
 * none. Choices and close requests are written to one shared list, so the tests can check their
 * order as well as their number. Time is faked, which lets them stop in the middle of the opening
 * animation.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { GorlinIconButton } from '../buttons/GorlinIconButton';
import { passTime } from '../testing/fingers';
import { GorlinMenu } from './GorlinMenu';

beforeEach(async () => {
  // The tests look up a label by its English word, "Close".
  await setLocale('en');
  vi.useFakeTimers();
});

/**
 * Shared by the whole file and captured by the items, so a test that reads it empties it in place
 * first.
 */
const calls: string[] = [];
const items = ['Rename', 'Share'].map((title) => ({ title, onPress: () => calls.push(title) }));

const Owner = () => {
  const [isVisible, setVisible] = useState(false);
  return (
    <GorlinMenu
      AnchorElement={
        <GorlinIconButton iconName="utility" accessibilityLabel="More" onPress={() => setVisible(true)} />
      }
      items={items}
      isVisible={isVisible}
      onRequestClose={() => {
        calls.push('close');
        setVisible(false);
      }}
    />
  );
};

const open = async () => {
  fireEvent.click(screen.getByRole('button', { name: 'More' }));
  // The anchor is measured before the menu is drawn.
  await passTime(20);
};

// The opening lasts 300 ms. The look after 100 ms finds it underway, and 300 ms more take it past
// its end.
test('a menu opens gently, runs what is chosen and then closes at once', async () => {
  calls.length = 0;
  render(<Owner />);
  expect(screen.queryByText('Share')).toBeNull();
  await open();
  expect(document.activeElement?.textContent).toBe('Rename');
  // The nearest ancestor with an inline opacity is the animated panel.
  const panel = screen.getByText('Share').closest<HTMLElement>('[style*="opacity"]')!;
  await passTime(100);
  const underway = Number(getComputedStyle(panel).opacity);
  expect(underway).toBeGreaterThan(0);
  expect(underway).toBeLessThan(1);
  await passTime(300);
  expect(getComputedStyle(panel).opacity).toBe('1');

  fireEvent.click(screen.getByText('Share'));
  expect(calls).toEqual(['Share', 'close']);
  // No time passes after the click: the panel is unmounted, with no closing animation.
  expect(screen.queryByText('Share')).toBeNull();
});

test('a press beside it closes it without a choice', async () => {
  calls.length = 0;
  render(<Owner />);
  await open();
  fireEvent.click(document.querySelector('[aria-label="Close"]')!);
  expect(calls).toEqual(['close']);
  expect(screen.queryByText('Share')).toBeNull();
});

test('a menu goes along with its anchor while that is on its way to another place', async () => {
  render(<Owner />);
  let top = 200;
  // Each element now reports this 48 by 48 box, and the closure reads top anew at every call, so
  // assigning to it moves the anchor.
  const place = vi
    .spyOn(HTMLElement.prototype, 'getBoundingClientRect')
    .mockImplementation(() => new DOMRect(0, top, 48, 48));
  await open();
  const topOfMenu = () =>
    Number.parseFloat(screen.getByText('Share').closest<HTMLElement>('[style*="top: "]')?.style.top ?? '');
  const before = topOfMenu();
  top = 300;
  await passTime(400);
  top = 400;
  await passTime(400);
  place.mockRestore();
  // The anchor went from 200 to 400. Comparing the difference leaves out the distance between
  // anchor and menu.
  expect(topOfMenu() - before).toBe(200);
});

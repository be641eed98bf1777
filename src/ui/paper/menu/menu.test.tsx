/*
 * Tests the text and icon dropdowns, and through them the popup menu that both share. Each test
 * opens the menu by a click, lets the faked clock run until the panel is drawn, and then reads the
 * items by their ids.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { lightTheme } from '../theme/paperThemes';
import { PaperButtonDropdown } from './PaperButtonDropdown';
import { PaperIconDropdown } from './PaperIconDropdown';

beforeEach(async () => {
  // Awaited while the clock is still real: under faked timers, a wait that depends on one would
  // not end by itself.
  await setLocale('en');
  vi.useFakeTimers();
});

/**
 * Adds a word to each key, so that a translated text cannot be mistaken for a raw key.
 */
const I18n = { t: (key: string) => `the ${key}` };
const open = async (button: HTMLElement) => {
  fireEvent.click(button);
  // The button is measured before the menu is drawn.
  await act(() => vi.advanceTimersByTimeAsync(20));
};
/**
 * Divider lines carry no such id and are not counted here. A closed menu gives an empty list
 * instead of an error.
 */
const rows = () => screen.queryAllByTestId(/^testID-/);
/**
 * The check is recognised by its svg path. This works because no item in these tests has an icon
 * of its own.
 */
const rowsWithCheck = () =>
  rows()
    .filter((row) => row.querySelector('path'))
    .map((row) => row.textContent);

test('a choice closes the menu and reports its key', async () => {
  const onPress = vi.fn();
  const keys = ['name', 'date', 'distance'];
  render(<PaperButtonDropdown text="Sort by" items={keys} selected={1} I18n={I18n} onPress={onPress} />);
  await open(screen.getByRole('button', { name: 'Sort by' }));
  expect(rows().map((row) => row.textContent)).toEqual(['the name', 'the date', 'the distance']);
  expect(rowsWithCheck()).toEqual(['the date']);
  fireEvent.click(screen.getByTestId('testID-distance'));
  // The handler gets the key, not the translated text, and the menu is gone without another step.
  expect([onPress.mock.calls, rows()]).toEqual([[['distance']], []]);
});

test('a line between items is counted, but never chosen', async () => {
  const items = ['edit', '-', 'delete'];
  const menu = (selected: number) => (
    <PaperIconDropdown primaryIcon="dots-vertical" {...{ items, selected, I18n }} onPress={() => {}} />
  );
  // Place 1 is the line itself, so no item gets a check. Place 2 is "delete", since the line takes
  // up a place of its own.
  const { rerender } = render(menu(1));
  await open(screen.getByRole('button'));
  const checked = [rowsWithCheck()];
  // The menu stays open over a new render, so it need not be opened again.
  rerender(menu(2));
  checked.push(rowsWithCheck());
  expect(checked).toEqual([[], ['the delete']]);
});

// The red is given to show that the disabled grey takes precedence over a caller's colour.
test('a disabled icon is grey and opens nothing; without items there is none', async () => {
  const menu = (items: string[]) => (
    <PaperIconDropdown
      primaryIcon="dots-vertical"
      iconColor="red"
      disabled
      items={items}
      I18n={I18n}
      onPress={() => {}}
    />
  );
  const { container, rerender } = render(menu(['edit']));
  await open(screen.getByRole('button'));
  expect([rows(), container.querySelector('path')?.getAttribute('fill')]).toEqual([
    [],
    lightTheme.colors.disabled,
  ]);
  rerender(menu([]));
  expect(container.childElementCount).toBe(0);
});

/*
 * Drives the dropdown as a user would, by clicks and keys, and checks what it shows and what it
 * reports to its owner. The helpers look elements up anew at each call, so they stay right after a
 * rerender. Time is faked, which is why a test must go through open before it looks for rows. The
 * later tests read computed styles for the disabled look, the error and the height of the list.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { writtenColor } from '../testing/writtenColor';
import { gorlinLightTheme } from '../theme/themes';
import { GorlinDropdown, type GorlinDropdownProps } from './GorlinDropdown';

beforeEach(async () => {
  await setLocale('en');
  vi.useFakeTimers();
});

const chips = gorlinLightTheme.gorlinChips;
const ports = ['Skagen', 'Anholt', 'Samsø', 'Ballen', 'Marstal'];
/**
 * Each value is the index of its port, so Skagen has 0. That makes the tests also cover a falsy
 * value, which must count as a choice.
 */
const data = ports.map((label, value) => ({ label, value }));

const dropdown = (props: Partial<GorlinDropdownProps> = {}) => (
  <GorlinDropdown title="Port" data={data} onChangeItem={() => {}} {...props} />
);
/**
 * The field's name joins the title with the label or the placeholder, as in "Port, Skagen", so
 * only its beginning is matched.
 */
const field = () => screen.getByRole('button', { name: /^Port/ });
const open = async () => {
  fireEvent.click(field());
  // The field is measured before its list is drawn.
  await act(() => vi.advanceTimersByTimeAsync(20));
};
/**
 * The text is the first child of the field, before the chevron. Reading it there keeps it apart
 * from a row with the same label.
 */
const shown = () => field().firstElementChild?.textContent;
const rows = () => screen.queryAllByRole('radio');
const row = (name: string) => screen.getByRole('radio', { name });

describe('dropdown', () => {
  test('a choice shows, is reported once as it was given, and closes the list', async () => {
    const onChangeItem = vi.fn();
    render(dropdown({ defaultValue: 0, onChangeItem }));
    await open();
    expect(row('Skagen').getAttribute('aria-checked')).toBe('true');
    fireEvent.click(row('Samsø'));
    expect([shown(), rows()]).toEqual(['Samsø', []]);
    // One call with one argument: the number 2 from the data, not its label or a string.
    expect(onChangeItem.mock.calls).toEqual([[2]]);
  });

  test('it follows its owner without a report, and keeps the choice when the owner has none', () => {
    const onChangeItem = vi.fn();
    const { rerender } = render(dropdown({ placeholder: 'Any port', onChangeItem }));
    const texts = [shown()];
    // Starting without a value, the owner gives 0, then 1, then none. The last step must leave
    // Anholt standing and not bring the placeholder back.
    for (const defaultValue of [0, 1, undefined]) {
      rerender(dropdown({ placeholder: 'Any port', defaultValue, onChangeItem }));
      texts.push(shown());
    }
    expect(texts).toEqual(['Any port', 'Skagen', 'Anholt', 'Anholt']);
    expect(onChangeItem).not.toHaveBeenCalled();
  });

  test('the last entry closes the list first, then does its own, and chooses nothing', async () => {
    const onChangeItem = vi.fn();
    const onLastItemPress = vi.fn();
    const last = { showLastItem: true, lastItemLabel: 'See more', onLastItemPress };
    render(dropdown({ defaultValue: 1, onChangeItem, ...last }));
    await open();
    fireEvent.click(screen.getByRole('button', { name: 'See more' }));
    // The inner empty array is a single call without arguments: the press event isn't passed on.
    expect([onLastItemPress.mock.calls, shown(), rows()]).toEqual([[[]], 'Anholt', []]);
    expect(onChangeItem).not.toHaveBeenCalled();
  });

  test('the keyboard walks the list, chooses, and leaves without a choice', async () => {
    const onChangeItem = vi.fn();
    render(dropdown({ defaultValue: 1, onChangeItem }));
    const press = (key: string) => fireEvent.keyDown(document.activeElement!, { key });
    await open();
    // The focus starts on the chosen row, not on the first. The steps below count from there: 1,
    // down to 2, down to 3, up to 2, and the space bar chooses 2.
    expect(document.activeElement).toBe(row('Anholt'));
    press('ArrowDown');
    press('ArrowDown');
    press('ArrowUp');
    press(' ');
    expect(onChangeItem.mock.calls).toEqual([[2]]);

    await open();
    press('End');
    expect(document.activeElement).toBe(row('Marstal'));
    // Leaving is tested with the release of the key, unlike the other keys, which act when
    // pressed. The count of calls stays at the 1 from the first round.
    fireEvent.keyUp(document.activeElement!, { key: 'Escape' });
    expect([rows(), onChangeItem.mock.calls.length]).toEqual([[], 1]);
  });

  test('a disabled one does not open and looks it', async () => {
    render(dropdown({ defaultValue: 0, disabled: true }));
    await open();
    expect(rows()).toEqual([]);
    expect([
      getComputedStyle(field()).borderTopColor,
      getComputedStyle(screen.getByText('Skagen')).color,
    ]).toEqual([chips.UI1Disabled.strokeOn, chips.UI1Disabled.subOn].map(writtenColor));
  });

  test('an open field with an error keeps the border of the error', async () => {
    render(dropdown({ hasError: true, size: 'large', notes: 'Choose one' }));
    // Read before opening, because the open field has another padding: 16 closed against 14 open.
    const paddings = [getComputedStyle(field()).paddingLeft];
    await open();
    const { backgroundColor, borderTopColor, height, paddingLeft } = getComputedStyle(field());
    expect([backgroundColor, borderTopColor]).toEqual(
      [chips.UI1Active.surface, chips.NegativeTranslucentActive.strokeOn].map(writtenColor),
    );
    expect([height, ...paddings, paddingLeft]).toEqual(['64px', '16px', '14px']);
    expect(screen.getByRole('status').textContent).toContain('Choose one');
  });

  // Up to four rows the height is 60 for each plus 8 above and below: 1 gives 76 and 4 gives 256.
  // From five on it is fixed at 286, so that the fifth row is cut and hints at more. The last
  // entry is shown but doesn't raise the limit.
  test.each([
    [1, '76px'],
    [4, '256px'],
    [5, '286px'],
  ])('a list of %i is at most %s high', async (count, height) => {
    render(dropdown({ data: data.slice(0, count), showLastItem: true }));
    await open();
    const heights: string[] = [];
    // Climbs from the first row through everything around it and collects the maximum heights.
    // Exactly one may be in pixels, so a second limit on the way would fail the test too.
    for (let around = rows()[0]?.parentElement; around; around = around.parentElement) {
      heights.push(getComputedStyle(around).maxHeight);
    }
    expect(heights.filter((found) => found.endsWith('px'))).toEqual([height]);
  });
});

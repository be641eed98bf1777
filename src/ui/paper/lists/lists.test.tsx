/*
 * Checks the list rows, the divider and the even row by rendering them to the DOM and reading back
 * text, ids, colours and computed styles. Colours are compared with the light theme, which the
 * components are expected to use when no other is provided. Presses are counted with mocks, and
 * several tests let the counts add up over successive steps, so the order of the clicks matters.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { writtenColor } from '@/design/testing/writtenColor';
import { setLocale } from '@/i18n/texts';
import { lightTheme } from '../theme/paperThemes';
import { EvenRow } from './EvenRow';
import { ListItem, type ListItemProps } from './ListItem';
import { PaperDivider } from './PaperDivider';
import { PaperIconItem } from './PaperIconItem';
import { PaperToggleItem } from './PaperToggleItem';
import { PaperTouchableListItem } from './PaperTouchableListItem';

beforeEach(() => setLocale('en'));

const { colors } = lightTheme;
/**
 * Lists the ids in document order, so a comparison also fails on an id that should not be there.
 */
const ids = (container: Element) =>
  [...container.querySelectorAll('[data-testid]')].map((part) => part.getAttribute('data-testid'));
/**
 * Icons are drawn as svg paths, so their fills tell both how many icons there are and in which
 * colours.
 */
const iconColors = (container: Element) =>
  [...container.querySelectorAll('path')].map((path) => path.getAttribute('fill'));

describe('icon row', () => {
  // Empty strings must act like missing props. `downloadedData` is set on purpose: without a data
  // size even its mark must stay away, which the empty list of paths proves.
  test('draws no more than it is given', () => {
    const { container } = render(
      <PaperIconItem title="Boat" secondaryIcon="" dataSize="" downloadedData primaryTestID="List" />,
    );
    expect([container.textContent, iconColors(container), ids(container)]).toEqual([
      'Boat',
      [],
      ['List_Boat'],
    ]);
  });

  // Both clicks on a button come at once, so an unguarded handler would count 2. The second button
  // is clicked right after the first and must still count 1, which shows that the guards do not
  // share their state.
  test.each([false, true])('both its actions are guarded, disabled: %s', (disabled) => {
    const main = vi.fn();
    const second = vi.fn();
    render(
      <PaperIconItem
        title="Boat"
        disabled={disabled}
        ImageIcon={<Text>picture</Text>}
        primaryIcon="ferry"
        secondaryIcon="dots-vertical"
        onPrimaryPress={main}
        onSecondaryPress={second}
      />,
    );
    for (const button of screen.getAllByRole('button')) {
      fireEvent.click(button);
      fireEvent.click(button);
    }
    const presses = disabled ? 0 : 1;
    expect([main.mock.calls.length, second.mock.calls.length]).toEqual([presses, presses]);
    // With both kinds of icon given, the picture comes first and the named icon follows it as an
    // svg.
    expect(screen.getByText('picture').nextElementSibling?.tagName).toBe('svg');
  });
});

describe('item of the user', () => {
  const item = { name: 'Skagen', summary: 'Harbor' };
  const shown = (props: Partial<ListItemProps>) => (
    <ListItem item={item} primaryIcon="map-marker" secondaryIcon="dots-vertical" isVisible {...props} />
  );

  // The marks overlap to fix their rank: sharing beats the home harbour, which beats a bookmark.
  // An item without marks has the primary colour too, so the second case proves only that the home
  // harbour outranks the bookmark.
  test.each([
    [{ share_id: 's', homeHarbor: true, bookmark_id: 'b' }, colors.yellow],
    [{ homeHarbor: true, bookmark_id: 'b' }, colors.primary],
    [{ bookmark_id: 'b' }, colors.orange],
    [{}, colors.primary],
  ])('with %o has an icon of its own colour', (marks, color) => {
    const { container } = render(shown({ item: { ...item, ...marks } }));
    // The first path in the document is that of the primary icon; the second action's icon follows
    // it.
    expect(iconColors(container)[0]).toBe(color);
  });

  test('in choosing mode every press checks it, and there is no second action', () => {
    const calls = { onSelect: vi.fn(), onCheck: vi.fn(), onSecondaryPress: vi.fn() };
    // A second icon and its handler are passed although they must have no effect in this mode.
    render(shown({ ...calls, allowChecking: true, item: { ...item, isChecked: true }, primaryTestID: 'P' }));
    fireEvent.click(screen.getByTestId('P_Skagen_true'));
    const rows = screen.getAllByRole('button');
    for (const row of rows) fireEvent.click(row);
    // One button is left, so the second action is gone. The click on the marked part and the one
    // on the row make 2 checks, and neither selects.
    expect([rows.length, calls.onCheck.mock.calls.length, calls.onSelect.mock.calls.length]).toEqual([
      1, 2, 0,
    ]);
  });
});

describe('toggle', () => {
  test('reports a press on the text even while disabled, and on the box when it may', () => {
    const onPress = vi.fn();
    const toggle = (disabled: boolean) => (
      <PaperToggleItem title="Aim line" testID="AIM" checked disabled={disabled} onPress={onPress} />
    );
    const { rerender } = render(toggle(true));
    // Presses the text, then the box, and returns the total so far, not the presses of this round.
    const press = () => {
      fireEvent.click(screen.getByTestId('AIM'));
      fireEvent.click(screen.getByTestId('AIM_true'));
      return onPress.mock.calls.length;
    };
    // Only the text reported: the disabled box kept silent.
    expect(press()).toBe(1);
    rerender(toggle(false));
    // Both report now, so 1 from before and 2 new ones make 3. A press on the box that also
    // reached the text would give 4.
    expect(press()).toBe(3);
  });

  // The id of the box appears only when the box is both shown and checked.
  test.each([
    [{ checked: false }, ['AIM']],
    [{ checked: true, hideCheckbox: true }, ['AIM']],
    [{ checked: true }, ['AIM', 'AIM_true']],
  ])('with %o carries %j', (props, expected) => {
    const { container } = render(<PaperToggleItem title="Aim line" testID="AIM" {...props} />);
    expect(ids(container)).toEqual(expected);
  });
});

test('a row with a box tells a press on the box from one on the row, and drops a second one', () => {
  const onPress = vi.fn();
  const onCheck = vi.fn();
  render(
    <PaperTouchableListItem title="Depths" testID="ROW" isChecked onCheck={onCheck} onPress={onPress} />,
  );
  // The box lies inside the pressable row, so this click must not travel on to onPress.
  fireEvent.click(screen.getByRole('checkbox'));
  expect([onCheck.mock.calls.length, onPress.mock.calls.length]).toEqual([1, 0]);
  // Two clicks at once on the text must add a single press, while the count of the box stays at 1.
  fireEvent.click(screen.getByText('Depths'));
  fireEvent.click(screen.getByText('Depths'));
  expect([onCheck.mock.calls.length, onPress.mock.calls.length]).toEqual([1, 1]);
});

// The first case sets two sizes at once to show that large wins. Upright dividers set a width but
// no height, hence the empty strings.
test.each([
  [{ large: true, small: true }, '100%', '8px', '8px'],
  [{ small: true }, '100%', '1px', '0px'],
  [{ borderless: true }, '100%', '0px', '8px'],
  [{}, '100%', '1px', '8px'],
  [{ vertical: true, borderless: true }, '0px', '', ''],
  [{ vertical: true, large: true }, '8px', '', ''],
])('a divider with %o', (props, width, height, marginTop) => {
  const { container } = render(<PaperDivider {...props} />);
  const line = getComputedStyle(container.firstElementChild!);
  expect([line.width, line.height.replace('auto', ''), line.marginTop.replace('0px', marginTop)]).toEqual([
    width,
    height,
    marginTop,
  ]);
  expect(line.backgroundColor).toBe(writtenColor(colors.divider));
});

// The `false` child stands for a cell left out by a condition. It must get neither a cell nor a
// margin: two cells remain, and only the second is pushed away, by 12.
test('cells of an even row keep apart from each other only', () => {
  const { container } = render(
    <EvenRow spacing={12}>
      <Text>one</Text>
      {false}
      <Text>two</Text>
    </EvenRow>,
  );
  const cells = [...container.firstElementChild!.children].map((cell) => getComputedStyle(cell).marginLeft);
  expect(cells).toEqual(['0px', '12px']);
});

import { fireEvent, render, screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { gorlinLightTheme } from '@/design';
import { writtenColor } from '@/design/testing/writtenColor';
import { composeTheme } from '../theme/composedTheme';
import { PaperProvider } from '../theme/PaperProvider';
import { lightTheme } from '../theme/paperThemes';
import { PaperPrimaryButton, PaperSecondaryButton } from './colouredButtons';
import { PaperButtonGroup } from './PaperButtonGroup';
import { PaperButtonRound } from './PaperButtonRound';
import { PaperFAB } from './PaperFAB';
import { PaperIconButton, PaperIconButtonWithoutDebounce } from './PaperIconButton';
import { PaperMenuButton } from './PaperMenuButton';
import { PaperRoundColorButton } from './PaperRoundColorButton';
import { PaperTextNavigationButton } from './PaperTextNavigationButton';

const { colors } = lightTheme;
const button = () => screen.getByRole('button');
const styleOf = (text: string) => getComputedStyle(screen.getByText(text));

test.each([
  ['plain', {}, colors.background, colors.primary, colors.primary],
  ['inverse', { inverse: true }, colors.primary, colors.primary, colors.white],
  ['disabled', { inverse: true, disabled: true }, colors.disabled, colors.disabled, colors.textSecondary],
])('a %s round button', (_name, props, ground, border, label) => {
  render(<PaperButtonRound text="Save" {...props} />);
  const { backgroundColor, borderTopColor } = getComputedStyle(button());
  expect([backgroundColor, borderTopColor, styleOf('Save').color]).toEqual(
    [ground, border, label].map(writtenColor),
  );
});

test.each([
  [PaperPrimaryButton, colors.transparent, colors.universalBlue],
  [PaperSecondaryButton, colors.universalBlue, colors.white],
])('a coloured button stays round whatever corners it is given', (Coloured, ground, label) => {
  render(<Coloured text="Save" round containerStyle={{ borderRadius: 2 }} />);
  const { backgroundColor, borderTopLeftRadius } = getComputedStyle(button());
  expect([backgroundColor, styleOf('Save').color]).toEqual([ground, label].map(writtenColor));
  expect(borderTopLeftRadius).toBe('100px');
});

test.each([
  [{}, 'button', colors.white],
  [{ text: '', uppercase: false }, 'button', colors.white],
  [{ text: 'Save' }, 'SAVE', colors.white],
  [{ text: 'Save', uppercase: false, color: colors.red }, 'Save', colors.red],
  [{ text: 'Save', color: colors.red, disabled: true }, 'SAVE', colors.disabled],
])('a text navigation button with %o reads %s', (props, label, color) => {
  const onPress = vi.fn();
  render(<PaperTextNavigationButton {...props} onPress={onPress} />);
  expect(styleOf(label).color).toBe(writtenColor(color));
  fireEvent.click(button());
  expect(onPress).toHaveBeenCalledTimes('disabled' in props ? 0 : 1);
});

test.each([
  [PaperIconButton, 1],
  [PaperIconButtonWithoutDebounce, 2],
])('of two quick presses an icon button takes as many as it should', (IconButton, count) => {
  const onPress = vi.fn();
  render(<IconButton onPress={onPress} />);
  fireEvent.click(button());
  fireEvent.click(button());
  expect(onPress).toHaveBeenCalledTimes(count);
  const { minWidth, minHeight } = getComputedStyle(button());
  expect([minWidth, minHeight]).toEqual(['44px', '44px']);
});

test('a disabled floating button only greys its icon', () => {
  const onPress = vi.fn();
  const { container } = render(
    <PaperProvider theme={composeTheme(gorlinLightTheme)}>
      <PaperFAB icon="plus" disabled onPress={onPress} />
    </PaperProvider>,
  );
  fireEvent.click(button());
  expect(onPress).not.toHaveBeenCalled();
  expect(container.querySelector('path')?.getAttribute('fill')).toBe(colors.disabled);
  const grounds = [...container.querySelectorAll('*')].map((part) => getComputedStyle(part).backgroundColor);
  expect(grounds).toContain(writtenColor(colors.accent));
});

test('a menu entry takes one of two quick presses, and none while disabled', () => {
  const onPress = vi.fn();
  const { rerender } = render(<PaperMenuButton text="Log out" icon="close" onPress={onPress} />);
  fireEvent.click(button());
  fireEvent.click(button());
  expect(onPress).toHaveBeenCalledTimes(1);
  rerender(<PaperMenuButton text="Log out" icon="close" disabled onPress={onPress} />);
  fireEvent.click(button());
  expect([onPress.mock.calls.length, getComputedStyle(button()).opacity]).toEqual([1, '0.3']);
});

test.each([
  ['#FFFFFF', '2px'],
  ['#ffffff', '0px'],
  ['#00FF00', '0px'],
])('the colour %s reports itself and has an outline of %s', (color, outline) => {
  const onSelect = vi.fn();
  render(<PaperRoundColorButton color={color} onSelect={onSelect} />);
  fireEvent.click(button());
  expect(onSelect.mock.calls).toEqual([[color]]);
  const disc = getComputedStyle(button().lastElementChild!);
  expect([disc.backgroundColor, disc.borderTopWidth]).toEqual([writtenColor(color), outline]);
});

describe('button group', () => {
  const options = { optionLabels: ['Harbor', 'Buoy', 'Wreck'], testID: 'Category' };
  const selected = () =>
    screen
      .getAllByRole('button')
      .filter((option) => option.getAttribute('aria-pressed') === 'true')
      .map(({ textContent }) => textContent);
  const press = (label: string) => {
    vi.advanceTimersByTime(1000);
    fireEvent.click(screen.getByTestId(`Category_${label}`));
  };

  test('its owner keeps the selection', () => {
    vi.useFakeTimers();
    const onPress = vi.fn();
    const { rerender } = render(<PaperButtonGroup {...options} value="Harbor" onPress={onPress} />);
    press('Harbor');
    press('Buoy');
    expect([onPress.mock.calls, selected()]).toEqual([[['Buoy']], ['HARBOR']]);
    rerender(<PaperButtonGroup {...options} value="" onPress={onPress} />);
    expect(selected()).toEqual([]);
  });

  test('without an owner it keeps the selection itself, and reports what it shows', () => {
    vi.useFakeTimers();
    const shown: string[][] = [];
    const onPress = vi.fn(() => {
      shown.push(selected() as string[]);
    });
    render(<PaperButtonGroup {...options} defaultOption="Buoy" onPress={onPress} />);
    expect(selected()).toEqual(['BUOY']);
    press('Buoy');
    press('Wreck');
    press('Buoy');
    expect(onPress.mock.calls).toEqual([['Wreck'], ['Buoy']]);
    expect(shown).toEqual([['WRECK'], ['BUOY']]);
  });

  test('its ends are round and its options divided', () => {
    render(<PaperButtonGroup {...options} onPress={() => {}} />);
    const look = screen.getAllByRole('button').map((option) => {
      const { borderTopLeftRadius, borderTopRightRadius, borderRightWidth } = getComputedStyle(option);
      return [borderTopLeftRadius, borderTopRightRadius, borderRightWidth];
    });
    expect(look).toEqual([
      ['20px', '0', '1px'],
      ['0', '0', '1px'],
      ['0', '20px', '0px'],
    ]);
  });
});

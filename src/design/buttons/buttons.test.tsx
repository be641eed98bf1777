/*
 * Renders the text and icon buttons into a DOM and checks their computed styles, accessible names
 * and presses. The colour cases form a table whose expectations are read from the theme's chips,
 * so a changed palette doesn't break them, but a changed mapping from role to chip does. `lookOf`
 * reads the rendered side of that comparison. The remaining tests cover which styles an owner may
 * override, label alignment, disabling, theme changes and repeated presses.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { writtenColor } from '../testing/writtenColor';
import type { GorlinChips } from '../theme/chips';
import { GorlinThemeProvider } from '../theme/GorlinThemeProvider';
import { gorlinDarkTheme, gorlinLightTheme } from '../theme/themes';
import { ButtonColor, ButtonMode, ButtonSize, ButtonTextShape } from './buttonOptions';
import { GorlinIconButton } from './GorlinIconButton';
import { GorlinTextButton, type GorlinTextButtonProps } from './GorlinTextButton';

/**
 * Reads what a user would see. The word 'Save' has to be on the screen exactly once, as
 * `getByText` throws otherwise.
 */
const lookOf = (button: HTMLElement) => {
  // Ground and border belong to the container style, which lands on the parent of the element with
  // the button role.
  const ground = getComputedStyle(button.parentElement!);
  return {
    background: ground.backgroundColor,
    border: ground.borderTopWidth === '1px' ? ground.borderTopColor : 'none',
    content: getComputedStyle(screen.getByText('Save')).color,
  };
};

const chips = gorlinLightTheme.gorlinChips;
/**
 * How a computed style spells `transparent`.
 */
const CLEAR = 'rgba(0, 0, 0, 0)';

/**
 * Each case has a name, the props, and a function from the chips to the expected background,
 * border and content colour, in that order.
 */
const looks: [string, GorlinTextButtonProps, (chips: GorlinChips) => [string, string, string]][] = [
  [
    'the plainest button',
    {},
    ({ BrandPrincipleDefault: { surface, strokeOn, on } }) => [surface, strokeOn, on],
  ],
  [
    'a disabled brand button',
    { disabled: true },
    ({ BrandPrincipleDisabled, BrandPrincipleDefault }) => [
      BrandPrincipleDisabled.surface,
      BrandPrincipleDisabled.strokeOn,
      BrandPrincipleDefault.subOn,
    ],
  ],
  [
    'a disabled filled button of another colour',
    { disabled: true, color: ButtonColor.Positive },
    ({ PositiveDisabled: { surface, strokeOn, subOn } }) => [surface, strokeOn, subOn],
  ],
  [
    'an outline',
    { mode: ButtonMode.Outline, color: ButtonColor.Negative },
    ({ NegativeTranslucentDefault: { strokeOn, on } }) => [CLEAR, strokeOn, on],
  ],
  [
    'an inverted outline',
    { mode: ButtonMode.Outline, color: ButtonColor.Inverted },
    ({ UITranslucentDefault, UIInvertedDefault }) => [
      CLEAR,
      UITranslucentDefault.strokeOn,
      UIInvertedDefault.on,
    ],
  ],
  [
    'a text alone that stays pressed',
    { mode: ButtonMode.Text, color: ButtonColor.UI1SubOn, isActive: true },
    ({ UITranslucentDefaultPressed, UITranslucentDefault }) => [
      UITranslucentDefaultPressed.surface,
      'none',
      UITranslucentDefault.subOn,
    ],
  ],
];

describe('text button', () => {
  // The light chips serve as expectation because the button is rendered without a provider here.
  test.each(looks)('%s takes its colours from the chips of its role', (_name, props, expected) => {
    render(<GorlinTextButton text="Save" {...props} />);
    // 'none' and `CLEAR` are already in the form that `lookOf` returns; the theme's colours first
    // have to be rewritten as the DOM writes them.
    const [background, border, content] = expected(chips).map((color) =>
      color === 'none' || color === CLEAR ? color : writtenColor(color),
    );
    expect(lookOf(screen.getByRole('button'))).toEqual({ background, border, content });
  });

  // Passes styles that should win, such as the margin, along with ones that should lose, such as
  // the red colours.
  test('the owner places the button, and the design colours and shapes it', () => {
    render(
      <GorlinTextButton
        text="Save"
        size={ButtonSize.Small}
        shape={ButtonTextShape.Lozenge}
        containerStyle={{ marginTop: 7, backgroundColor: 'red' }}
        textStyle={{ color: 'red', fontSize: 40, textAlign: 'right' }}
      />,
    );
    const button = screen.getByRole('button');
    const ground = getComputedStyle(button.parentElement!);
    expect([
      ground.marginTop,
      ground.maxWidth,
      ground.borderTopLeftRadius,
      getComputedStyle(button).height,
    ]).toEqual(['7px', '100%', '100px', '48px']);
    // The red ground loses because the button's own colours come after `containerStyle` in the
    // style array.
    expect(ground.backgroundColor).toBe(writtenColor(chips.BrandPrincipleDefault.surface));
    const label = getComputedStyle(screen.getByText('Save'));
    // Of the three text styles only the alignment gets through: the content colour is applied
    // after `textStyle`, and the size stays that of the button typography.
    expect([label.color, label.fontSize, label.textAlign]).toEqual([
      writtenColor(chips.BrandPrincipleDefault.on),
      '18px',
      'right',
    ]);
  });

  // The negative margin has to cancel the inner padding exactly. For the default medium size that
  // is a padding of 24px against a margin of -24px, which puts the end of the word on the edge of
  // its place.
  test('its label ends where its place does, when the owner wants it there', () => {
    render(<GorlinTextButton text="Save" mode={ButtonMode.Text} labelAt="right" />);
    const button = screen.getByRole('button');
    const { marginLeft, marginRight } = getComputedStyle(button.parentElement!);
    expect([marginLeft, marginRight]).toEqual(['0px', `-${getComputedStyle(button).paddingRight}`]);
  });

  test('a disabled button takes no press and says so; an upper-case label is read as a word', () => {
    const onPress = vi.fn();
    render(<GorlinTextButton text="Save" uppercase disabled onPress={onPress} />);
    // Finding the button by 'Save' is itself a check: the accessible label comes from `text`
    // before it is put in upper case.
    const button = screen.getByRole('button', { name: 'Save' });
    expect(button.getAttribute('aria-disabled')).toBe('true');
    expect(button.textContent).toBe('SAVE');
    fireEvent.click(button);
    expect(onPress).not.toHaveBeenCalled();
  });

  test('it follows the theme', () => {
    const themed = (type: 'light' | 'dark') => (
      <GorlinThemeProvider themeType={type}>
        <GorlinTextButton text="Save" />
      </GorlinThemeProvider>
    );
    // The second render updates the mounted button instead of making a new one, so the test would
    // fail if the remembered colours ignored the theme.
    const { rerender } = render(themed('light'));
    rerender(themed('dark'));
    expect(lookOf(screen.getByRole('button')).background).toBe(
      writtenColor(gorlinDarkTheme.gorlinChips.BrandPrincipleDefault.surface),
    );
  });
});

describe('icon button', () => {
  test('drops a quick second press, not a long one, and names itself', async () => {
    // With fake timers no time passes between the two clicks, however slow the machine is.
    vi.useFakeTimers();
    const onPress = vi.fn();
    const onLongPress = vi.fn();
    render(
      <GorlinIconButton iconName="chevron-left" label="Back" onPress={onPress} onLongPress={onLongPress} />,
    );
    const button = screen.getByRole('button', { name: 'Back' });
    fireEvent.click(button);
    fireEvent.click(button);
    expect(onPress).toHaveBeenCalledTimes(1);
    // Each round holds the button for 600 ms and then waits another 600 ms after its release. Both
    // long presses have to count, unlike the second click above. `act` lets React apply the
    // updates that the timers cause.
    for (const _press of [1, 2]) {
      fireEvent.mouseDown(button, { button: 0, buttons: 1 });
      await act(() => vi.advanceTimersByTimeAsync(600));
      fireEvent.mouseUp(button, { button: 0 });
      await act(() => vi.advanceTimersByTimeAsync(600));
    }
    expect(onLongPress).toHaveBeenCalledTimes(2);
  });

  // Each row gives the disabled flag and the number of presses expected from one click on the
  // word.
  test.each([
    [false, 1],
    [true, 0],
  ])('the word under it takes the press too; disabled: %s', (disabled, presses) => {
    const onPress = vi.fn();
    render(<GorlinIconButton iconName="home" label="Home" disabled={disabled} onPress={onPress} />);
    fireEvent.click(screen.getByText('Home'));
    expect(onPress).toHaveBeenCalledTimes(presses);
    // The wrapper around icon and word must not appear as a second button.
    expect(screen.getAllByRole('button')).toHaveLength(1);
  });

  // The default small box is only 48 wide, so the marker, at 56, reaches 4 beyond it on either
  // side; any padding would be wrong for it.
  test('a rotation marker fills its box', () => {
    render(<GorlinIconButton iconName="rotation-marker-north" testID="compass" />);
    expect(getComputedStyle(screen.getByTestId('compass')).padding).toBe('0px');
    expect(screen.getByTestId('compass').querySelector('svg')?.getAttribute('width')).toBe('56');
  });
});

/*
 * Renders the fields into a DOM and checks what a user gets: computed colours, focus, what stands
 * at the right end, and the calls to the owner. The helpers at the top find the text, its frame
 * and the clear button anew at each call, so they stay valid after a rerender. Expected colours
 * come from the light theme, which applies because no provider is rendered.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Text, type TextInput } from 'react-native';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { writtenColor } from '../testing/writtenColor';
import type { GorlinChips } from '../theme/chips';
import { gorlinLightTheme } from '../theme/themes';
import { GorlinTextArea } from './GorlinTextArea';
import { Input, type InputProps } from './Input';

// The clear button is found by its English label.
beforeEach(() => setLocale('en'));

const text = () => screen.getByRole('textbox');
/**
 * Holds while the input is a direct child of the frame.
 */
const frame = () => text().parentElement!;
/**
 * Gives null for a missing button instead of throwing, so a test can ask whether there is one.
 */
const clearButton = () => screen.queryByRole('button', { name: 'Clear' });

type Look = (chips: GorlinChips) => [surface: string, border: string, text: string];
/**
 * The properties of a state and the chips that must supply its colours. The last row mixes two:
 * the surface and text of the error, the border of the disabled field.
 */
const looks: [string, InputProps, Look][] = [
  ['at rest', {}, ({ UI1Default: { surface, strokeOn, on } }) => [surface, strokeOn, on]],
  [
    'with an error, whatever else it is',
    { hasError: true, isSuccess: true },
    ({ NegativeTranslucentActive: { surface, strokeOn, on } }) => [surface, strokeOn, on],
  ],
  [
    'with a success',
    { isSuccess: true },
    ({ PositiveTranslucentActive: { surface, strokeOn, on } }) => [surface, strokeOn, on],
  ],
  [
    'disabled',
    { editable: false },
    ({ UI1Default, UI1Disabled }) => [UI1Default.surface, UI1Disabled.strokeOn, UI1Disabled.subOn],
  ],
  [
    'disabled with an error',
    { editable: false, hasError: true },
    ({ UI1Disabled, NegativeTranslucentActive: { surface, on } }) => [surface, UI1Disabled.strokeOn, on],
  ],
];

describe('text field', () => {
  test.each(looks)('%s it takes its colours from the chips of its state', (_name, props, expected) => {
    render(<Input value="6" {...props} />);
    const { backgroundColor, borderTopColor } = getComputedStyle(frame());
    expect([backgroundColor, borderTopColor, getComputedStyle(text()).color]).toEqual(
      expected(gorlinLightTheme.gorlinChips).map(writtenColor),
    );
  });

  test('the frame follows the focus, also when the owner listens to it', () => {
    const onBlur = vi.fn();
    render(<Input value="" onBlur={onBlur} />);
    const { strokeOn, subOn } = gorlinLightTheme.gorlinChips.UI1Default;
    const border = () => getComputedStyle(frame()).borderTopColor;
    // A click on the frame, outside the text, has to move the focus into the text.
    fireEvent.click(frame());
    expect([document.activeElement, border()]).toEqual([text(), writtenColor(subOn)]);
    fireEvent.blur(text());
    expect([onBlur.mock.calls.length, border()]).toEqual([1, writtenColor(strokeOn)]);
  });

  const right = <Text>right</Text>;
  test.each<[string, InputProps, string]>([
    ['the clear button', { value: 'Skagen' }, 'clear'],
    ['nothing while it is empty', { value: '' }, ''],
    ['what the owner gives', { value: 'Skagen', rightComponent: right }, 'right'],
    ['the unit of a number', { value: '6', keyboardType: 'number-pad', unitLabel: 'm' }, 'm'],
    ['no unit for a text', { value: '6', unitLabel: 'm' }, 'clear'],
    ['nothing beside several lines', { value: 'Skagen', multiline: true, rightComponent: right }, ''],
  ])('at its end stands %s', (_name, props, expected) => {
    render(<Input {...props} />);
    // With several lines the value is itself part of the frame's text content, so it is taken out
    // before comparing.
    expect(clearButton() ? 'clear' : frame().textContent?.replace('Skagen', '')).toBe(expected);
  });

  test('clearing tells the owner, empties the text and leaves the cursor in it', () => {
    const told: string[] = [];
    const field = (editable: boolean) => (
      <Input
        value="Skagen"
        editable={editable}
        onClear={() => told.push('cleared')}
        onChangeText={(changed) => told.push(`now "${changed}"`)}
      />
    );
    const { rerender } = render(field(false));
    // In a disabled field the button is drawn but tells the owner nothing.
    fireEvent.click(clearButton()!);
    expect(told).toEqual([]);

    rerender(field(true));
    fireEvent.click(frame());
    // `false` means that the default action was prevented: in a browser, pressing the mouse would
    // otherwise take the focus from the text.
    expect(fireEvent.mouseDown(clearButton()!)).toBe(false);
    fireEvent.click(clearButton()!);
    expect([told, document.activeElement]).toEqual([['cleared', 'now ""'], text()]);
  });

  // The alignment is that of the first keyboard: right for numbers, though the second one is for
  // text.
  test('a field stays numeric or not, whatever keyboard it gets later', () => {
    const { rerender } = render(<Input value="6" keyboardType="numeric" size="large" />);
    rerender(<Input value="6" keyboardType="default" size="large" />);
    expect([getComputedStyle(text()).textAlign, getComputedStyle(frame()).height]).toEqual(['right', '64px']);
  });
});

test('a text area is entered and left by its owner, and holds 2,000 characters', () => {
  const input = createRef<TextInput>();
  const area = (focused: boolean, maxLength?: number) => (
    <GorlinTextArea value="" size="large" focused={focused} inputRef={input} maxLength={maxLength} />
  );
  // The owner's `focused` alone moves the focus in and out; 50 replaces the usual limit of 2,000,
  // and the height is 108 although the size is large.
  const { rerender } = render(area(false));
  expect([text().getAttribute('maxlength'), getComputedStyle(frame()).height]).toEqual(['2000', '108px']);
  rerender(area(true, 50));
  expect([text().getAttribute('maxlength'), document.activeElement]).toEqual(['50', text()]);
  rerender(area(false));
  expect(document.activeElement).toBe(document.body);
});

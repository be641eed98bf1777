/*
 * Renders GorlinInput and GorlinTextFieldLayout and checks what a user would meet: computed
 * styles, roles and the focus. The helpers look the text box up anew at every call, so they stay
 * right after a rerender, but they need exactly one text box on the page. The fields are
 * controlled, so typing is played by a rerender with another `value`.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Text, type TextInput } from 'react-native';
import { describe, expect, test, vi } from 'vitest';
import { writtenColor } from '../testing/writtenColor';
import { gorlinLightTheme } from '../theme/themes';
import { GorlinInput } from './GorlinInput';
import { GorlinTextFieldLayout } from './GorlinTextFieldLayout';

const { NegativeTranslucentActive, NegativeTranslucentDefault, Base } = gorlinLightTheme.gorlinChips;
const text = () => screen.getByRole('textbox');
/**
 * Relies on the text box being a direct child of the frame; an element put between them would make
 * every check of the frame read the wrong one.
 */
const frame = () => getComputedStyle(text().parentElement!);
/**
 * The background tells the wrong look, because focus alone changes only the border.
 */
const isWrong = () => frame().backgroundColor === writtenColor(NegativeTranslucentActive.surface);

describe('input', () => {
  test('a text that is too short is told when the user has left it, until they come back', () => {
    const owner = { onFocus: vi.fn(), onBlur: vi.fn() };
    const field = (value: string) => (
      <GorlinInput value={value} minLength={3} minLengthErrorText="Three at least" {...owner} />
    );
    const { rerender } = render(field(''));
    fireEvent.focus(text());
    rerender(field('ab'));
    // Two of three characters, but the user is still in the field: no complaint yet, only the
    // thicker border of the focus.
    expect([isWrong(), frame().borderTopWidth]).toEqual([false, '2px']);

    fireEvent.blur(text());
    expect(isWrong()).toBe(true);
    // The status role is what lets a screen reader announce the line, so this checks more than
    // that the text is drawn.
    expect(screen.getByRole('status').textContent).toBe('Three at least');

    fireEvent.focus(text());
    // The value is still 'ab', so it is the focus alone that takes the complaint away.
    expect([isWrong(), screen.queryByRole('status')]).toEqual([false, null]);

    rerender(field('abc'));
    fireEvent.blur(text());
    expect([isWrong(), screen.queryByRole('status')]).toEqual([false, null]);
    // Two visits to the field, so the owner's handlers must have run twice each beside the
    // control's own.
    expect([owner.onFocus.mock.calls.length, owner.onBlur.mock.calls.length]).toEqual([2, 2]);
  });

  test.each([
    ['', Base.subOn],
    ['123', Base.subOn],
    ['1234', NegativeTranslucentDefault.on],
  ])('the counter of "%s" warns when the text is full', (value, color) => {
    // The rows of the table sit around the limit: 3 of 4 is still a hint, while 4 of 4 already has
    // the error colour, since the counter warns when the limit is reached and not only past it.
    render(<GorlinInput value={value} maxLength={4} maxLengthCounter />);
    expect(getComputedStyle(screen.getByText(`${value.length}/4`)).color).toBe(writtenColor(color));
    expect(text().getAttribute('maxlength')).toBe('4');
  });

  test('an error shows over the focus and over the look that the owner gives', () => {
    // The owner's blue must lose against the wrong look, while the width, which that look doesn't
    // set, must get through.
    render(<GorlinInput value="" errorLabel="Taken" style={{ backgroundColor: 'blue', width: 96 }} />);
    fireEvent.focus(text());
    const { borderTopWidth, width } = frame();
    // The border is 1px in spite of the focus, because `wrong` comes after `focused` in the
    // frame's styles.
    expect([isWrong(), borderTopWidth, width]).toEqual([true, '1px', '96px']);
    expect(screen.getByRole('status').textContent).toBe('Taken');
  });

  test('a press beside the text goes into it, and leaves a disabled field alone', () => {
    const input = createRef<TextInput>();
    const field = (editable: boolean) => (
      <GorlinInput ref={input} value="6" suffix={<Text>m</Text>} editable={editable} />
    );
    const { rerender } = render(field(false));
    fireEvent.click(screen.getByText('m'));
    // The body is the active element as long as nothing has the focus.
    expect(document.activeElement).toBe(document.body);
    // Text and suffix box are faded one by one, and the frame around them isn't.
    const faded = [text(), screen.getByText('m').parentElement!];
    expect(faded.map((element) => getComputedStyle(element).opacity)).toEqual(['0.4', '0.4']);

    rerender(field(true));
    fireEvent.click(screen.getByText('m'));
    expect(document.activeElement).toBe(text());
    // The owner's reference must be filled although the control keeps one of its own to the same
    // element.
    expect(input.current).toBe(text());
    // The browser would take the cursor out of the text before the press is over.
    expect(fireEvent.mouseDown(screen.getByText('m'))).toBe(false);
    // fireEvent returns false when a handler has prevented the default. On the text itself the
    // default must stay, since by it the browser places the cursor.
    expect(fireEvent.mouseDown(text())).toBe(true);
  });

  test('several lines grow with their text and have nothing before or after it', () => {
    render(<GorlinInput multiline value="" prefix={<Text>before</Text>} suffix={<Text>after</Text>} />);
    // The frame of several lines gets padding in place of a fixed height, hence 'auto' and 10px.
    expect([text().tagName, frame().height, frame().paddingTop]).toEqual(['TEXTAREA', 'auto', '10px']);
    expect([screen.queryByText('before'), screen.queryByText('after')]).toEqual([null, null]);
  });
});

// The two medium rows differ only in the right element, which decides between 12px and 16px at the
// sides. The large row keeps 16px with both ends taken.
test.each([
  ['large', true, '64px', '18px', '16px'],
  ['medium', true, '56px', '14px', '12px'],
  ['medium', false, '56px', '14px', '16px'],
  ['small', true, '48px', '10px', '12px'],
] as const)('a %s frame with something at both ends: %s', (size, isFull, height, above, beside) => {
  render(
    <GorlinTextFieldLayout
      size={size}
      LeftElement={<Text>left</Text>}
      RightElement={isFull && <Text>right</Text>}
    />,
  );
  const drawn = getComputedStyle(screen.getByText('left').parentElement!);
  expect([drawn.height, drawn.paddingTop, drawn.paddingLeft]).toEqual([height, above, beside]);
});

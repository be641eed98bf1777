/*
 * Tests the input and the ticker through what a user meets: visible lines, names, focus and
 * values. The field cases compare the lines that show under the input, along with whether they are
 * red. The ticker is mostly drawn inside a small owner that keeps its value, because it holds none
 * itself. The holding test runs on fake timers and ends with a ticker whose owner ignores it, to
 * see that unmounting stops the repetition.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef, useState } from 'react';
import { describe, expect, test, vi } from 'vitest';
import { hold, lift, passTime } from '@/design/testing/fingers';
import { writtenColor } from '@/design/testing/writtenColor';
import { lightTheme } from '../theme/paperThemes';
import { PaperInput, type PaperInputProps } from './PaperInput';
import { PaperInputTicker, type PaperInputTickerProps } from './PaperInputTicker';
import type { FieldHandle } from './PaperPureInput';

const red = writtenColor(lightTheme.colors.red);
/**
 * Hidden helper lines stay in the DOM to keep their place, so presence proves nothing; `closest`
 * finds the mark on the line itself or on an element around it.
 */
const isShown = (line: HTMLElement) => !line.closest('[aria-hidden="true"]');

describe('field', () => {
  const counted = { value: '12345', maxLength: 6, maxLengthCounter: true };
  // Each row pairs props with the lines expected to show, in order. Without a `maxLength` the
  // limit counts as 0, which hides the counter, and an `errorLabel` alone shows nothing until
  // `error` is set.
  const cases: [PaperInputProps, string[]][] = [
    [counted, ['5/6']],
    [{ ...counted, value: undefined }, ['0/6']],
    [{ ...counted, value: '123456' }, ['6/6 red']],
    [{ ...counted, maxLengthCounter: false }, []],
    [{ ...counted, maxLength: undefined }, []],
    [{ ...counted, hideHelperText: true, error: true, errorLabel: 'Taken' }, ['Taken red']],
    [{ errorLabel: 'Taken' }, []],
  ];
  test.each(cases)('with %o has %j under it', (props, lines) => {
    const { container } = render(<PaperInput label="Name" {...props} />);
    // The pattern keeps only the error text and counters such as 5/6, so the label and other texts
    // of the field don't get into the comparison.
    const texts = [...container.querySelectorAll<HTMLElement>('[dir]')]
      .filter((line) => /^(Taken|\d+\/\d+)$/.test(line.textContent) && isShown(line))
      .map((line) => `${line.textContent}${getComputedStyle(line).color === red ? ' red' : ''}`);
    expect(texts).toEqual(lines);
  });

  test('has the name of its label, and its reference gives and takes the focus', () => {
    const field = createRef<FieldHandle>();
    render(<PaperInput ref={field} label="Name" value="" />);
    const input = screen.getByRole('textbox', { name: 'Name' });
    act(() => field.current?.focus());
    expect(document.activeElement).toBe(input);
    act(() => field.current?.blur());
    expect(document.activeElement).not.toBe(input);
  });
});

/**
 * Stands in for the owner: it feeds each reported text back as the value. Its own `onChangeText`
 * comes after the spread, so one given in the props would not be called.
 */
const Ticker = ({ value: first = '', ...props }: Partial<PaperInputTickerProps>) => {
  const [value, setValue] = useState(first);
  return <PaperInputTicker {...props} value={value} onChangeText={setValue} />;
};

describe('ticker', () => {
  // The backslash is needed because a bare + is a quantifier in a pattern. The minus is the
  // typographic one that the button's label uses, not a hyphen.
  const press = (sign: string) =>
    fireEvent.click(screen.getByRole('button', { name: new RegExp(`^\\${sign}`) }));
  const value = () => screen.getByRole<HTMLInputElement>('textbox').value;

  // The rows cover an empty text counting as 0, the floor at 0 and its lifting, rounding to the
  // decimals in use (0.2 + 0.1 gives 0.3), a unit that is dropped after the number, and a value so
  // large that it is written with an exponent.
  test.each([
    ['', '+', {}, '0.1'],
    ['', '−', {}, '0'],
    ['0', '−', { negative: true }, '-0.1'],
    ['0.2', '+', {}, '0.3'],
    ['7.25 kn', '+', { step: 0.5 }, '7.75'],
    ['1e21', '+', { step: 1 }, '1e+21'],
  ])('%j and a press on %s', (first, sign, props, expected) => {
    render(<Ticker value={first} {...props} />);
    press(sign);
    expect(value()).toBe(expected);
  });

  test('steps while a button is held, and stops when it is let go or its screen goes', async () => {
    vi.useFakeTimers();
    render(<Ticker value="1" step={1} />);
    const plus = screen.getByTestId('OrvaneRoutesSaveRoute/PLUS_BUTTON');
    hold(plus);
    // Long enough for the hold to count as a long press. Counting starts only afterwards, so the
    // test doesn't depend on when exactly the repetition began.
    await passTime(600);
    const before = Number(value());
    // A step at a time: each one starts from what the last one made.
    for (let step = 0; step < 10; step++) await passTime(20);
    // Ten waits of 20 ms match the default `repeatTime`, hence exactly ten steps of 1.
    expect(Number(value()) - before).toBe(10);
    lift(plus);
    const after = value();
    await passTime(500);
    expect(value()).toBe(after);

    const onChangeText = vi.fn();
    const deaf = render(<PaperInputTicker value="5" onChangeText={onChangeText} />);
    // The first ticker is still mounted, so the button is sought inside this container; a search
    // of the whole screen would find two.
    hold(deaf.container.querySelector('[data-testid$="/PLUS_BUTTON"]')!);
    await passTime(1000);
    // The button is never let go here, so only the cleanup at unmounting can end the calls. Before
    // that, each tick reported '5.1', because the value stayed at '5'.
    deaf.unmount();
    const { length } = onChangeText.mock.calls;
    expect(length).toBeGreaterThan(10);
    expect(new Set(onChangeText.mock.calls.flat())).toEqual(new Set(['5.1']));
    await passTime(1000);
    expect(onChangeText).toHaveBeenCalledTimes(length);
  });
});

/*
 * Drives the sliders with fingers, keys and clicks, and checks what the owner is told and where
 * the parts are drawn. Most tests start from draw, which lays the frame out so that one point of
 * travel is one value from 0 to 100, and collects the callbacks in one list.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';
import { hold, lift } from '../testing/fingers';
import { layOut } from '../testing/layOut';
import { writtenColor } from '../testing/writtenColor';
import { gorlinLightTheme } from '../theme/themes';
import { GorlinSlider, type GorlinSliderProps } from './GorlinSlider';
import { GorlinSliderWithDescription } from './GorlinSliderWithDescription';

const { BrandPrincipleDefault } = gorlinLightTheme.gorlinChips;

/** A slider whose track is 100 points long between the middles of the thumbs at its ends. */
const draw = (props: Partial<GorlinSliderProps>) => {
  // One list for all three callbacks, so that their order is checked along with their values.
  const calls: unknown[] = [];
  const note = (name: string) => (value: unknown) => calls.push([name, value]);
  const { container } = render(
    <GorlinSlider
      min={0}
      max={100}
      step={10}
      value={50}
      onSlidingStart={note('start')}
      onChange={note('change')}
      onSlidingComplete={note('end')}
      {...props}
    />,
  );
  const frame = container.firstElementChild!.firstElementChild!;
  // The slider learns its length only from the layout, so this comes before any finger. Of the 132
  // points, 32 are the thumb's own width, which leaves 100 to travel.
  layOut(frame, 132);
  return { calls, frame };
};

/**
 * The ring of a thumb has this background only while the thumb is active and not disabled.
 */
const isLit = (thumb: Element) =>
  [...thumb.querySelectorAll('*')].some(
    (part) => getComputedStyle(part).backgroundColor === writtenColor(BrandPrincipleDefault.surface),
  );

/** Where a finger meets the thumb on this value. */
const placeOf = (value: number) => 16 + value;

test('a drag tells the value from before it, each step, and where it ends; the thumb is lit meanwhile', () => {
  const { calls, frame } = draw({});
  // The finger takes the thumb at 50 and goes 22 further; 72 is rounded to the nearest step, 70.
  // Values that stay the same are not reported again, hence a single change.
  hold(frame, 22, placeOf(50));
  expect(isLit(screen.getByRole('slider'))).toBe(true);
  lift(frame);
  expect(isLit(screen.getByRole('slider'))).toBe(false);
  expect(calls).toEqual([
    ['start', 50],
    ['change', [70]],
    ['end', [70]],
  ]);
});

test('a disabled slider moves by no finger and no key', () => {
  const { calls, frame } = draw({ disabled: true });
  hold(frame, 22, placeOf(50));
  lift(frame);
  // The key is dropped before it becomes steps, so not even a start is told.
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' });
  expect(calls).toEqual([]);
});

test('a phone hears the place of a thumb, and an exploring finger finds it', () => {
  // Set before drawing, because ThumbHandle chooses its values by platform as it renders. On a
  // phone 2.5 out of 10 is told as 25 out of 100.
  const system = vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  draw({ min: 0, max: 10, step: 0.5, value: 2.5 });
  const thumb = screen.getByRole('slider');
  const { ariaValueMin, ariaValueMax, ariaValueNow } = thumb;
  expect([ariaValueMin, ariaValueMax, ariaValueNow]).toEqual(['0', '100', '25']);
  // The platform is shared by the whole file, and the tests below expect the web again.
  system.mockRestore();
});

test('of two thumbs the one under the finger moves, as far as the other', () => {
  const { calls, frame } = draw({ value: [20, 60], accessibilityLabel: 'Wind' });
  // From 20 the finger goes 70 to the right, which would be 90, but the other thumb stops it at
  // 60.
  hold(frame, 70, placeOf(20));
  expect(screen.getAllByRole('slider').map(isLit)).toEqual([true, false]);
  lift(frame);
  expect(calls.at(-1)).toEqual(['end', [60, 60]]);
  expect(screen.getAllByRole('slider').map((thumb) => thumb.ariaLabel)).toEqual(['Wind, From', 'Wind, To']);
});

/** The left edges of what is drawn on the track, and how far each is moved to the right of its place. */
const marks = (frame: Element) =>
  [...frame.querySelectorAll('*')]
    .map((part) => getComputedStyle(part))
    .filter(({ width, borderTopWidth }) => width === '16px' && borderTopWidth === '2px')
    .map(({ left, marginLeft }) => [left, marginLeft]);

test.each<[string, Partial<GorlinSliderProps>, string[][]]>([
  [
    'several',
    { trackMarks: [0, 50, 100] },
    [
      ['0%', '0px'],
      ['50%', '8px'],
      ['100%', '16px'],
    ],
  ],
  ['a lone zero', { min: -50, max: 50, value: 0, trackMarks: [0] }, [['50%', '16px']]],
  ['those of a range', { value: [20, 60], trackMarks: [0, 100] }, []],
])('marks lie under the middle of the thumb, and end with the track: %s', (_name, props, places) => {
  // The last mark is moved by 16 points, a zero before it by none and others by 8. A lone zero is
  // the last mark too, and that rule comes first. With two thumbs no marks are drawn.
  expect(marks(draw(props).frame)).toEqual(places);
});

test('a slider from zero is filled between zero and its thumb, and marks zero above and below', () => {
  // The range is 120 long: zero lies 30 from its start, at 25%, and the thumb 60 from it, at 50%.
  // The fill's right edge is counted from the other end, so it is 50% as well.
  const { frame } = draw({ min: -30, max: 90, value: 30, startFromZero: true });
  const parts = [...frame.querySelectorAll('*')].map((part) => getComputedStyle(part));
  const { subOn } = gorlinLightTheme.gorlinChips.UI1Default;
  const filled = parts.filter(({ backgroundColor }) => backgroundColor === writtenColor(subOn));
  expect(filled.map(({ left, right }) => [left, right])).toEqual([['25%', '50%']]);
  expect(parts.filter(({ width }) => width === '2px').map(({ left }) => left)).toEqual(['25%', '25%']);
});

test('a described slider reports a number, and has an action only if it does something', () => {
  const onChange = vi.fn();
  const slider = {
    title: 'Boat length',
    min: 1,
    max: 100,
    step: 1,
    value: 10,
    valueToDisplay: '10 m',
    onChange,
  };
  // A label without a handler draws no button.
  const { rerender } = render(<GorlinSliderWithDescription {...slider} actionLabel="Reset" />);
  expect(screen.queryByRole('button')).toBeNull();
  const thumb = screen.getByRole('slider', { name: 'Boat length' });
  expect(thumb.getAttribute('aria-valuetext')).toBe('10 m');
  fireEvent.keyDown(thumb, { key: 'ArrowRight' });
  // The outer lists are the calls and their arguments: one call, with the number 11 and not a
  // list.
  expect(onChange.mock.calls).toEqual([[11]]);
  const reset = vi.fn();
  rerender(<GorlinSliderWithDescription {...slider} actionLabel="Reset" secondaryActionHandler={reset} />);
  fireEvent.click(screen.getByRole('button', { name: 'Reset' }));
  expect(reset).toHaveBeenCalledTimes(1);
});

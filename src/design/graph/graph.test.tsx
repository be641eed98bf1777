/*
 * Checks the pure arithmetic on windows, series and axis times first, then rendered graphs. Two of
 * the rendered tests use `Owner`, which keeps the window in state: a key press goes through the
 * graph's handlers to `setWindow` and comes back as new props before the next reading. They read
 * the slider's value text, the line's path and the transform of its picture.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { describe, expect, test, vi } from 'vitest';
import { roundTimes, TimeAxis } from './GraphAxes';
import { GraphLine } from './GraphLine';
import { GraphMarker } from './GraphMarker';
import { thinOut, valueAt, valuesOf } from './series';
import { TimeGraph } from './TimeGraph';
import { cursorOf, moveWindow, scaleWindow, type TimeWindow } from './timeWindow';

const HOUR = 3_600_000;
/**
 * Months count from 0, so 5 is June.
 */
const MIDNIGHT = Date.UTC(2026, 5, 9);

describe('the window', () => {
  const reach = { from: 0, to: 1000 };

  // The cursor starts at 200 and is held within 0 to 1000, while the edges may pass it. By -900 it
  // stops at 0, a step of -200, which gives -100 to 100. An infinite step ends at the limit in the
  // same way.
  test.each([
    [50, { from: 150, to: 350 }],
    [-900, { from: -100, to: 100 }],
    [Number.POSITIVE_INFINITY, { from: 900, to: 1100 }],
  ])('moved by %d, its middle stays with the measurements', (by, moved) => {
    expect(moveWindow({ from: 100, to: 300 }, reach, by)).toEqual(moved);
  });

  // The length is 200. Divided by 100 it would be 2, so the smallest, 30, holds: 15 on each side
  // of 200. Divided by 0.01 it would be 20000, so the length of the reach, 1000, holds.
  test.each([
    [2, { from: 150, to: 250 }],
    [100, { from: 185, to: 215 }],
    [0.01, { from: -300, to: 700 }],
  ])(
    'at %d times its scale it shows no less than the smallest, no more than all, and the same cursor',
    (scale, scaled) => {
      expect(scaleWindow({ from: 100, to: 300 }, reach, scale, 30)).toEqual(scaled);
    },
  );
});

describe('a series', () => {
  const points = [
    { time: 100, value: 4 },
    { time: 200, value: 6 },
  ];

  test.each([
    [0, 4],
    [100, 4],
    [150, 5],
    [200, 6],
    [900, 6],
  ])('has at %i the value %i', (time, value) => {
    expect(valueAt(points, time)).toBe(value);
  });

  test('needs room around equal values, and none is no error', () => {
    // The slice leaves only the value 6, which is widened by 1 each way; otherwise the height of a
    // value would be a division by zero.
    expect([valuesOf(points), valuesOf(points.slice(1)), valuesOf([])]).toEqual([
      [4, 6],
      [5, 7],
      [0, 1],
    ]);
    expect(valueAt([], 100)).toBeUndefined();
  });

  test('of many points keeps every peak, and what leads to the edges', () => {
    const many = Array.from({ length: 10_000 }, (_, time) => ({
      time,
      value: time === 5003 ? 50 : time % 2,
    }));
    // 8000 ms on 400 columns make 20 points a column. The neighbours at 999 and 9001 fall into
    // columns -1 and 400, so there are 402 columns with at most two points each.
    const seen = thinOut(many, { from: 1000, to: 9000 }, 400);
    expect(seen.length).toBeLessThanOrEqual(2 * 402);
    expect(valuesOf(seen)).toEqual([0, 50]);
    expect([seen[0]!.time, seen.at(-1)!.time]).toEqual([999, 9001]);
    expect(seen.every(({ time }, index) => index === 0 || time > seen[index - 1]!.time)).toBe(true);
  });
});

// The offset is in minutes: 330 ahead of UTC, half past midnight in UTC is six o'clock on that
// clock, so the round times lie half an hour off.
test.each([
  ['UTC', 0, [0, 6, 12, 18, 24]],
  ['a clock half an hour off', 330, [0.5, 6.5, 12.5, 18.5]],
])('times on the axis are round by %s', (_name, utcOffset, hours) => {
  const times = roundTimes({ from: MIDNIGHT, to: MIDNIGHT + 24 * HOUR }, 4, utcOffset);
  expect(times.map((time) => (time - MIDNIGHT) / HOUR)).toEqual(hours);
});

const points = Array.from({ length: 500 }, (_, index) => ({ time: index * HOUR, value: index % 7 }));
const onRelease = vi.fn();

/**
 * 100 hours on 400 points make 4 points an hour, with the cursor at 50 h. The reach ends at 499 h,
 * the time of the last of the 500 points.
 */
const Owner = () => {
  const [window, setWindow] = useState<TimeWindow>({ from: 0, to: 100 * HOUR });
  const cursor = cursorOf(window);
  return (
    <TimeGraph
      width={400}
      height={200}
      window={window}
      reach={{ from: 0, to: 499 * HOUR }}
      smallestWindow={HOUR}
      values={[0, 6]}
      onWindowChange={setWindow}
      onRelease={onRelease}
      aria-valuetext={`${cursor / HOUR} h`}
    >
      <GraphLine points={points} color="blue" />
      <TimeAxis ticks={[0, 100 * HOUR]} label={(time) => `at ${time / HOUR}`} />
      <GraphMarker time={20 * HOUR} value={3} lineColor="red" />
    </TimeGraph>
  );
};

describe('a graph', () => {
  const press = (key: string) => fireEvent.keyDown(screen.getByRole('slider'), { key });
  const reading = () => screen.getByRole('slider').getAttribute('aria-valuetext');

  test('is moved and stretched by keys, and tells where it was left', () => {
    render(<Owner />);
    press('ArrowRight');
    // One arrow is a tenth of the window, 10 hours, so the cursor goes from 50 h to 60 h.
    expect([reading(), onRelease.mock.lastCall]).toEqual(['60 h', [{ from: 10 * HOUR, to: 110 * HOUR }]]);
    expect([screen.queryByText('at 0'), screen.queryByText('at 100')]).toEqual([null, expect.anything()]);
    press('+');
    expect(reading()).toBe('60 h');
    press('End');
    expect(reading()).toBe('499 h');
  });

  test('shows what lasted no time', () => {
    // The empty window is widened to a minute. All 2000 points share one column there, so only the
    // highest and the lowest stay: one M and one L in the path.
    const atOnce = Array.from({ length: 2000 }, (_, value) => ({ time: MIDNIGHT, value }));
    const { container } = render(
      <TimeGraph width={400} height={200} window={{ from: MIDNIGHT, to: MIDNIGHT }} values={[0, 1999]}>
        <GraphLine points={atOnce} color="blue" />
      </TimeGraph>,
    );
    expect(container.querySelector('path')!.getAttribute('d')).toMatch(/^M[\d.,]+L[\d.,]+$/);
  });

  test('draws its lines anew only after half a window of travel', () => {
    const { container } = render(<Owner />);
    const shape = () => container.querySelector('path')!.getAttribute('d');
    const before = shape();
    const picture = container.querySelector('svg')!.parentElement!;
    const places = new Set([picture.style.transform]);
    // Half a window is 50 hours. Four steps bring the start to 40 h, still in the first half, so
    // the drawn stretch stays 0 to 150 h and only the transform changes. The fifth reaches 50 h,
    // and 50 to 200 h is drawn.
    for (let step = 0; step < 4; step += 1) {
      press('ArrowRight');
      places.add(picture.style.transform);
    }
    expect([places.size, shape() === before]).toEqual([5, true]);
    press('ArrowRight');
    expect(shape()).not.toBe(before);
  });
});

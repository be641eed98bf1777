import { afterEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { getHeaderHeightWithPadding } from './layout';
import { getInitialSnapIndex, getSheetOffset, getSnapPoints, type SnapPoint } from './snapPoints';

let run: Run;
afterEach(() => run.end());

it.each<
  [
    what: string,
    os: 'ios' | 'android',
    layout: [boolean, boolean, boolean, number?, boolean?],
    points: SnapPoint[],
  ]
>([
  ['portrait, may cover', 'android', [false, false, true, 34], [164, 265, '66%', '100%']],
  ['portrait, may not cover', 'android', [false, false, false, 34], [164, 265, '66%']],
  ['portrait, under large buttons', 'android', [false, false, false, 34, true], [186, 265, '66%']],
  ['landscape', 'android', [true, false, true, 21], [146, 146, '100%']],
  ['landscape', 'ios', [true, false, true, 21], [146, 146, '90%']],
  ['landscape with a low inset', 'ios', [true, false, true, 10], [135, 135, '90%']],
  ['landscape on a tablet', 'ios', [true, true, false], [140, 265, '90%']],
])(
  'the sheet rests in %s on %s',
  async (_what, os, [isLandscape, isTablet, canCover, bottom, hasHighBar], points) => {
    run = await Run.start({ prepare: (phone) => Object.assign(phone.scripted, { os }) });
    expect(
      getSnapPoints(
        isLandscape,
        isTablet,
        canCover,
        bottom === undefined ? undefined : { bottom },
        hasHighBar,
      ),
    ).toEqual(points);
  },
);

it('begins at the peek where no other point is asked for', () => {
  expect(['COVER', 'BOTTOM', undefined, 'ELSEWHERE'].map(getInitialSnapIndex)).toEqual([3, 0, 1, 1]);
});

it.each([
  [true, 'ios', 100],
  [false, 'ios', 78],
  [false, 'android', 62],
] as const)('the header with a notch: %s, on %s, is %d points high', async (hasNotch, os, height) => {
  run = await Run.start({ prepare: (phone) => Object.assign(phone.scripted, { os, hasNotch }) });
  expect(getHeaderHeightWithPadding()).toBe(height);
});

it.each<[what: string, index: number, isLandscape: boolean, offset: number | undefined]>([
  ['its peek', 1, false, 205],
  ['two thirds of the screen', 2, false, 468],
  ['the whole screen', 3, false, undefined],
  ['the side of the chart', 2, true, undefined],
])('a sheet over %s', (_what, index, isLandscape, offset) => {
  const surroundings = { isLandscape, screenHeight: 800, topPartHeight: 60 };
  expect(getSheetOffset([130, 265, '66%', '100%'], index, surroundings)).toBe(offset);
});

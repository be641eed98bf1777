import { expect, it, vi } from 'vitest';
import { compass } from './browser';
import { headingOf, onPicture } from './headings';

it.each([
  ['held upright', { trueHeading: 42, magHeading: 40 }, 0, 42],
  ['held sideways', { trueHeading: 42, magHeading: 40 }, 90, 132],
  ['turned the other way', { trueHeading: 120, magHeading: 118 }, 270, 30],
  ['just west of north, where variation is west', { trueHeading: -7.5, magHeading: 5 }, 0, 352.5],
  ['without a variation', { trueHeading: -1, magHeading: 5 }, 0, 5],
])('points on a phone %s where its picture does', (_, reading, turn, heading) =>
  expect(onPicture(headingOf(reading), turn)).toBe(heading),
);

it('points in a browser where the page does, also after the device was turned', () => {
  const readings: number[] = [];
  const stop = compass.watch(5, (heading) => readings.push(heading));
  for (const angle of [0, 90]) {
    vi.stubGlobal('screen', { orientation: { angle } });
    window.dispatchEvent(Object.assign(new Event('deviceorientationabsolute'), { alpha: 330 }));
  }
  stop();
  expect(readings).toEqual([30, 120]);
});

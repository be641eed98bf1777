/*
 * Checks that the window's size alone decides both how it lies and whether it counts as a
 * tablet's. An iPad's half of 585 by 820 is higher than wide, so it is upright although the iPad
 * lies on its side.
 */
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { byWindow as deviceByWindow } from '../device/byWindow';
import { byWindow } from './byWindow';

it.each([
  ['an iPad on its side', 1180, 820, 'LANDSCAPE-LEFT', true],
  ['its half', 585, 820, 'PORTRAIT', false],
  ['a narrow window beside another application', 320, 820, 'PORTRAIT', false],
  ['a phone on its side', 844, 390, 'LANDSCAPE-LEFT', false],
])('lays out %s by the shape of the window', async (_, width, height, held, isTablet) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height, scale: 2, fontScale: 1 });
  expect(await byWindow.initial()).toBe(held);
  expect([deviceByWindow.isTablet(), deviceByWindow.screenSize()]).toEqual([isTablet, { width, height }]);
});

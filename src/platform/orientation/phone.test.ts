/*
 * Checks orientation and tablet's room against two sources of size: the window, whose dimensions
 * are mocked, and the root view, which is laid out by hand. Both feed the same orientationIn, so
 * only the size they give makes a difference.
 */
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { byRootView, byWindow } from '../device/room';
import { hasTabletsRoom } from '../device/tabletsRoom';
import { rootView } from '../root/rootView';
import { orientationIn } from './phone';

it.each([
  ['an iPad on its side', 1180, 820, 'LANDSCAPE-LEFT', true],
  ['its half', 585, 820, 'PORTRAIT', false],
  ['a narrow window beside another application', 320, 820, 'PORTRAIT', false],
  ['a phone on its side', 844, 390, 'LANDSCAPE-LEFT', false],
])('lays out %s by the shape of the window', async (_, width, height, held, isTablet) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height, scale: 2, fontScale: 1 });
  expect(await orientationIn(byWindow).initial()).toBe(held);
  expect([hasTabletsRoom(byWindow.size()), byWindow.size()]).toEqual([isTablet, { width, height }]);
});

// Subscribes before the first layout, since only later changes are told.
it('lays out an Android by what it has of the screen, also when that changes', () => {
  const heard: string[] = [];
  const stop = orientationIn(byRootView).subscribe((held) => heard.push(held));
  const isTablet = (width: number, height: number) => {
    // The system names a place, too.
    const layout = { x: 0, y: 0, width, height };
    rootView.layOut(layout);
    expect(byRootView.size()).toEqual({ width, height });
    return hasTabletsRoom(byRootView.size());
  };
  // Unfolded, on its side; half of that beside another application; folded; and half of that.
  expect([isTablet(841, 701), isTablet(420, 701), isTablet(360, 880), isTablet(360, 320)]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  // Four layouts bring three reports: from 420 by 701 to 360 by 880 the window stays upright, so
  // nothing is told. Half of the folded one, 360 by 320, is wide again.
  expect(heard.slice(-3)).toEqual(['LANDSCAPE-LEFT', 'PORTRAIT', 'LANDSCAPE-LEFT']);
  stop();
});

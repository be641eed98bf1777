import { act, cleanup, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getBottomSheetOffset } from '@/chart/modes/bottomSheetState';
import { setMapOverlayActivity, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { setScreenOrientation } from '@/core/deviceState/screen';
import { useSheet } from './useSheet';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const INSETS = { top: 0, bottom: 0 };
/** A sheet that is where it was last sent, or where a finger has left it. */
const start = () => {
  const { result, rerender } = renderHook(() => useSheet(INSETS), {
    wrapper: ({ children }) => <Provider store={run.store}>{children}</Provider>,
  });
  let isRising = false;
  let place = 0;
  // The sheet may hold on to what it was given first.
  const { onMove } = result.current;
  const leaveAt = (index: number) => {
    if (index !== place) {
      place = index;
      onMove(index);
    }
  };
  const snapToIndex = vi.fn((index: number) => {
    if (!isRising) leaveAt(index);
  });
  const unused = vi.fn();
  result.current.sheet.current = {
    snapToIndex,
    snapToPosition: unused,
    expand: unused,
    collapse: unused,
    close: unused,
    forceClose: unused,
  };
  const movesOf = (change: () => unknown) => {
    snapToIndex.mockClear();
    act(() => void change());
    return snapToIndex.mock.calls.flat();
  };
  return {
    leaveAt: (index: number) => act(() => leaveAt(index)),
    after: (action: Parameters<Run['store']['dispatch']>[0]) => movesOf(() => run.store.dispatch(action)),
    /** A sheet that is still on its way up for the first mode hears nothing of the next ones. */
    riseThrough: (modes: RootMode[], reached: number) => {
      isRising = true;
      for (const mode of modes) {
        act(() => void run.store.dispatch(setMapOverlayRootMode(mode)));
      }
      isRising = false;
      return movesOf(() => onMove(reached));
    },
    /** Still at its last heights, of which there were fewer. */
    refuseOnce: () =>
      snapToIndex.mockImplementationOnce(() => {
        throw new Error('out of the provided snap points range');
      }),
    /** Half of a phone may go to another application. */
    resize: (height: number) => {
      run.phone.scripted.screen = { width: 390, height };
      rerender();
    },
    moveTo: (index: number) => movesOf(() => result.current.moveBottomSheetToIndex(index)),
    toggle: () => movesOf(() => result.current.moveBottomSheetToIndex(0, true)),
  };
};

it('goes where a new mode wants it, and stays up when only the activity changes', () => {
  const sheet = start();
  sheet.leaveAt(2);
  expect(sheet.after(setMapOverlayActivity(ACTIVITY.PLAN))).toEqual([]);
  sheet.leaveAt(0);
  expect(sheet.after(setMapOverlayActivity(ACTIVITY.NAVIGATE))).toEqual([2]);
  expect(sheet.after(setMapOverlayRootMode(ROOT_MODE.DEPTH_SHADING_COLORS))).toEqual([1]);
  sheet.leaveAt(2);
  expect(sheet.after(setScreenOrientation('LANDSCAPE-LEFT'))).toEqual([1]);
});

it('goes on to where the next mode wants it, unless a hand has taken it before', () => {
  const modes = [ROOT_MODE.DEPTH_SHADING_COLORS, ROOT_MODE.FULL_INSPECTOR];
  const sheet = start();
  const hide = () => sheet.after(setMapOverlayRootMode(ROOT_MODE.MINI_INSPECTOR));
  hide();
  expect(sheet.riseThrough(modes, 1)).toEqual([2]);
  hide();
  expect(sheet.riseThrough(modes, 0)).toEqual([]);
});

it('opens and closes by one press, and tells the camera where it rests', () => {
  const sheet = start();
  sheet.leaveAt(2);
  expect(getBottomSheetOffset(run.state)).toBe(528);
  expect(sheet.toggle()).toEqual([0]);
  expect(getBottomSheetOffset(run.state)).toBe(130);
  expect(sheet.toggle()).toEqual([2]);
  sheet.resize(400);
  expect(getBottomSheetOffset(run.state)).toBe(264);
});

it('covers the screen where there is such a height, and goes as high as it can elsewhere', () => {
  const sheet = start();
  sheet.after(setMapOverlayRootMode(ROOT_MODE.ROUTE_EDIT_LOCATION_SBC));
  expect(sheet.moveTo(3)).toEqual([3]);
  sheet.after(setScreenOrientation('LANDSCAPE-LEFT'));
  expect(sheet.moveTo(3)).toEqual([2]);
});

it('waits for a sheet that does not know yet how high it can go, and goes where it was sent last', async () => {
  const sheet = start();
  sheet.after(setMapOverlayRootMode(ROOT_MODE.ROUTE_EDIT_LOCATION_SBC));
  sheet.refuseOnce();
  expect(sheet.moveTo(3)).toEqual([3]);
  await act(() => vi.advanceTimersByTimeAsync(32));
  // From the highest of all; from any other it would go down.
  expect(sheet.toggle()).toEqual([2]);
});

it.each([1, 2])('tells the camera what it covers after a turn from height %d', (index) => {
  const sheet = start();
  sheet.after(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR));
  sheet.leaveAt(1);
  sheet.after(setScreenOrientation('LANDSCAPE-LEFT'));
  sheet.leaveAt(index);
  sheet.after(setScreenOrientation('PORTRAIT'));
  expect(getBottomSheetOffset(run.state)).toBe(528);
});

import type BottomSheet from '@gorhom/bottom-sheet';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { mapEvents } from '@/chart/mapEvents';
import { setOffset } from '@/chart/modes/bottomSheetState';
import { handleAnimatedButtonState } from '@/chart/modes/listModes';
import { getMapOverlayActivity, getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetMoves } from '@/chart/modes/sheetRow';
import { getInitialSnapIndex, getSheetOffset, getSnapPoints } from '@/chart/modes/snapPoints';
import { getIsLandscape, getIsTablet } from '@/core/deviceState/screen';
import { store } from '@/core/store/holder';
import { getSheetRow } from './bottomSheetConfig';
import { realHeight } from './sheetStyles';

/** The index of the height that a sheet takes two thirds of the screen with. */
export const TOP_INDEX = 2;

interface Insets {
  top: number;
  bottom: number;
}

/** Where the sheet stands, and what moves it: the user's finger, the parts in it, and each change of the mode. */
export const useSheet = (insets: Insets) => {
  const rootMode = useSelector(getMapOverlayRootMode);
  const activity = useSelector(getMapOverlayActivity);
  const isLandscape = useSelector(getIsLandscape);
  const isTablet = useSelector(getIsTablet);
  const row = getSheetRow(rootMode, activity);
  const { canCover = false, hasHighBar } = row;
  const hasTopPart = Boolean(row.TopComponent);
  const hasSheet = Boolean(row.PeekComponent || row.Content);
  const initialIndex = getInitialSnapIndex(row.initialSnap);
  const firstIndex = isLandscape ? TOP_INDEX : initialIndex;

  const sheet = useRef<BottomSheet>(null);
  const snapIndex = useRef(firstIndex);
  const topPartHeight = useRef(0);
  /** A sheet that has just come, which doesn't hear yet where a press or another mode wants it. */
  const rising = useRef<{ to: number; next?: number }>(undefined);
  // Until a sheet reports, everything stands as if it were out of sight.
  const position = useSharedValue(realHeight());
  const [isBelowTop, setIsBelowTop] = useState(true);
  const { bottom } = insets;
  const snapPoints = useMemo(
    () => getSnapPoints(isLandscape, isTablet, canCover, { bottom }, hasHighBar),
    [isLandscape, isTablet, canCover, bottom, hasHighBar],
  );

  // The sheet may report by the function of an earlier drawing.
  const surroundings = useRef({ isLandscape, snapPoints, hasTopPart });
  useEffect(() => {
    surroundings.current = { isLandscape, snapPoints, hasTopPart };
  }, [isLandscape, snapPoints, hasTopPart]);

  const settle = useCallback((index: number) => {
    snapIndex.current = index;
    setIsBelowTop(index < TOP_INDEX);
    handleAnimatedButtonState(index);
    const now = surroundings.current;
    const offset = getSheetOffset(now.snapPoints, index, {
      isLandscape: now.isLandscape,
      screenHeight: realHeight(),
      topPartHeight: now.hasTopPart ? topPartHeight.current : 0,
    });
    if (offset !== undefined) {
      store().dispatch(setOffset(offset));
    }
  }, []);
  /** The sheet hears of other heights a moment after us, and throws when it is sent to one that it doesn't know. */
  const wanted = useRef(firstIndex);
  const snapTo = useCallback((index: number) => {
    wanted.current = index;
    const move = () => {
      if (wanted.current !== index) return;
      try {
        sheet.current?.snapToIndex(index);
      } catch {
        requestAnimationFrame(move);
      }
    };
    move();
  }, []);
  const onMove = useCallback(
    (index: number) => {
      settle(index);
      const { to, next = to } = rising.current ?? {};
      rising.current = undefined;
      if (index === to && next !== undefined && next !== to) {
        snapTo(next);
      }
    },
    [settle, snapTo],
  );

  const last = useRef({ rootMode, isLandscape, hasSheet: false });
  const mode = rootMode === ROOT_MODE.ACTIVITY ? activity : rootMode;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the sheet moves when one of these changes, and only then
  useEffect(() => {
    const isOtherPlace = last.current.rootMode !== rootMode || last.current.isLandscape !== isLandscape;
    const leavesActivity = rootMode === ROOT_MODE.ACTIVITY && snapIndex.current !== TOP_INDEX;
    if (isOtherPlace || leavesActivity || snapPoints[snapIndex.current] === undefined) {
      snapTo(initialIndex);
      if (last.current.hasSheet && hasSheet && snapIndex.current === initialIndex) {
        // It has nothing to report, but may cover more of the chart now, or less.
        settle(initialIndex);
      }
    }
    if (!last.current.hasSheet) {
      rising.current = hasSheet ? { to: firstIndex } : undefined;
    } else if (rising.current) {
      rising.current.next = initialIndex;
    }
    last.current = { rootMode, isLandscape, hasSheet };
  }, [mode, isLandscape, canCover]);

  // In a lower window it covers less, at the same share of that.
  const height = realHeight();
  const settledHeight = useRef(height);
  useEffect(() => {
    if (settledHeight.current !== height && last.current.hasSheet) settle(snapIndex.current);
    settledHeight.current = height;
  }, [height, settle]);

  const moveBottomSheetToIndex: SheetMoves['moveBottomSheetToIndex'] = useCallback(
    (height = 0, toggle = false) => {
      const toggled = snapIndex.current === initialIndex ? 0 : initialIndex;
      // On its side a screen has no height at which a sheet covers everything.
      const index = Math.min(toggle ? toggled : height, snapPoints.length - 1);
      if (rising.current) {
        rising.current.next = index;
      }
      snapTo(index);
    },
    [initialIndex, snapPoints, snapTo],
  );
  useEffect(() => {
    const subscription = mapEvents.addListener('onSheetWanted', moveBottomSheetToIndex);
    return () => {
      subscription.remove();
    };
  }, [moveBottomSheetToIndex]);

  return {
    row,
    rootMode,
    isLandscape,
    isTablet,
    sheet,
    snapPoints,
    position,
    firstIndex,
    isBelowTop,
    onMove,
    onTopPartHeight: (height: number) => {
      topPartHeight.current = height;
    },
    moveBottomSheetToIndex,
  };
};

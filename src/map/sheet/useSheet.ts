import type BottomSheet from '@gorhom/bottom-sheet';
import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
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

/** Frames within which a sheet hears of its new room. One that reaches the top of the screen shows no sign of it. */
const HEARING = 10;
/** Milliseconds after which it has come to rest. */
const SETTLED = 500;

/**
 * Keeps the sheet where it stands while another screen covers the map. A browser takes all height from a covered
 * screen: there every height of the sheet is the same, and it comes back on its lowest.
 */
export const useCoveredSheet = (
  sheet: RefObject<BottomSheet | null>,
  snapIndex: RefObject<number>,
  position: SharedValue<number>,
) => {
  /** Known at once; the state follows with the next drawing. */
  const isAway = useRef(false);
  const [isCovered, setIsCovered] = useState(false);
  const hasReported = useRef(true);

  const onRoomHeight = useCallback(
    (height: number) => {
      const comeBack = (patience: number) => {
        if (sheet.current && position.value === 0 && patience > 0) {
          requestAnimationFrame(() => comeBack(patience - 1));
          return;
        }
        isAway.current = false;
        const index = snapIndex.current;
        hasReported.current = false;
        sheet.current?.snapToIndex(index);
        setTimeout(() => {
          if (!hasReported.current) {
            // It has gone to its lowest height, and takes itself to be where it was sent. Only another way moves it.
            sheet.current?.snapToIndex(index === 0 ? 1 : 0, { duration: 0 });
            sheet.current?.snapToIndex(index);
          }
        }, SETTLED);
        requestAnimationFrame(() => setIsCovered(false));
      };
      if (height === 0) {
        isAway.current = true;
        setIsCovered(true);
      } else if (isAway.current) {
        comeBack(HEARING);
      }
    },
    [sheet, snapIndex, position],
  );

  return { isAway, isCovered, hasReported, onRoomHeight };
};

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
  const canCover = row.canCover ?? false;
  const hasTopPart = Boolean(row.TopComponent);
  const hasSheet = Boolean(row.PeekComponent || row.Content);
  const initialIndex = getInitialSnapIndex(row.initialSnap);
  const firstIndex = isLandscape ? TOP_INDEX : initialIndex;

  const sheet = useRef<BottomSheet>(null);
  /** Where it begins, too: it may be covered before it has reported anything. */
  const snapIndex = useRef(firstIndex);
  const topPartHeight = useRef(0);
  /** A sheet that has just come, which doesn't hear yet where another mode wants it. */
  const rising = useRef<{ to: number; next?: number }>(undefined);
  // Until a sheet reports, everything stands as if it were out of sight.
  const position = useSharedValue(realHeight());
  const { isAway, hasReported, ...covering } = useCoveredSheet(sheet, snapIndex, position);
  const [isBelowTop, setIsBelowTop] = useState(true);
  const { bottom } = insets;
  const snapPoints = useMemo(
    () => getSnapPoints(isLandscape, isTablet, canCover, { bottom }),
    [isLandscape, isTablet, canCover, bottom],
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
  const onMove = useCallback(
    (index: number) => {
      if (isAway.current) {
        return;
      }
      hasReported.current = true;
      settle(index);
      const { to, next = to } = rising.current ?? {};
      rising.current = undefined;
      if (index === to && next !== undefined && next !== to) {
        sheet.current?.snapToIndex(next);
      }
    },
    [settle, isAway, hasReported],
  );

  const last = useRef({ rootMode, isLandscape, hasSheet: false });
  const mode = rootMode === ROOT_MODE.ACTIVITY ? activity : rootMode;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the sheet moves when one of these changes, and only then
  useEffect(() => {
    const isOtherPlace = last.current.rootMode !== rootMode || last.current.isLandscape !== isLandscape;
    const leavesActivity = rootMode === ROOT_MODE.ACTIVITY && snapIndex.current !== TOP_INDEX;
    if (isOtherPlace || leavesActivity || snapPoints[snapIndex.current] === undefined) {
      if (isAway.current) {
        // A covered sheet can't be moved: it comes back to there.
        snapIndex.current = initialIndex;
      } else {
        sheet.current?.snapToIndex(initialIndex);
      }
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

  const moveBottomSheetToIndex: SheetMoves['moveBottomSheetToIndex'] = useCallback(
    (index = 0, toggle = false) => {
      const toggled = snapIndex.current === initialIndex ? 0 : initialIndex;
      sheet.current?.snapToIndex(toggle ? toggled : index);
    },
    [initialIndex],
  );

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
    ...covering,
    onMove,
    onTopPartHeight: (height: number) => {
      topPartHeight.current = height;
    },
    moveBottomSheetToIndex,
  };
};

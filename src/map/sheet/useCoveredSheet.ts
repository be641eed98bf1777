import type BottomSheet from '@gorhom/bottom-sheet';
import { type RefObject, useCallback, useRef, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';

/** Frames within which a sheet hears of its new room. One that reaches the top of the screen shows no sign of it. */
const HEARING = 10;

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

  const onRoomHeight = useCallback(
    (height: number) => {
      const comeBack = (patience: number) => {
        if (sheet.current && position.value === 0 && patience > 0) {
          requestAnimationFrame(() => comeBack(patience - 1));
          return;
        }
        isAway.current = false;
        sheet.current?.snapToIndex(snapIndex.current);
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

  return { isAway, isCovered, onRoomHeight };
};

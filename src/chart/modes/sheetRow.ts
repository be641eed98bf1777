import { type ComponentType, type ReactElement, useEffect, useRef } from 'react';
import type { TextKey } from '@/i18n/texts';
import type { Activity, RootMode } from './rootModes';
import type { BottomSheetPositionKey } from './snapPoints';

export interface SheetMoves {
  /** With `toggle`, between the mode's first height and the lowest one. */
  moveBottomSheetToIndex: (index?: number, toggle?: boolean) => void;
  scrollContainerTo: (y?: number) => void;
}

/** What stands around the chart in one overlay mode; `src/map/sheet/bottomSheetConfig.ts` lists all of them. There is a sheet where there is a `Content` or a peek. */
export interface SheetRow {
  /** Where the sheet comes to rest first; the peek without it. */
  initialSnap?: BottomSheetPositionKey;
  /** The sheet may be drawn up over the whole screen. */
  canCover?: boolean;
  title?: TextKey;
  subtitle?: TextKey;
  /** Left and right of the sheet, in points; 16 without it. */
  contentPadding?: number;
  customLeftIcon?: ReactElement;
  customTitle?: ReactElement;
  customSubtitle?: ReactElement;
  customCloseIcon?: ReactElement;
  Content?: ComponentType<SheetMoves>;
  /** Above the content, in the sheet. */
  PeekComponent?: ComponentType;
  TopComponent?: ComponentType;
  /** Below the top part at the right; beside it on tablets and in landscape. */
  SideComponent?: ComponentType;
  /**
   * The chart's scale and the buttons of its camera ride on the sheet's upper edge; on tablets and in landscape they
   * stand at the foot of the side part.
   */
  hasMapControls?: boolean;
  /** The bottom bar has large buttons instead of tabs. */
  hasHighBar?: boolean;
  BottomBarComponent?: ComponentType<Pick<SheetMoves, 'moveBottomSheetToIndex'>>;
  /** Above the bottom bar; on tablets and in landscape at the right of the chart. */
  BottomBarOverflow?: ComponentType;
  /** There too it belongs to the sheet, and lies over its foot. */
  hasOverflowOnSheet?: boolean;
  /** Over the whole chart, under everything else. */
  FullScreenOverlayComponent?: ComponentType;
}

type SheetMode = Activity | RootMode;
export type SheetRows = Partial<Record<SheetMode, SheetRow>>;

/** Scrolls up whenever a sheet shows something else: the last thing may have been left far down. */
export const useBeginAtTop = (
  scrollContainerTo: SheetMoves['scrollContainerTo'] | undefined,
  ...shown: unknown[]
) => {
  const last = useRef<unknown[]>([]);
  useEffect(() => {
    if (shown.some((part, index) => part !== last.current[index])) {
      last.current = shown;
      scrollContainerTo?.(0);
    }
  });
};

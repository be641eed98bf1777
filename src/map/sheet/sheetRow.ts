import type { ComponentType, ReactElement } from 'react';
import type { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import type { TextKey } from '@/i18n/texts';

export interface SheetMoves {
  /** With `toggle`, between the mode's first height and the lowest one. */
  moveBottomSheetToIndex: (index?: number, toggle?: boolean) => void;
  scrollContainerTo: (y?: number) => void;
}

/** What stands around the chart in one overlay mode. There is a sheet where there is a `Content` or a peek. */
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
  /** Rides on the sheet's upper edge; at the foot of the side part on tablets and in landscape. */
  OverflowComponent?: ComponentType;
  BottomBarComponent?: ComponentType<Pick<SheetMoves, 'moveBottomSheetToIndex'>>;
  /** Above the bottom bar. */
  BottomBarOverflow?: ComponentType;
  /** Over the whole chart, under everything else. */
  FullScreenOverlayComponent?: ComponentType;
}

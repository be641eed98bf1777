/*
 * Lays out what surrounds the chart in the current overlay mode: a covering header, a full-screen
 * overlay, controls, a sheet, a bar at the foot and an overflow near that bar. `useSheet` supplies
 * the row that names these parts, the shared `position` and the functions that move the sheet. The
 * sheet writes `position` as it moves, and the header and the controls receive the same value, so
 * they can follow it without a render here. The keyboard's lift and the bar's measured height are
 * kept as state and handed down, so that the parts at the lower edge make room for them.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getBottomSheetWidth } from '@/chart/modes/layout';
import { getMapOverlayIsLayerSelectorVisible } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { useScreenSize } from '@/core/deviceState/screenSize';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useGorlinTheme } from '@/design';
import { platform } from '@/platform';
import { ActionsLayer } from './ActionsLayer';
import { CoverHeader } from './BottomSheetHeader';
import { MapSheet } from './MapSheet';
import { stylesOverrides } from './sheetStyles';
import { TOP_INDEX, useSheet } from './useSheet';

/** What belongs to the bar at the foot stands beside it where it has so many points there, and else above it. */
const LEAST_WIDTH_BESIDE = 240;

/**
 * How far the keyboard lifts what stands at the lower edge of the map. Over another screen it lifts nothing, nor where
 * the window ends above it, as beside another application on an iPad.
 */
const useKeyboardLift = (): number => {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const { keyboard } = platform();
    // `top` is the keyboard's upper edge, counted from the top of the window: in a window 844 high
    // a top of 594 lifts by 250, while a top of 944 would give -100 and is held at 0. The route is
    // read when the event arrives, so one subscription serves whichever screen is in front by
    // then.
    const stopShown = keyboard.onShown((top) =>
      setHeight(
        navigationUtils.getCurrentRoute() === 'MapWrapperScreen'
          ? Math.max(keyboard.windowHeight() - top, 0)
          : 0,
      ),
    );
    const stopHidden = keyboard.onHidden(() => setHeight(0));
    return () => {
      stopShown();
      stopHidden();
    };
  }, []);
  return height;
};

/** Frames the chart with what the present overlay mode needs: a sheet, bars, controls. */
export const BottomSheetContainer = () => {
  const styles = stylesOverrides(useGorlinTheme().theme);
  const insets = useSafeAreaInsets();
  // The widths below follow the screen, which changes when a phone unfolds or a browser's window is resized.
  useScreenSize();
  const keyboardHeight = useKeyboardLift();
  const isLayerSelectorVisible = useSelector(getMapOverlayIsLayerSelectorVisible);
  // Comes from the bar's own `onLayout`, so it is 0 until the bar has been laid out once.
  const [bottomBarHeight, setBottomBarHeight] = useState(0);
  const { row, rootMode, isLandscape, isTablet, isBelowTop, position, ...moves } = useSheet(insets);

  const { BottomBarComponent, BottomBarOverflow, FullScreenOverlayComponent } = row;
  const hasSheet = Boolean(row.PeekComponent || row.Content);
  const hasActions = Boolean(
    row.TopComponent || row.SideComponent || row.hasMapControls || FullScreenOverlayComponent,
  );
  // A bar that goes away reports no last layout, so its height is cleared here; otherwise the
  // sheet and the overflow would keep a gap for it. While the layer selector hides the bar the row
  // still names it, and the height stays.
  useEffect(() => {
    if (!BottomBarComponent) {
      setBottomBarHeight(0);
    }
  }, [BottomBarComponent]);

  // Has to come after the hooks above: React needs the same hooks in the same order in each
  // render, also in one that draws nothing.
  if (rootMode === ROOT_MODE.INITIAL_STATE) {
    return null;
  }
  const isWide = isLandscape || isTablet;
  const width = getBottomSheetWidth();
  // A screen 844 wide with insets of 47 on both sides and a bar of 390 leaves 360 points. That is
  // at least 240, so the overflow may stand beside the bar, at the smaller of 390 and 360.
  const widthBeside = platform().device.screenSize().width - insets.left - insets.right - width;
  const isOverflowBeside = isWide && !row.hasOverflowOnSheet && widthBeside >= LEAST_WIDTH_BESIDE;

  return (
    <View style={styles.fill}>
      {!isWide && row.canCover && hasSheet ? (
        <CoverHeader
          row={row}
          insets={insets}
          position={position}
          onLower={() => moves.moveBottomSheetToIndex(TOP_INDEX)}
        />
      ) : null}
      {FullScreenOverlayComponent ? (
        <View style={styles.fullScreenOverlay}>
          <FullScreenOverlayComponent />
        </View>
      ) : null}
      {hasActions ? (
        <ActionsLayer
          row={row}
          hasSheet={hasSheet}
          isLandscape={isLandscape}
          isTablet={isTablet}
          isLayerSelectorVisible={isLayerSelectorVisible}
          takesTouches={!hasSheet || isBelowTop}
          insets={insets}
          position={position}
          bottomBarHeight={bottomBarHeight}
          onTopPartHeight={moves.onTopPartHeight}
        />
      ) : null}
      {hasSheet ? (
        <MapSheet
          ref={moves.sheet}
          row={row}
          rootMode={rootMode}
          snapPoints={moves.snapPoints}
          firstIndex={moves.firstIndex}
          topInset={isLandscape ? 0 : insets.top}
          leftInset={insets.left}
          keyboardHeight={keyboardHeight}
          bottomBarHeight={bottomBarHeight}
          position={position}
          onMove={moves.onMove}
          moveBottomSheetToIndex={moves.moveBottomSheetToIndex}
        />
      ) : null}
      {BottomBarComponent && !isLayerSelectorVisible ? (
        <View
          style={[styles.bottomContainer, { width, left: insets.left, bottom: keyboardHeight }]}
          onLayout={({ nativeEvent }) => setBottomBarHeight(nativeEvent.layout.height)}
        >
          <BottomBarComponent moveBottomSheetToIndex={moves.moveBottomSheetToIndex} />
        </View>
      ) : null}
      {BottomBarOverflow ? (
        <View
          style={[
            styles.bottomOverflowContainer,
            isOverflowBeside
              ? {
                  width: Math.min(width, widthBeside),
                  right: insets.right,
                  bottom: insets.bottom + keyboardHeight,
                }
              : { width, bottom: keyboardHeight + bottomBarHeight },
            isWide && !isOverflowBeside && { left: insets.left, right: 'auto' },
          ]}
        >
          <BottomBarOverflow />
        </View>
      ) : null}
    </View>
  );
};

/*
 * Draws the sheet of one overlay mode: a handle, the header, then peek and content in a plain or a
 * scrolling body, as the mode demands. The library writes the sheet's place into `position` and
 * reports a new resting index through `onMove`; requests to move go the other way, through
 * `moveBottomSheetToIndex`. The keyboard raises the whole sheet, while the bar at the foot only
 * shortens its body.
 */
import BottomSheet, { BottomSheetScrollView, type BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { type Ref, useCallback, useEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, SlideOutDown } from 'react-native-reanimated';
import { mapEvents } from '@/chart/mapEvents';
import { getBottomSheetWidth } from '@/chart/modes/layout';
import { isDataManagementMode, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import type { SheetMoves, SheetRow } from '@/chart/modes/sheetRow';
import { animationSpringConfig, type SnapPoint } from '@/chart/modes/snapPoints';
import { useGorlinTheme } from '@/design';
import { platform } from '@/platform';
import { BottomSheetHeader } from './BottomSheetHeader';
import { stylesOverrides } from './sheetStyles';
import { TOP_INDEX } from './useSheet';

interface MapSheetProps {
  ref: Ref<BottomSheet>;
  row: SheetRow;
  rootMode: RootMode;
  /**
   * From the lowest height to the highest, as the library expects; the last one is where a turn of
   * the wheel leads.
   */
  snapPoints: SnapPoint[];
  /**
   * Counts in the first render only.
   */
  firstIndex: number;
  topInset: number;
  leftInset: number;
  keyboardHeight: number;
  bottomBarHeight: number;
  position: SharedValue<number>;
  onMove: (index: number) => void;
  moveBottomSheetToIndex: SheetMoves['moveBottomSheetToIndex'];
}

/** Lists that scroll by themselves stand in a plain body: one within another would fight for the finger. */
const hasPlainBody = (rootMode: RootMode) =>
  isDataManagementMode(rootMode) ||
  rootMode === ROOT_MODE.CATEGORY_SEARCH ||
  rootMode === ROOT_MODE.ROUTE_CHOOSE_SELECTION;

/** What a finger takes the sheet by. To a screen reader the sheet is a part of the screen like any other. */
const Handle = () => {
  const styles = stylesOverrides(useGorlinTheme().theme);
  return (
    <View style={styles.handlerContainer} testID="BottomSheetContainer/HANDLE">
      <View style={styles.handlerBase} />
    </View>
  );
};

export const MapSheet = ({
  ref,
  row,
  rootMode,
  snapPoints,
  firstIndex,
  topInset,
  leftInset,
  keyboardHeight,
  bottomBarHeight,
  position,
  onMove,
  moveBottomSheetToIndex,
}: MapSheetProps) => {
  const styles = stylesOverrides(useGorlinTheme().theme);
  const { Content, PeekComponent, contentPadding = 16 } = row;
  // A later value would move a sheet that the user may be holding.
  const [index] = useState(firstIndex);
  // Stays null in a plain body, where `scrollContainerTo` therefore does nothing.
  const body = useRef<BottomSheetScrollViewMethods>(null);
  // Compares with `undefined`, since 0 is a real target: it leads back to the top.
  const scrollContainerTo = useCallback((y?: number) => {
    if (y !== undefined) {
      body.current?.scrollTo({ y });
    }
  }, []);

  const tellScrolled = useCallback(
    ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      mapEvents.emit('onSheetScrolled', { rootMode, y: nativeEvent.contentOffset.y }),
    [rootMode],
  );

  const room = useRef<View>(null);
  // Keyboard focus can reach something in the sheet that is out of sight; the sheet then moves to
  // `TOP_INDEX`. What the platform call returns serves React as the cleanup.
  useEffect(
    () => platform().hearHiddenFocus(room.current, () => moveBottomSheetToIndex(TOP_INDEX)),
    [moveBottomSheetToIndex],
  );
  const isPlain = hasPlainBody(rootMode);
  const highest = snapPoints.length - 1;
  // Lists in a plain body need the wheel for themselves, so nothing listens there. With three snap
  // points `highest` is 2, and the effect listens anew when that number changes.
  useEffect(
    () => (isPlain ? undefined : platform().hearWheel(room.current, () => moveBottomSheetToIndex(highest))),
    [isPlain, highest, moveBottomSheetToIndex],
  );

  // Both bodies show these same elements, but a change from one kind of body to the other mounts
  // them afresh, and state kept inside them is lost.
  const parts = (
    <>
      {PeekComponent ? <PeekComponent /> : null}
      {Content ? (
        <Content moveBottomSheetToIndex={moveBottomSheetToIndex} scrollContainerTo={scrollContainerTo} />
      ) : null}
    </>
  );
  const bodyStyle = [styles.flex1, { marginBottom: bottomBarHeight }];

  // Dynamic sizing is off because the library would add a height of its own to the snap points,
  // and the indices used here would no longer match them. `box-none` leaves the chart beside the
  // sheet open to touches. `accessible={false}` keeps the sheet from being read as one single
  // element, which would hide its buttons from a screen reader.
  return (
    <Animated.View
      ref={room}
      exiting={SlideOutDown}
      pointerEvents="box-none"
      style={[styles.fill, styles.bottomSheetContainer, { bottom: keyboardHeight }]}
    >
      <BottomSheet
        ref={ref}
        index={index}
        snapPoints={snapPoints}
        enableDynamicSizing={false}
        animationConfigs={animationSpringConfig}
        topInset={topInset}
        animatedPosition={position}
        onChange={onMove}
        style={[
          styles.bottomSheet,
          { width: getBottomSheetWidth(), marginLeft: leftInset, paddingHorizontal: contentPadding },
        ]}
        handleComponent={Handle}
        backgroundComponent={null}
        accessible={false}
        accessibilityRole={null}
        accessibilityLabel={null}
      >
        <BottomSheetHeader {...row} />
        {isPlain ? (
          <View style={[bodyStyle, isDataManagementMode(rootMode) && styles.dataManagementBottomSheet]}>
            {parts}
          </View>
        ) : (
          <BottomSheetScrollView
            // Another content begins at its top, however far the last one was scrolled.
            key={rootMode}
            ref={body}
            nestedScrollEnabled
            keyboardShouldPersistTaps="handled"
            style={bodyStyle}
            contentContainerStyle={local.scrolled}
            onScroll={tellScrolled}
          >
            {parts}
          </BottomSheetScrollView>
        )}
      </BottomSheet>
    </Animated.View>
  );
};

const local = StyleSheet.create({ scrolled: { flexGrow: 1 } });
